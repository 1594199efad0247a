#include "economy/shop/shop_list_view.h"

#include "economy/shop/parts/shop_cells.h"
#include "state/economy/shop_item.h"

namespace velden {

VELDEN_COMPONENT(ShopListView)

namespace {

class ShopMainModalVerticalViewCell : public TableViewCellBase<ShopRow> {
  void ShowItem(const ShopRow& itemData) override {
    auto* cell = Get<ShopCell>();
    if (!cell) return;
    cell->OnBuy = itemData.OnBuy;
    cell->OnDetails = itemData.OnDetails;
    cell->ResetLoading(itemData.shopItem->BeginsLabel);
    cell->Set(itemData.idx, itemData.shopItem, itemData.showsTimeLeft);
  }
};

}  // namespace

void ShopListView::Show(ShopCommon::SHOP_MODE shopMode, bool fromTop) {
  using enum ShopCommon::SHOP_MODE;
  _shopMode = shopMode;
  bool isExchange = shopMode == EXCHANGE || shopMode == ZUVE || shopMode == GEM;
  _cellTemplate.file = (isExchange ? _exchangeCellTemplate : _offerCellTemplate).file;
  if (fromTop)
    ScrollToOffer(0);
  else
    RefreshItems();
}

void ShopListView::ScrollToOffer(int nextSelectableIndex) {
  scrollRect().StopMovement();
  ShowFromIndex(nextSelectableIndex);
}

float ShopListView::CellHeightAtIndex(std::int32_t index) {
  using enum ShopCommon::SHOP_MODE;
  if (_shopMode == LIMITED) return ItemSizeHeightLimited;
  if (_shopMode == ZUVE) return ItemSizeHeightZuve;
  if (_shopMode == EXCHANGE || _shopMode == GEM) return ItemSizeHeightExchange;
  bool hasLabel = index >= 0 && index < _itemDataList.Count() && _itemDataList[index].shopItem->BeginsLabel;
  return hasLabel ? ItemSizeHeightOrbLuxuryLabel : ItemSizeHeightOrbLuxury;
}

void ShopListView::PrepareCell(GameObject& cell) { cell.GetOrAdd<ShopMainModalVerticalViewCell>(); }

}  // namespace velden
