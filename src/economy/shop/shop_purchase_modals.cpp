#include "economy/shop/shop_purchase_modals.h"

#include "economy/shop/shop_common.h"
#include "master/enums/items.h"
#include "roster/accessories/accessory_common.h"
#include "state/economy/zuve_points.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(ShopPurchaseConfirmModal, "ShopPurchaseConfirmationModalController")
VELDEN_COMPONENT(ShopPurchaseFinishedModal, "ShopPurchaseFinishModalController")

void ShopPurchaseConfirmModal::Initialize() {
  ShopConfirmModal::Initialize();
  _deal = Deal::PURCHASE;
  BindLegalNotice(_legalNoticeButton);
}

void ShopPurchaseConfirmModal::ShowGoods(const ShopItem& item) {
  _itemLine->LabelOrbs(true);
  _itemLine->Set(item.Contents, 1, item.DisplayName, /*isFullyGrown=*/true);
  ShowPointsAndOrbs(1);
}

void ShopPurchaseConfirmModal::ShowAmount(std::uint32_t amount) {
  _itemLine->Set(_item->Contents, amount, {}, /*isFullyGrown=*/true);
  ShowPointsAndOrbs(amount);
}

void ShopPurchaseConfirmModal::ShowPointsAndOrbs(std::uint32_t amount) {
  ShopPrice price = _item->Price();
  std::int64_t total = std::int64_t{amount} * price.Amount;
  _freeText->SetActive(price.IsFree());
  _orbPointBlock->SetActive(!price.IsFree());

  std::uint32_t points = price.IsOrbs() ? ZuvePointCommon::PointsFor(total) : 0;
  std::uint32_t rate = ZuvePointCommon::BonusPercent();
  _zuvePointBlock->SetActive(points > 0);
  _zuvePointNumText->text = rate ? Format("{0} ({1}%増量)", points, rate) : ToText(points);
  if (price.IsFree()) return;

  _icon.Load(_priceIcon, ResourceCommon::GetItemIconPath(price.ItemType, price.ItemId));
  _paidOrbsNote->SetActive(price.IsOrbs() && price.ItemId != ShopPrice::AnyOrbsId);
  _titleOrbText->text =
      "所持" + (price.IsOrbs() ? "オーブ" : ResourceCommon::GetItemName(price.ItemType, price.ItemId));
  std::uint32_t held = ShopCommon::HeldCount(price.ItemType, price.ItemId, /*countsAllOrbs=*/true);
  _orbNumText->text = ToText(held);
  _orbsLeftText->text = ToText(held - total);
}

void ShopPurchaseFinishedModal::ShowGoods(const ShopItem& item, std::uint32_t) {
  const auto& rows = item.Contents;
  bool isPouch = rows.Count() == 1 && rows[0]->ItemType == EnumItemType::ACCESSORY_POUCH_EXPANSION;
  _commonBlock->SetActive(!isPouch);
  _accessoryPouchExpansionBlock->SetActive(isPouch);
  if (isPouch) {
    ShowPouch(*rows[0]);
  } else {
    _itemLine->LabelOrbs(true);
    _itemLine->Set(rows, 1, {}, /*isFullyGrown=*/false);
  }
}

void ShopPurchaseFinishedModal::ShowPouch(const ShopContent& expansion) const {
  std::int32_t before = AccessoryCommon::PouchCapacityWithout(expansion);
  std::int32_t capacity = AccessoryCommon::GetAccessoryPouchCapacity();
  _itemThumbnail->Set(expansion.ItemType, expansion.ItemId, expansion.Amount);
  _accessoryPouchExpansionInfoText->text =
      Format("「{0}」を{1}個購入したことにより\n装飾品ポーチの容量が{2}増えました。",
             ResourceCommon::GetItemName(expansion.ItemType, expansion.ItemId), expansion.Amount, capacity - before);
  _pouchCapacity->SetAccessoryCapacity(AccessoryCommon::GetAccessoryAmount(), capacity, before);
}

}  // namespace velden
