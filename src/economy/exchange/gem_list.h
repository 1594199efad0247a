// The gems of riders and tavrins that can be turned into medals, on two tabs with a sort and filters of their own.
#pragma once
#include "economy/items/item_box_pages.h"
#include "engine/objects/component.h"
#include "frame/kit/tab_bar.h"
#include "roster/thumbnails/thumbnail_grid.h"
#include "roster/thumbnails/thumbnail_presses.h"

namespace velden {

class ShopGemGrid : public ThumbnailGrid, public ThumbnailPresses {
 public:
  void Set(const List<HeldItem>& gems);
  const HeldItem& GemAt(std::int32_t index) const { return _gems[index]; }

 private:
  void ShowThumbnail(ThumbnailBaseController& thumbnail, std::int32_t index) override;
  List<HeldItem> _gems;
};

class ShopGemListController : public Component {
 public:
  static constexpr auto PREFAB = "UI/Shop/Prefab/ShopGemList";
  void Show();

  // The offer of medals for one such gem; null: the shop takes none.
  static Ref<ShopItem> MedalOfferFor(EnumItemType itemType, const String& itemId);

 private:
  enum PAGE_LIST_TYPE { PAGE_LIST_RIDER_GEM, PAGE_LIST_TAVRIN_GEM };

  void OfferSortsAndFilters();
  void ListGems();
  void OnTabButtonClicked(PAGE_LIST_TYPE page);
  void ShowPage();
  void OnThumbnailClick(std::int32_t index);
  void RefreshGems();

  Layout<TabBar> _tabs{this, "_tabs"};
  Layout<SortBar> _sortBar{this, "_sortBar"};
  Layout<ShopGemGrid> _shopGemListSelectController{this, "_shopGemListSelectController"};
  SortedItems _pageItemList[2] = {
      SortedItems({SortFilterManager::TYPE::SELECT_CHANGE_GEM_RIDER, SortType::SORT_RARITY}),
      SortedItems({SortFilterManager::TYPE::SELECT_CHANGE_GEM_TAVRIN, SortType::SORT_RARITY})};
  PAGE_LIST_TYPE _pageListType = PAGE_LIST_RIDER_GEM;
  Listening _belongings;
};

}  // namespace velden
