// A titled group of radio buttons or check boxes in the sort and filter modal.
#pragma once
#include "engine/objects/templates.h"
#include "engine/ui/input/toggle.h"
#include "engine/ui/text_element.h"
#include "state/sort_types.h"

namespace velden {

// One option: a radio button if it has a group, else a check box.
class SortOption : public Component {
 public:
  using ChangeEvent = Action<std::uint32_t, bool>;  // its index, and whether it is on now
  void Set(Ptr<ToggleGroup> ownerGroup, std::uint32_t index, const String& itemName, ChangeEvent changeEvent,
           bool isOn);

 private:
  void SetValue(bool value) const;

  Part<GameObject> _radioBackground{this, "_objRadioBg"}, _checkBackground{this, "_objCheckBg"};
  Part<GameObject> _radioMark{this, "_atlRadioImg"}, _checkMark{this, "_atlCheckImg"};
  Part<TextElement> _itemNameText{this, "_txtItemName"};
};

// Every fill replaces the options, and reports no change.
class OptionGroup : public Component {
 public:
  SortOption::ChangeEvent OnOptionChanged;  // set before a fill

  void SetSortGroup(const String& groupName, const List<SortType>& sortTypeList, SortType defaultSort);
  void SetFilterGroup(const String& groupName, const List<Ref<SortFilterSwitch>>& filterList, bool isRadioGroup);

 private:
  Part<TextElement> _groupNameText{this, "_groupNameText"};
  Part<GameObject> _content{this, "_contentObj"};
  Part<ToggleGroup> _toggleGroup{this, "_toggleGroup"};
  Template<SortOption> _optionTemplate{this, "_optionPrefab", "UI/Sorting/Prefab/SortOption"};
  std::vector<Ptr<SortOption>> _controllerList;
};

}  // namespace velden
