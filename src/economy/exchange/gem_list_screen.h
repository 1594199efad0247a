// The gems of riders and tavrins that can be turned into medals, on two tabs with a sort and filters of their own.
#pragma once
#include "economy/items/item_box_pages.h"
#include "engine/objects/component.h"
#include "frame/kit/tab_bar.h"
#include "roster/thumbnails/thumbnail_grid.h"
#include "roster/thumbnails/thumbnail_presses.h"

namespace velden {

struct ShopItem;

class ShopGemGrid : public ThumbnailGrid, public ThumbnailPresses {
 public:
  void Set(const List<HeldItem>& gems);
  const HeldItem& GemAt(std::int32_t index) const { return _gems[index]; }

 private:
  void ShowThumbnail(ThumbnailBase& thumbnail, std::int32_t index) override;
  List<HeldItem> _gems;
};

class GemListScreen : public Component {
 public:
  static constexpr auto PREFAB = "UI/Shop/Prefab/ShopGemList";
  void Show();

  // The offer of medals for one gem of this kind; null: the shop doesn't take it.
  static Ref<ShopItem> MedalOfferFor(EnumItemType itemType, const String& itemId);

 private:
  enum GemPage { RIDER_GEMS, TAVRIN_GEMS };

  void OfferSortsAndFilters();
  void ListGems();
  void OnTabButtonClicked(GemPage page);
  void ShowPage();
  void OnThumbnailClick(std::int32_t index);
  void RefreshGems();

  Part<TabBar> _tabs{this, "_tabs"};
  Part<SortBar> _sortBar{this, "_sortBar"};
  Part<ShopGemGrid> _gemGrid{this, "_shopGemListSelectController"};
  SortedItems _gemsByPage[2] = {SortedItems({KeptSorting::SELECT_CHANGE_GEM_RIDER, SortType::SORT_RARITY}),
                                SortedItems({KeptSorting::SELECT_CHANGE_GEM_TAVRIN, SortType::SORT_RARITY})};
  GemPage _openPage = RIDER_GEMS;
  Listening _onBelongings;
};

}  // namespace velden
