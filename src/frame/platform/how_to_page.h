// The web page "遊び方" of a quest, a tower or a tournament, and the log of its reading:
//
//   co_await OpenHowToPage({.path = "tower/1", .id = towerId, .category = HowToKind::TOWER, ...});
#pragma once
#include "frame/platform/web_view_manager.h"
#include "net/log_request.h"

namespace velden {

struct HowToPage {
  String path = "", id = "";
  HowToKind category{};  // none: its reading isn't logged
  std::uint32_t questCategory = 0;
  HowToOpener location{};
  HowToView opened = HowToView::NOT_FIRST, closed = HowToView::NOT_FIRST;  // as the log has it
};

ShownWebPage OpenHowToPage(const HowToPage& page);

}  // namespace velden
