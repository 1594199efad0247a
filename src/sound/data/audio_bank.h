// A bank: sampled sounds, grouped into programs. The asset "NAME_sbkr.bank.json"; content/Sound/README.md describes it.
#pragma once
#include <vector>

#include "engine/audio/audio_clip.h"
#include "sound/data/audio_types.h"
#include "sound/data/sound_link.h"

namespace velden {

// Levels are decibels, pitches cents, times milliseconds. Random ranges exclude their upper end, except the level's.
struct AudioBankElement {
  SoundLink<AudioClip> clip;
  std::int32_t attribute = 0, attribute2 = 0;  // bits of AUDIO_ATTRIBUTE and AUDIO_ATTRIBUTE2
  float level = 0, randomLevelLow = 0, randomLevelHigh = 0;
  std::int32_t pan = 0, randomPanLeft = 0, randomPanRight = 0;  // -64 left, 64 right
  std::int32_t delayTime = 0;
  std::int32_t flangingTime = 0;  // above 0: it starts only once a frame
  std::int32_t originalKey = 0;
  std::int32_t pitch = 0, randomPitchLow = 0, randomPitchHigh = 0;

  AUDIO_FILTER_TYPE filterType{};
  std::int32_t filterFrequency = 0;  // hertz
  float filterGain = 0, filterQ = 1;

  // The envelopes. Rates are 4096ths in a second; pitch levels are 127ths of the range, which is in semitones.
  std::int32_t volumeAttackTime = 0, volumeDecayTime = 0, volumeSustainRate = 0, volumeReleaseTime = 0;
  float volumeSustainLevel = 0;
  std::int32_t pitchAttackTime = 0, pitchDecayTime = 0, pitchSustainRate = 0;
  std::int32_t pitchInitialLevel = 0, pitchAttackLevel = 0, pitchSustainLevel = 0, pitchRange = 0;

  bool Has(AUDIO_ATTRIBUTE bit) const { return attribute & static_cast<std::int32_t>(bit); }
  bool Has(AUDIO_ATTRIBUTE2 bit) const { return attribute2 & static_cast<std::int32_t>(bit); }
};

struct AudioProgram {
  static constexpr std::int32_t AllKeys = 255;
  String comment = "";  // its name, by which rows may ask for it
  std::int32_t programNumber = -1, bus = 0;
  std::vector<AudioBankElement> elements;

  std::vector<const AudioBankElement*> ElementsFor(std::int32_t keyNumber) const;
};

struct AudioBankBus {
  std::int32_t busNumber = 0;
  float level = 0;
  std::int32_t pitch = 0;
};

struct AudioBankAsset {
  std::vector<AudioProgram> programs;
  std::vector<AudioBankBus> buses;

  // The first that fits; null: none.
  const AudioProgram* FindProgram(std::int32_t programNumber) const;
  const AudioProgram* FindProgram(const String& comment) const;
  const AudioBankBus* FindBus(std::int32_t busNumber) const;
};
bool ReadSetting(const Json& from, AudioBankAsset& to);
void ReadAsset(const AssetSource& from, Ref<AudioBankAsset>& to);

}  // namespace velden
