// One offer in a shop's list, with its price, its stock and its buy button.
#pragma once
#include "economy/shop/parts/exchange_thumbnail.h"
#include "economy/shop/parts/item_lines.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/button.h"
#include "frame/sprites/latest_sprite.h"
#include "state/economy/shop_item.h"

namespace velden {

// What every cell has. Formerly UiParts04xController.
class ShopCell : public Component {
 public:
  Action<std::uint32_t> OnDetails, OnBuy;  // with its idx
  bool IsDone = false;

  void Set(std::uint32_t idx, const Ref<ShopItem>& shopItem, bool showsTimeLeft);
  virtual void ResetLoading(bool /*showsLabel*/) {}  // before a refill
  void Show() const { gameObject().GetOrAdd<CanvasGroup>()->alpha = 1; }
  void Hide() const { gameObject().GetOrAdd<CanvasGroup>()->alpha = 0; }
  void Created() override;

 protected:
  virtual void ShowGoods() = 0;    // the goods, first
  virtual void ShowDetails() = 0;  // the variant's own rules, last
  void OnItemBuyButtonClick() const;
  void SetCampaignText(const String& text) const;  // empty: none
  void SetStockText(const String& text, bool isSoldOut = false) const;

  Ref<ShopItem> _shopItem;
  Layout<GameObject> _recommendedBlockObject{this, "_recommendedBlockObject"};
  Optional<Button> _detailInformationButton{this, "_detailInformationButton"};
  Layout<Button> _confirmButton{this, "_confirmButton"};

 private:
  void SetRemainingTime(bool showsTimeLeft) const;
  void SetSaleState() const;

  Layout<TextElement> _itemNameText{this, "_itemNameText"};
  Layout<TextElement> _remainingNumBlockText{this, "_remainingNumBlockText"};
  Optional<TextElement> _remainingNumBlockCampaignText{this, "_remainingNumBlockCampaignText"};
  Layout<GameObject> _remainingTimeObject{this, "_remainingTimeObject"};
  Layout<TextElement> _remainingTimeText{this, "_remainingTimeText"};
  Layout<TextElement> _remainingTimeNumText{this, "_remainingTimeNumText"};
  std::uint32_t _idx = 0;
};

// Sold for orbs, Kurel or money. Its template is UI/Parts/Prefab/ShopItemCell, 284 high without a label. Formerly
// UiParts041Controller.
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

  Layout<AtlasImage> _packIcon{this, "_packIcon"}, _priceIcon{this, "_priceIcon"};
  Layout<AnyThumbnailController> _itemThumbnailController{this, "_itemThumbnailController"};
  Layout<ItemLine> _itemListBlockObject{this, "_itemListBlockObject"};
  Layout<TextElement> _descriptionText{this, "_descriptionText"};
  Layout<TextElement> _currencyNameText{this, "_currencyNameText"}, _currencyNumText{this, "_currencyNumText"};
  Layout<GameObject> _paidOrbsText{this, "_paidOrbsText"}, _freeText{this, "_freeText"};
  Layout<GameObject> _receivableMark{this, "_receivableMark"};  // a level's reward waits
  Layout<Button> _lvupConfirmButton{this, "_lvupConfirmButton"};
  Layout<GameObject> _categoryLabelObject{this, "_categoryLabelObject"};
  Layout<TextElement> _categoryLabelText{this, "_categoryLabelText"};
  LatestSprite _packPicture, _costPicture;
};

// Exchanged for items, points or medals. Formerly UiParts042Controller.
class ShopExchangeCell : public ShopCell {
 public:
  void ResetLoading(bool) override { Get<ShopExchangeThumbnail>()->ResetLoading(); }

 private:
  void ShowGoods() override;
  void ShowDetails() override;

  Layout<GameObject> _blockFadeObject{this, "_blockFadeObject"};  // over an entry that is locked
  Layout<TextElement> _lockText{this, "_lockText"};
};

}  // namespace velden
