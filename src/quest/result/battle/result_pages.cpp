// What the result's pages show.
#include "api/quest/battle_rewards.h"
#include "api/quest/battle_start.h"
#include "battle/terms/mission_rows.h"
#include "master/quests/quest_families.h"
#include "master/system/constants.h"
#include "quest/parts/reward_rows.h"
#include "quest/result/battle/battle_result_screen.h"
#include "quest/result/battle/player_exp.h"
#include "quest/result/battle/reward_shelves.h"
#include "roster/views/parts/reward_list.h"
#include "sound/se.h"
#include "state/economy/item_info.h"
#include "state/quest/event_effects.h"
#include "state/quest/quest_manager.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

EnumQuestMissionState StateOfMission(const QuestManager& quest, int index) {
  const CommonQuestMissionInfo& info = *quest.QuestMissionInfo;
  return static_cast<EnumQuestMissionState>(
      std::array{info.Mission1State, info.Mission2State, info.Mission3State}[index]);
}

bool IsOfItem(const CommonQuestRewardListContent& drop, const ItemInfo& item) {
  return static_cast<EnumItemType>(drop.ItemType) == item.Type && drop.ItemId == item.ItemId;
}

// The extras from an order or a pass that are among an effect's items.
QuestGains::Rewards ExtrasOn(const List<Ref<ItemInfo>>& items, const QuestGains::Rewards& extras) {
  auto own = QuestGains::Rewards::Empty();
  for (auto& extra : extras)
    if (items.Any([&](auto& item) { return IsOfItem(*extra, *item); })) own.Add(extra);
  return own;
}

// How much of an effect's item has dropped, or the listed amount if none has.
Ref<ItemInfo> DroppedAmountOf(const Ref<ItemInfo>& listed, const QuestGains::Rewards& dropped) {
  std::uint32_t amount = 0;
  for (auto& drop : dropped)
    if (IsOfItem(*drop, *listed)) amount += drop->Amount;
  return amount ? New<ItemInfo>(listed->Type, listed->ItemId, amount) : listed;
}

}  // namespace

void BattleResultScreen::ShowHeading() {
  _clearStamp->SetSpriteName(_quest->QuestType == EnumQuestType::SCENARIO ? "ico_story_clear" : "ico_quest_clear");
  _questNameText->text = _quest->DisplayName;
  String difficulty = QuestManager::DifficultyText(_quest->QuestDifficulty);
  bool hasDifficulty =
      _quest->Category != EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST && !difficulty.IsNullOrEmpty();
  _difficultyBlock->SetActive(hasDifficulty);
  if (hasDifficulty) _difficultyText->text = difficulty;
}

void BattleResultScreen::ShowExpAndMissions() const {
  const QuestManager& quest = *_questManager;
  _expGauge->Set(quest);
  _missionBlock->SetActive(!_isSkipResult);
  _noMissionsNote->SetActive(!HasMissions());
  for (int i = 0; i < _missions.Count(); ++i) {
    _missions[i]->SetQuestMission(quest.QuestCategory, HasMissions() ? _quest->MasterQuestMissionIds[i] : "");
    _missions[i]->ShowClearStar(StateOfMission(quest, i) == EnumQuestMissionState::CLEARED, /*isAnimated=*/false);
  }
}

// The stars appear one after another. After a tap, all appear at once, with one sound.
Task BattleResultScreen::ShowClearedMissions() {
  bool hasSounded = false;
  for (int i = 0; i < _missions.Count(); ++i) {
    if (StateOfMission(*_questManager, i) != EnumQuestMissionState::NOW_CLEAR) continue;
    _missions[i]->ShowClearStar(/*isClear=*/true, /*isAnimated=*/true);
    if (!std::exchange(hasSounded, true) || !_staging->IsSkipped()) PlaySe(Se::SND_SYSTEM_MISSION_CLEAR);
    co_await _staging->Wait(0.3f);
  }
}

void BattleResultScreen::ShelveFirstRewards() const {
  const QuestManager& quest = *_questManager;
  if (quest.FirstRewardList.Count())
    _rewardShelves->AddList("初回クリア報酬")
        .Set(
            QuestRewardLists{.rewardList = quest.FirstRewardList, .hasConvertedRewards = quest.IsConvertedFirstReward});

  auto rewards = QuestFamily::Of(quest.QuestCategory).GetMissionReward(_quest->MasterQuestMissionRewardId);
  if (!rewards) return;
  auto add = [&](std::uint32_t state, const String& rewardId, const char* title) {
    if (static_cast<EnumQuestMissionState>(state) == EnumQuestMissionState::NOW_CLEAR)
      _rewardShelves->AddList(title).SetMissionReward(quest.QuestCategory, rewardId);
  };
  const CommonQuestMissionInfo& missions = *quest.QuestMissionInfo;
  add(missions.CompleteState, rewards->MasterQuestMissionCompleteRewardId, "ミッションコンプリート報酬");
  add(missions.Mission1State, rewards->MasterQuestMissionRewardIds[0], "ミッション１クリア報酬");
  add(missions.Mission2State, rewards->MasterQuestMissionRewardIds[1], "ミッション２クリア報酬");
  add(missions.Mission3State, rewards->MasterQuestMissionRewardIds[2], "ミッション３クリア報酬");
}

void BattleResultScreen::ShelveDrops() const {
  _rewardShelves->AddDefeatRewards(*_questManager);
  AddEventDrops();
  _rewardShelves->AddDrops(*_questManager, "ランダムドロップ報酬");
}

void BattleResultScreen::AddEventDrops() const {
  const QuestManager& quest = *_questManager;
  if (EventEffects::ItemsOfAddedDrops(quest.QuestCategory, quest.QuestId).IsNull()) return;
  for (auto& effect : EventEffects::AddedDropsFor(quest.QuestCategory, quest.QuestNodeId, quest.QuestId,
                                                  VeldenManager::SelectedParty(),
                                                  /*alsoUnearned=*/false, /*isMultiplied=*/false)) {
    if (!effect->ActivateCount) continue;
    auto items = List<Ref<ItemInfo>>::Empty();
    for (auto& listed : effect->ItemInfoList) items.Add(DroppedAmountOf(listed, quest.AdditionalRewardList));
    auto& block = _rewardShelves->Add<AddDropBlock>("UI/QuestCommon/Prefab/AddDropTile");
    block.ShowEarned(true);
    block.SetTitle("特性：" + effect->DisplayName);
    block.Set(items, {.activationCount = effect->ActivateCount,
                      .orderRewardList = ExtrasOn(items, quest.OrderAdditionalRewardList),
                      .specialPassRewardList = ExtrasOn(items, quest.SpecialPassAdditionalRewardList)});
  }
}

}  // namespace velden
