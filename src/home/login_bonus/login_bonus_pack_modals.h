// For the shop's packs with an effect: what a pack gives, before it is bought, and its offer once the effect has ended.
#pragma once
#include "engine/ui/image.h"
#include "frame/screens/modal.h"
#include "roster/thumbnails/any_thumbnail.h"
#include "state/economy/shop_item.h"

namespace velden {

class PackDetailModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/LoginBonus/Prefab/LoginBonusBeforeDetailModal";
  void Open(const Ref<ShopItem>& shopItem);
  void Initialize() override;

 private:
  void ShowContents() const;
  void ShowPicture() const;
  void ShowPrice() const;
  Task OnConfirmButtonClicked();
  void RefreshWaitingReward() const;

  Part<TextElement> _headText{this, "_headText"}, _notesTitleText{this, "_notesTitleText"};
  Part<TextElement> _detailText{this, "_detailText"}, _bonusTitleText{this, "_blockText2"};
  Part<Image> _packIcon{this, "_setItemIcon"}, _priceIcon{this, "_consumeItemIcon"};
  Part<AnyThumbnail> _itemThumbnail{this, "_itemThumbnailController"};
  Part<GameObject> _boughtBlock{this, "_blockObject1"};
  Part<GameObject> _boughtItems{this, "_blockList1"}, _bonusItems{this, "_blockList2"};
  Part<TextElement> _currencyNameText{this, "_currencyNameText"}, _currencyNumText{this, "_currencyNumText"};
  Part<GameObject> _paidOrbsText{this, "_chargeText"}, _freeText{this, "_freeText"};
  Part<Button> _confirmButton{this, "_confirmButton"};
  Ref<ShopItem> _shopItem;
};

class EndedPackOfferModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/LoginBonus/Prefab/LoginBonusBuylModal";
  void Open(const Ref<ShopItem>& shopItem);
  void Initialize() override;

 private:
  Task OnConfirmButtonClicked();

  Part<TextElement> _headText{this, "_headText"};
  Part<GameObject> _listBlock{this, "_blockList"};
  Part<Button> _confirmButton{this, "_confirmButton"};
};

}  // namespace velden
