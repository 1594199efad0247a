#include "economy/shop/parts/age_choice.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(AgeChoice)

// The toggle beside it shows the chosen mark.
void AgeChoice::Set(std::uint32_t index, Ptr<ToggleGroup> group, std::uint32_t value, const String& unitText,
                    bool isChosen) {
  _selectedText->text = ToText(value) + unitText;
  Toggle& toggle = *Get<Toggle>();
  toggle.onValueChanged.Clear();
  toggle.onValueChanged.Add(Guard(this, [this, index](bool isOn) {
    if (isOn && OnChosen) OnChosen(index);
  }));
  toggle.group.Set(group);
  toggle.SetIsOn(isChosen);
}

}  // namespace velden
