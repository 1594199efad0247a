#include "state/quest/quest_skip_info.h"

#include "basics/game_day.h"
#include "basics/utility.h"

namespace velden {

bool QuestSkipInfo::IsUnlimitedNow() const { return IsUnlimited && Utility::GetServerTimeNow() < UnlimitedUntil; }

String QuestSkipInfo::LastUnlimitedDay() const {
  return Utility::ToDateTime(GameDay::Of(UnlimitedUntil - 1).Dawn()).ToString("M/d");
}

}  // namespace velden
