#include "api/box/rider_request.h"

#include "api/box/box_cache.h"
#include "api/box/items.h"
#include "api/box/rider_calls.h"
#include "api/box/riders.h"
#include "api/shared/item.h"
#include "api/shared/stats.h"
#include "api/shared/total_combat_power.h"
#include "api/tutorial/tutorial_twin.h"
#include "master/system/tutorial.h"
#include "state/home/city_bless_info.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

void UpdateCityBless(const Ref<CommonBoxCityBless>& city) {
  auto* bless = VeldenManager::state->roster->cityBlessList.Find(
      [&](auto& bless) { return bless->MasterCityId == city->MasterCityId; });
  if (bless) *bless = CityBlessInfo::Create(city);
}

void ApplyRiderLevelup(const Ref<OutputBoxRiderLevelup>& answer) {
  CheckWhole(answer);
  CheckRider(answer->Rider);
  UpdateRider(answer->Rider);
  UpdateCityBless(answer->CityBless);
  ApplyCombatPower(answer);
}

Ref<OutputBoxRiderLevelup> RiderLevelupOf(const OutputTutorialBoxRiderLevelup& twin) {
  return New<OutputBoxRiderLevelup>(twin.Rider, twin.CityBless, twin.RewardItemsArray, twin.MaxTotalCombatPower,
                                    twin.TotalCombatPower, twin.TotalCombatPowerBefore);
}

Ref<OutputBoxRiderTrustLevelup> TrustLevelupOf(const OutputTutorialForcedOperationBoxRiderTrustLevelup& twin) {
  return New<OutputBoxRiderTrustLevelup>(twin.MaxTotalCombatPower, twin.TotalCombatPower, twin.TotalCombatPowerBefore);
}

constexpr auto ApplyRider = [](const auto& answer) {
  CheckRider(answer->Rider);
  UpdateRider(answer->Rider);
};

}  // namespace

Call<OutputBoxRiderLevelup> RiderRequest::LevelUp(const String& riderId, std::uint32_t toLevel) {
  if (IsInTutorial())
    return MakeTutorialCall(InputTutorialBoxRiderLevelup{riderId, toLevel}, RiderLevelupOf, ApplyRiderLevelup);
  return MakeCall<OutputBoxRiderLevelup>(InputBoxRiderLevelup{riderId, toLevel}, ApplyRiderLevelup);
}

Call<OutputBoxRiderLimitBreak> RiderRequest::LimitBreak(const String& riderId, std::uint32_t breakCount) {
  return MakeCall<OutputBoxRiderLimitBreak>(InputBoxRiderLimitBreak{riderId, breakCount}, ApplyRider);
}

Call<OutputBoxRiderTrueLimitBreak> RiderRequest::TrueLimitBreak(const String& riderId, std::uint32_t trueBreakCount) {
  return MakeCall<OutputBoxRiderTrueLimitBreak>(InputBoxRiderTrueLimitBreak{riderId, trueBreakCount}, ApplyRider);
}

Call<OutputBoxRiderPotentialLevelup> RiderRequest::RaisePotential(const String& riderId, std::uint32_t toLevel) {
  return MakeCall<OutputBoxRiderPotentialLevelup>(InputBoxRiderPotentialLevelup{riderId, toLevel},
                                                  [](const auto& answer) {
                                                    ApplyRider(answer);
                                                    ApplyCombatPower(answer);
                                                  });
}

Call<OutputBoxRiderTrustLevelup> RiderRequest::RaiseTrust(const String& personId, std::uint32_t toLevel) {
  if (!HasCompleted(EnumTutorialForcedOperation::TRUST_LEVEL_UP))
    return MakeTutorialCall(InputTutorialForcedOperationBoxRiderTrustLevelup{personId, toLevel}, TrustLevelupOf,
                            ApplyCombatPower<OutputBoxRiderTrustLevelup>);
  return MakeCall<OutputBoxRiderTrustLevelup>(InputBoxRiderTrustLevelup{personId, toLevel},
                                              ApplyCombatPower<OutputBoxRiderTrustLevelup>);
}

Call<OutputBoxRiderInfo> RiderRequest::Riders(const List<String>& riderIds) {
  return MakeCall<OutputBoxRiderInfo>(InputBoxRiderInfo{riderIds.ToArray()}, [](const auto& answer) {
    CheckRiders(answer->BoxRiderArray);
    for (auto& rider : answer->BoxRiderArray) UpdateRider(rider);
  });
}

Call<OutputBoxRiderInfoByCategories> RiderRequest::RidersOf(const List<String>& riderCategoryIds) {
  InputBoxRiderInfoByCategories input{riderCategoryIds.ToArray()};
  return MakeCall<OutputBoxRiderInfoByCategories>(input, [](const auto& answer) {
    for (auto& category : answer->BoxRiderCategoriesArray) CheckRiders(category->RidersArray);
    for (auto& category : answer->BoxRiderCategoriesArray)
      for (auto& rider : category->RidersArray) UpdateRider(rider);
  });
}

}  // namespace velden
