// The sound block of the option screens: four volumes, each with a mute. Changes are heard at once; its owner saves
// them or takes them back. Its template is UI/Option/Prefab/SoundSetting.
#pragma once
#include <array>

#include "engine/ui/input/slider.h"
#include "engine/ui/input/toggle.h"
#include "engine/ui/text_element.h"
#include "sound/sound_options.h"

namespace velden {

class SoundPlayer;

class SoundSettingsPanel : public Component {
 public:
  using SOUND_SETTING_TYPE = SoundKind::TYPE;
  using enum SoundKind::TYPE;
  static constexpr int DefaultPosition = 7;
  static constexpr std::array DecibelsByPosition{-80, -45, -30, -20, -15, -9,
                                                 -6,  -3,  -2,  -1,  0};  // by a slider's position

  void Init();        // shows what is saved; at every opening
  bool Save() const;  // false: it can't

  void NoteAsSaved();  // HasChanged and TakeBack then refer to what is shown now
  bool HasChanged() const { return Shown() != _saved; }
  void TakeBack() { Show(_saved); }

  void ChooseDefaults() { Show({}); }
  bool DiffersFromDefaults() const { return Shown() != Choices{}; }

  float DecibelsOf(SOUND_SETTING_TYPE type) const;
  static float DecibelsAt(float position);
  static float PositionFor(float decibels);  // the nearest position
  void PlaySample(SOUND_SETTING_TYPE type) const;

  void Update() override { _playsSamples = true; }

 private:
  struct Choice {
    float position = DefaultPosition;
    bool isMute = false;
    bool operator==(const Choice&) const = default;
  };
  using Choices = std::array<Choice, MAX>;
  Choices Shown() const;
  void Show(const Choices& choices);
  void AttachHandlers(SOUND_SETTING_TYPE type);
  void ApplyVolume(SOUND_SETTING_TYPE type, bool hasSliderMoved);

  PartList<TextElement> _soundSettingTexts{this, "_soundSettingTxt", MAX};
  PartList<Slider> _soundSettingSliders{this, "_soundSettingSlider", MAX};
  PartList<Toggle> _muteToggles{this, "_soundMuteSettingToggle", MAX};
  Ptr<SoundPlayer> _optionSoundPlayer;
  Choices _saved{};
  bool _playsSamples = true;  // false in a frame in which it sets its own controls
  bool _hasHandlers = false;
};

}  // namespace velden
