#include "roster/views/sorting/sort_modal.h"

#include "engine/ui/layout.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(SortModal, "PartySortModalController")

namespace {

SortModalOptions::Filters CopyOfFilters(const SortModalOptions::Filters& filters) {
  auto copy = SortModalOptions::Filters::Empty();
  for (auto& filter : filters) copy.Add(New<SortModal::FilterSwitch>(*filter));
  return copy;
}

float HeightOfGroup(int options) {
  constexpr float Title = 100, Row = 96;
  constexpr int Columns = 2;
  return options ? Title + Row * static_cast<float>((options + Columns - 1) / Columns) : 0;
}

}  // namespace

String SortModal::GetSortTypeText(SORT_TYPE sortType) {
  // clang-format off
  static constexpr const char* Labels[] = {
      "なし", "レベル", "レアリティ", "戦力", "HP", "攻撃", "防御", "賢さ", "速さ", "タマゴ所持数", "タッグ時戦力",
      "HP倍率", "攻撃倍率", "防御倍率", "賢さ倍率", "速さ倍率",
      "耐性・火", "耐性・水", "耐性・雷", "耐性・氷", "耐性・龍", "所持数", "ID順",
      "信頼度レベル", "HP加算値", "攻撃加算値", "防御加算値", "賢さ加算値", "速さ加算値", "入手順", "熟練度レベル",
      "潜在能力レベル", "HP加算値", "攻撃加算値", "防御加算値", "賢さ加算値", "速さ加算値",
      "専用花鱗で開花可能", "五十音順"};
  // clang-format on
  static_assert(std::size(Labels) == static_cast<std::size_t>(SORT_TYPE::MAX));
  auto index = static_cast<std::size_t>(sortType);
  return index < std::size(Labels) ? Labels[index] : "";
}

void SortModal::Initialize() {
  OnClick(_resetButton, &SortModal::OnResetButtonClicked);
  SetUsualCloseAction();
}

void SortModal::Open(const SortModalOptions& options) {
  constexpr float TallestView = 1160;
  _choice = options;
  _choice.filterList = CopyOfFilters(options.filterList);
  _choice.defaultFilter = CopyOfFilters(options.defaultFilter.IsNull() ? options.filterList : options.defaultFilter);
  if (options.defaultFilter.IsNull())
    for (auto& filter : _choice.defaultFilter) filter->Value = false;
  if (options.defaultSort == SORT_TYPE::SORT_NONE) _choice.defaultSort = options.sortType;

  _headText->text = options.headerText;
  _scrollView->Get<LayoutElement>()->preferredHeight =
      std::min(HeightOfGroup(options.sortTypeList.Count()) + HeightOfGroup(options.filterList.Count()), TallestView);
  _sortGroup->OnOptionChanged = [this](std::uint32_t index, bool value) { OnSortChosen(index, value); };
  _filterGroup->OnOptionChanged = [this](std::uint32_t index, bool value) { OnFilterToggled(index, value); };
  FillGroups();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

void SortModal::FillGroups() {
  _sortGroup->SetSortGroup("ソート", _choice.sortTypeList, _choice.sortType);
  _sortGroup->gameObject().SetActive(_choice.sortTypeList.Count() > 0);
  _filterGroup->SetFilterGroup("フィルター", _choice.filterList, _choice.isOneAtATime);
  _filterGroup->gameObject().SetActive(_choice.filterList.Count() > 0);
}

void SortModal::OnSortChosen(std::uint32_t index, bool value) {
  if (!value) return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  _choice.sortType = _choice.sortTypeList[index];
}

void SortModal::OnFilterToggled(std::uint32_t index, bool value) {
  PlaySe(Se::SND_SYSTEM_CHECKMARK);
  _choice.filterList[index]->Value = value;
}

void SortModal::OnResetButtonClicked() {
  PlaySe(Se::SND_SYSTEM_RESET);
  if (_choice.sortTypeList.Count() > 0) _choice.sortType = _choice.defaultSort;
  if (_choice.filterList.Count() > 0) _choice.filterList = CopyOfFilters(_choice.defaultFilter);
  FillGroups();
}

void SortModal::OnModalCloseAction() {
  *result = _choice;
  gameObject().Destroy();
}

}  // namespace velden
