// Components that add sounds and looks to a toggle, for option screens and tabs.
#pragma once
#include "engine/ui/input/slider.h"
#include "engine/ui/input/toggle.h"
#include "engine/ui/text_element.h"

namespace velden {

// A switch drawn as a slider, with a sound. The slider moves only once a listener is set:
//
//   _bgmToggle->SetIsOnSilently(saved);
//   _bgmToggle->WhenSwitched([this](bool isOn) { ... });
class SlideSwitch : public Component {
 public:
  static constexpr const char *TextOn = "ON", *TextOff = "OFF";
  static constexpr float SliderOn = 1, SliderOff = 0;

  bool isOn() const { return _toggle && _toggle->IsOn(); }
  void SetIsOn(bool on) const;
  void SetIsOnSilently(bool isOn);
  void WhenSwitched(Action<bool> call);

  virtual void ShowSwitched(bool isOn);
  virtual void PlayOnSound();
  virtual void PlayOffSound();

 protected:
  Part<Toggle> _toggle{this, "_toggle"};
  Part<Slider> _slider{this, "_slider"};
  Part<TextElement> _stateText{this, "_dispText"};
  Setting<bool> _playsSound{this, "_playsSound", true};
};

// Follows the toggle beside it. Call Refresh after changing the toggle silently.
class ToggleFollower : public Component {
 public:
  Ptr<Toggle> toggle;
  void Refresh();
  void FirstFrame() override;

 private:
  virtual void OnValueChanged(bool value) = 0;
};

class ToggleColor : public ToggleFollower {
 public:
  PartList<Graphic> targetGraphics{this, "targetGraphics"};
  Setting<Color> onColor{this, "onColor"}, offColor{this, "offColor"};

 private:
  void OnValueChanged(bool value) override;
};

class ToggleObject : public ToggleFollower {
 public:
  OptionalPart<GameObject> onObject{this, "onObject"}, offObject{this, "offObject"};

 private:
  void OnValueChanged(bool value) override;
};

class ToggleImage : public ToggleFollower {
 public:
  OptionalPart<Graphic> offGraphic{this, "offGraphic"};

 private:
  void OnValueChanged(bool value) override;
};

class ToggleTextColor : public Component {
 public:
  void SetText(const String& text) const { _text->text = text; }
  void ResetColor() const { _text->color = _offColor; }
  void Created() override;
  void Update() override;

 private:
  OptionalPart<TextElement> _text{this, "_text"};
  Setting<Color> _onColor{this, "_onColor", {1, 228 / 255.0f, 0, 1}};
  Setting<Color> _offColor{this, "_offColor", {220 / 255.0f, 220 / 255.0f, 220 / 255.0f, 1}};
  Ptr<Toggle> _toggle;
  bool _isOn = false;
};

}  // namespace velden
