// The calls that are answered with an empty record: logs, and lists with nothing in them. Never one that changes
// something. Where one of them has a rule, the rule counts.
#include <algorithm>

#include "sandbox/rule.h"

namespace velden::sandbox {

bool HasBlankAnswer(std::string_view endpoint) {
  constexpr std::string_view Blanks[] = {
      "system/health",
      "user/message/read",                   // the sandbox sends no warnings
      "game_mission/google_play/sync_list",  // no mission is an achievement of the platform
  };
  return endpoint.starts_with("kpi/") || std::ranges::count(Blanks, endpoint);
}

}  // namespace velden::sandbox
