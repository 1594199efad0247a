#include "state/quest/tally.h"

#include "api/quest/battle_rewards.h"
#include "api/quest/battle_start.h"
#include "api/shared/item.h"
#include "basics/id.h"
#include "engine/objects/log.h"
#include "master/arena/arena_quests.h"
#include "master/items/item_set.h"
#include "master/quests/quest_families.h"
#include "state/modes/season_pass_standing.h"
#include "state/quest/quest_manager.h"
#include "state/quests_state.h"
#include "state/shops_state.h"
#include "state/stamina.h"
#include "state/velden_manager.h"
#include "storage/local_record.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

template <class Record>
void DropNil(List<Ref<Record>>& list) {
  if (list.IsNull()) list = List<Ref<Record>>::Empty();
  list.RemoveAll([](auto& entry) { return !entry; });
}

template <class Items>
void LogItems(const Items& items) {
  if (items.IsNull()) return;
  for (auto& item : items) {
    Log::Error(Format("[id : {0}]", item->ItemId));
    Log::Error(Format("[amount : {0}]", item->Amount));
  }
}

}  // namespace

void StartTally(const QuestManager& quest) {
  LapTally tally;
  tally.BeginLaps(quest.QuestListTabType, quest.QuestCategory, quest.QuestNodeId, quest.QuestId);
  tally.Save(/*tellsScreens=*/true);
}

void NotePlayInTally(const QuestManager& quest) {
  LapTally tally;
  tally.Load();
  tally.AfterStamina = QuestStamina::Now().amount;
  tally.AfterLv = VeldenManager::state->level;
  tally.TabType = quest.QuestListTabType;
  tally.Category = quest.QuestCategory;
  tally.NodeId = quest.QuestNodeId;
  tally.QuestId = quest.QuestId;
  tally.Save(/*tellsScreens=*/true);
}

void NameQuestIn(LapTally& tally, const QuestRow& quest) {
  tally.QuestNameText = quest.DisplayName;
  tally.DifficultyText = DifficultyTextOf(quest);
  if (quest.Category != EnumQuestCategory::STORY_QUEST) return;
  if (auto chapter = QuestFamily::Of(quest.Category).GetNode(quest.MasterQuestNodeId))
    tally.NodeNameText = chapter->DisplayName;
}

String DifficultyTextOf(const QuestRow& quest) {
  if (quest.Category == EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST) return "";
  if (quest.Category != EnumQuestCategory::BATTLE_ARENA_QUEST)
    return QuestManager::DifficultyText(quest.QuestDifficulty);
  auto league = static_cast<EnumQuestBattleArenaDifficulty>(quest.QuestDifficulty);
  return league == EnumQuestBattleArenaDifficulty::NONE ? "" : DisplayText(league);
}

void LapTally::Load() {
  LoadLocal(*this);
  if (RewardsByKind.IsNull()) RewardsByKind = decltype(RewardsByKind)::Empty();
  for (auto& kind : RewardsByKind) DropNil(kind.Value);
  DropNil(ArenaScoreRewards);
  DropNil(TavrinProficiencyInfoList);
}

void LapTally::BeginLaps(EnumQuestListTabType tabType, EnumQuestCategory category, const String& nodeId,
                         const String& questId) {
  VeldenState& player = *VeldenManager::state;
  Reset();
  TabType = tabType;
  Category = category;
  NodeId = nodeId;
  QuestId = questId;
  BeforeLv = AfterLv = player.level;
  auto stamina = QuestStamina::Now();
  BeforeStamina = AfterStamina = stamina.amount;
  BeforeMaxStamina = AfterMaxStamina = stamina.max;
  SeasonPassBeforeLevel = SeasonPassAfterLevel = player.shops->seasonPassInfo->Level;
  SeasonPassCurrentExp = player.shops->seasonPassInfo->Exp;
  SeasonPassId = player.shops->seasonPassInfo->SeasonPassId;
  LapCount = 1;
  MaxAutoLaps = player.quests->maxAutoLaps;
}

void LapTally::EndLaps() {
  const VeldenState& player = *VeldenManager::state;
  Ptr<QuestManager> quest = QuestManager::Current();
  std::uint32_t cost = quest && quest->CurrentSummary ? quest->CurrentSummary->StaminaCost : 0;
  AfterLv = player.level;
  auto stamina = QuestStamina::Now();
  AfterStamina = stamina.amount - std::min(cost, stamina.amount);
  AfterMaxStamina = stamina.max;
  Save(/*tellsScreens=*/false);
  Reset();
}

bool LapTally::HasLaps() const { return IsId(QuestId); }

bool LapTally::HasGains() const {
  bool hasRewards = GainedKurel || RewardsByKind.Count() > 0 || ArenaScoreRewards.Count() > 0;
  return (HasLaps() && hasRewards) || TavrinProficiencyInfoList.Count() > 0 || SeasonPassKurelAmount ||
         SeasonPassGainedExp;
}

void LapTally::Save(bool tellsScreens) const {
  SaveLocal(*this);
  if (tellsScreens) VeldenManager::state->onTally.Invoke(*this);
}

void LapTally::Delete() { LocalSaveManager::Delete(SAVE_DATA_NAME, LocalSaveManager::SavePath()); }
void LapHelpMark::Delete() { LocalSaveManager::Delete(SAVE_DATA_NAME, LocalSaveManager::SavePath()); }

void LapTally::WriteToLog() const {
  auto show = [](const char* label, const auto& value) { Log::Error(Format("{0} : {1}", label, value)); };
  show("tab type", static_cast<std::int32_t>(TabType));
  show("category", static_cast<std::int32_t>(Category));
  show("node id", NodeId);
  show("quest id", QuestId);
  show("node name", NodeNameText);
  show("quest name", QuestNameText);
  show("difficulty", DifficultyText);
  show("orbit num", LapCount);
  show("lap limit", MaxAutoLaps);
  show("stop by myself", StoppedByPlayer);
  show("overflow item", HasOverflowed);
  show("before lv", BeforeLv);
  show("after lv", AfterLv);
  show("before stamina", BeforeStamina);
  show("after stamina", AfterStamina);
  show("before max stamina", BeforeMaxStamina);
  show("after max stamina", AfterMaxStamina);
  show("kurel", GainedKurel);
  show("order kurel", OrderKurelAmount);
  show("special pass kurel", SpecialPassKurelAmount);
  show("season pass id", SeasonPassId);
  show("season pass before lv", SeasonPassBeforeLevel);
  show("season pass after lv", SeasonPassAfterLevel);
  show("season pass current exp", SeasonPassCurrentExp);
  show("season pass all exp", SeasonPassGainedExp);
  show("season pass kurel", SeasonPassKurelAmount);
  for (auto& kind : RewardsByKind) {
    Log::Error(Format("<<報酬タイプ : {0}>>", NameOf(kind.Key)));
    LogItems(kind.Value);
  }
  for (auto& reached : ArenaScoreRewards) {
    Log::Error(Format("<<合計ハイスコア{0}pt達成報酬>>", reached->Score));
    LogItems(reached->RewardListArray);
  }
  Log::Error("******************* 以上 ******************");
}

void LapTally::AddReward(const CommonQuestRewardListContent& reward, LapRewardKind type) {
  auto& rewards = RewardsByKind[type];
  if (rewards.IsNull()) rewards = List<Ref<CommonQuestRewardListContent>>::Empty();
  auto* held =
      rewards.Find([&](auto& held) { return held->ItemType == reward.ItemType && held->ItemId == reward.ItemId; });
  if (held)
    (*held)->Amount += reward.Amount;
  else
    rewards.Add(New<CommonQuestRewardListContent>(reward));
}

void LapTally::AddReward(const CommonQuestMissionInfo& missionInfo) {
  const QuestFamily& family = QuestFamily::Of(Category);
  auto quest = family.GetQuest(QuestId);
  auto rewards = quest ? family.GetMissionReward(quest->MasterQuestMissionRewardId) : nullptr;
  if (!rewards) return;
  auto add = [&](std::uint32_t state, const String& rewardId, LapRewardKind type) {
    if (static_cast<EnumQuestMissionState>(state) != EnumQuestMissionState::NOW_CLEAR) return;
    for (auto& item : family.FixedRewards(rewardId)) AddReward({item->ItemType, item->ItemId, item->Amount}, type);
  };
  add(missionInfo.Mission1State, rewards->MasterQuestMissionRewardIds[0], LapRewardKind::MISSION_1_CLEAR);
  add(missionInfo.Mission2State, rewards->MasterQuestMissionRewardIds[1], LapRewardKind::MISSION_2_CLEAR);
  add(missionInfo.Mission3State, rewards->MasterQuestMissionRewardIds[2], LapRewardKind::MISSION_3_CLEAR);
  add(missionInfo.CompleteState, rewards->MasterQuestMissionCompleteRewardId, LapRewardKind::MISSION_COMPLETE);
}

void LapTally::AddArenaReward(const Ref<CommonBattleArenaScoreReward>& rewardContent) {
  if (!ArenaScoreRewards.Contains(rewardContent)) ArenaScoreRewards.Add(rewardContent);
}

// A species keeps the values from before its first lap.
void LapTally::AddProficiency(const CommonQuestTavrinProficiencyInfo& gain) {
  auto* found = TavrinProficiencyInfoList.Find(
      [&](auto& held) { return held->MasterTavrinCategoryId == gain.MasterTavrinCategoryId; });
  if (!found) {
    TavrinProficiencyInfoList.Add(New<CommonQuestTavrinProficiencyInfo>(gain));
    return;
  }
  CommonQuestTavrinProficiencyInfo& held = **found;
  held.AfterExp = gain.AfterExp;
  held.AfterLevel = gain.AfterLevel;
  held.OrderRemainNum = gain.OrderEffect ? gain.OrderRemainNum : 0;
  if (gain.OrderEffect) held.OrderEffect = gain.OrderEffect;
}

}  // namespace velden
