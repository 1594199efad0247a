#include "economy/shop/shop_offer_list.h"

#include "economy/shop/parts/shop_cells.h"
#include "state/economy/shop_item.h"

namespace velden {

VELDEN_COMPONENT(ShopOfferList, "ShopMainModalVerticalViewController")

namespace {

class ShopOfferCell : public ListCellOf<ShopRow> {
  void ShowItem(const ShopRow& itemData) override {
    auto* cell = Get<ShopCell>();
    if (!cell) return;
    cell->OnBuy = itemData.OnBuy;
    cell->OnDetails = itemData.OnDetails;
    cell->ResetLoading(itemData.shopItem->BeginsLabel);
    cell->Set(itemData.index, itemData.shopItem, itemData.showsTimeLeft);
  }
};

}  // namespace

void ShopOfferList::Show(ShopCommon::SHOP_MODE shopMode, bool fromTop) {
  using enum ShopCommon::SHOP_MODE;
  _shopMode = shopMode;
  bool isExchange = shopMode == EXCHANGE || shopMode == ZUVE || shopMode == GEM;
  _cellTemplate.file = (isExchange ? _exchangeCellTemplate : _offerCellTemplate).file;
  if (fromTop)
    ScrollToOffer(0);
  else
    RefreshItems();
}

void ShopOfferList::ScrollToOffer(int index) {
  scrollRect().StopMovement();
  ShowFromIndex(index);
}

float ShopOfferList::CellHeightAtIndex(std::int32_t index) {
  using enum ShopCommon::SHOP_MODE;
  if (_shopMode == LIMITED) return LimitedOfferHeight;
  if (_shopMode == ZUVE) return ZuveExchangeHeight;
  if (_shopMode == EXCHANGE || _shopMode == GEM) return ExchangeHeight;
  bool hasLabel = index >= 0 && index < _itemDataList.Count() && _itemDataList[index].shopItem->BeginsLabel;
  return hasLabel ? LabeledPackHeight : PackHeight;
}

void ShopOfferList::PrepareCell(GameObject& cell) { cell.GetOrAdd<ShopOfferCell>(); }

}  // namespace velden
