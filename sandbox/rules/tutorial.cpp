// The player's way through the tutorial, and through the operations that introduce a feature. The twins of draws, tags,
// level-ups and hatching are next to their ordinary rules.
#include "master/system/tutorial.h"

#include <algorithm>

#include "api/quest/scenario.h"
#include "api/tutorial/tutorial_calls.h"
#include "api/tutorial/tutorial_quests.h"
#include "api/tutorial/tutorial_steps.h"
#include "sandbox/player/gifts.h"
#include "sandbox/rule.h"
#include "sandbox/rules/settlement.h"

namespace velden::sandbox {
namespace {

struct StepOfQuest {
  std::uint32_t step;
  const char* questId;
};

// The prologue's quests are cleared by the report of their step.
constexpr StepOfQuest PrologueQuests[] = {{100, "序章_シナリオクエスト_第一話"},
                                          {300, "序章_バトルクエスト_1_N"},
                                          {500, "序章_シナリオクエスト_第二話"},
                                          {700, "序章_バトルクエスト_2_N"},
                                          {900, "序章_シナリオクエスト_第三話"}};
// These start at their step, and end at the next.
constexpr StepOfQuest GuidedQuests[] = {{1300, "第1章_シナリオクエスト_第一話"},
                                        {10100, "第1章_バトルクエスト_1_N"},
                                        {10300, "第1章_シナリオクエスト_第二話"},
                                        {11000, "第1章_バトルクエスト_2_N"}};
// The client only reports these steps, and all steps up to DL_COMPLETE.
constexpr std::uint32_t ReportedSteps[] = {10500, 10700, 10900, 11200, 11600, 11800, 12000, 12100};

std::uint32_t StepAfter(std::uint32_t step) {
  for (auto& member : MembersOf(EnumTutorialStep{}))
    if (std::cmp_greater(member.value, step)) return static_cast<std::uint32_t>(member.value);
  return step;
}

// Refuses a call that doesn't belong to the player's step. The client then goes to the title, where the login tells it
// the step.
void RequireDue(bool isDue) {
  constexpr std::int32_t StepInvalid = 10006;
  if (!isDue) throw Refusal{{StepInvalid, "エラー", "チュートリアルの進行が一致しません。", Refusal::TO_TITLE, {}}};
}

// A start that is repeated, after a restart or a defeat, keeps the step and costs nothing.
template <class Output, class Input>
Ref<Output> StartGuidedQuest(Player& player, const Input& in) {
  auto* quest = std::ranges::find_if(GuidedQuests, [&](auto& guided) { return in.MasterQuestId == guided.questId; });
  RequireDue(quest != std::end(GuidedQuests));
  bool isRepeated = player.tutorialStep == StepAfter(quest->step);
  RequireDue(isRepeated || player.tutorialStep == quest->step);
  std::uint32_t stamina = player.Stamina().amount;
  if (isRepeated) player.GiveStamina(QuestFamily::Of(in.QuestCategory).GetQuest(in.MasterQuestId)->StaminaCost);
  player.tutorialStep = StepAfter(quest->step);
  auto started = RunRule<Output>(player, in);
  if (isRepeated) player.TakeStamina(player.Stamina().amount - stamina);  // one that is still open wasn't charged
  return started;
}

std::uint32_t EndGuidedQuest(Player& player) {
  RequireDue(
      std::ranges::any_of(GuidedQuests, [&](auto& quest) { return StepAfter(quest.step) == player.tutorialStep; }));
  return player.tutorialStep = StepAfter(player.tutorialStep);
}

}  // namespace

// A report of a step that is over changes nothing.
VELDEN_RULE(TutorialStep) {
  std::uint32_t step = player.tutorialStep;
  RequireDue(in.TutorialStep <= step);
  if (in.TutorialStep == step) {
    RequireDue(step <= Number(EnumTutorialStep::DL_COMPLETE) || std::ranges::count(ReportedSteps, step));
    if (auto* quest = std::ranges::find(PrologueQuests, step, &StepOfQuest::step); quest != std::end(PrologueQuests))
      SettleWin(player, *QuestFamily::Of(EnumQuestCategory::STORY_QUEST).GetQuest(quest->questId), {});
    if (step == Number(EnumTutorialStep::BACK_TO_HOME)) player.Give(GiftForTrustLesson());
    player.tutorialStep = StepAfter(step);
  }
  out.TutorialStep = player.tutorialStep;
}

VELDEN_RULE(TutorialForcedOperation) {
  std::uint32_t id = MasterTutorialForcedOperation::Instance().Get(in.ForcedOperationId)->Id;
  if (!player.forcedOperations.Contains(id)) player.forcedOperations.Add(id);
  out.CompletedOperationsArray = player.forcedOperations.ToArray();
}

VELDEN_RULE(TutorialQuestScenarioStart) {
  InputQuestScenarioStart start{in.MasterQuestId, in.QuestCategory};
  out.IsOk = StartGuidedQuest<OutputQuestScenarioStart>(player, start)->IsOk;
  out.TutorialStep = player.tutorialStep;
}

VELDEN_RULE(TutorialQuestScenarioEnd) {
  std::uint32_t step = EndGuidedQuest(player);
  auto end = RunRule<OutputQuestScenarioEnd>(player, InputQuestScenarioEnd{in.MasterQuestId, in.QuestCategory});
  out = {end->RewardInfo,
         end->ContentReleaseListArray,
         end->ShopReleaseCatalogListArray,
         end->MasterNodeId,
         end->MasterQuestId,
         end->QuestCategory,
         end->TabEnum,
         step};
}

VELDEN_RULE(TutorialQuestBattleStart) {
  auto start = StartGuidedQuest<OutputQuestBattleStart>(
      player, InputQuestBattleStart{in.MasterQuestId, in.QuestCategory, in.PartySetNo, in.IsAutoLap, in.LogData});
  out = {start->BlockListArray, start->SpecialEffectTagListArray, start->MissionInfo, start->UniqueId,
         player.tutorialStep};
}

VELDEN_RULE(TutorialQuestBattleEnd) {
  std::uint32_t step = EndGuidedQuest(player);
  auto end = RunRule<OutputQuestBattleEnd>(player, InputQuestBattleEnd{.Mission1State = in.Mission1State,
                                                                       .Mission2State = in.Mission2State,
                                                                       .Mission3State = in.Mission3State,
                                                                       .AliveTavrinListArray = in.AliveTavrinListArray,
                                                                       .DefeatEnemyListArray = in.DefeatEnemyListArray,
                                                                       .LogData = in.LogData});
  out = {end->RewardInfo,
         end->MissionInfo,
         end->MasterNodeId,
         end->MasterQuestId,
         end->QuestCategory,
         end->TabEnum,
         end->ContentReleaseListArray,
         end->IsLevelUp,
         end->UserParam,
         end->AddUserParam,
         end->ShopReleaseCatalogListArray,
         step,
         end->NewEggIdsArray,
         end->TavrinProficiencyInfoArray,
         end->TavrinProficiencyLimitLevel};
}

}  // namespace velden::sandbox
