// The modals of a purchase with orbs or Kurel, or of a gift: first what it contains and costs, then what it gave.
#pragma once
#include "economy/shop/parts/item_lines.h"
#include "economy/shop/shop_base_modals.h"
#include "frame/sprites/latest_sprite.h"
#include "roster/accessories/parts/pouch_capacity.h"
#include "roster/thumbnails/item_thumbnail.h"

namespace velden {

class ShopPurchaseConfirmModal : public ShopConfirmModal {
 public:
  static constexpr auto PREFAB = "UI/Shop/Prefab/ShopPurchaseConfirmationModal";
  void Initialize() override;

 private:
  void ShowGoods(const ShopItem& item) override;
  void ShowAmount(std::uint32_t amount) override;
  void ShowPointsAndOrbs(std::uint32_t amount);

  Part<ItemLine> _itemLine{this, "_itemListController"};
  Part<GameObject> _orbPointBlock{this, "_orbPointBlock"}, _zuvePointBlock{this, "_zuvePointBlock"};
  Part<TextElement> _zuvePointNumText{this, "_zuvePointNumText"}, _titleOrbText{this, "_titleOrbText"};
  Part<AtlasImage> _priceIcon{this, "_consumeItemIcon"};
  Part<GameObject> _paidOrbsNote{this, "_chargeOrbText"}, _freeText{this, "_freeText"};
  Part<TextElement> _orbNumText{this, "_orbNumText"}, _orbsLeftText{this, "_orbDiffNumText"};
  Part<Button> _legalNoticeButton{this, "_btnSpecifiedCommercial"};
  LatestSprite _icon;
};

class ShopPurchaseFinishedModal : public ShopFinishedModal {
 public:
  static constexpr auto PREFAB = "UI/Shop/Prefab/ShopPurchaseFinishModal";

 private:
  void ShowGoods(const ShopItem& item, std::uint32_t amount) override;
  void ShowPouch(const ShopContent& expansion) const;

  Part<ItemLine> _itemLine{this, "_itemListController"};
  Part<ItemThumbnail> _itemThumbnail{this, "_itemThumbnailController"};
  Part<PouchCapacity> _pouchCapacity{this, "_accessoryPouchCapacityController"};
  Part<GameObject> _commonBlock{this, "_commonBlockObject"};
  Part<GameObject> _accessoryPouchExpansionBlock{this, "_accessoryPouchExpansionBlockObject"};
  Part<TextElement> _accessoryPouchExpansionInfoText{this, "_accessoryPouchExpansionInfoText"};
};

}  // namespace velden
