#include "frame/velden_manager.h"
#include "master/accessories/accessory_growth.h"
#include "master/cities/cities.h"
#include "master/riders/rider_growth.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrin_growth.h"
#include "master/tavrins/tavrin_proficiency.h"
#include "roster/party_common.h"
#include "roster/roster.h"

namespace velden {
namespace {

template <class Record>
std::uint32_t HighestIn(const Rows<Record>& rows, std::uint32_t Record::* column) {
  std::uint32_t highest = 0;
  for (auto& row : rows) highest = std::max(highest, row.*column);
  return highest;
}

template <class LevelOf>
std::uint32_t HighestOfRiders(LevelOf levelOf) {
  std::uint32_t highest = 0;
  for (auto& riders : {VeldenManager::state->riderList, VeldenManager::state->riderListNoBox})
    for (auto& rider : riders) highest = std::max(highest, levelOf(*rider));
  return highest;
}

}  // namespace

std::uint32_t VeldenManager::GetRiderMaxLevel() {
  return HighestOfRiders([](const RiderInfo& rider) -> std::uint32_t {
    auto& levels = MasterRiderLevelExp::Instance();
    auto row = MasterRider::Instance().Get(rider.Rider);
    if (!row || !levels.ContainsKey(row->MasterRiderLevelExpId)) return 0;
    return HighestIn(levels.GetList(row->MasterRiderLevelExpId), &MasterRiderLevelExpRecord::Level);
  });
}
std::uint32_t VeldenManager::GetRiderMaxTrust() {
  return HighestOfRiders(
      [](const RiderInfo& rider) { return PartyCommon::GetRiderTrustMaxLevel(rider.MasterRiderCategoryId); });
}

std::uint32_t VeldenManager::GetTavrinMaxLevel() {
  return HighestIn(MasterTavrinLevelExp::Instance().Records(), &MasterTavrinLevelExpRecord::Level);
}
std::uint32_t VeldenManager::GetTavrinMaxProficiency() {
  return HighestIn(MasterTavrinProficiency::Instance().Records(), &MasterTavrinProficiencyRecord::Level);
}
std::uint32_t VeldenManager::GetCityBlessMaxLevel() {
  return HighestIn(MasterCityBless::Instance().Records(), &MasterCityBlessRecord::Rank);
}
std::uint32_t VeldenManager::GetAccessoryMaxLevel() {
  return HighestIn(MasterAccessoryExpTable::Instance().Records(), &MasterAccessoryExpTableRecord::Lv);
}

}  // namespace velden
