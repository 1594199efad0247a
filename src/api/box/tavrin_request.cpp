#include "api/box/tavrin_request.h"

#include "api/box/box_cache.h"
#include "api/box/tavrin_calls.h"
#include "api/box/tavrins.h"
#include "api/shared/item.h"
#include "api/shared/total_combat_power.h"
#include "api/shared/word_check.h"
#include "api/tutorial/tutorial_twin.h"
#include "master/tavrins/tavrins.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

constexpr auto ApplyStock = [](const auto& answer) {
  CheckStock(answer->Stock);
  ReplaceStock(*answer->Stock);
};

void UpdateProficiency(const Ref<CommonSpeciesProficiency>& proficiency) {
  if (auto owned = Owned::Proficiency(proficiency->MasterTavrinCategoryId))
    TavrinProficiencyInfo::Update(owned, proficiency);
}

void ApplyTavrinLevelup(const Ref<OutputBoxRiderTavrinLevelup>& answer) {
  CheckWhole(answer);
  CheckTavrin(answer->Tavrin);
  UpdateTavrin(answer->Tavrin);
  ApplyCombatPower(answer);
}

Ref<OutputBoxRiderTavrinLevelup> TavrinLevelupOf(const OutputTutorialBoxRiderTavrinLevelup& twin) {
  return New<OutputBoxRiderTavrinLevelup>(twin.Tavrin, twin.RewardItemsArray, twin.MaxTotalCombatPower,
                                          twin.TotalCombatPower, twin.TotalCombatPowerBefore);
}

}  // namespace

Call<OutputBoxRiderTavrinSetStock> TavrinRequest::MoveToStock(const String& personId, const String& tavrinId,
                                                              std::uint32_t slotNo) {
  return MakeCall<OutputBoxRiderTavrinSetStock>(InputBoxRiderTavrinSetStock{personId, tavrinId, slotNo}, ApplyStock);
}
Call<OutputBoxRiderTavrinSendStable> TavrinRequest::MoveToStable(const String& personId,
                                                                 const Array<std::uint32_t>& slots) {
  return MakeCall<OutputBoxRiderTavrinSendStable>(InputBoxRiderTavrinSendStable{personId, slots}, ApplyStock);
}

Call<OutputBoxRiderTavrinStable> TavrinRequest::TavrinsInStable(const String& personId) {
  return MakeCall<OutputBoxRiderTavrinStable>(InputBoxRiderTavrinStable{personId}, [](const auto& answer) {
    for (auto& tavrin : answer->Tavrins->TavrinsArray) CheckTavrin(tavrin);
  });
}

Call<OutputBoxRiderTavrinTransplant> TavrinRequest::Transfer(const String& fromRiderCategoryId, const String& tavrinId,
                                                             const String& toRiderCategoryId) {
  return MakeCall<OutputBoxRiderTavrinTransplant>(
      InputBoxRiderTavrinTransplant{fromRiderCategoryId, tavrinId, toRiderCategoryId});
}

Call<OutputBoxRiderTavrinSetName> TavrinRequest::Rename(const String& personId, const String& tavrinId,
                                                        const String& nickName) {
  InputBoxRiderTavrinSetName input{personId, tavrinId, nickName};
  return MakeCall<OutputBoxRiderTavrinSetName>(
      input, [](const auto& answer) { CheckWords(answer->CheckResult, "FinishedTavrinSetNameRequest：{0}"); });
}

Call<OutputBoxRiderTavrinLevelup> TavrinRequest::LevelUp(const String& personId, const String& tavrinId,
                                                         std::uint32_t toLevel) {
  if (IsInTutorial())
    return MakeTutorialCall(InputTutorialBoxRiderTavrinLevelup{personId, tavrinId, toLevel}, TavrinLevelupOf,
                            ApplyTavrinLevelup);
  return MakeCall<OutputBoxRiderTavrinLevelup>(InputBoxRiderTavrinLevelup{personId, tavrinId, toLevel},
                                               ApplyTavrinLevelup);
}

Call<OutputBoxRiderTavrinLimitBreak> TavrinRequest::LimitBreak(const String& personId, const String& tavrinId,
                                                               std::uint32_t breakCount) {
  InputBoxRiderTavrinLimitBreak input{personId, tavrinId, breakCount};
  return MakeCall<OutputBoxRiderTavrinLimitBreak>(input, [](const auto& answer) {
    CheckTavrin(answer->Tavrin);
    UpdateTavrin(answer->Tavrin);
  });
}

Call<OutputBoxRiderTavrinProficiencyLimitBreak> TavrinRequest::RaiseProficiencyCap(const String& speciesId,
                                                                                   std::uint32_t breakCount) {
  InputBoxRiderTavrinProficiencyLimitBreak input{speciesId, breakCount};
  return MakeCall<OutputBoxRiderTavrinProficiencyLimitBreak>(input, [](const auto& answer) {
    CheckKnown<MasterTavrinCategory>(answer->TavrinProficiency->MasterTavrinCategoryId);
    UpdateProficiency(answer->TavrinProficiency);
  });
}

Ref<AnyCall> TavrinRequest::FetchProficiencyCapRise() {
  InputProficiencyTavrinProficiencyCheckLimitRelease input;
  return MakeAnyCall<OutputProficiencyTavrinProficiencyCheckLimitRelease>(input, [](const auto& answer) {
    CheckWhole(answer);
    VeldenManager::state->roster->lastProficiencyCapRise = answer->TavrinProficiencyLimitLevel;
  });
}
Ref<AnyCall> TavrinRequest::MarkProficiencyCapRiseAsSeen(std::uint32_t level) {
  return MakeAnyCall<OutputProficiencyTavrinProficiencyViewLimitRelease>(
      InputProficiencyTavrinProficiencyViewLimitRelease{level}, [](const auto& answer) {
        CheckWhole(answer);
        *VeldenManager::state->roster->lastProficiencyCapRise = {};
      });
}

}  // namespace velden
