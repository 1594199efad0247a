#include "engine/ui/input/toggle.h"

#include "engine/objects/templates.h"
#include "engine/ui/input/plain.h"

namespace velden {

VELDEN_COMPONENT(Toggle)
VELDEN_COMPONENT(ToggleGroup)

const plain::Look& Toggle::PlainLook() const { return plain::Panel; }

Graphic* Toggle::MakeCheckmark(GameObject& control) {
  if (!control.Get<Toggle>()->IsPlain()) return nullptr;
  plain::AddLabel(plain::AddPart(control, "label"), plain::CaptionOf(control));
  GameObject& box = *control.NewChild("box");
  box.transform.anchorMin = box.transform.anchorMax = box.transform.pivot = {0, 0.5f};
  box.transform.anchoredPosition = {12, 0};
  box.transform.sizeDelta = {58, 58};
  plain::AddBox(box, plain::CheckBox);
  return plain::AddBox(plain::AddPart(box, "checkmark"), plain::Check);
}

void Toggle::Created() {
  if (checkmark) checkmark->SetEnabled(_isOn);
  if (_isOn && group) group->SwitchOffOthers(*this, /*notifies=*/true);
}

void Toggle::OnPointerClick(PointerEvent&) {
  if (IsInteractable()) SetIsOn(!_isOn);
}

void Toggle::Set(bool on, bool notifies) {
  if (_isOn == on) return;
  if (!on && group && !group->allowSwitchOff && group->Active() == this) return;
  _isOn = on;
  if (checkmark) checkmark->SetEnabled(on);
  if (on && group) group->SwitchOffOthers(*this, notifies);
  if (notifies) onValueChanged.Invoke(on);
}

Toggle* ToggleGroup::Active() const {
  Toggle* last = _lastTurnedOn.get();
  return last && last->IsOn() && last->group.get() == this ? last : nullptr;
}

void ToggleGroup::SwitchOffOthers(Toggle& toggle, bool notifies) {
  Toggle* before = Active();
  _lastTurnedOn = &toggle;
  if (before && before != &toggle) before->Set(false, notifies);
}

}  // namespace velden
