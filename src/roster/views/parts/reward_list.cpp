#include "roster/views/parts/reward_list.h"

#include "api/quest/battle_rewards.h"
#include "basics/children.h"
#include "engine/values/rate.h"
#include "master/items/item_set.h"
#include "master/quests/quest_families.h"
#include "roster/views/parts/season_pass_slot.h"
#include "state/economy/item_info.h"
#include "state/economy/rewards.h"
#include "state/home/ranking_reward_info.h"
#include "state/quest/event_effects.h"

namespace velden {

VELDEN_COMPONENT(RewardList)
VELDEN_COMPONENT(RankingRewardRow)

void RewardList::RemoveCells() const { DestroyChildren(*_thumbnailParent); }

template <class Row>
RewardCell& RewardList::CreateThumbnail(const Row& item, RewardListOptions list, RewardCellOptions cell) const {
  cell.isReceived = list.isReceived;
  cell.isFullyGrown = list.isFullyGrown;
  cell.isLapResult = list.isLapResult;
  RewardCell& created = *_rewardCell.Create(_thumbnailParent.get());
  created.Set(static_cast<EnumItemType>(item.ItemType), item.ItemId, item.Amount, cell);
  return created;
}

void RewardList::CreatePremiumThumbnail(const CommonQuestRewardListContent& item) const {
  if (auto* grid = _thumbnailParent->Get<GridLayoutGroup>()) {  // room for the label above it
    grid->spacing->y = SpacingY;
    grid->padding->top = SpacingY / 2;
  }
  _seasonPassSlot.Create(_thumbnailParent.get())
      ->SetPremiumReward(static_cast<EnumItemType>(item.ItemType), item.ItemId, item.Amount);
}

void RewardList::SetTitle(const String& title) const {
  _normalLabelText->text = title;
  _defeatLabelText->text = title;
}

void RewardList::Set(const Rewards& rewards, RewardListOptions options) {
  RemoveCells();
  for (auto& item : rewards.Items()) CreateThumbnail(*item, options);
}

void RewardList::Set(const QuestRewardLists& lists, RewardListOptions options) {
  RemoveCells();
  for (auto& item : lists.rewardList) {
    RewardCell& cell = CreateThumbnail(*item, options, {.pointIncrease = item->Value});
    if (item->IsSpecial) cell.ShowPointIncrease(item->Value);
  }
  if (!lists.orderRewardList.IsNull())
    for (auto& item : lists.orderRewardList) CreateThumbnail(*item, options, {.isOrder = true});
  if (!lists.specialPassRewardList.IsNull())
    for (auto& item : lists.specialPassRewardList) CreateThumbnail(*item, options, {.isSpecialPass = true});
  _defeatLabel->SetActive(lists.isDefeatReward);
  _normalLabel->SetActive(!lists.isDefeatReward);
  _note->SetActive(lists.hasConvertedRewards);
}

void RewardList::Set(const List<Ref<ItemInfo>>& rewardList, RewardListOptions options,
                     const List<Ref<PointIncrease>>& pointIncreaseInfoList) {
  RemoveCells();
  for (auto& info : rewardList) {
    CommonAllItem item{static_cast<std::uint32_t>(info->Type), info->ItemId, info->Amount};
    auto* increase = info->Type == EnumItemType::EVENT_POINT && !pointIncreaseInfoList.IsNull()
                         ? pointIncreaseInfoList.Find([&](auto& each) { return each->TargetId == info->ItemId; })
                         : nullptr;
    std::uint32_t rate = increase ? (*increase)->Rate : 0;
    std::int64_t raised = Rate::WithBonus(rate).CeilOf(std::int64_t{item.Amount});
    item.Amount = static_cast<std::uint32_t>(std::min<std::int64_t>(raised, UINT32_MAX));
    CreateThumbnail(item, options, {.pointIncrease = rate}).ShowPointIncrease(rate);
  }
}

void RewardList::SetRaidDefeatReward(const Array<Ref<CommonAllItem>>& rewardList) {
  RemoveCells();
  for (auto& item : rewardList) CreateThumbnail(*item, {});
}

void RewardList::SetSeasonPassReward(const Sequence<Ref<CommonQuestRewardListContent>>& rewardList,
                                     std::int32_t premiumCount) {
  RemoveCells();
  for (int i = 0; i < rewardList.Count(); ++i) {
    if (i < premiumCount)
      CreatePremiumThumbnail(*rewardList[i]);
    else
      CreateThumbnail(*rewardList[i], {.isLapResult = true});
  }
}

void RewardList::SetMissionReward(EnumQuestCategory category, const String& missionRewardId) {
  RemoveCells();
  if (category == EnumQuestCategory::BATTLE_ARENA_QUEST) return;
  for (auto& item : QuestFamily::Of(category).FixedRewards(missionRewardId)) CreateThumbnail(*item, {});
}

void RankingRewardRow::Set(const RankingRewardInfo& info) {
  _titleText->text = info.Title;
  if (_defeatPointRateText) _defeatPointRateText->text = Format("+{0}%", info.DefeatPointRate / 100);
  _crownImage->SetActive(info.HasCrown);
  _focusFrame->SetActive(info.IsMyRank);
  int background = info.RowIndex < FirstPlainTitleIndex ? info.RowIndex + 1 : 0;
  _titleBackground.Load(_titleImage, Format("UI/Ranking/Atlas/battle_arena_reward_0{0}", background));

  for (int i = 0; i < _rewardCells.Count(); ++i) {
    RewardCell* cell = _rewardCells[i];
    if (!cell) continue;
    bool hasItem = i < info.ItemList.Count();
    cell->gameObject().SetActive(hasItem);
    if (!hasItem) continue;
    const CommonAllItem& item = *info.ItemList[i];
    cell->Set(static_cast<EnumItemType>(item.ItemType), item.ItemId, item.Amount,
              {.isReceived = info.IsReceived, .isFullyGrown = true});
  }
}

void RankingRewardRow::ResetLoading() const {
  for (auto& cell : _rewardCells)
    if (cell && cell->gameObject().activeSelf()) cell->ResetLoading();
}

}  // namespace velden
