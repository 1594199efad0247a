// The calls that start and end a play of a quest, and their twins for the tutorial.
#include "api/box/tavrins.h"
#include "api/party/party.h"
#include "api/quest/arena_battle.h"
#include "api/quest/battle_end.h"
#include "api/quest/battle_logs.h"
#include "api/quest/battle_rewards.h"
#include "api/quest/battle_start.h"
#include "api/quest/play_logs.h"
#include "api/quest/quest_request.h"
#include "api/quest/scenario.h"
#include "api/quest/settlement.h"
#include "api/shared/content_release.h"
#include "api/shared/item.h"
#include "api/tutorial/tutorial_quests.h"
#include "api/tutorial/tutorial_twin.h"
#include "api/user/profile.h"
#include "basics/id.h"
#include "master/battle/blocks.h"
#include "master/battle/enemies.h"
#include "state/quest/quest_manager.h"
#include "state/quest/tally.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

constexpr auto SettleAnswer = [](const auto& answer) { Settle(answer); };

std::uint32_t CategoryNumber(EnumQuestCategory category) { return static_cast<std::uint32_t>(category); }

// The title restarts a tutorial battle before the parties are loaded, so its log names nobody.
Ref<CommonPartyInfo> StartingParty() {
  if (VeldenManager::state->roster->partyList.Count()) return VeldenManager::SelectedParty();
  return New<CommonPartyInfo>(CommonPartyInfo{.TagListArray = Array<Ref<CommonPartyTag>>::Empty(), .PartySkill = NoId});
}

template <class Input>
Input BattleStartInput(EnumQuestCategory category, const String& questId, bool isRetry, bool isAutoLap) {
  auto party = StartingParty();
  return {questId, CategoryNumber(category), VeldenManager::state->roster->selectedPartyNo, isAutoLap,
          QuestStartLog(*party, isRetry, isAutoLap, category, questId)};
}

// Not at the title, where no table is loaded.
void CheckWavesAreKnown(const Array<Ref<CommonQuestBattleBlock>>& waves) {
  if (!MasterBattleEnemyParty::Instance().Count()) return;
  for (auto& wave : waves) {
    CheckKnown<MasterBattleEnemyParty>(wave->MasterBattleEnemyPartyId);
    CheckKnown<MasterBattleBackground>(wave->MasterBattleBackgroundId);
  }
}

template <class Output>
void BeginPlay(const Ref<Output>& answer) {
  CheckWhole(answer, {"MissionInfo"});
  CheckThat(answer->BlockListArray.Length(), "the battle has no wave");
  CheckWavesAreKnown(answer->BlockListArray);
  Ptr<QuestManager> quest = QuestManager::Current();
  quest->BlockList = List<Ref<CommonQuestBattleBlock>>(answer->BlockListArray);
  quest->SpecialEffectTagList = List<Ref<CommonQuestTagEffects>>(answer->SpecialEffectTagListArray);
  quest->RentalSpecialEffectTagList.Clear();
  quest->QuestMissionInfo = answer->MissionInfo;
  quest->QuestUniqueId = answer->UniqueId;
}

}  // namespace

// ---- battles

Ref<AnyCall> QuestRequest::StartBattle(EnumQuestCategory questCategory, const String& questId, bool isRetry,
                                       bool isAutoLap) {
  if (IsInTutorial()) return StartTutorialBattle(questCategory, questId, isAutoLap);
  return StartOrdinaryBattle(questCategory, questId, isRetry, isAutoLap);
}

Ref<AnyCall> QuestRequest::StartOrdinaryBattle(EnumQuestCategory questCategory, const String& questId, bool isRetry,
                                               bool isAutoLap) {
  auto input = BattleStartInput<InputQuestBattleStart>(questCategory, questId, isRetry, isAutoLap);
  return MakeAnyCall<OutputQuestBattleStart>(input, [](const auto& answer) {
    BeginPlay(answer);
    NotePlayInTally(*QuestManager::Current());
  });
}

Ref<AnyCall> QuestRequest::StartTutorialBattle(EnumQuestCategory questCategory, const String& questId, bool isAutoLap) {
  auto input = BattleStartInput<InputTutorialQuestBattleStart>(questCategory, questId, /*isRetry=*/false, isAutoLap);
  return MakeTutorialAnyCall<OutputTutorialQuestBattleStart>(input, BeginPlay<OutputTutorialQuestBattleStart>);
}

Ref<AnyCall> QuestRequest::EndBattle(const List<String>& aliveTavrins, const BattleReport& battle) {
  Ptr<QuestManager> quest = QuestManager::Current();
  auto stateOf = [&](int slot) {
    auto& mission = quest->CurrentMissionData[slot];
    return mission ? static_cast<std::uint32_t>(mission->State) : 0;
  };
  auto build = IsInTutorial() ? EndTutorialBattle : EndOrdinaryBattle;
  return build(stateOf(0), stateOf(1), stateOf(2), aliveTavrins, battle);
}

Ref<AnyCall> QuestRequest::EndOrdinaryBattle(std::uint32_t mission1State, std::uint32_t mission2State,
                                             std::uint32_t mission3State, const List<String>& aliveTavrins,
                                             const BattleReport& battle) {
  auto log = QuestEndLog(battle);
  InputQuestBattleEnd input{
      .Mission1State = mission1State,
      .Mission2State = mission2State,
      .Mission3State = mission3State,
      .ClearTurn = log->ClearTurn,
      .DamageTaken = log->TotalDamageTaken,
      .AliveTavrinListArray = aliveTavrins.ToArray(),
      .DefeatEnemyListArray = battle.defeatedEnemies.ToArray(),
      .LogData = log,
      .ArenaMeasures = ArenaMeasures(),
  };
  return MakeAnyCall<OutputQuestBattleEnd>(input, SettleAnswer);
}

Ref<AnyCall> QuestRequest::EndTutorialBattle(std::uint32_t mission1State, std::uint32_t mission2State,
                                             std::uint32_t mission3State, const List<String>& aliveTavrins,
                                             const BattleReport& battle) {
  InputTutorialQuestBattleEnd input{
      mission1State,      mission2State, mission3State, aliveTavrins.ToArray(), battle.defeatedEnemies.ToArray(),
      QuestEndLog(battle)};
  return MakeTutorialAnyCall<OutputTutorialQuestBattleEnd>(input, SettleAnswer);
}

Ref<AnyCall> QuestRequest::RetireFromBattle(RetireReason reason, const BattleReport& battle) {
  InputQuestBattleRetire input{QuestRetireLog(reason, battle)};
  return MakeAnyCall<OutputQuestBattleRetire>(input, SettleAnswer);
}

Ref<AnyCall> QuestRequest::BattleResult() {
  return MakeAnyCall<OutputQuestBattleResult>(InputQuestBattleResult{}, SettleAnswer);
}

Ref<AnyCall> QuestRequest::MarkResultAsSeen() { return MakeUnreadCall(InputQuestBattleResultEnd{}); }

Ref<AnyCall> QuestRequest::SkipBattle(EnumQuestCategory questCategory, const String& questId, std::uint32_t skipCount) {
  InputQuestBattleSkip input{questId, CategoryNumber(questCategory), VeldenManager::state->roster->selectedPartyNo,
                             skipCount};
  return MakeAnyCall<OutputQuestBattleSkip>(input, SettleAnswer);
}

// ---- scenarios

Ref<AnyCall> QuestRequest::StartScenario(EnumQuestCategory questCategory, const String& questId) {
  if (IsInTutorial()) return StartTutorialScenario(questCategory, questId);
  return StartOrdinaryScenario(questCategory, questId);
}

Ref<AnyCall> QuestRequest::StartOrdinaryScenario(EnumQuestCategory questCategory, const String& questId) {
  return MakeAnyCall<OutputQuestScenarioStart>(InputQuestScenarioStart{questId, CategoryNumber(questCategory)});
}

Ref<AnyCall> QuestRequest::StartTutorialScenario(EnumQuestCategory questCategory, const String& questId) {
  return MakeTutorialAnyCall<OutputTutorialQuestScenarioStart>(
      InputTutorialQuestScenarioStart{questId, CategoryNumber(questCategory)}, [](const auto&) {});
}

Ref<AnyCall> QuestRequest::EndOrdinaryScenario(EnumQuestCategory questCategory, const String& questId, bool isAuto,
                                               bool isSkipped) {
  InputQuestScenarioEnd input{questId, CategoryNumber(questCategory), isAuto, isSkipped};
  return MakeAnyCall<OutputQuestScenarioEnd>(input, SettleAnswer);
}

Ref<AnyCall> QuestRequest::EndTutorialScenario(EnumQuestCategory questCategory, const String& questId) {
  InputTutorialQuestScenarioEnd input{questId, CategoryNumber(questCategory)};
  return MakeTutorialAnyCall<OutputTutorialQuestScenarioEnd>(input, SettleAnswer);
}

}  // namespace velden
