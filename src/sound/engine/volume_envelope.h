// How loud a sound is while it lasts: attack, decay, sustain, release. The sound engine fills it in and advances it.
#pragma once

namespace velden {

struct AudioBankElement;

struct VolumeEnvelope {
  static VolumeEnvelope Of(const AudioBankElement& element, float delay);

  float attackTime = 0, decayTime = 0, releaseTime = 0;     // seconds
  float sustainRate = 0;                                    // lost in a second of sustain
  float sustainLevel = 0;                                   // linear, like all levels here
  float attackSpeed = 0, decaySpeed = 0, releaseSpeed = 0;  // the part of each time that passes in a second
  float delayTime = 0, timer = 0;
  float envelope = 0;      // the level now
  float releaseLevel = 0;  // where the release began
  bool isReleasing = false, hasEnded = false;

  void Update();
  void StartRelease();  // falls evenly to nothing
};

}  // namespace velden
