#include "economy/shop/parts/age_choice.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(AgeChoice)

// The toggle beside it shows the chosen mark.
void AgeChoice::Set(std::uint32_t idx, Ptr<ToggleGroup> group, std::uint32_t selectedValue, const String& unitText,
                    bool selected) {
  _selectedText->text = ToText(selectedValue) + unitText;
  Toggle& toggle = *Get<Toggle>();
  toggle.onValueChanged.Clear();
  toggle.onValueChanged.Add(Guard(this, [this, idx](bool isOn) {
    if (isOn && OnChosen) OnChosen(idx);
  }));
  toggle.group.Set(group);
  toggle.SetIsOn(selected);
}

}  // namespace velden
