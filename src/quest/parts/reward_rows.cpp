#include "quest/parts/reward_rows.h"

#include "api/quest/battle_rewards.h"
#include "basics/children.h"
#include "state/economy/item_info.h"
#include "state/economy/rewards.h"

namespace velden {

VELDEN_COMPONENT(RewardRow)
VELDEN_COMPONENT(ProficiencyRow)
VELDEN_COMPONENT(AddDropBlock)

namespace {

void FixWidth(GameObject& element, float width) {
  auto* layout = element.GetOrAdd<LayoutElement>();
  layout->preferredWidth = width;
  layout->flexibleWidth = 0;
  element.transform.SetSize({width, element.transform.Size().y});
}

}  // namespace

void RewardRow::Set(EnumItemType itemType, const String& itemId, std::uint32_t itemAmount, RewardRowOptions options) {
  auto add = [&](std::uint32_t amount, bool isOrder, bool isSpecialPass) {
    _rewardAmountTemplate.Create(_thumbnails.get())
        ->Set(itemType, itemId, amount,
              {.opensDetails = options.opensDetails,
               .isOrder = isOrder,
               .isSpecialPass = isSpecialPass,
               .isLapResult = options.isLapResult});
  };
  add(itemAmount, options.isOrder, options.isSpecialPass);
  if (options.orderKurelAmount) add(options.orderKurelAmount, /*isOrder=*/true, options.isSpecialPass);
  if (options.specialPassKurelAmount) add(options.specialPassKurelAmount, /*isOrder=*/false, /*isSpecialPass=*/true);
}

void ProficiencyRow::Set(std::uint32_t amount, bool isCampaign) {
  _campaignAmountText->text = _normalAmountText->text = Format("+{0}Exp", amount);
  _campaignBlock->SetActive(isCampaign);
  _normalBlock->SetActive(!isCampaign);
}

void AddDropBlock::SetTitle(const String& title) const { _enableTitleText->text = _disableTitleText->text = title; }

void AddDropBlock::ShowEarned(bool isEarned) const {
  _enabledTitle->SetActive(isEarned);
  _disabledTitle->SetActive(!isEarned);
  _disableMask->SetActive(!isEarned);
}

void AddDropBlock::Set(const List<Ref<ItemInfo>>& rewardList, const AddDropOptions& options) {
  DestroyChildren(*_thumbnailParent);
  std::uint32_t magnification = options.activationCount >= 2 ? options.activationCount : 0;
  for (auto& item : rewardList)
    AddCell(*item, options, {.dropFactor = magnification}).ShowDropFactor(magnification != 0, magnification);
  if (options.activationCount) _activationCountText->text = Format("発動数{0}", options.activationCount);
  AddMerged(options.orderRewardList, options, {.isOrder = true});
  AddMerged(options.specialPassRewardList, options, {.isSpecialPass = true});
}

void AddDropBlock::Set(const CommonQuestRewardListContent& reward, AddDropOptions options) {
  options.isReceived = false;
  Set({New<ItemInfo>(static_cast<EnumItemType>(reward.ItemType), reward.ItemId, reward.Amount)}, options);
}

RewardCell& AddDropBlock::AddCell(const ItemInfo& item, const AddDropOptions& options, RewardCellOptions cell) const {
  cell.isReceived = options.isReceived;
  cell.isFullyGrown = options.isFullyGrown;
  RewardCell& created = *_rewardCell.Create(_thumbnailParent.get());
  created.Set(item.Type, item.ItemId, item.Amount, cell);
  return created;
}

void AddDropBlock::AddMerged(const QuestRewardLists::Contents& list, const AddDropOptions& options,
                             const RewardCellOptions& cell) const {
  if (list.IsNull()) return;
  Rewards merged;
  merged.AddAll(list);
  for (auto& item : merged.Items())
    AddCell({static_cast<EnumItemType>(item->ItemType), item->ItemId, item->Amount}, options, cell);
}

void AddDropBlock::SetWidth(float width) const { FixWidth(gameObject(), width); }
void AddDropBlock::SetUnderBarWidth(float width) const { FixWidth(*_underBar, width); }

}  // namespace velden
