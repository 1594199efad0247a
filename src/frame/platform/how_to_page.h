// Opens the web page "遊び方" of a quest, a tower or a tournament, and logs that it was read:
//
//   co_await OpenHowToPage({.path = "tower/1", .id = towerId, .category = HowToKind::TOWER, ...});
#pragma once
#include "frame/platform/web_view_manager.h"
#include "net/log_request.h"

namespace velden {

struct HowToPage {
  String path = "", id = "";
  HowToKind category{};  // NONE: nothing is logged
  std::uint32_t questCategory = 0;
  HowToOpener location{};
  HowToView opened = HowToView::NOT_FIRST, closed = HowToView::NOT_FIRST;  // what the log says for each
};

ShownWebPage OpenHowToPage(const HowToPage& page);

}  // namespace velden
