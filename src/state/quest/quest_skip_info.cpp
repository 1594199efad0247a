#include "state/quest/quest_skip_info.h"

#include "basics/utility.h"

namespace velden {

bool QuestSkipInfo::IsUnlimitedNow() const { return IsInfinity && Utility::GetServerTimeNow() < InfinityEndAt; }

}  // namespace velden
