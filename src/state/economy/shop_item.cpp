#include "state/economy/shop_item.h"

#include "api/box/items.h"
#include "api/shared/item.h"
#include "basics/id.h"
#include "engine/values/find_by_id.h"
#include "master/enums/items.h"
#include "master/shop/shop_offers.h"
#include "state/holdings.h"
#include "state/roster/owned.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

Ref<ShopItem> CopyWithoutContents(const ShopItem& item) {
  auto copy = New<ShopItem>(item);
  copy->IsBought = copy->HasWaitingReward = copy->BeginsLabel = false;
  copy->Contents = List<Ref<ShopContent>>::Empty();
  copy->PriceRows = List<Ref<ShopPrice>>::Empty();
  for (auto& cost : item.PriceRows) copy->PriceRows.Add(New<ShopPrice>(*cost));
  return copy;
}

}  // namespace

bool ShopPrice::IsOrbs() const { return ItemType == EnumItemType::ORB; }
bool ShopPrice::IsKurel() const { return ItemType == EnumItemType::CURRENCY && ItemId == Holdings::KurelId(); }

Ref<ShopItem> ShopItem::CopyWithContents(const Ref<ShopItem>& shopItem, const Array<Ref<CommonAllItem>>& itemArray) {
  auto copy = CopyWithoutContents(*shopItem);
  for (auto& item : itemArray)
    copy->Contents.Add(New<ShopContent>(static_cast<EnumItemType>(item->ItemType), item->ItemId, item->Amount));
  return copy;
}

Ref<ShopItem> ShopItem::CopyWithContents(const Ref<ShopItem>& shopItem,
                                         const Array<Ref<CommonBoxGemMedal>>& itemArray) {
  auto copy = CopyWithoutContents(*shopItem);
  copy->LabelId = copy->LabelDisplayName = NoId;
  copy->LabelSortNumber = 0;
  for (auto& medal : itemArray)
    copy->Contents.Add(New<ShopContent>(EnumItemType::GEM_MEDAL, medal->MasterGemMedalId, medal->Amount));
  return copy;
}

bool SellsOnlyOwned(const ShopOffer& offer) {
  auto isOwned = [](const ShopItemGroupRecord& goods) {
    auto type = static_cast<EnumItemType>(goods.ItemType);
    if (type == EnumItemType::EMBLEM)
      return bool(FindById(VeldenManager::state->emblemList, &CommonBoxEmblem::MasterEmblemId, goods.ItemId));
    return type == EnumItemType::RIDER && Owned::Rider(goods.ItemId);
  };
  return offer.contents.Count() > 0 && std::ranges::all_of(offer.contents, isOwned);
}

}  // namespace velden
