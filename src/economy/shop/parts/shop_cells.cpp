#include "economy/shop/parts/shop_cells.h"

#include "api/shop/shop.h"
#include "basics/id.h"
#include "basics/utility.h"
#include "economy/shop/shop_common.h"
#include "engine/ui/theme.h"
#include "frame/kit/each_second.h"
#include "roster/views/parts/quantity_selector.h"
#include "state/economy/zuve_points.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(ShopItemCell)
VELDEN_COMPONENT(ShopExchangeCell)

namespace {

String WordForSoldOut(const ShopItem& item) { return item.IsOwned ? "所持済み" : "購入済み"; }

bool IsPackCategory(EnumShopCategory category) {
  return category == EnumShopCategory::LUXURY || category == EnumShopCategory::ORB_LUXURY;
}

String ZuveCampaignText(EnumShopCategory category) {
  using enum EnumShopCategory;
  for (EnumShopCategory without : {EXCHANGE, LUXURY, ZUVE, ORB, GEM_MEDAL})
    if (category == without) return "";
  Rate rate = ZuvePointCommon::PointRate();
  return rate > Rate::WithBonus(0) ? Format("Zuveポイント{0}倍！", rate.Text()) : "Zuveポイントもらえる！";
}

}  // namespace

void ShopCell::Created() {
  OnClick(_confirmButton, [this] {
    if (_shopItem->PurchasesLeft) OnItemBuyButtonClick();
  });
  if (!_detailInformationButton) return;
  OnClick(_detailInformationButton, [this] {
    if (OnDetails) OnDetails(_index);
  });
}

void ShopCell::OnItemBuyButtonClick() const {
  if (OnBuy) OnBuy(_index);
}

void ShopCell::Set(std::uint32_t index, const Ref<ShopItem>& shopItem, bool showsTimeLeft) {
  _index = index;
  _shopItem = shopItem;
  ShowGoods();
  _itemNameText->text = shopItem->DisplayName;
  EachSecond(*this, [this, showsTimeLeft] { SetRemainingTime(showsTimeLeft); });
  if (_detailInformationButton) _detailInformationButton->gameObject().SetActive(shopItem->HasDetailDescription);
  SetSaleState();
  ShowDetails();
}

// An exchange's end date is shown above its list.
void ShopCell::SetRemainingTime(bool showsTimeLeft) const {
  std::uint64_t reset = _shopItem->ResetDate;
  std::uint64_t end = _shopItem->Category() == EnumShopCategory::EXCHANGE ? 0 : _shopItem->EndDate;
  bool resetsFirst = reset && (!end || reset < end);
  String timeLeft = showsTimeLeft ? Utility::RemainingTimeText(resetsFirst ? reset : end) : "";
  _remainingTimeBlock->SetActive(!timeLeft.IsNullOrEmpty());
  _remainingTimeText->text = resetsFirst ? "更新まで" : "終了まで";
  _remainingTimeNumText->text = timeLeft;
}

// A player without enough orbs can still press the button, and is offered some.
void ShopCell::SetSaleState() const {
  const ShopItem& item = *_shopItem;
  bool isSoldOut = item.IsSoldOut(), isOnSale = !item.IsLocked && !isSoldOut;
  _recommendedBlock->SetActive(isOnSale && item.IsPickup);
  SetCampaignText(isOnSale ? ZuveCampaignText(item.Category()) : "");
  _confirmButton->interactable =
      isOnSale && item.HasPrice() && (item.Price().IsOrbs() || ShopCommon::CanPayFor(item, 1));
  if (item.IsLocked || !(isSoldOut || item.AmountOfStock))
    SetStockText("");
  else if (isSoldOut)
    SetStockText(WordForSoldOut(item), isSoldOut);
  else
    SetStockText(
        Format("{0}あと{1}個", WordOfPeriod(static_cast<EnumShopResetTiming>(item.ResetTiming)), item.PurchasesLeft));
}

void ShopCell::SetCampaignText(const String& text) const {
  if (!_remainingNumBlockCampaignText) return;
  _remainingNumBlockCampaignText->text = text;
  _remainingNumBlockCampaignText->gameObject().SetActive(!text.IsNullOrEmpty());
}

void ShopCell::SetStockText(const String& text, bool isSoldOut) const {
  _remainingNumBlockText->text = text;
  _remainingNumBlockText->color = isSoldOut ? theme::Crimson : theme::Ink;
  _remainingNumBlockText->gameObject().SetActive(!text.IsNullOrEmpty());
}

// ---- for orbs, Kurel or money

void ShopItemCell::Created() {
  ShopCell::Created();
  OnClick(_levelUpConfirmButton, [this] { OnItemBuyButtonClick(); });
}

void ShopItemCell::ResetLoading(bool showsLabel) {
  _categoryLabel->SetActive(showsLabel);
  _itemThumbnail->ResetLoading();
}

void ShopItemCell::ShowGoods() {
  const ShopItem& item = *_shopItem;
  bool hasPicture = !item.ThumbnailId.IsNullOrEmpty();
  bool isSingle = item.Contents.Count() == 1 && item.Category() != EnumShopCategory::ORB &&
                  !(IsPackCategory(item.Category()) && hasPicture);
  _itemThumbnail->gameObject().SetActive(isSingle);
  _descriptionText->gameObject().SetActive(isSingle);
  _itemListBlock->gameObject().SetActive(!isSingle);
  _packIcon->gameObject().SetActive(false);
  if (isSingle) {
    _packPicture.Cancel();
    SetSingleItemDisplay();
  } else {
    _packPicture.Load(_packIcon, hasPicture ? item.ThumbnailId : "UI/Shop/Atlas/ico_luxury_pack");
    SetMultiItemDisplay();
  }
}

void ShopItemCell::SetSingleItemDisplay() const {
  const ShopContent& goods = *_shopItem->Contents[0];
  _itemThumbnail->SetFitted(goods.ItemType, goods.ItemId, goods.Amount, {.isUnowned = true, .isFullyGrown = true});
  _descriptionText->text = IsPackCategory(_shopItem->Category())
                               ? _shopItem->Description
                               : ResourceCommon::GetItemDescription(goods.ItemType, goods.ItemId);
}

// A long row shrinks to fit, since for a pack that costs money it is the only list of the goods.
void ShopItemCell::SetMultiItemDisplay() const {
  constexpr float ItemWidth = 140;
  float itemsThatFit = _shopItem->HasDetailDescription ? 2 : 3;
  float needed = std::max(itemsThatFit, static_cast<float>(_shopItem->Contents.Count()));
  Transform& row = _itemListBlock->gameObject().Find("_contentObj")->transform;
  row.sizeDelta.x = needed * ItemWidth;
  row.scale = {itemsThatFit / needed, itemsThatFit / needed, 1};
  _itemListBlock->LabelOrbs(true);
  _itemListBlock->Set(_shopItem->Contents, 1, {}, /*isFullyGrown=*/false);
}

void ShopItemCell::ShowDetails() {
  _categoryLabel->SetActive(_shopItem->BeginsLabel);
  _categoryLabelText->text = _shopItem->LabelDisplayName;
  SetPrice();
  SetPackState();
}

void ShopItemCell::SetPrice() {
  const ShopItem& item = *_shopItem;
  ShopPrice price = item.Price();
  bool costsItems = !price.IsFree() && !price.Cash;
  _freeText->SetActive(price.IsFree() && item.HasPrice());
  _paidOrbsText->SetActive(costsItems && price.IsPaidOrbs());
  _currencyNumText->gameObject().SetActive(!price.IsFree());
  _currencyNumText->text = price.Cash ? ShopCommon::MoneyText(item.CurrencyCode, item.RealMoneyDisplayPrice)
                                      : Format("{0:N0}", price.Amount);
  bool isShort =
      costsItems && ShopCommon::HeldCount(price.ItemType, price.ItemId, /*countsAllOrbs=*/true) < price.Amount;
  _currencyNumText->color = isShort ? theme::Crimson : theme::Navy;

  String currency = price.Cash ? "価格" : "";
  if (costsItems && price.IsOrbs()) currency = "オーブ";
  if (costsItems && price.IsKurel()) currency = "クレル";
  _currencyNameText->text = currency;
  _currencyNameText->gameObject().SetActive(!currency.IsNullOrEmpty());
  _priceIcon->gameObject().SetActive(false);
  if (costsItems)
    _costPicture.Load(_priceIcon, ResourceCommon::GetItemIconPath(price.ItemType, price.ItemId));
  else
    _costPicture.Cancel();
  if (price.IsFree() || price.IsKurel()) SetCampaignText("");
  _confirmButton->label->text = price.IsFree() ? "受け取る" : "購入する";
}

void ShopItemCell::SetPackState() const {
  const ShopItem& item = *_shopItem;
  bool isLoginBonus = item.HasExpansion() && item.HasLoginBonus();
  bool isBought = item.HasExpansion() && !isLoginBonus && item.IsBought;
  _confirmButton->gameObject().SetActive(!isBought);
  _levelUpConfirmButton->gameObject().SetActive(isBought);
  _receivableMark->SetActive(isBought && item.HasWaitingReward);
  if (isBought) _recommendedBlock->SetActive(false);

  bool isGift = item.Category() == EnumShopCategory::ORB_LUXURY && item.Price().IsFree();
  if (isBought || isGift || (item.HasExpansion() && IsPackCategory(item.Category()))) SetStockText("");
  if (!isLoginBonus) return;
  if (item.AmountOfStock)
    SetStockText(item.PurchasesLeft ? Format("あと{0}回", item.PurchasesLeft) : WordForSoldOut(item),
                 !item.PurchasesLeft);
  bool hasRunOut = item.ResetDate && item.ResetDate <= Utility::GetServerTimeNow();
  _confirmButton->interactable = item.PurchasesLeft && (!item.IsLocked || hasRunOut);
}

// ---- exchanges

void ShopExchangeCell::ShowGoods() {
  using enum ShopExchangeThumbnail::HeldTextStyle;
  bool takesPoints = _shopItem->Category() == EnumShopCategory::ZUVE;  // they are shown above the list
  Get<ShopExchangeThumbnail>()->Set(_shopItem, takesPoints ? HIDDEN : SHORT);
}

// The description of a locked offer says which quest unlocks it.
void ShopExchangeCell::ShowDetails() {
  _fadeBlock->SetActive(_shopItem->IsLocked);
  bool isTold = IsId(_shopItem->Description);
  _lockText->text = isTold ? _shopItem->Description : "クエストクリアで解放";
}

}  // namespace velden
