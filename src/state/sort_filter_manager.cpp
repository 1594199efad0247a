#include "state/sort_filter_manager.h"

#include "engine/objects/templates.h"
#include "state/roster/roster.h"
#include "state/sort_types.h"
#include "storage/local_record.h"
#include "storage/local_records.h"
#include "storage/local_save_manager.h"

namespace velden {

VELDEN_COMPONENT(SortFilterManager)

List<Ref<SortFilterSwitch>> SortFilterSettingData::SwitchAsStored(const List<Ref<FilterSwitch>>& list) const {
  if (_filterList.IsNull()) return list;
  for (auto& filter : list)
    if (auto* stored = _filterList.Find([&](auto& stored) { return stored->Key == filter->Key; }))
      filter->Value = (*stored)->Value;
  return list;
}
// Two lists may share a setting. Switches that only the other one offers stay as they were.
void SortFilterSettingData::StoreSwitches(const List<Ref<FilterSwitch>>& list) {
  auto before = std::exchange(_filterList, List<Ref<FilterData>>::Empty());
  for (auto& filter : list) _filterList.Add(New<FilterData>(filter->Key, filter->Value));
  if (before.IsNull()) return;
  for (auto& stored : before)
    if (!list.Any([&](auto& filter) { return filter->Key == stored->Key; })) _filterList.Add(stored);
}

Ref<TavrinInfo> SortFilterSettingData::FilterTavrin() const {
  if (!_filterTavrin || _filterTavrin->MasterTavrinCategoryId.IsNullOrEmpty()) return nullptr;
  return New<TavrinInfo>(TavrinInfo{.MasterTavrinCategoryId = _filterTavrin->MasterTavrinCategoryId,
                                    .Rarity = _filterTavrin->Rarity,
                                    .Tavrin = _filterTavrin->Tavrin});
}
void SortFilterSettingData::StoreFilterTavrin(const Ref<TavrinInfo>& info) {
  bool isAny = !info || info->MasterTavrinCategoryId.IsNullOrEmpty();
  _filterTavrin = isAny ? nullptr : New<FilterTavrinData>(info->Tavrin, info->MasterTavrinCategoryId, info->Rarity);
}

namespace {

bool IsSameFilterList(const List<Ref<FilterData>>& a, const List<Ref<FilterData>>& b) {
  if (a.IsNull() || b.IsNull()) return a.IsNullOrEmpty() && b.IsNullOrEmpty();
  return std::equal(a.data(), a.dataEnd(), b.data(), b.dataEnd(),
                    [](auto& a, auto& b) { return a->Key == b->Key && a->Value == b->Value; });
}

bool IsSameFilterTavrin(const Ref<FilterTavrinData>& a, const Ref<FilterTavrinData>& b) {
  if (!a || !b) return !a && !b;
  return a->Tavrin == b->Tavrin && a->MasterTavrinCategoryId == b->MasterTavrinCategoryId && a->Rarity == b->Rarity;
}

}  // namespace

void SortFilterManager::Init() {
  gameObject().KeepAcrossScenes();
  Load();
}
void SortFilterManager::Load() {
  _sortFilterLocalData = LoadLocal<SortFilterLocalData>();
  auto& settings = _sortFilterLocalData->_sortFilterSetting;
  if (settings.IsNull()) settings = SortFilterLocalData::Settings::Empty();
}

Ref<SortFilterSettingData> SortFilterManager::GetSettingData(KeptSorting type) const {
  auto* stored = _sortFilterLocalData->_sortFilterSetting.Find(type);
  return stored ? *stored : nullptr;
}

void SortFilterManager::SetSettingData(KeptSorting type, Ref<SortFilterSettingData> data) {
  auto stored = GetSettingData(type);
  if (stored && stored->_sortType == data->_sortType && IsSameFilterList(stored->_filterList, data->_filterList) &&
      IsSameFilterTavrin(stored->_filterTavrin, data->_filterTavrin))
    return;
  _sortFilterLocalData->_sortFilterSetting[type] = std::move(data);
  SaveLocal(_sortFilterLocalData);
}

static const OnSavesDeleted filters([] { SortFilterManager::Instance()->Load(); });

}  // namespace velden
