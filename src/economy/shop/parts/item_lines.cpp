#include "economy/shop/parts/item_lines.h"

#include "api/shared/item.h"
#include "economy/items/item_box_pages.h"
#include "economy/shop/shop_common.h"
#include "master/items/item_set.h"
#include "master/tavrins/tavrins.h"
#include "state/economy/item_rarity.h"
#include "state/economy/shop_item.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(OrbChargeLabel)
VELDEN_COMPONENT(ItemLine)
VELDEN_COMPONENT(ItemRarityLine)
VELDEN_COMPONENT(LevelUpRewardRow)

void OrbChargeLabel::Set(bool isPaid, const String& text) const {
  _paidMark->SetActive(isPaid);
  _freeMark->SetActive(!isPaid);
  _text->text = text;
}

void ItemLine::Set(const ItemBoxSection& itemBox) {
  ShowThumbnails(itemBox.list.Count());
  for (int i = 0; auto& item : itemBox.list) Fill(i++, item.ItemType, item.ItemId, item.Amount, true);
  _titleText->text = itemBox.categoryId;
}

void ItemLine::Set(const List<Ref<ItemSetRecord>>& presents) {
  ShowThumbnails(presents.Count());
  for (int i = 0; auto& item : presents)
    Fill(i++, static_cast<EnumItemType>(item->ItemType), item->ItemId, item->Amount, /*isFullyGrown=*/false);
}

void ItemLine::Set(const List<Ref<ShopContent>>& itemList, std::uint32_t amount, const String& titleText,
                   bool isFullyGrown) {
  ShowThumbnails(itemList.Count());
  for (int i = 0; auto& item : itemList) Fill(i++, item->ItemType, item->ItemId, amount * item->Amount, isFullyGrown);
  if (_titleText && !titleText.IsNull()) _titleText->text = titleText;
}

void ItemLine::ShowThumbnails(int count) {
  while (_thumbnails.Count() < count) _thumbnails.Add(_thumbnailTemplate.Create(_content.get()));
  for (int i = 0; i < _thumbnails.Count(); ++i) _thumbnails[i]->gameObject().SetActive(i < count);
}

void ItemLine::Fill(int index, EnumItemType itemType, const String& itemId, std::uint32_t itemAmount,
                    bool isFullyGrown) const {
  AnyThumbnail& thumbnail = *_thumbnails[index];
  thumbnail.SetFitted(itemType, itemId, itemAmount, {.isUnowned = true, .isFullyGrown = isFullyGrown});
  if (_labelsOrbs) ShopCommon::LabelOrb(thumbnail.gameObject(), itemType, itemId);
}

void ItemRarityLine::Set(const ShopContent& itemData) const {
  _anyThumbnail->SetFitted(itemData.ItemType, itemData.ItemId, 0);
  _nameText->text = ResourceCommon::GetItemName(itemData.ItemType, itemData.ItemId);
  if (auto tavrin = MasterTavrin::Instance().Find(itemData.ItemId))
    _amountText->text = Format("{0:D2}", tavrin->MasterTavrinRarityId);
  if (itemData.ItemType == EnumItemType::TAVRIN_COMMON_GEM)
    _amountText->text = Format("{0:D2}", RarityOfItem(itemData.ItemType, itemData.ItemId).id);
}

void LevelUpRewardRow::Set(std::uint32_t level, const Array<Ref<CommonAllItem>>& itemArray, Marks marks) {
  _itemName->text = Format("プレイヤーLv.{0}で入手", level);
  _receivableMark->SetActive(marks.isBought && marks.isReceivable);
  _receivedMark->SetActive(marks.isBought && marks.isReceived);
  for (auto& thumbnail : std::exchange(_thumbnails, {})) thumbnail->gameObject().Destroy();
  for (auto& item : itemArray) {
    auto type = static_cast<EnumItemType>(item->ItemType);
    auto& thumbnail = *_thumbnails.emplace_back(_thumbnailTemplate.Create(_content.get()));
    thumbnail.SetFitted(type, item->ItemId, item->Amount);
    ShopCommon::LabelOrb(thumbnail.gameObject(), type, item->ItemId);
  }
}

}  // namespace velden
