#include "sound/engine/volume_envelope.h"

#include "engine/objects/world.h"
#include "sound/audio_access.h"
#include "sound/data/audio_bank.h"

namespace velden {

VolumeEnvelope VolumeEnvelope::Of(const AudioBankElement& element, float delay) {
  auto inverse = [](std::int32_t milliseconds) { return milliseconds > 0 ? 1000.f / milliseconds : 1; };
  return {.attackTime = element.AEGAttackTime / 1000.f,
          .decayTime = element.AEGDecayTime / 1000.f,
          .releaseTime = element.AEGReleaseTime / 1000.f,
          .sustainRate = element.AEGSustainRate / 4096.f,
          .sustainLevel = Audio::FromDecibels(element.AEGSustainLevel),
          .invAttackTime = inverse(element.AEGAttackTime),
          .invDecayTime = inverse(element.AEGDecayTime),
          .invReleaseTime = inverse(element.AEGReleaseTime),
          .delayTime = delay,
          .envelope = element.AEGAttackTime > 0 ? 0.f : 1.f};
}

static float LevelAt(const VolumeEnvelope& of, float time) {
  if (of.isReleasing) return time < of.releaseTime ? of.releaseLevel * (1 - time * of.invReleaseTime) : 0;
  if (time < of.attackTime) return time * of.invAttackTime;
  time -= of.attackTime;
  if (time < of.decayTime) return 1 + time * of.invDecayTime * (of.sustainLevel - 1);
  return of.sustainLevel - (time - of.decayTime) * of.sustainRate;
}

void VolumeEnvelope::Update() {
  timer += World::Current().deltaTime;
  if (timer < delayTime) return;
  envelope = LevelAt(*this, timer - delayTime);
  if (envelope == 0 && !isReleasing && timer - delayTime < attackTime) {
    envelope = 0.001f;  // it has just begun: not to be taken for its end
  } else if (envelope <= 0) {
    envelope = 0;
    hasEnded = true;
  }
}

void VolumeEnvelope::StartRelease() {
  isReleasing = true;
  releaseLevel = envelope;
  timer = delayTime;
}

}  // namespace velden
