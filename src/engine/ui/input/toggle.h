// Switches: single ones, or groups in which one is chosen.
#pragma once
#include "engine/ui/input/selectable.h"

namespace velden {

class ToggleGroup;

class Toggle : public Selectable, public PointerClickHandler {
 public:
  OwnPart<Graphic> checkmark{this, "checkmark", &MakeCheckmark};  // shown while on
  OptionalPart<ToggleGroup> group{this, "group"};
  Event<bool> onValueChanged;  // also when code changes it

  bool IsOn() const { return _isOn; }
  void SetIsOn(bool on) { Set(on, /*notifies=*/true); }
  void SetIsOnWithoutNotify(bool on) { Set(on, /*notifies=*/false); }

  void OnPointerClick(PointerEvent& eventData) override;
  void Created() override;

 private:
  friend class ToggleGroup;
  const plain::Look& PlainLook() const override;
  static Graphic* MakeCheckmark(GameObject& control);
  void Set(bool on, bool notifies);
  Setting<bool> _isOn{this, "isOn", false};
};

// At most one of its toggles is on, and without `allowSwitchOff` the player can't switch that one off.
class ToggleGroup : public Component {
 public:
  Setting<bool> allowSwitchOff{this, "allowSwitchOff", false};
  Toggle* Active() const;  // null: none is on

 private:
  friend class Toggle;
  void SwitchOffOthers(Toggle& toggle, bool notifies);
  Ptr<Toggle> _lastTurnedOn;
};

}  // namespace velden
