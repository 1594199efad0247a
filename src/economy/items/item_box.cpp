// The item box's screen: seven pages of what the player holds. It sends nothing.
#include "economy/items/item_box_lists.h"
#include "frame/kit/tab_bar.h"
#include "frame/screens/controller.h"
#include "sound/se.h"
#include "state/velden_manager.h"

namespace velden {

class ItemBoxController : public VeldenBaseController {
 public:
  using PAGE_LIST_TYPE = ItemBoxController_PAGE_LIST_TYPE;

  void Setup() override {
    PlaySe(Se::SND_SYSTEM_LB_PRESENT_OPEN);
    _pages = HeldItemPages();
    OfferSortsAndFilters();
    _tabs->onSelected.Add(Guard(this, [this](int page) { OnTabButtonClicked(static_cast<PAGE_LIST_TYPE>(page)); }));
    ShowPage(PAGE_LIST_ITEM);
    _belongings = {VeldenManager::state->onBelongings, [this] {  // the header's windows spend and buy
                     _pages = HeldItemPages();
                     ShowPage(static_cast<PAGE_LIST_TYPE>(_tabs->Selected()), /*isFromTop=*/false);
                   }};
  }

 private:
  using enum PAGE_LIST_TYPE;
  using Store = SortFilterManager::TYPE;

  void OfferSortsAndFilters() {
    using enum SortType;
    for (SortedItems* items : {&_riderGems, &_tavrinGems, &_riderScales})
      OfferItemSorts(*items, {SORT_RARITY, SORT_ITEM_COUNT, SORT_ID});
    OfferItemSorts(_trustGifts, {SORT_ID, SORT_ITEM_COUNT});
    OfferRarityFilters(_riderGems,
                       {"★5宝珠", "★5真宝珠", "★5秘宝珠", "★5幻宝珠", "★4宝珠", "★4真宝珠", "★3宝珠", "★3真宝珠"});
    OfferRarityFilters(_tavrinGems, {"★5宝珠", "★5真宝珠", "★4宝珠", "★4真宝珠", "★3宝珠", "★3真宝珠", "★2宝珠",
                                     "★2真宝珠", "★1宝珠", "★1真宝珠"});
    OfferRarityFilters(_riderScales, {"★5花鱗", "★4花鱗", "★3花鱗"});
  }

  SortedItems& ItemsOf(PAGE_LIST_TYPE page) {  // of one without titles
    if (page == PAGE_LIST_RIDER_GEM) return _riderGems;
    if (page == PAGE_LIST_TAVRIN_GEM) return _tavrinGems;
    if (page == PAGE_LIST_TRUST) return _trustGifts;
    return page == PAGE_LIST_RIDER_SCALE ? _riderScales : _memoryStones;
  }

  void OnTabButtonClicked(PAGE_LIST_TYPE page) {
    PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
    ShowPage(page);
  }

  void ShowPage(PAGE_LIST_TYPE activeType, bool isFromTop = true) {
    const auto& sections = _pages[static_cast<int>(activeType)];
    bool hasTitles = activeType == PAGE_LIST_ITEM || activeType == PAGE_LIST_BUILDUP;
    _itemBoxItemListController->gameObject().SetActive(hasTitles);
    _itemBoxAwakeListController->gameObject().SetActive(!hasTitles);
    _sortAndFilterObj->gameObject().SetActive(!hasTitles && ItemsOf(activeType).HasSortTypes());
    if (hasTitles) return _itemBoxItemListController->SetList(sections, isFromTop);

    auto all = List<HeldItem>::Empty();
    for (const ItemBoxSection& section : sections) all.AddRange(section.list);
    SortedItems& items = ItemsOf(activeType);
    items.Set(all);
    if (isFromTop) {
      auto redraw = [this, &items] { _itemBoxAwakeListController->Set(items.Shown()); };
      _sortAndFilterObj->Bind(items, redraw, _itemBoxAwakeListController->gameObject());
    } else {
      _sortAndFilterObj->Refresh();
      _itemBoxAwakeListController->Set(items.Shown(), isFromTop);
    }
  }

  Layout<TabBar> _tabs{this, "_tabs"};
  Layout<SortBar> _sortAndFilterObj{this, "_sortAndFilterObj"};
  Layout<ItemBoxSectionList> _itemBoxItemListController{this, "_itemBoxItemListController"};
  Layout<ItemBoxGrid> _itemBoxAwakeListController{this, "_itemBoxAwakeListController"};

  ItemBoxPages _pages;
  Listening _belongings;
  SortedItems _riderGems{{Store::SELECT_AWAKE_RIDER, SortType::SORT_RARITY}};
  SortedItems _tavrinGems{{Store::SELECT_AWAKE_TAVRIN, SortType::SORT_RARITY}};
  SortedItems _trustGifts{{Store::SELECT_ITEM_BOX_TRUST, SortType::SORT_ID}};
  SortedItems _riderScales{{Store::SELECT_RIDER_SCALE, SortType::SORT_RARITY}};
  SortedItems _memoryStones{{}};  // in their own order
};
VELDEN_COMPONENT(ItemBoxController)

}  // namespace velden
