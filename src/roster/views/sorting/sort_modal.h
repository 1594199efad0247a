// The one window in which the player chooses how a list is sorted and filtered. Lists use it through sorted_list.h.
#pragma once
#include <optional>

#include "frame/screens/modal.h"
#include "roster/views/sorting/option_group.h"

namespace velden {

struct SortModalOptions {
  using Filters = List<Ref<SortFilterSwitch>>;
  String headerText;
  List<SortType> sortTypeList = List<SortType>::Empty();  // empty hides the group, as for the next list
  Filters filterList = Filters::Empty();
  SortType sortType{};
  SortType defaultSort{};  // set by a reset; SORT_NONE for `sortType`
  SortOrder orderType{};   // returned unchanged
  bool isOneAtATime = false;
  Filters defaultFilter = nullptr;  // set by a reset; null turns all off
};

class SortModal : public ModalWindow {
 public:
  using SORT_TYPE = SortType;
  using FilterSwitch = SortFilterSwitch;
  static constexpr auto PREFAB = "UI/Sorting/Prefab/PartySortModal";

  Ref<std::optional<SortModalOptions>> result = New<std::optional<SortModalOptions>>();  // however it is closed

  void Open(const SortModalOptions& options);  // doesn't change its lists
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
