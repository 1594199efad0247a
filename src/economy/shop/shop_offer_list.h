// The scrolling list of a shop's offers.
#pragma once
#include "economy/shop/shop_common.h"
#include "frame/lists/vertical_list.h"

namespace velden {

struct ShopRow {
  std::uint32_t index = 0;
  Ref<ShopItem> shopItem;
  bool showsTimeLeft = false;
  ShopCommon::SHOP_MODE shopMode{};
  Action<std::uint32_t> OnDetails, OnBuy;  // with its index
};

class ShopOfferList : public VerticalListOf<ShopRow> {
 public:
  static constexpr float PackHeight = 284, LabeledPackHeight = 429, LimitedOfferHeight = 284, ExchangeHeight = 323,
                         ZuveExchangeHeight = 300;

  void ClearRows() { _itemDataList.Clear(); }
  void AddRow(ShopRow item) { _itemDataList.Add(std::move(item)); }
  int CountRows() const { return _itemDataList.Count(); }
  void Show(ShopCommon::SHOP_MODE shopMode, bool fromTop);
  void ScrollToOffer(int index);  // that row comes to the top, as far as the list scrolls

 private:
  float CellHeightAtIndex(std::int32_t index) override;
  void PrepareCell(GameObject& cell) override;

  Template<GameObject> _offerCellTemplate{this, "_offerCellTemplate", "UI/Parts/Prefab/ShopItemCell"};
  Template<GameObject> _exchangeCellTemplate{this, "_exchangeCellTemplate", "UI/Parts/Prefab/ShopExchangeCell"};
  ShopCommon::SHOP_MODE _shopMode = ShopCommon::SHOP_MODE::NONE;
};

}  // namespace velden
