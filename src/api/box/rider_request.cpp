#include "api/box/rider_request.h"

#include "api/box/box_cache.h"
#include "api/box/items.h"
#include "api/box/rider_calls.h"
#include "api/box/riders.h"
#include "api/shared/shared.h"
#include "api/shared/total_combat_power.h"
#include "api/tutorial/tutorial_twin.h"
#include "frame/state/velden_manager.h"
#include "home/city_bless_info.h"

namespace velden {
namespace {

void UpdateCityBless(const Ref<CommonBoxCityBless>& city) {
  auto* bless =
      VeldenManager::state->cityBlessList.Find([&](auto& bless) { return bless->MasterCityId == city->MasterCityId; });
  if (bless) *bless = CityBlessInfo::Create(city);
}

auto FinishedRiderLevelupRequest(const Ref<Array<Ref<CommonAllItem>>>& rewards) {
  return [rewards](const auto& answer) {
    CheckWhole(answer);
    CheckRider(answer->Rider);
    UpdateRider(answer->Rider);
    UpdateCityBless(answer->CityBless);
    *rewards = answer->RewardItemsArray;
    ApplyCombatPower(*answer);
  };
}

constexpr auto FinishedRiderChange = [](const auto& answer) {
  CheckRider(answer->Rider);
  UpdateRider(answer->Rider);
};

constexpr auto FinishedRiderTrustLevelupRequest = [](const auto& answer) { ApplyCombatPower(*answer); };

}  // namespace

Ref<RequestTask> RiderRequest::RiderLevelupRequest(const String& masterRiderId, std::uint32_t atLevel) const {
  return MakeRequest<OutputBoxRiderLevelup>(InputBoxRiderLevelup{masterRiderId, atLevel},
                                            FinishedRiderLevelupRequest(_rewards));
}
Ref<RequestTask> RiderRequest::TutorialRiderLevelupRequest(const String& masterRiderId, std::uint32_t atLevel) const {
  return MakeTutorialRequest<OutputTutorialBoxRiderLevelup>(InputTutorialBoxRiderLevelup{masterRiderId, atLevel},
                                                            FinishedRiderLevelupRequest(_rewards));
}

Ref<RequestTask> RiderRequest::RiderLimitBreakRequest(const String& masterRiderId, std::uint32_t breakCount) const {
  return MakeRequest<OutputBoxRiderLimitBreak>(InputBoxRiderLimitBreak{masterRiderId, breakCount}, FinishedRiderChange);
}
Ref<RequestTask> RiderRequest::RiderTrueLimitBreakRequest(const String& masterRiderId,
                                                          std::uint32_t trueBreakCount) const {
  return MakeRequest<OutputBoxRiderTrueLimitBreak>(InputBoxRiderTrueLimitBreak{masterRiderId, trueBreakCount},
                                                   FinishedRiderChange);
}

Ref<RequestTask> RiderRequest::RiderPotentialLevelupRequest(const String& masterRiderId, std::uint32_t atLevel) const {
  return MakeRequest<OutputBoxRiderPotentialLevelup>(InputBoxRiderPotentialLevelup{masterRiderId, atLevel},
                                                     [](auto answer) {
                                                       FinishedRiderChange(answer);
                                                       ApplyCombatPower(*answer);
                                                     });
}

Ref<RequestTask> RiderRequest::RiderTrustLevelupRequest(const String& masterCategoryRiderId,
                                                        std::uint32_t atLevel) const {
  return MakeRequest<OutputBoxRiderTrustLevelup>(InputBoxRiderTrustLevelup{masterCategoryRiderId, atLevel},
                                                 FinishedRiderTrustLevelupRequest);
}
Ref<RequestTask> RiderRequest::TutorialRiderTrustLevelupRequest(const String& masterCategoryRiderId,
                                                                std::uint32_t atLevel) const {
  return MakeTutorialRequest<OutputTutorialForcedOperationBoxRiderTrustLevelup>(
      InputTutorialForcedOperationBoxRiderTrustLevelup{masterCategoryRiderId, atLevel},
      FinishedRiderTrustLevelupRequest);
}

Ref<RequestTask> RiderRequest::RiderInfoRequest(const List<String>& riderIdList) const {
  return MakeRequest<OutputBoxRiderInfo>(InputBoxRiderInfo{riderIdList.ToArray()}, [](auto answer) {
    CheckRiders(answer->BoxRiderArray);
    for (auto& rider : answer->BoxRiderArray) UpdateRider(rider);
  });
}
Ref<RequestTask> RiderRequest::RiderInfoByCategoriesRequest(const List<String>& riderCategoryIdList) const {
  InputBoxRiderInfoByCategories input{riderCategoryIdList.ToArray()};
  return MakeRequest<OutputBoxRiderInfoByCategories>(input, [](auto answer) {
    for (auto& category : answer->BoxRiderCategoriesArray) CheckRiders(category->RidersArray);
    for (auto& category : answer->BoxRiderCategoriesArray)
      for (auto& rider : category->RidersArray) UpdateRider(rider);
  });
}

}  // namespace velden
