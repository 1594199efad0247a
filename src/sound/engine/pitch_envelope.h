// How a sound's pitch moves while it lasts: attack, decay, and a sustain without an end.
#pragma once

namespace velden {

struct AudioBankElement;

struct PitchEnvelope {
  static PitchEnvelope Of(const AudioBankElement& element, float delay);

  float attackTime = 0, decayTime = 0;                                   // seconds
  float sustainRate = 0;                                                 // cents in a second
  float attackLevel = 0, sustainLevel = 0, range = 0, initialLevel = 0;  // cents
  float delayTime = 0, timer = 0;
  float envelope = 0;  // cents now

  void Update();  // by the game's time
};

}  // namespace velden
