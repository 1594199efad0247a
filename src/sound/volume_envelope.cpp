#include "sound/volume_envelope.h"

#include "engine/objects/world.h"

namespace velden {

void VolumeEnvelope::Update() {
  timer += World::Current().deltaTime;
  if (timer < delayTime) return;
  envelope = LevelAt(timer - delayTime);
  if (envelope == 0 && !isRelease && timer - delayTime < attackTime) {
    envelope = 0.001f;  // it has just begun: not to be taken for its end
  } else if (envelope <= 0) {
    envelope = 0;
    isEnd = true;
  }
}

float VolumeEnvelope::LevelAt(float time) const {
  if (isRelease) return time < releaseTime ? _releaseLevel * (1 - time * invReleaseTime) : 0;
  if (time < attackTime) return time * invAttackTime;
  time -= attackTime;
  if (time < decayTime) return 1 + time * invDecayTime * (sustainLevel - 1);
  return sustainLevel - (time - decayTime) * sustainRate;
}

void VolumeEnvelope::StratRelease() {
  isRelease = true;
  _releaseLevel = envelope;
  timer = delayTime;
}

}  // namespace velden
