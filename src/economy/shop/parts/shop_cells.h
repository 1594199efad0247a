// One offer in a shop's list, with its price, its stock and its buy button.
#pragma once
#include "economy/shop/parts/exchange_thumbnail.h"
#include "economy/shop/parts/item_lines.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/button.h"
#include "frame/sprites/latest_sprite.h"
#include "state/economy/shop_item.h"

namespace velden {

// What every cell has.
class ShopCell : public Component {
 public:
  Action<std::uint32_t> OnDetails, OnBuy;  // with its index

  void Set(std::uint32_t index, const Ref<ShopItem>& shopItem, bool showsTimeLeft);
  virtual void ResetLoading(bool /*showsLabel*/) {}  // before a refill
  void Show() const { gameObject().GetOrAdd<CanvasGroup>()->alpha = 1; }
  void Hide() const { gameObject().GetOrAdd<CanvasGroup>()->alpha = 0; }
  void Created() override;

 protected:
  virtual void ShowGoods() = 0;    // the goods, first
  virtual void ShowDetails() = 0;  // whatever is special about this kind of cell, last
  void OnItemBuyButtonClick() const;
  void SetCampaignText(const String& text) const;  // empty: none
  void SetStockText(const String& text, bool isSoldOut = false) const;

  Ref<ShopItem> _shopItem;
  Part<GameObject> _recommendedBlock{this, "_recommendedBlockObject"};
  OptionalPart<Button> _detailInformationButton{this, "_detailInformationButton"};
  Part<Button> _confirmButton{this, "_confirmButton"};

 private:
  void SetRemainingTime(bool showsTimeLeft) const;
  void SetSaleState() const;

  Part<TextElement> _itemNameText{this, "_itemNameText"};
  Part<TextElement> _remainingNumBlockText{this, "_remainingNumBlockText"};
  OptionalPart<TextElement> _remainingNumBlockCampaignText{this, "_remainingNumBlockCampaignText"};
  Part<GameObject> _remainingTimeBlock{this, "_remainingTimeObject"};
  Part<TextElement> _remainingTimeText{this, "_remainingTimeText"};
  Part<TextElement> _remainingTimeNumText{this, "_remainingTimeNumText"};
  std::uint32_t _index = 0;
};

// Sold for orbs, Kurel or money. Its template is UI/Parts/Prefab/ShopItemCell, 284 high without a label.
class ShopItemCell : public ShopCell {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/ShopItemCell";
  void ResetLoading(bool showsLabel) override;
  void Created() override;

 private:
  void ShowGoods() override;
  void SetSingleItemDisplay() const;
  void SetMultiItemDisplay() const;
  void ShowDetails() override;
  void SetPrice();
  void SetPackState() const;

  Part<AtlasImage> _packIcon{this, "_setItemIcon"}, _priceIcon{this, "_consumeItemIcon"};
  Part<AnyThumbnail> _itemThumbnail{this, "_itemThumbnailController"};
  Part<ItemLine> _itemListBlock{this, "_itemListBlockObject"};
  Part<TextElement> _descriptionText{this, "_descriptionText"};
  Part<TextElement> _currencyNameText{this, "_currencyNameText"}, _currencyNumText{this, "_currencyNumText"};
  Part<GameObject> _paidOrbsText{this, "_chargeText"}, _freeText{this, "_freeText"};
  Part<GameObject> _receivableMark{this, "_getGuideObject"};  // a reward for a level is waiting
  Part<Button> _levelUpConfirmButton{this, "_lvupConfirmButton"};
  Part<GameObject> _categoryLabel{this, "_categoryLabelObject"};
  Part<TextElement> _categoryLabelText{this, "_categoryLabelText"};
  LatestSprite _packPicture, _costPicture;
};

// Exchanged for items, points or medals.
class ShopExchangeCell : public ShopCell {
 public:
  void ResetLoading(bool) override { Get<ShopExchangeThumbnail>()->ResetLoading(); }

 private:
  void ShowGoods() override;
  void ShowDetails() override;

  Part<GameObject> _fadeBlock{this, "_blockFadeObject"};  // covers a locked entry
  Part<TextElement> _lockText{this, "_lockText"};
};

}  // namespace velden
