// The modals of an exchange for items, points or medals, or of a conversion of gems: first what it gives and costs,
// then what it gave.
#pragma once
#include "economy/shop/parts/item_lines.h"
#include "economy/shop/parts/shop_headers.h"
#include "economy/shop/shop_base_modals.h"

namespace velden {

class ExchangeConfirmModal : public ShopConfirmModal {
 public:
  static constexpr auto PREFAB = "UI/Shop/Prefab/ShopExchangeConfirmationModal";
  void OpenForConversion(const String& headerText, const Ref<ShopItem>& item);  // instead of Open
  void Initialize() override;

 private:
  void ShowGoods(const ShopItem& item) override;
  void ShowAmount(std::uint32_t amount) override;

  Part<TextElement> _titleText{this, "_titleText"}, _itemNameText{this, "_itemNameText"};
  Part<SpecialPassBar> _passInfo{this, "_specialPassInfoController"};
};

class ExchangeFinishedModal : public ShopFinishedModal {
  void ShowGoods(const ShopItem& item, std::uint32_t amount) override;

  Part<ItemLine> _itemLine{this, "_itemListController"};
};

}  // namespace velden
