#include "economy/exchange/gem_list_screen.h"

#include "economy/exchange/exchange_modals.h"
#include "economy/exchange/gem_rates.h"
#include "economy/shop/shop_common.h"
#include "master/riders/rider_growth.h"
#include "master/riders/riders.h"
#include "roster/thumbnails/item_thumbnail.h"
#include "state/roster/growth_rules.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(ShopGemGrid, "ShopGemListSelectController")
VELDEN_COMPONENT(GemListScreen, "ShopGemListController")

namespace {

// Whether the gem can still raise the level cap of its rider, or of its tavrin with any rider.
bool CanRaiseACap(const HeldItem& gem) {
  if (gem.ItemType == EnumItemType::RIDER_GEM) {
    auto rider = Owned::Rider(gem.ItemId);
    return rider && rider->MaxLevel < GrowthRules::NormalRiderCeiling(gem.ItemId);
  }
  std::uint32_t highest = GrowthRules::NormalTavrinCeiling(gem.ItemId);
  for (auto& [owner, tavrins] : VeldenManager::state->roster->tavrinsByPerson)
    if (tavrins.Any([&](auto& tavrin) { return tavrin->Tavrin == gem.ItemId && tavrin->MaxLevel < highest; }))
      return true;
  return false;
}

bool IsCapFullyReleased(const HeldItem& gem) { return Owned::Rider(gem.ItemId) && !CanRaiseACap(gem); }

}  // namespace

void ShopGemGrid::Set(const List<HeldItem>& gems) {
  _gems = gems;
  Refill(gems.Count());
}

void ShopGemGrid::ShowThumbnail(ThumbnailBase& base, std::int32_t index) {
  auto& thumbnail = static_cast<ItemThumbnail&>(base);
  thumbnail.SetHasNoDetails(true);
  thumbnail.Set(_gems[index].ItemType, _gems[index].ItemId, _gems[index].Amount);
  WireClick(thumbnail, index);
  thumbnail.AnimatePresses();
}

void GemListScreen::Show() {
  PlaySe(Se::SND_SYSTEM_LB_PRESENT_OPEN);
  OfferSortsAndFilters();
  ListGems();
  _tabs->onSelected.Add(Guard(this, [this](int page) { OnTabButtonClicked(static_cast<GemPage>(page)); }));
  _gemGrid->OnThumbnailClick = Guard(this, [this](std::int32_t index) { OnThumbnailClick(index); });
  ShowPage();
  _onBelongings = {VeldenManager::state->onBelongings, [this] { RefreshGems(); }};
  Get<Animator>()->SetTrigger("In");
}

void GemListScreen::OfferSortsAndFilters() {
  for (SortedItems& gems : _gemsByPage) {
    OfferItemSorts(gems, {SortType::SORT_RARITY, SortType::SORT_ITEM_COUNT, SortType::SORT_ID});
    OfferRarityFilters(gems, {"★5宝珠", "★4宝珠", "★3宝珠"});
  }
  _gemsByPage[RIDER_GEMS].FilterBy("Lv上限 全解放", IsCapFullyReleased, {.kind = 1});
}

void GemListScreen::ListGems() {
  auto riderGems = List<HeldItem>::Empty(), tavrinGems = List<HeldItem>::Empty();
  for (auto& page : HeldItemPages())
    for (const ItemBoxSection& section : page)
      for (const HeldItem& item : section.list)
        if (MedalsForGem(item.ItemType, item.ItemId))
          (item.ItemType == EnumItemType::RIDER_GEM ? riderGems : tavrinGems).Add(item);
  _gemsByPage[RIDER_GEMS].Set(riderGems);
  _gemsByPage[TAVRIN_GEMS].Set(tavrinGems);
}

void GemListScreen::OnTabButtonClicked(GemPage page) {
  if (std::exchange(_openPage, page) == page) return;
  PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
  ShowPage();
}

void GemListScreen::ShowPage() {
  auto redraw = [this] {
    _gemGrid->Set(_gemsByPage[_openPage].Shown());
    _gemGrid->ScrollToTop();
  };
  _sortBar->Bind(_gemsByPage[_openPage], redraw, _gemGrid->gameObject());
}

void GemListScreen::RefreshGems() {
  ListGems();
  _sortBar->Refresh();
  _gemGrid->Set(_gemsByPage[_openPage].Shown());
}

void GemListScreen::OnThumbnailClick(std::int32_t index) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  const HeldItem& gem = _gemGrid->GemAt(index);
  Ref<ShopItem> offer = MedalOfferFor(gem.ItemType, gem.ItemId);
  if (!offer) return;
  String question = "以下のメダルに変換しますか？";
  if (CanRaiseACap(gem)) question += "\nこの宝珠は、まだLv上限の解放に使えます。";
  Templates::Create<ExchangeConfirmModal>(ExchangeConfirmModal::PREFAB)->OpenForConversion(question, offer);
}

Ref<ShopItem> GemListScreen::MedalOfferFor(EnumItemType itemType, const String& itemId) {
  constexpr std::uint32_t MostAtOnce = 999;
  std::optional<ItemInfo> medals = MedalsForGem(itemType, itemId);
  if (!medals) return nullptr;
  auto offer = New<ShopItem>(ShopItem{.ShopCategoryId = static_cast<std::uint32_t>(EnumShopCategory::GEM_MEDAL),
                                      .ShopId = ShopCommon::AllShopId,
                                      .PurchasesLeft = MostAtOnce,
                                      .DisplayName = ResourceCommon::GetItemName(medals->Type, medals->ItemId),
                                      .Description = "",
                                      .AmountOfStock = 1,
                                      .ThumbnailId = ResourceCommon::GetItemIconPath(medals->Type, medals->ItemId),
                                      .ProductId = ""});
  offer->Contents.Add(New<ShopContent>(medals->Type, medals->ItemId, medals->Amount));
  offer->PriceRows.Add(New<ShopPrice>(itemType, itemId, 1u));
  return offer;
}

}  // namespace velden
