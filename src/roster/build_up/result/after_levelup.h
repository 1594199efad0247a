// The modals that follow a level-up, one after another: the skills that were learned, then the blessing of the rider's
// city, if it has risen. Each task ends when the last modal has closed, or at once if there is nothing to show.
#pragma once
#include "engine/objects/task.h"
#include "engine/values/string.h"

namespace velden {

struct RiderInfo;
struct TavrinInfo;

struct AfterLevelup {
  static Task ShowRiderGains(Ref<RiderInfo> riderInfo, std::uint32_t beforeLevel, std::uint32_t afterLevel,
                             std::uint32_t beforeBlessingRank, std::uint32_t afterBlessingRank);
  static Task ShowTavrinGains(Ref<TavrinInfo> tavrinInfo, std::uint32_t beforeLevel, std::uint32_t afterLevel);
  static Task ShowBlessingRise(String cityId, std::uint32_t beforeRank, std::uint32_t afterRank);
};

}  // namespace velden
