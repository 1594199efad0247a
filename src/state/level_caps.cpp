#include "state/level_caps.h"

#include "master/accessories/accessory_growth.h"
#include "master/cities/cities.h"
#include "master/highest.h"
#include "master/riders/rider_growth.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrin_growth.h"
#include "master/tavrins/tavrin_proficiency.h"
#include "state/roster/growth_rules.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

template <class LevelOf>
std::uint32_t HighestOfRiders(LevelOf levelOf) {
  std::uint32_t highest = 0;
  for (auto& rider : VeldenManager::state->roster->riderList) highest = std::max(highest, levelOf(*rider));
  return highest;
}

}  // namespace

std::uint32_t LevelCaps::MaxLevelOfOwnedRiders() {
  return HighestOfRiders([](const RiderInfo& rider) {
    auto row = MasterRider::Instance().Get(rider.Rider);
    return row ? HighestOf<MasterRiderLevelExp>(row->MasterRiderLevelExpId, &MasterRiderLevelExpRecord::Level) : 0;
  });
}
std::uint32_t LevelCaps::MaxTrustOfOwnedRiders() {
  return HighestOfRiders([](const RiderInfo& rider) { return GrowthRules::TrustCap(rider.MasterRiderCategoryId); });
}

std::uint32_t LevelCaps::MaxTavrinLevel() {
  return Highest(MasterTavrinLevelExp::Instance().Records(), &MasterTavrinLevelExpRecord::Level);
}
std::uint32_t LevelCaps::MaxTavrinProficiency() {
  return Highest(MasterTavrinProficiency::Instance().Records(), &MasterTavrinProficiencyRecord::Level);
}
std::uint32_t LevelCaps::MaxCityBlessRank() {
  return Highest(MasterCityBless::Instance().Records(), &MasterCityBlessRecord::Rank);
}
std::uint32_t LevelCaps::MaxAccessoryLevel() {
  return Highest(MasterAccessoryExpTable::Instance().Records(), &MasterAccessoryExpTableRecord::Lv);
}

}  // namespace velden
