// The item box's screen: seven pages of what the player holds. It sends nothing.
#include "economy/items/item_box_lists.h"
#include "frame/kit/tab_bar.h"
#include "frame/screens/screen_controller.h"
#include "sound/se.h"
#include "state/velden_manager.h"

namespace velden {

class ItemBoxScreen : public ScreenController {
 public:
  void Setup() override {
    PlaySe(Se::SND_SYSTEM_LB_PRESENT_OPEN);
    _pages = HeldItemPages();
    OfferSortsAndFilters();
    _tabs->onSelected.Add(Guard(this, [this](int page) { OnTabButtonClicked(static_cast<ItemBoxPage>(page)); }));
    ShowPage(ITEMS);
    _onBelongings = {VeldenManager::state->onBelongings, [this] {  // the header's windows spend and buy
                       _pages = HeldItemPages();
                       ShowPage(static_cast<ItemBoxPage>(_tabs->Selected()), /*isFromTop=*/false);
                     }};
  }

 private:
  using enum ItemBoxPage;
  using Store = KeptSorting;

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

  SortedItems& ItemsOf(ItemBoxPage page) {  // for a page whose sections have no titles
    if (page == RIDER_GEMS) return _riderGems;
    if (page == TAVRIN_GEMS) return _tavrinGems;
    if (page == TRUST_GIFTS) return _trustGifts;
    return page == RIDER_SCALES ? _riderScales : _memoryStones;
  }

  void OnTabButtonClicked(ItemBoxPage page) {
    PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
    ShowPage(page);
  }

  void ShowPage(ItemBoxPage page, bool isFromTop = true) {
    const auto& sections = _pages[static_cast<int>(page)];
    bool hasTitles = page == ITEMS || page == BUILD_UP;
    _sectionList->gameObject().SetActive(hasTitles);
    _grid->gameObject().SetActive(!hasTitles);
    _sortBar->gameObject().SetActive(!hasTitles && ItemsOf(page).HasSortTypes());
    if (hasTitles) return _sectionList->ShowSections(sections, isFromTop);

    auto all = List<HeldItem>::Empty();
    for (const ItemBoxSection& section : sections) all.AddRange(section.list);
    SortedItems& items = ItemsOf(page);
    items.Set(all);
    if (isFromTop) {
      auto redraw = [this, &items] { _grid->Set(items.Shown()); };
      _sortBar->Bind(items, redraw, _grid->gameObject());
    } else {
      _sortBar->Refresh();
      _grid->Set(items.Shown(), isFromTop);
    }
  }

  Part<TabBar> _tabs{this, "_tabs"};
  Part<SortBar> _sortBar{this, "_sortAndFilterObj"};
  Part<ItemBoxSectionList> _sectionList{this, "_itemBoxItemListController"};
  Part<ItemBoxGrid> _grid{this, "_itemBoxAwakeListController"};

  ItemBoxPages _pages;
  Listening _onBelongings;
  SortedItems _riderGems{{Store::SELECT_AWAKE_RIDER, SortType::SORT_RARITY}};
  SortedItems _tavrinGems{{Store::SELECT_AWAKE_TAVRIN, SortType::SORT_RARITY}};
  SortedItems _trustGifts{{Store::SELECT_ITEM_BOX_TRUST, SortType::SORT_ID}};
  SortedItems _riderScales{{Store::SELECT_RIDER_SCALE, SortType::SORT_RARITY}};
  SortedItems _memoryStones{{}};  // in their own order
};
VELDEN_COMPONENT(ItemBoxScreen, "ItemBoxController")

}  // namespace velden
