// The tally of an auto lap.
#include "api/quest/battle_rewards.h"
#include "api/quest/battle_start.h"
#include "api/shared/shared.h"
#include "frame/scenes/dont_destroy_object_manager.h"
#include "frame/state/velden_manager.h"
#include "master/items/item_set.h"
#include "master/quests/quest_families.h"
#include "modes/arena/season_pass_info.h"
#include "quest/auto_reward_modal_controller.h"
#include "storage/local_record.h"
#include "storage/records/quest_records.h"

namespace velden {
namespace {

template <class Record>
void DropNil(List<Ref<Record>>& list) {
  if (list.IsNull()) list = List<Ref<Record>>::Empty();
  list.RemoveAll([](auto& entry) { return !entry; });
}

}  // namespace

void AutoQuestRestartLocalData::Load() {
  LoadLocal(*this);
  if (GetRewardDic.IsNull()) GetRewardDic = decltype(GetRewardDic)::Empty();
  for (auto& kind : GetRewardDic) DropNil(kind.Value);
  DropNil(GetBattleArenaScoreRewardList);
  DropNil(TavrinProficiencyInfoList);
}

void AutoQuestRestartLocalData::StartAutoQuestRestart(EnumQuestListTabType tabType, EnumQuestCategory category,
                                                      const String& nodeId, const String& questId) {
  VeldenState& player = *VeldenManager::state;
  Reset();
  TabType = tabType;
  Category = category;
  NodeId = nodeId;
  QuestId = questId;
  BeforeLv = AfterLv = player.level;
  BeforeStamina = AfterStamina = player.questStaminaNow;
  BeforeMaxStamina = AfterMaxStamina = player.questStaminaMax;
  SeasonPassBeforeLevel = SeasonPassAfterLevel = player.seasonPassInfo->Level;
  SeasonPassCurrentExp = player.seasonPassInfo->Exp;
  SeasonPassId = player.seasonPassInfo->SeasonPassId;
  OrbitNum = 1;
  AutoLapNumLimit = player.AutoLapNumLimit;
}

bool AutoQuestRestartLocalData::IsAutoQuestDataExist() const {
  bool isRecorded = NodeId != "なし" && QuestId != "なし";
  bool hasRewards = GetKurel || GetRewardDic.Count() > 0 || GetBattleArenaScoreRewardList.Count() > 0;
  return (isRecorded && hasRewards) || TavrinProficiencyInfoList.Count() > 0 || SeasonPassKurelAmount ||
         SeasonPassAllExp;
}

void AutoQuestRestartLocalData::Save(bool autoUpdate) const {
  SaveLocal(*this);
  if (!autoUpdate || !DontDestroyObjectManager::CheckInstance()) return;
  if (auto modal = DontDestroyObjectManager::Instance()->Get<AutoRewardModalController>())
    modal->UpdateRefreshData(New<AutoQuestRestartLocalData>(*this));
}

void AutoQuestRestartLocalData::AddGetReward(const CommonQuestRewardListContent& addReward, EnumRewardType type) {
  auto& rewards = GetRewardDic[type];
  if (rewards.IsNull()) rewards = List<Ref<CommonQuestRewardListContent>>::Empty();
  auto* held = rewards.Find(
      [&](auto& held) { return held->ItemType == addReward.ItemType && held->ItemId == addReward.ItemId; });
  if (held)
    (*held)->Amount += addReward.Amount;
  else
    rewards.Add(New<CommonQuestRewardListContent>(addReward));
}

void AutoQuestRestartLocalData::AddGetReward(const CommonQuestMissionInfo& missionInfo) {
  if (Category == EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST) return;
  const QuestFamily& family = QuestFamily::Of(Category);
  auto quest = family.GetQuest(QuestId);
  auto rewards = quest ? family.GetMissionReward(quest->MasterQuestMissionRewardId) : nullptr;
  if (!rewards) return;
  auto add = [&](std::uint32_t state, const String& rewardId, EnumRewardType type) {
    if (static_cast<EnumQuestMissionState>(state) != EnumQuestMissionState::NOW_CLEAR) return;
    for (auto& item : family.GetRewardFix(rewardId)) AddGetReward({item->ItemType, item->ItemId, item->Amount}, type);
  };
  add(missionInfo.Mission1State, rewards->MasterQuestMissionRewardIds[0], EnumRewardType::MISSION_1_CLEAR);
  add(missionInfo.Mission2State, rewards->MasterQuestMissionRewardIds[1], EnumRewardType::MISSION_2_CLEAR);
  add(missionInfo.Mission3State, rewards->MasterQuestMissionRewardIds[2], EnumRewardType::MISSION_3_CLEAR);
  add(missionInfo.CompleteState, rewards->MasterQuestMissionCompleteRewardId, EnumRewardType::MISSION_COMPLETE);
}

void AutoQuestRestartLocalData::AddGetBattleArenaReward(
    const Ref<CommonBattleArenaRankingNormaRewardContent>& rewardContent) {
  if (!GetBattleArenaScoreRewardList.Contains(rewardContent)) GetBattleArenaScoreRewardList.Add(rewardContent);
}

// A category keeps what it had before its first lap.
void AutoQuestRestartLocalData::AddProficiency(const CommonQuestTavrinProficiencyInfo& gain) {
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
