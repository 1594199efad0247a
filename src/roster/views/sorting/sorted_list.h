// A list that the player sorts and filters. It says once what it offers; the choice is kept on the device.
//
//   SortedList<Ref<RiderInfo>> _riders{{.type = KeptSorting::SELECT_RIDER, .defaultSort = SORT_RARITY}};
//
//   _riders.SortBy(SORT_RARITY, [](auto& rider) { return std::tuple(Descending(rider->Rarity), rider->Name); });
//   _riders.FilterBy("★5", [](auto& rider) { return rider->Rarity == 5; });
//   _riders.IdentifyBy([](auto& rider) { return rider->Id; });  // where the player selects
//   _riders.Set(riders);                                        // again after each refresh
//   _sortBar->Bind(_riders, [this] { _grid->Set(_riders.Shown()); }, _grid->gameObject());
#pragma once
#include <algorithm>
#include <numeric>
#include <tuple>

#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"
#include "engine/values/dictionary.h"
#include "frame/lists/recycling_list.h"
#include "state/sort_filter_manager.h"
#include "state/sort_types.h"

namespace velden {

struct SortOffer {
  KeptSorting type{};  // under which the choice is stored
  SortType defaultSort{};
  bool isOneAtATime = false;
};

struct FilterOptions {
  int kind = 0;  // filters of one kind are alternatives: an item must pass one of each kind
  bool isOnByDefault = false;
  bool gathers = false;    // groups items with equal sort keys by such filters, in the order of these
  String label = nullptr;  // what the player reads, if not the key
};

// The player's choice among the sort keys and filters of one list.
class SortAndFilter {
 public:
  using Filters = List<Ref<SortFilterSwitch>>;
  explicit SortAndFilter(const SortOffer& offer) : _offer(offer) {}

  SortType GetSortType() const;  // the default one if the stored one is not offered
  Filters GetFilterList() const;
  bool IsFiltering() const;  // whether any filter is on
  bool HasSortTypes() const { return _sortTypeList.Count() > 0; }
  bool HasFilters() const { return _defaultFilter.Count() > 0; }
  bool HoldsItems() const { return _holdsItems; }  // even if the filters hide them all
  void SaveSortAndFilter(SortType sortType, const Filters& filterList) const;
  Ref<TavrinInfo> GetTavrinFilter() const;  // for lists of riders; null if none is set
  void SaveTavrinFilter(const Ref<TavrinInfo>& tavrin) const;
  // From now on choices last only as long as this list. It starts from the stored one, or from the default.
  void StopStoring(bool keepsChoice);
  // Ends when the player has closed it. True if he changed the choice, which is then saved.
  TaskOf<bool> OpenModal() const { return OpenModalOf(*this); }

 protected:
  SortOffer _offer;
  List<SortType> _sortTypeList = List<SortType>::Empty();
  Filters _defaultFilter = Filters::Empty();
  bool _holdsItems = false;

 private:
  static TaskOf<bool> OpenModalOf(SortAndFilter list);
  bool IsChosen(SortType sortType, const Filters& filterList) const;
  Ref<SortFilterSettingData> CurrentSetting() const;  // null if there is none yet
  void ChangeSetting(const Action<SortFilterSettingData&>& change) const;

  Ref<SortFilterSettingData> _unstored;
};

constexpr std::int64_t Descending(std::int64_t value) { return -value; }

template <class T>
class SortedList : public SortAndFilter {
 public:
  using SortAndFilter::SortAndFilter;

  // ---- what it offers, in the order of the modal
  // The smaller key first; equal ones keep their order. A sort asks once for each shown item's key.
  template <class Key>
  void SortBy(SortType type, Key key) {
    _sortTypeList.Add(type);
    _orders.emplace_back([key](const List<T>& items) { return SortedByKey(items, key); });
  }
  void FilterBy(const String& key, Func<bool, const T&> accepts, FilterOptions options = {}) {
    _defaultFilter.Add(New<SortFilterSwitch>(key, options.isOnByDefault, options.label));
    _filters.push_back({std::move(accepts), options.kind, options.gathers});
  }
  void IdentifyBy(Func<String, const T&> idOf) { _idOf = std::move(idOf); }

  // ---- its items
  void Set(const Sequence<T>& items) {  // deselects what is gone
    _items = List<T>(typename List<T>::Items(items.data(), items.dataEnd()));
    _holdsItems = _items.Count() > 0;
    if (!_selectedId.IsNull() && !_items.Any([this](const T& item) { return IsSelected(item); })) ClearSelection();
  }
  List<T> Shown() const {
    List<T> shown(_items.ToArray());
    Filters chosen = GetFilterList();
    shown.RemoveAll([&](const T& item) { return !Passes(item, chosen); });
    Gather(shown, chosen);
    int index = _sortTypeList.IndexOf(GetSortType());
    return index < 0 ? shown : _orders[index](shown);
  }

  // ---- the selected item, even if a filter hides it
  void Select(const T& item) { _selectedId = _idOf(item); }
  void ClearSelection() { _selectedId = nullptr; }
  bool IsSelected(const T& item) const { return !_selectedId.IsNull() && _idOf(item) == _selectedId; }

 private:
  struct Filter {
    Func<bool, const T&> accepts;
    int kind;
    bool gathers;
  };

  template <class Key>
  static List<T> SortedByKey(const List<T>& items, const Key& key) {
    std::vector<std::remove_cvref_t<std::invoke_result_t<const Key&, const T&>>> keys;
    keys.reserve(items.Count());
    for (const T& item : items) keys.push_back(key(item));
    std::vector<int> indices(keys.size());
    std::iota(indices.begin(), indices.end(), 0);
    std::ranges::stable_sort(indices, [&](int a, int b) { return keys[a] < keys[b]; });

    auto sorted = List<T>::Empty();
    for (int index : indices) sorted.Add(items[index]);
    return sorted;
  }

  bool Passes(const T& item, const Filters& chosen) const {
    std::uint32_t askedKinds = 0, passedKinds = 0;
    for (int i = 0; i < chosen.Count(); ++i) {
      std::uint32_t kind = 1u << _filters[i].kind;
      if (!chosen[i]->Value || (passedKinds & kind)) continue;
      askedKinds |= kind;
      if (_filters[i].accepts(item)) passedKinds |= kind;
    }
    return passedKinds == askedKinds;
  }

  void Gather(const List<T>& items, const Filters& chosen) const {
    T* rest = items.data();
    for (int i = 0; i < chosen.Count(); ++i) {
      if (i > 0 && _filters[i].kind != _filters[i - 1].kind) rest = items.data();
      if (chosen[i]->Value && _filters[i].gathers)
        rest = std::stable_partition(rest, items.dataEnd(), [&](const T& item) { return _filters[i].accepts(item); });
    }
  }

  std::vector<Func<List<T>, const List<T>&>> _orders;
  std::vector<Filter> _filters;
  Func<String, const T&> _idOf;
  List<T> _items = List<T>::Empty();
  String _selectedId;  // null if none is selected
};

// Shows a list's sort key and whether a filter is on, beside the button that opens the modal. Its template is
// UI/Sorting/Prefab/SortBar.
class SortBar : public Component {
 public:
  static constexpr Color FilterOnColor{1, 228 / 255.0f, 0, 1};
  static constexpr Color FilterOffColor{220 / 255.0f, 220 / 255.0f, 220 / 255.0f, 1};

  // Calls `redraw` now, and after each new choice, which also scrolls the `rows` to their top. The list must live as
  // long as it is bound. The notice of the empty rows says that there are none, or that filters hide them all.
  void Bind(const SortAndFilter& list, Action<> redraw, GameObject& rows);
  // Updates its texts, after the list was set again or another list changed the setting that they share.
  void Refresh() const;
  void Created() override { OnClick(_sortButton, &SortBar::OnFilterAndSortButtonClicked); }

 private:
  Task OnFilterAndSortButtonClicked();
  void Redraw() const;

  Part<Button> _sortButton{this, "_sortButton"};
  Part<GameObject> _sortBlock{this, "_blockSort"}, _filterBlock{this, "_blockFilter"};
  Part<TextElement> _sortText{this, "_textSort"};
  Part<TextElement> _filterTitleText{this, "_textFilterTitle"}, _filterText{this, "_textFilter"};
  const SortAndFilter* _list = nullptr;
  Action<> _redraw;
  Ptr<RecyclingList> _rows;
  Ptr<TextElement> _notice;
  String _noneText;
};

}  // namespace velden
