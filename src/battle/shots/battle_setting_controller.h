// The panel of the battle's resolution, frame rate and demo cut, for the battle menu and the options. A change is
// applied at once; Save stores it and TakeBack takes it back. Its template is
// UI/Option/Prefab/BattleSetting.
#pragma once
#include "frame/input/toggles.h"

namespace velden {

class BattleController;

// Formerly BattleSettiongController.
class BattleSettingController : public Component {
 public:
  static constexpr int MAX_RESOLUTION_VAL = 4, MAX_FPS_VAL = 3, DEFAULT_FRAME_RATE = 1;
  static constexpr bool DEFAULT_DEMO_CUT = false;

  void Init(BattleController* controller);  // null outside a battle; may be called again
  void NoteAsSaved();                       // editing begins anew

  // By the sliders' positions. At the battle's highest speed, the choice is only noted.
  void SetResolutionMode(float value);
  void SetFpsMode(float value);
  void SetDemoSkipMode(bool value) const;

  bool Save() const;  // false: it can't
  void ChooseDefaults();
  bool DiffersFromDefaults() const;
  bool HasChanged() const { return Shown() != _before; }
  void TakeBack();
  void LogSettings(std::uint32_t screen, std::uint32_t restoresDefaults) const;  // screen: 1 options, 2 battle menu

 private:
  struct Choice {
    int resolution = 0, frameRate = 0;
    bool isDemoCut = false;
    bool operator==(const Choice&) const = default;
  };
  Choice Shown() const;
  Choice Defaults() const { return {_defaultResolution, DEFAULT_FRAME_RATE, DEFAULT_DEMO_CUT}; }
  void SetUpSlider(Slider& slider, int highest, void (BattleSettingController::*apply)(float));

  Layouts<TextElement> _battleSettingTxt{this, "_battleSettingTxt", 3};
  Layout<Slider> _resolutionSlider{this, "_resolutionSlider"}, _fpsSlider{this, "_fpsSlider"};
  Layout<UiSlideToggleBaseController> _demoCutToggle{this, "_demoCutToggle"};
  Ptr<BattleController> _battleController;
  Choice _before;
  int _defaultResolution = 0;
};

}  // namespace velden
