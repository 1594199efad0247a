#include "frame/input/toggles.h"

#include "engine/objects/templates.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(SlideSwitch, "UiSlideToggleBaseController")
VELDEN_COMPONENT(ToggleColor)
VELDEN_COMPONENT(ToggleObject)
VELDEN_COMPONENT(ToggleImage)
VELDEN_COMPONENT(ToggleTextColor, "ToggleTextColorChange")

void SlideSwitch::SetIsOn(bool on) const {
  if (_toggle) _toggle->SetIsOn(on);
}

void SlideSwitch::SetIsOnSilently(bool on) {
  bool playsSound = std::exchange(_playsSound.value, false);
  SetIsOn(on);
  _playsSound = playsSound;
}

void SlideSwitch::WhenSwitched(Action<bool> call) {
  if (!_toggle) return;
  _toggle->onValueChanged.Clear();
  _toggle->onValueChanged.Add(Guard(this, [this, call = std::move(call)](bool value) {
    if (call) call(value);
    ShowSwitched(value);
  }));
}

void SlideSwitch::ShowSwitched(bool isOn) {
  _slider->SetValue(isOn ? SliderOn : SliderOff);
  _stateText->text = isOn ? TextOn : TextOff;
  if (_playsSound) isOn ? PlayOnSound() : PlayOffSound();
}

void SlideSwitch::PlayOnSound() { PlaySe(Se::SND_SYSTEM_CURSOR); }
void SlideSwitch::PlayOffSound() { PlayOnSound(); }

void ToggleFollower::FirstFrame() {
  toggle = Get<Toggle>();
  toggle->onValueChanged.Add(Guard(this, [this](bool value) { OnValueChanged(value); }));
  Refresh();
}

void ToggleFollower::Refresh() {
  if (toggle) OnValueChanged(toggle->IsOn());
}

void ToggleColor::OnValueChanged(bool value) {
  for (const Ptr<Graphic>& graphic : targetGraphics) graphic->color = value ? onColor : offColor;
}

void ToggleObject::OnValueChanged(bool value) {
  if (onObject) onObject->SetActive(value);
  if (offObject) offObject->SetActive(!value);
}

void ToggleImage::OnValueChanged(bool value) {
  if (offGraphic) offGraphic->SetEnabled(!value);
}

void ToggleTextColor::Created() { _toggle = Get<Toggle>(); }

void ToggleTextColor::Update() {
  if (!_toggle || _toggle->IsOn() == _isOn) return;
  _isOn = _toggle->IsOn();
  if (_text) _text->color = _isOn ? _onColor : _offColor;
}

}  // namespace velden
