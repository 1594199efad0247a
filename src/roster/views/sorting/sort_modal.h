// The one window in which the player chooses how a list is sorted and filtered. Lists use it through sorted_list.h.
#pragma once
#include <optional>

#include "frame/screens/modal.h"
#include "roster/views/sorting/option_group.h"

namespace velden {

struct SortModalOptions {
  using Filters = List<Ref<SortFilterSwitch>>;
  String headerText;
  List<SortType> sortTypeList = List<SortType>::Empty();  // empty: no such group, as the next
  Filters filterList = Filters::Empty();
  SortType sortType{};
  SortType defaultSort{};  // after a reset; SORT_NONE: `sortType`
  SortOrder orderType{};   // handed back as it is
  bool isOneAtATime = false;
  Filters defaultFilter = nullptr;  // after a reset; null: all off
};

class SortModal : public ModalWindow {
 public:
  using SORT_TYPE = SortType;
  using FilterSwitch = SortFilterSwitch;
  static constexpr auto PREFAB = "UI/Sorting/Prefab/PartySortModal";

  Ref<std::optional<SortModalOptions>> result = New<std::optional<SortModalOptions>>();  // however it is closed

  void Open(const SortModalOptions& options);  // its lists are not changed
  static String GetSortTypeText(SORT_TYPE sortType);

  void Initialize() override;
  void OnModalCloseAction() override;

 private:
  void FillGroups();
  void OnSortChosen(std::uint32_t index, bool value);
  void OnFilterToggled(std::uint32_t index, bool value);
  void OnResetButtonClicked();

  Part<TextElement> _headText{this, "_headText"};
  Part<GameObject> _scrollView{this, "_scrollView"};
  Part<OptionGroup> _sortGroup{this, "sortController"}, _filterGroup{this, "filterController"};
  Part<Button> _resetButton{this, "_btnReset"};
  SortModalOptions _choice;  // with the modal's own lists, and what the player has chosen so far
};

}  // namespace velden
