#include "quest/detail/reward_page.h"

#include "basics/children.h"
#include "basics/id.h"
#include "battle/terms/arena_mission_list.h"
#include "master/battle/player_parties.h"
#include "master/items/item_set.h"
#include "master/quests/quest_families.h"
#include "master/quests/quest_rows.h"
#include "state/economy/item_info.h"
#include "state/holdings.h"
#include "state/modes/disaster.h"
#include "state/quest/event_effects.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/quest_lookups.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(QuestRewardPage)

namespace {

using RewardItems = List<Ref<ItemInfo>>;

template <class Rows>
void AddItemsOfRows(RewardItems& items, const Rows& rows) {
  for (auto& row : rows)
    if (IsId(row->ItemId)) items.Add(New<ItemInfo>(static_cast<EnumItemType>(row->ItemType), row->ItemId, row->Amount));
}

RewardItems FixedRewardsOf(const QuestRow& quest, const String& rewardId) {
  auto items = RewardItems::Empty();
  AddItemsOfRows(items, QuestFamily::Of(quest.Category).FixedRewards(rewardId));
  return items;
}

RewardItems PossibleDropsOf(const QuestRow& quest) {
  const QuestFamily& family = QuestFamily::Of(quest.Category);
  auto items = RewardItems::Empty();
  for (auto& groupId : {quest.MasterRewardRandomGroupId1, quest.MasterRewardRandomGroupId2})
    for (auto& randomId : family.DropTablesOf(groupId)) AddItemsOfRows(items, family.PossibleDrops(randomId));
  if (quest.QuestType == EnumQuestType::BATTLE)
    for (auto& point : Disaster::PointIdsFrom(quest.Category, quest.MasterQuestNodeId))
      items.Add(New<ItemInfo>(EnumItemType::EVENT_POINT, point, 0u));  // only the servers know how many
  return items;
}

}  // namespace

void QuestRewardPage::Set(const Ref<QuestNodeInfo>& node, const Ref<CommonQuestInfo>& progress,
                          const Ref<QuestRow>& quest) {
  _node = node;
  _progress = progress;
  _quest = quest;
  _content->transform.anchoredPosition = {};
  ShowMissions();
  ListRewards();
}

void QuestRewardPage::ShowMissions() {
  if (_quest->Category == EnumQuestCategory::BATTLE_ARENA_QUEST) {
    SetArenaMissions();
    return;
  }
  auto rewards = QuestFamily::Of(_quest->Category).GetMissionReward(_quest->MasterQuestMissionRewardId);
  _noMissionsNote->SetActive(!rewards);
  _missionArea->SetActive(bool(rewards));
  if (!rewards) return;
  std::array isClear{_progress->IsMission1Clear, _progress->IsMission2Clear, _progress->IsMission3Clear};
  for (int i = 0; i < MissionCount; ++i) {
    _missionRow[i]->gameObject().SetActive(IsId(_quest->MasterQuestMissionIds[i]));
    _missionRow[i]->Set(_quest->Category, _quest->MasterQuestMissionIds[i], isClear[i],
                        FixedRewardsOf(*_quest, rewards->MasterQuestMissionRewardIds[i]));
  }
  RewardItems forAll = FixedRewardsOf(*_quest, rewards->MasterQuestMissionCompleteRewardId);
  _completeRow->gameObject().SetActive(forAll.Count() > 0);
  if (forAll.Count() > 0) _completeRow->Set(AllMissionsText, _progress->IsEveryMissionClear(), forAll);
}

// The arena's missions raise the score, and have no rewards of their own.
void QuestRewardPage::SetArenaMissions() {
  auto missions = QuestManager::ArenaMissionsOf(_quest->Id);
  _noMissionsNote->SetActive(missions.Count() == 0);
  _missionArea->SetActive(missions.Count() > 0);
  for (auto& row : _missionRow) row->gameObject().SetActive(false);
  _completeRow->gameObject().SetActive(false);
  if (!_arenaMissions) _arenaMissions = _arenaMissionTemplate.Create(_missionArea.get());
  _arenaMissions->Set(missions, /*isBeforeBattle=*/true);
}

void QuestRewardPage::ListRewards() {
  DestroyChildren(*_rewardRows);
  AddDropsOfEvent();

  if (_quest->KurelRewardAmount) {
    auto* row = _kurelTemplate.Create(_rewardRows.get());
    row->SetTitle("クレル報酬");
    row->Set(EnumItemType::CURRENCY, Holdings::KurelId(), _quest->KurelRewardAmount, {.opensDetails = true});
  }
  if (_progress->TavrinProficiencyExp)
    _proficiencyTemplate.Create(_rewardRows.get())
        ->Set(_progress->TavrinProficiencyExp, QuestLookups::HasProficiencyCampaign(_node, _quest->Id));

  RewardList* firstClear = nullptr;
  if (RewardItems items = FixedRewardsOf(*_quest, _quest->MasterRewardFirstClearId); items.Count() > 0) {
    firstClear = _listTemplate.Create(_rewardRows.get());
    firstClear->SetTitle("初回クリア報酬");
    firstClear->Set(items, {.isReceived = _progress->IsClear});
  }
  _drops = PossibleDropsOf(*_quest).Count() > 0 ? _listTemplate.Create(_rewardRows.get()) : nullptr;
  UpdateDrops();
  if (firstClear && _progress->IsClear) firstClear->gameObject().SetAsLastSibling();
}

void QuestRewardPage::UpdateDrops() const {
  if (!_drops) return;
  _drops->SetTitle("ランダムドロップ報酬");
  List<Ref<PointIncrease>> increases;  // none if the party is lent
  if (!MasterBattlePlayerParty::LentFor(_quest->Category, _quest->Id))
    increases = EventEffects::PointIncreasesFor(_quest->Category, _node->NodeInfo->Id, VeldenManager::SelectedParty());
  _drops->Set(PossibleDropsOf(*_quest), {}, increases);
}

// The event's extra drops that the party earns. If it earns none, all that it could earn, marked as missed.
void QuestRewardPage::AddDropsOfEvent() const {
  if (EventEffects::ItemsOfAddedDrops(_quest->Category, _quest->Id).IsNull()) return;
  auto effectsOf = [this](bool onlyEarned) {
    return EventEffects::AddedDropsFor(_quest->Category, _node->NodeInfo->Id, _quest->Id,
                                       VeldenManager::SelectedParty(),
                                       /*alsoUnearned=*/!onlyEarned,
                                       /*isMultiplied=*/onlyEarned);
  };
  auto effects = effectsOf(/*onlyEarned=*/true);
  bool isEarned = effects.Count() > 0;
  if (!isEarned) effects = effectsOf(/*onlyEarned=*/false);
  if (effects.Count() == 0) return;

  GameObject* header = _addDropHeader.Create(_rewardRows.get());
  for (auto& effect : effects) {
    if (isEarned && effect->ActivateCount == 0) continue;
    auto* block = _addDropTemplate.Create(header);
    block->ShowEarned(isEarned);
    block->SetTitle("特性：" + effect->DisplayName);
    block->Set(effect->ItemInfoList, {.activationCount = isEarned ? effect->ActivateCount : 0});
  }
}

}  // namespace velden
