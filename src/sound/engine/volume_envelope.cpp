#include "sound/engine/volume_envelope.h"

#include "engine/objects/world.h"
#include "sound/audio_access.h"
#include "sound/data/audio_bank.h"

namespace velden {

VolumeEnvelope VolumeEnvelope::Of(const AudioBankElement& element, float delay) {
  auto inverse = [](std::int32_t milliseconds) { return milliseconds > 0 ? 1000.f / milliseconds : 1; };
  return {.attackTime = element.volumeAttackTime / 1000.f,
          .decayTime = element.volumeDecayTime / 1000.f,
          .releaseTime = element.volumeReleaseTime / 1000.f,
          .sustainRate = element.volumeSustainRate / 4096.f,
          .sustainLevel = Audio::FromDecibels(element.volumeSustainLevel),
          .attackSpeed = inverse(element.volumeAttackTime),
          .decaySpeed = inverse(element.volumeDecayTime),
          .releaseSpeed = inverse(element.volumeReleaseTime),
          .delayTime = delay,
          .envelope = element.volumeAttackTime > 0 ? 0.f : 1.f};
}

static float LevelAt(const VolumeEnvelope& shape, float time) {
  if (shape.isReleasing) return time < shape.releaseTime ? shape.releaseLevel * (1 - time * shape.releaseSpeed) : 0;
  if (time < shape.attackTime) return time * shape.attackSpeed;
  time -= shape.attackTime;
  if (time < shape.decayTime) return 1 + time * shape.decaySpeed * (shape.sustainLevel - 1);
  return shape.sustainLevel - (time - shape.decayTime) * shape.sustainRate;
}

void VolumeEnvelope::Update() {
  timer += World::Current().deltaTime;
  if (timer < delayTime) return;
  envelope = LevelAt(*this, timer - delayTime);
  if (envelope == 0 && !isReleasing && timer - delayTime < attackTime) {
    envelope = 0.001f;  // it has just begun: 0 would mean its end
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
