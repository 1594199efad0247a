// The battle's resolution, its frame rate, and whether it skips performances, in the battle menu and the options. A
// change is applied at once; Save stores it and TakeBack takes it back. Its template is UI/Option/Prefab/BattleSetting.
#pragma once
#include "frame/input/toggles.h"

namespace velden {

class BattleConductor;

class BattleSettingsPanel : public Component {
 public:
  static constexpr int MaxResolutionPosition = 4, MaxFrameRatePosition = 3, DefaultFrameRatePosition = 1;
  static constexpr bool SkipsPerformancesByDefault = false;

  void Init(BattleConductor* conductor);  // null outside a battle; may be called again
  void NoteAsSaved();                     // HasChanged and TakeBack then refer to what is shown now

  // `value` is the slider's position. At the battle's highest speed the choice takes effect later.
  void SetResolution(float value);
  void SetFrameRate(float value);
  void SetSkipsPerformances(bool value) const;

  bool Save() const;  // false: it failed
  void ChooseDefaults();
  bool DiffersFromDefaults() const;
  bool HasChanged() const { return ShownChoice() != _saved; }
  void TakeBack();
  void LogSettings(std::uint32_t screen, std::uint32_t restoresDefaults) const;  // screen: 1 options, 2 battle menu

 private:
  struct Choice {
    int resolution = 0, frameRate = 0;
    bool skipsPerformances = false;
    bool operator==(const Choice&) const = default;
  };
  Choice ShownChoice() const;
  Choice Defaults() const { return {_defaultResolution, DefaultFrameRatePosition, SkipsPerformancesByDefault}; }
  void SetUpSlider(Slider& slider, int highest, void (BattleSettingsPanel::*apply)(float));

  PartList<TextElement> _battleSettingTexts{this, "_battleSettingTxt", 3};
  Part<Slider> _resolutionSlider{this, "_resolutionSlider"}, _fpsSlider{this, "_fpsSlider"};
  Part<SlideSwitch> _demoCutToggle{this, "_demoCutToggle"};
  Ptr<BattleConductor> _conductor;
  Choice _saved;
  int _defaultResolution = 0;
};

}  // namespace velden
