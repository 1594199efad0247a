#include "economy/shop/parts/exchange_thumbnail.h"

#include "basics/define.h"
#include "economy/shop/shop_common.h"
#include "master/enums/items.h"
#include "roster/thumbnails/item_thumbnail.h"
#include "state/economy/shop_item.h"
#include "state/economy/zuve_points.h"

namespace velden {

VELDEN_COMPONENT(ShopExchangeThumbnail)

String ShopExchangeThumbnail::HeldText(EnumItemType type, std::uint32_t count, HeldTextStyle style) {
  using enum HeldTextStyle;
  if (style == HIDDEN) return "";
  if (style == SHORT) {
    if (count >= 10'000'000) return Format("所持{0}千万", count / 10'000'000);
    if (count >= 10'000) return Format("所持{0}万", count / 10'000);
  } else if (type == EnumItemType::ZUVE_POINT) {
    return "所持" + ZuvePointCommon::CappedAmountText(count);
  }
  return Format("所持{0}", count);
}

void ShopExchangeThumbnail::Set(const Ref<ShopItem>& shopItem, HeldTextStyle style) {
  constexpr int MostCosts = 3;
  _shopItem = shopItem;
  _heldTextStyle = style;
  while (std::ssize(_costs) < std::min(shopItem->PriceRows.Count(), MostCosts)) {
    GameObject* cost = _itemThumbnailTemplate.Create(_content.get());
    _costs.push_back({cost, cost->Find("Thumbnail")->Get<ItemThumbnail>(), cost->Find("Held")->Get<TextElement>()});
  }
  ShowAmount(1);
}

// If there are several goods, the last one is shown.
void ShopExchangeThumbnail::ShowAmount(std::uint32_t amount) {
  int goods = _shopItem->Contents.Count();
  _thumbnail->gameObject().SetActive(goods > 0);
  if (goods > 0) {
    const ShopContent& row = *_shopItem->Contents[goods - 1];
    _thumbnail->SetFitted(row.ItemType, row.ItemId, amount * row.Amount, {.isUnowned = true, .isFullyGrown = true});
    if (_itemNumText)
      _itemNumText->text = ToText(ShopCommon::HeldCount(row.ItemType, row.ItemId, /*countsAllOrbs=*/false));
  }

  for (int i = 0; const Cost& cost : _costs) {
    bool isUsed = i < _shopItem->PriceRows.Count();
    cost.object->SetActive(isUsed);
    if (!isUsed) continue;
    const ShopPrice& row = *_shopItem->PriceRows[i++];
    // Paid orbs count toward a price in free ones, since they can pay it.
    std::uint32_t held = ShopCommon::HeldCount(row.ItemType, row.ItemId, /*countsAllOrbs=*/true);
    std::uint32_t due = amount * row.Amount;
    cost.thumbnail->Set(row.ItemType, row.ItemId, due);
    cost.thumbnail->SetItemAmountColor(held < due ? Common::Define::WorseColor : Color{0, 0, 0, 1});
    cost.heldText->text = HeldText(row.ItemType, held, _heldTextStyle);
    cost.heldText->gameObject().SetActive(!cost.heldText->text->IsNullOrEmpty());
  }
}

void ShopExchangeThumbnail::ResetLoading() const {
  _thumbnail->ResetLoading();
  for (const Cost& cost : _costs) cost.thumbnail->ResetLoading();
}

}  // namespace velden
