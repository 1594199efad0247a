#include "frame/settings/sound_settings_panel.h"

#include <algorithm>
#include <cmath>

#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/ui/input/event_trigger.h"
#include "frame/input/toggles.h"
#include "frame/resources/message.h"
#include "sound/audio.h"
#include "sound/se.h"
#include "storage/local_record.h"
#include "storage/records/home_records.h"

namespace velden {

VELDEN_COMPONENT(SoundSettingsPanel, "SoundSettingController")

void SoundSettingsPanel::Init() {
  auto saved = LoadLocal<OptionLocalData>();
  Choices choices;
  for (const SoundKind& kind : SoundKinds) {
    _soundSettingTexts[kind.type]->text = Message::Get(MessageSheet::OPTION, static_cast<OptionText>(kind.type));
    choices[kind.type] = {PositionFor((*saved).*kind.volume), (*saved).*kind.isMute};
  }
  Show(choices);
  if (!std::exchange(_hasHandlers, true))
    for (const SoundKind& kind : SoundKinds) AttachHandlers(kind.type);
  if (!_optionSoundPlayer) {
    _optionSoundPlayer = World::Current().Create<SoundPlayer>("OptionSeAudioObject");
    _optionSoundPlayer->Load("Sound/se/option/snd_option_srqr");
  }
  NoteAsSaved();
}

void SoundSettingsPanel::AttachHandlers(SOUND_SETTING_TYPE type) {
  Slider* slider = _soundSettingSliders[type];
  slider->onValueChanged.Add(Guard(this, [this, type](float) { ApplyVolume(type, /*hasSliderMoved=*/true); }));
  _muteToggles[type]->onValueChanged.Add(
      Guard(this, [this, type](bool) { ApplyVolume(type, /*hasSliderMoved=*/false); }));
  if (type == BGM) return;
  slider->gameObject().GetOrAdd<EventTrigger>()->onPointerUp.Add(
      Guard(this, [this, type](PointerEvent&) { PlaySample(type); }));
}

bool SoundSettingsPanel::Save() const {
  OptionLocalData option;
  for (const SoundKind& kind : SoundKinds) {
    option.*kind.volume = DecibelsOf(kind.type);
    option.*kind.isMute = _muteToggles[kind.type]->IsOn();
  }
  return SaveLocal(option);
}

void SoundSettingsPanel::NoteAsSaved() { _saved = Shown(); }

SoundSettingsPanel::Choices SoundSettingsPanel::Shown() const {
  Choices choices;
  for (const SoundKind& kind : SoundKinds)
    choices[kind.type] = {_soundSettingSliders[kind.type]->Value(), _muteToggles[kind.type]->IsOn()};
  return choices;
}

// The slider first: moving it takes the mute away.
void SoundSettingsPanel::Show(const Choices& choices) {
  _playsSamples = false;
  for (const SoundKind& kind : SoundKinds) {
    _soundSettingSliders[kind.type]->SetValue(choices[kind.type].position);
    Toggle* toggle = _muteToggles[kind.type];
    toggle->SetIsOn(choices[kind.type].isMute);
    for (ToggleFollower* look : toggle->gameObject().GetInChildren<ToggleFollower>()) look->Refresh();
  }
}

void SoundSettingsPanel::ApplyVolume(SOUND_SETTING_TYPE type, bool hasSliderMoved) {
  Toggle* mute = _muteToggles[type];
  if (hasSliderMoved && mute->IsOn()) {
    _playsSamples = false;
    mute->SetIsOn(false);
  }
  Ptr<AudioManager> audio = Audio::GetAudioManager();
  audio->SetMuted(SoundKinds[type].volumeType, mute->IsOn());
  if (mute->IsOn()) return;
  audio->SetVolume(SoundKinds[type].volumeType, DecibelsOf(type));
  if (!hasSliderMoved) PlaySample(type);
}

void SoundSettingsPanel::PlaySample(SOUND_SETTING_TYPE type) const {
  using SoundNumbers::SndOption;
  if (!_playsSamples || type == BGM) return;
  if (type == SYSTEM) return PlaySe(Se::SND_SYSTEM_CURSOR);
  if (_optionSoundPlayer)
    _optionSoundPlayer->Request(type == SE ? SndOption::SND_OPTION_SE : SndOption::SND_OPTION_VOICE);
}

float SoundSettingsPanel::DecibelsOf(SOUND_SETTING_TYPE type) const {
  return DecibelsAt(_soundSettingSliders[type]->Value());
}

float SoundSettingsPanel::DecibelsAt(float position) {
  return static_cast<float>(DecibelsByPosition.at(static_cast<std::size_t>(position)));
}

float SoundSettingsPanel::PositionFor(float decibels) {
  auto nearest = std::ranges::min_element(DecibelsByPosition, {},
                                          [&](int step) { return std::abs(static_cast<float>(step) - decibels); });
  return static_cast<float>(nearest - DecibelsByPosition.begin());
}

}  // namespace velden
