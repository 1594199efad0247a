#include "roster/views/sorting/sorted_list.h"

#include "engine/objects/templates.h"
#include "frame/screens/sub_screen.h"
#include "roster/views/sorting/sort_modal.h"
#include "state/roster/roster.h"

namespace velden {

VELDEN_COMPONENT(SortBar)

SortType SortAndFilter::GetSortType() const {
  auto stored = CurrentSetting();
  SortType type = stored ? static_cast<SortType>(stored->_sortType) : _offer.defaultSort;
  return _sortTypeList.Contains(type) ? type : _offer.defaultSort;
}

SortAndFilter::Filters SortAndFilter::GetFilterList() const {
  auto filters = Filters::Empty();
  for (auto& filter : _defaultFilter) filters.Add(New<SortModal::FilterSwitch>(*filter));
  auto stored = CurrentSetting();
  return stored ? stored->SwitchAsStored(filters) : filters;
}

bool SortAndFilter::IsFiltering() const {
  return GetFilterList().Any([](auto& filter) { return filter->Value; });
}

bool SortAndFilter::IsChosen(SortType sortType, const Filters& filterList) const {
  Filters now = GetFilterList();
  return sortType == GetSortType() && std::equal(filterList.data(), filterList.dataEnd(), now.data(), now.dataEnd(),
                                                 [](auto& a, auto& b) { return a->Value == b->Value; });
}

void SortAndFilter::SaveSortAndFilter(SortType sortType, const Filters& filterList) const {
  ChangeSetting([&](SortFilterSettingData& setting) {
    setting._sortType = static_cast<std::int32_t>(sortType);
    setting.StoreSwitches(filterList);
  });
}

Ref<TavrinInfo> SortAndFilter::GetTavrinFilter() const {
  auto stored = CurrentSetting();
  return stored ? stored->FilterTavrin() : nullptr;
}

void SortAndFilter::SaveTavrinFilter(const Ref<TavrinInfo>& tavrin) const {
  ChangeSetting([&](SortFilterSettingData& setting) {
    setting._sortType = static_cast<std::int32_t>(GetSortType());
    setting.StoreSwitches(GetFilterList());
    setting.StoreFilterTavrin(tavrin);
  });
}

void SortAndFilter::StopStoring(bool keepsChoice) {
  auto stored = keepsChoice ? CurrentSetting() : nullptr;
  _unstored = stored ? New<SortFilterSettingData>(*stored) : New<SortFilterSettingData>();
}

Ref<SortFilterSettingData> SortAndFilter::CurrentSetting() const {
  return _unstored ? _unstored : SortFilterManager::Instance()->GetSettingData(_offer.type);
}

// The manager saves only a setting that differs from the one it holds, so a copy is changed.
void SortAndFilter::ChangeSetting(const Action<SortFilterSettingData&>& change) const {
  auto current = CurrentSetting();
  auto changed = current ? New<SortFilterSettingData>(*current) : New<SortFilterSettingData>();
  change(*changed);
  if (_unstored)
    *_unstored = *changed;
  else
    SortFilterManager::Instance()->SetSettingData(_offer.type, changed);
}

TaskOf<bool> SortAndFilter::OpenModalOf(SortAndFilter list) {
  String header = "一覧表示に選択したフィルターを適用します";
  if (list.HasSortTypes())
    header = Format("一覧表示に選択した{0}を適用します\n(ソートは数値の高い順に並び替えます)",
                    list.HasFilters() ? "ソート・フィルター" : "ソート");
  SubScreen<SortModal> modal(SortModal::PREFAB);
  modal->Open({.headerText = header,
               .sortTypeList = list._sortTypeList,
               .filterList = list.GetFilterList(),
               .sortType = list.GetSortType(),
               .defaultSort = list._offer.defaultSort,
               .isOneAtATime = list._offer.isOneAtATime,
               .defaultFilter = list._defaultFilter});
  auto choice = co_await modal.Result();
  if (!choice || list.IsChosen(choice->sortType, choice->filterList)) co_return false;
  list.SaveSortAndFilter(choice->sortType, choice->filterList);
  co_return true;
}

void SortBar::Bind(const SortAndFilter& list, Action<> redraw, GameObject& rows) {
  _list = &list;
  _rows = rows.Get<RecyclingList>();
  if (!_notice) {
    _notice = ComponentOfPart<TextElement>(rows.FindDeep("Empty"));
    if (_notice) _noneText = _notice->text;
  }
  _redraw = std::move(redraw);
  Redraw();
}

Task SortBar::OnFilterAndSortButtonClicked() {
  if (!_list || !co_await _list->OpenModal()) co_return;
  if (_rows) _rows->ScrollToStart();
  Redraw();
}

void SortBar::Redraw() const {
  Refresh();
  if (_redraw) _redraw();
}

void SortBar::Refresh() const {
  if (!_list) return;
  bool isOn = _list->IsFiltering();
  _sortBlock->SetActive(_list->HasSortTypes());
  _sortText->text = SortModal::GetSortTypeText(_list->GetSortType());
  _filterBlock->SetActive(_list->HasFilters());
  _filterText->text = isOn ? "ON" : "OFF";
  _filterTitleText->color = _filterText->color = isOn ? FilterOnColor : FilterOffColor;
  if (_notice) _notice->text = _list->HoldsItems() ? "フィルターの条件に\n合うものがありません" : _noneText;
}

}  // namespace velden
