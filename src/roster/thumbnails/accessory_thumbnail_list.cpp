#include "roster/thumbnails/accessory_thumbnail_list.h"

#include "api/box/accessories.h"
#include "api/party/party.h"
#include "basics/id.h"
#include "master/accessories/accessories.h"
#include "master/accessories/accessory_growth.h"
#include "roster/accessories/accessory_common.h"
#include "roster/thumbnails/accessory_thumbnail.h"
#include "roster/thumbnails/sort_texts.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(AccessoryThumbnailGrid, "AccessoryVerticalViewController")
VELDEN_COMPONENT(AccessoryThumbnailList, "AccessoryThumbnailListController")

namespace {
Ref<ListedAccessory> RemovalEntry() {
  return New<ListedAccessory>(New<CommonBoxAccessory>(
      CommonBoxAccessory{.AccessoryId = NoId,
                         .MasterAccessoryId = NoId,
                         .PassiveSkill = NoId,
                         .EquippedPartyArray = Array<Ref<CommonPartyEquippedPartyAccessory>>::OfLength(0)}));
}

bool IsAtHighestLevel(const Ref<CommonBoxAccessory>& accessory) {
  return IsId(accessory->MasterAccessoryId) && accessory->Level == AccessoryCommon::GetAccessoryLevelMax(accessory);
}
}  // namespace

void AccessoryThumbnailGrid::SetEntries(std::int32_t count, Func<AccessoryEntry, std::int32_t> itemAt) {
  _itemAt = std::move(itemAt);
  Refill(count);
}

void AccessoryThumbnailGrid::RedrawItems() const {
  ForEachThumbnail<AccessoryThumbnail>([this](auto& thumbnail, int index) { ShowAccessory(thumbnail, index); });
}

void AccessoryThumbnailGrid::ShowThumbnail(ThumbnailBase& thumbnail, std::int32_t index) {
  ShowAccessory(static_cast<AccessoryThumbnail&>(thumbnail), index);
}

void AccessoryThumbnailGrid::ShowAccessory(AccessoryThumbnail& thumbnail, std::int32_t index) const {
  AccessoryEntry item = _itemAt(index);
  thumbnail.OnThumbnailClicked = item.onThumbnailClicked;
  thumbnail.OnBuildupButtonClicked = item.onLevelupButtonClicked;
  thumbnail.OnSkillChangeButtonClicked = item.onSkillChangeButtonClicked;
  thumbnail.OnProtectionChanged = item.onProtectionChanged;
  thumbnail.Set(item.accessoryInfo, item.menuType);
  if (!item.isRemoval && !item.infoText.IsNullOrEmpty()) thumbnail.SetMainInfo(true, item.infoText);
  thumbnail.ShowAsRemoval(item.isRemoval);
  thumbnail.ShowWorn(item.isWornHere || item.isWornByOther, item.isWornByOther);
  thumbnail.ShowCombatPowerMark(item.countsForPower);
  thumbnail.SetDisabled(item.LooksDisabled());
  thumbnail.SetFocus(item.isChosen, item.isMultiSelect);
}

void AccessoryThumbnailList::Init(const List<Ref<ListedAccessory>>& list) {
  if (!_sorting.HasSortTypes()) OfferSortsAndFilters();
  _chosenIds.Clear();
  _sorting.Set(list);
  _sortBar->Bind(_sorting, Guard(this, [this] { OnSortChanged(); }), _list->gameObject());
}

// Equal values keep the order of the table's SortNumber.
void AccessoryThumbnailList::OfferSortsAndFilters() {
  using enum SortType;
  using Kind = MasterAccessoryRecord;
  using Stats = MasterAccessoryParameterTableRecord;
  auto sortBy = [this](SortType type, Func<std::int64_t, const CommonBoxAccessory&, const Kind&> valueOf) {
    _sorting.SortBy(type, [valueOf](const Ref<ListedAccessory>& entry) {
      auto kind = MasterAccessory::Instance().Find(entry->accessoryInfo->MasterAccessoryId);
      return kind ? std::pair(Descending(valueOf(*entry->accessoryInfo, *kind)), kind->SortNumber)
                  : std::pair<std::int64_t, std::uint32_t>();
    });
  };
  sortBy(SORT_LEVEL, [](auto& accessory, auto&) { return accessory.Level; });
  sortBy(SORT_RARITY, [](auto&, auto& kind) { return kind.Rarity; });
  sortBy(SORT_POWER, [](auto& accessory, auto&) { return accessory.CombatPower; });
  for (auto [type, column] : {std::pair(SORT_HP, &Stats::Vitality),
                              {SORT_ATK, &Stats::Attack},
                              {SORT_DEF, &Stats::Defense},
                              {SORT_INT, &Stats::Intelligence},
                              {SORT_SPD, &Stats::Speed}})
    sortBy(type, [stat = column](auto& accessory, auto& kind) {
      auto row = MasterAccessoryParameterTable::Instance().Get(kind.ParameterTable, accessory.Level);
      return row ? (*row).*stat : 0;
    });
  sortBy(SORT_CREATE_AT, [](auto& accessory, auto&) { return accessory.CreateAt; });

  std::uint32_t lowest = UINT32_MAX, highest = 0;
  for (const Kind& kind : MasterAccessory::Instance().Records()) {
    if (!IsId(kind.Id) || kind.Rarity == 0) continue;
    lowest = std::min(lowest, kind.Rarity);
    highest = std::max(highest, kind.Rarity);
  }
  if (highest == 0) return;
  _sorting.FilterBy("総戦力に含む", [](auto& entry) { return entry->countsForTotalPower; }, {.kind = 1});
  for (std::uint32_t rarity = highest; rarity >= lowest; --rarity) {
    auto row = MasterAccessoryRarity::Instance().Get(rarity);
    if (!row) continue;
    _sorting.FilterBy("★" + row->DisplayName, [rarity](auto& entry) {
      auto kind = MasterAccessory::Instance().Find(entry->accessoryInfo->MasterAccessoryId);
      return kind && kind->Rarity == rarity;
    });
  }
}

void AccessoryThumbnailList::OnSortChanged() {
  ApplySortAndFilter();
  _list->ScrollToTop();
  RestoreChoice();
}

void AccessoryThumbnailList::UpdateAccessoryList(const List<Ref<ListedAccessory>>& list, bool keepsChoice,
                                                 bool scrollsToTop) {
  if (!keepsChoice) _chosenIds.Clear();
  _sorting.Set(list);
  _sortBar->Refresh();
  ApplySortAndFilter();
  if (scrollsToTop) _list->ScrollToTop();
  RestoreChoice();
}

void AccessoryThumbnailList::ApplySortAndFilter() {
  _currentSortType = _sorting.GetSortType();
  _shown = _sorting.Shown();
  if (OffersRemoval) _shown.Insert(0, RemovalEntry());
  _list->SetEntries(_shown.Count(), [this](int index) { return ItemAt(index); });
}

// What is no longer shown is dropped from the choice, and so is a single accessory that can't be raised any further.
void AccessoryThumbnailList::RestoreChoice() {
  int before = _chosenIds.Count();
  _chosenIds.RemoveAll([this](const String& id) {
    int index = IndexOf(id);
    return index < 0 || (!_isMultiSelect && ExcludesFullyRaised && IsAtHighestLevel(_shown[index]->accessoryInfo));
  });
  if (before == 0) return;
  ShowChoice();
  if (_chosenIds.Count() != before) ReportChoice();
}

AccessoryEntry AccessoryThumbnailList::ItemAt(std::int32_t index) {
  const ListedAccessory& entry = *_shown[index];
  const Ref<CommonBoxAccessory>& accessory = entry.accessoryInfo;
  String id = accessory->AccessoryId;
  AccessoryEntry item{
      .accessoryInfo = accessory,
      .menuType = MenuType,
      .isChosen = _chosenIds.Contains(id),
      .isMultiSelect = _isMultiSelect,
      .isRemoval = OffersRemoval && !IsId(accessory->MasterAccessoryId),
      .countsForPower = entry.countsForTotalPower && _currentSortType == SortType::SORT_POWER,
      .infoText = SortTexts::OfAccessory(*accessory, _currentSortType).value_or(Format("Lv.{0}", accessory->Level)),
      .isListFull = _isListFull,
      .onThumbnailClicked = Guard(this, [this, index] { OnThumbnailClicked(index); })};
  MarkEquipment(item);
  item.isDisabled = item.isWornHere || (ExcludesWorn && item.isWornByOther) ||
                    (ExcludesFullyRaised && IsAtHighestLevel(accessory)) ||
                    (ExcludesProtected && accessory->IsProtected);

  // By id: the list may be sorted anew while the detail modal is open.
  if (OnLevelupAction) item.onLevelupButtonClicked = [action = OnLevelupAction, id] { action(id); };
  if (OnSkillChangeAction) item.onSkillChangeButtonClicked = [action = OnSkillChangeAction, id] { action(id); };
  if (OnProtectionChanged)
    item.onProtectionChanged = Guard(this, [this, id](bool isProtected) { NoteProtection(id, isProtected); });
  return item;
}

void AccessoryThumbnailList::MarkEquipment(AccessoryEntry& item) const {
  auto& places = item.accessoryInfo->EquippedPartyArray;
  if (places.IsNullOrEmpty()) return;
  if (MenuType != AccessoryMenu::EQUIPMENT) {
    item.isWornByOther = true;
    return;
  }
  auto* place = places.Find([this](auto& place) {
    return static_cast<EnumPartyType>(place->Type) == PartyType && place->SetNo == PartySetNo;
  });
  item.isWornHere = place && (*place)->Order == TagOrder;
  item.isWornByOther = place && (*place)->Order != TagOrder;
}

void AccessoryThumbnailList::OnThumbnailClicked(std::int32_t index) {
  if (index >= _shown.Count()) return;
  AccessoryEntry item = ItemAt(index);
  if (item.LooksDisabled() || (item.isChosen && !_isMultiSelect)) return;
  if (ExcludesWorn && item.isWornByOther) return;
  const String& id = item.accessoryInfo->AccessoryId;
  PlaySe(item.isChosen ? Se::SND_SYSTEM_CANCEL : Se::SND_SYSTEM_CURSOR);
  if (!_isMultiSelect) _chosenIds.Clear();
  if (!_chosenIds.Remove(id)) _chosenIds.Add(id);
  ShowChoice();
  ReportChoice();
}

void AccessoryThumbnailList::NoteProtection(const String& accessoryId, bool isProtected) {
  if (isProtected && ExcludesProtected && _chosenIds.Remove(accessoryId)) {
    ShowChoice();
    ReportChoice();
  }
  if (OnProtectionChanged) OnProtectionChanged(isProtected);
}

std::int32_t AccessoryThumbnailList::IndexOf(const String& accessoryId) const {
  for (int index = 0; index < _shown.Count(); ++index)
    if (_shown[index]->accessoryInfo->AccessoryId == accessoryId) return index;
  return -1;
}

auto AccessoryThumbnailList::Chosen() const -> Accessories {
  auto chosen = Accessories::Empty();
  for (const String& id : _chosenIds) chosen.Add(_shown[IndexOf(id)]->accessoryInfo);
  return chosen;
}

void AccessoryThumbnailList::ShowChoice() const { _list->RedrawItems(); }

void AccessoryThumbnailList::ReportChoice() const {
  Accessories chosen = Chosen();
  if (_isMultiSelect && OnSeveralChosen) OnSeveralChosen(chosen);
  if (!_isMultiSelect && OnChosen) OnChosen(chosen.Count() > 0 ? chosen[0] : nullptr);
}

void AccessoryThumbnailList::ScrollToChosen() const {
  if (_chosenIds.Count() == 1) _list->ScrollTo(IndexOf(_chosenIds[0]));
}

void AccessoryThumbnailList::SetFull(bool isFull) {
  _isListFull = isFull;
  ShowChoice();
}

void AccessoryThumbnailList::ForgetChoice() {
  _chosenIds.Clear();
  ShowChoice();
}

void AccessoryThumbnailList::Clear() {
  _list->ClearEntries();
  _shown = List<Ref<ListedAccessory>>::Empty();
  _sorting.Set(_shown);
  _chosenIds.Clear();
  _isMultiSelect = _isListFull = false;
  PartyType = EnumPartyType::NONE;
  PartySetNo = TagOrder = 0;
  MenuType = AccessoryMenu::NONE;
  OnChosen = nullptr;
  OnSeveralChosen = nullptr;
  OnLevelupAction = OnSkillChangeAction = nullptr;
  OnProtectionChanged = nullptr;
}

}  // namespace velden
