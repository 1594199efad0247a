#include "api/box/tavrin_request.h"

#include "api/box/box_cache.h"
#include "api/box/tavrin_calls.h"
#include "api/box/tavrins.h"
#include "api/shared/shared.h"
#include "api/shared/total_combat_power.h"
#include "api/tutorial/tutorial_twin.h"
#include "frame/state/velden_manager.h"
#include "master/tavrins/tavrins.h"
#include "roster/owned.h"
#include "roster/roster.h"

namespace velden {
namespace {

constexpr auto FinishedStockChange = [](const auto& answer) {
  CheckStock(answer->Stock);
  ReplaceStock(*answer->Stock);
};

void UpdateProficiency(const Ref<CommonProficiencyTavrinProficiency>& proficiency) {
  if (auto owned = Owned::Proficiency(proficiency->MasterTavrinCategoryId))
    TavrinProficiencyInfo::Update(owned, proficiency);
}

}  // namespace

Ref<RequestTask> TavrinRequest::TavrinSetStockRequest(const String& riderCategoryId, const String& tavrinId,
                                                      std::uint32_t slotNo) const {
  return MakeRequest<OutputBoxRiderTavrinSetStock>(InputBoxRiderTavrinSetStock{riderCategoryId, tavrinId, slotNo},
                                                   FinishedStockChange);
}
Ref<RequestTask> TavrinRequest::TavrinSendStableRequest(const String& riderCategoryId,
                                                        const Array<std::uint32_t>& slotListArray) const {
  return MakeRequest<OutputBoxRiderTavrinSendStable>(InputBoxRiderTavrinSendStable{riderCategoryId, slotListArray},
                                                     FinishedStockChange);
}

Ref<RequestTask> TavrinRequest::TavrinStableRequest(const String& riderCategoryId) const {
  InputBoxRiderTavrinStable input{riderCategoryId};
  return MakeRequest<OutputBoxRiderTavrinStable>(input, [stable = _results->stable](auto answer) {
    for (auto& tavrin : answer->Tavrins->TavrinsArray) CheckTavrin(tavrin);
    stable.Clear();
    stable.AddRange(TavrinInfosOf(*answer->Tavrins));
  });
}

Ref<RequestTask> TavrinRequest::TavrinTransplantRequest(const String& fromRiderCategoryId, const String& tavrinId,
                                                        const String& toRiderCategoryId) const {
  return MakeRequest<OutputBoxRiderTavrinTransplant>(
      InputBoxRiderTavrinTransplant{fromRiderCategoryId, tavrinId, toRiderCategoryId},
      [results = _results](auto answer) { results->transplantPlace = answer->Place; });
}

Ref<RequestTask> TavrinRequest::TavrinSetNameRequest(const String& masterRiderCategoryId, const String& masterTavrinId,
                                                     const String& nickName) const {
  InputBoxRiderTavrinSetName input{masterRiderCategoryId, masterTavrinId, nickName};
  return MakeRequest<OutputBoxRiderTavrinSetName>(input, [results = _results](auto answer) {
    CheckWhole(answer);
    results->wordCheck = answer->CheckResult;
    for (auto code : answer->CheckResult->ErrorsArray) Log::Debug(Format("FinishedTavrinSetNameRequest：{0}", code));
  });
}

auto TavrinRequest::FinishedTavrinLevelupRequest() const {
  return [results = _results](const auto& answer) {
    CheckWhole(answer);
    CheckTavrin(answer->Tavrin);
    UpdateTavrin(answer->Tavrin);
    results->rewards = answer->RewardItemsArray;
    ApplyCombatPower(*answer);
  };
}
Ref<RequestTask> TavrinRequest::TavrinLevelupRequest(const String& masterRiderCategoryId, const String& masterTavrinId,
                                                     std::uint32_t atLevel) const {
  return MakeRequest<OutputBoxRiderTavrinLevelup>(
      InputBoxRiderTavrinLevelup{masterRiderCategoryId, masterTavrinId, atLevel}, FinishedTavrinLevelupRequest());
}
Ref<RequestTask> TavrinRequest::TutorialTavrinLevelupRequest(const String& masterRiderCategoryId,
                                                             const String& masterTavrinId,
                                                             std::uint32_t atLevel) const {
  return MakeTutorialRequest<OutputTutorialBoxRiderTavrinLevelup>(
      InputTutorialBoxRiderTavrinLevelup{masterRiderCategoryId, masterTavrinId, atLevel},
      FinishedTavrinLevelupRequest());
}

Ref<RequestTask> TavrinRequest::TavrinLimitBreakRequest(const String& masterRiderCategoryId,
                                                        const String& masterTavrinId, std::uint32_t breakCount) const {
  InputBoxRiderTavrinLimitBreak input{masterRiderCategoryId, masterTavrinId, breakCount};
  return MakeRequest<OutputBoxRiderTavrinLimitBreak>(input, [](auto answer) {
    CheckTavrin(answer->Tavrin);
    UpdateTavrin(answer->Tavrin);
  });
}

Ref<RequestTask> TavrinRequest::TavrinProficiencyLimitBreakLimitBreak(const String& masterTavrinCategoryId,
                                                                      std::uint32_t breakCount) const {
  InputBoxRiderTavrinProficiencyLimitBreak input{masterTavrinCategoryId, breakCount};
  return MakeRequest<OutputBoxRiderTavrinProficiencyLimitBreak>(input, [](auto answer) {
    CheckKnown<MasterTavrinCategory>(answer->TavrinProficiency->MasterTavrinCategoryId);
    UpdateProficiency(answer->TavrinProficiency);
  });
}

Ref<RequestTask> TavrinRequest::TavrinProficiencyCheckLimitRelease() const {
  InputProficiencyTavrinProficiencyCheckLimitRelease input;
  return MakeRequest<OutputProficiencyTavrinProficiencyCheckLimitRelease>(input, [](auto answer) {
    CheckWhole(answer);
    VeldenManager::state->tavrinProficiencyReleseLimitLevel = answer->TavrinProficiencyLimitLevel;
  });
}
Ref<RequestTask> TavrinRequest::TavrinProficiencyViewLimitRelease(std::uint32_t level) const {
  return MakeRequest<OutputProficiencyTavrinProficiencyViewLimitRelease>(
      InputProficiencyTavrinProficiencyViewLimitRelease{level}, [](auto answer) {
        CheckWhole(answer);
        *VeldenManager::state->tavrinProficiencyReleseLimitLevel = {};
      });
}

}  // namespace velden
