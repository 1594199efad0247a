// The scrolling list of a shop's offers.
#pragma once
#include "economy/shop/shop_common.h"
#include "frame/lists/vertical_list.h"

namespace velden {

struct ShopRow {
  std::uint32_t index = 0;
  Ref<ShopItem> shopItem;
  bool showsTimeLeft = false;
  ShopMode shopMode{};
  Action<std::uint32_t> OnDetails, OnBuy;  // with its index
};

class ShopOfferList : public VerticalListOf<ShopRow> {
 public:
  static constexpr float PackHeight = 284, LabeledPackHeight = 429, LimitedOfferHeight = 284, ExchangeHeight = 323,
                         ZuveExchangeHeight = 300;

  void ClearRows() { _itemDataList.Clear(); }
  void AddRow(ShopRow item) { _itemDataList.Add(std::move(item)); }
  int CountRows() const { return _itemDataList.Count(); }
  void Show(ShopMode shopMode, bool fromTop);
  void ScrollToOffer(int index);  // moves that row to the top, or as near as the list scrolls

 private:
  float CellHeightAtIndex(std::int32_t index) override;
  void PrepareCell(GameObject& cell) override;

  Template<GameObject> _offerCellTemplate{this, "_offerCellTemplate", "UI/Parts/Prefab/ShopItemCell"};
  Template<GameObject> _exchangeCellTemplate{this, "_exchangeCellTemplate", "UI/Parts/Prefab/ShopExchangeCell"};
  ShopMode _shopMode = ShopMode::NONE;
};

}  // namespace velden
