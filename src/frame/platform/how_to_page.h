// The web page "遊び方" of a quest, a tower or a tournament, and the log of its reading:
//
//   co_await OpenHowToPage({.path = "tower/1", .id = towerId, .category = LogRequest::HOWTO_CATEGORY::TOWER, ...});
#pragma once
#include "frame/platform/web_view_manager.h"
#include "net/log_request.h"

namespace velden {

struct HowToPage {
  using FirstView = LogRequest::HOWTO_IS_FIRST_VIEW;

  String path = "", id = "";
  LogRequest::HOWTO_CATEGORY category{};  // none: its reading isn't logged
  std::uint32_t questCategory = 0;
  LogRequest::LOCATION_HOWTO location{};
  FirstView opened = FirstView::NOT_FIRST, closed = FirstView::NOT_FIRST;  // as the log has it
};

ShownWebPage OpenHowToPage(const HowToPage& page);

}  // namespace velden
