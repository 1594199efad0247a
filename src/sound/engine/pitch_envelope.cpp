#include "sound/engine/pitch_envelope.h"

#include "engine/objects/world.h"
#include "sound/data/audio_bank.h"

namespace velden {

PitchEnvelope PitchEnvelope::Of(const AudioBankElement& element, float delay) {
  float range = element.pitchRange * 100.f;
  float initialLevel = range * element.pitchInitialLevel / 127;
  return {.attackTime = element.pitchAttackTime / 1000.f,
          .decayTime = element.pitchDecayTime / 1000.f,
          .sustainRate = range * element.pitchSustainRate / 4096,
          .attackLevel = range * element.pitchAttackLevel / 127,
          .sustainLevel = range * element.pitchSustainLevel / 127,
          .range = range,
          .initialLevel = initialLevel,
          .delayTime = delay,
          .envelope = initialLevel};
}

void PitchEnvelope::Update() {
  timer += World::Current().deltaTime;
  if (timer < delayTime) return;
  float time = timer - delayTime, afterAttack = time - attackTime;
  if (time < attackTime)
    envelope = initialLevel + time / attackTime * (attackLevel - initialLevel);
  else if (afterAttack < decayTime)
    envelope = attackLevel + afterAttack / decayTime * (sustainLevel - attackLevel);
  else
    envelope = sustainLevel + (afterAttack - decayTime) * sustainRate;
}

}  // namespace velden
