#include "roster/views/parts/reward_cell.h"

#include "engine/ui/canvas.h"
#include "state/economy/item_info.h"
#include "state/economy/item_rarity.h"

namespace velden {

VELDEN_COMPONENT(RewardCell)
VELDEN_COMPONENT(RewardAmount)

namespace {

bool HasRareEffect(EnumItemType type, const String& itemId) {
  using enum EnumItemType;
  constexpr std::uint32_t Rare = 5;
  if (type == RIDER) type = RIDER_GEM;  // a character is as rare as its gems
  if (type == TAVRIN_EGG) type = TAVRIN_GEM;
  bool mayBeRare = type == RIDER_GEM || type == TAVRIN_GEM || type == RIDER_COMMON_GEM || type == TAVRIN_COMMON_GEM;
  return mayBeRare && RarityOfItem(type, itemId).id >= Rare;
}

}  // namespace

void RewardCell::Set(EnumItemType itemType, const String& itemId, std::uint32_t itemAmount, RewardCellOptions options) {
  bool hasThumbnail = _anyThumbnail->SetFitted(itemType, itemId, itemAmount,
                                               {.isUnowned = true,
                                                .isFullyGrown = options.isFullyGrown,
                                                .dropFactor = options.dropFactor,
                                                .pointIncrease = options.pointIncrease,
                                                .isLapResult = options.isLapResult});
  if (hasThumbnail) {
    _anyThumbnail->ShowOrderMark(options.isOrder);
    _anyThumbnail->ShowPassMark(options.isSpecialPass);
  }
  ShowWithPicture({.isRare = HasRareEffect(itemType, itemId), .isReceived = options.isReceived});
}

void RewardCell::SetList(const List<Ref<ItemInfo>>& itemInfoList, bool isReceived) {
  for (auto& item : itemInfoList)
    _anyThumbnail->SetFitted(item->Type, item->ItemId, item->Amount, {.isUnowned = isReceived});
  ShowWithPicture({.isRare = false, .isReceived = isReceived});
}

void RewardCell::ShowWithPicture(Marks marks) {
  _rareEffect->SetActive(false);
  _receivedMark->SetActive(false);
  _eventBonusBadge->gameObject().SetActive(false);
  _waitingMarks = marks;
}

void RewardCell::Update() {
  if (!_waitingMarks || _anyThumbnail->gameObject().GetOrAdd<CanvasGroup>()->alpha == 0) return;
  _rareEffect->SetActive(_waitingMarks->isRare);
  _receivedMark->SetActive(_waitingMarks->isReceived);
  _waitingMarks.reset();
  IsLoaded = true;
}

void RewardCell::MarkReceived(bool isReceived) {
  if (_waitingMarks)
    _waitingMarks->isReceived = isReceived;
  else
    _receivedMark->SetActive(isReceived);
}

void RewardCell::ShowPointIncrease(std::uint32_t rate) const {
  _eventBonusBadge->gameObject().SetActive(true);
  _eventBonusBadge->SetPointIncrease(rate);
}

void RewardCell::ShowDropFactor(bool isActive, std::uint32_t factor) const {
  _eventBonusBadge->gameObject().SetActive(isActive);
  _eventBonusBadge->SetDropFactor(factor);
}

void RewardCell::SetItemTakesTouches(bool takesTouches) const {
  _anyThumbnail->gameObject().GetOrAdd<CanvasGroup>()->blocksRaycasts = takesTouches;
}

void RewardCell::SetObjectsActive(bool isActive) const {
  _anyThumbnail->gameObject().SetActive(isActive);
  _receivedMark->SetActive(isActive);
  _rareEffect->SetActive(isActive);
}

void RewardCell::ResetLoading() {
  _waitingMarks.reset();
  _anyThumbnail->ResetLoading();
}

void RewardAmount::Set(EnumItemType itemType, const String& itemId, std::uint32_t itemAmount,
                       RewardAmountOptions options) {
  _itemThumbnail->gameObject().SetActive(!options.isLapResult);
  _anyThumbnail->gameObject().SetActive(options.isLapResult);
  if (options.isLapResult) {
    _anyThumbnail->SetFitted(itemType, itemId, itemAmount,
                             {.isUnowned = true, .showsAmount = false, .isLapResult = true});
    _anyThumbnail->ShowOrderMark(options.isOrder);
    _anyThumbnail->ShowPassMark(options.isSpecialPass);
  } else {
    _itemThumbnail->Set(itemType, itemId, 0);
    _itemThumbnail->ShowOrderMark(options.isOrder);
    _itemThumbnail->ShowPassMark(options.isSpecialPass);
    _itemThumbnail->SetMayOpenByTap(options.opensDetails);
  }
  _amountText->text = Format("×{0}", itemAmount);
  Show();
}

void RewardAmount::Show() const { gameObject().GetOrAdd<CanvasGroup>()->alpha = 1; }
void RewardAmount::Hide() const { gameObject().GetOrAdd<CanvasGroup>()->alpha = 0; }

}  // namespace velden
