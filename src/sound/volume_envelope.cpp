#include "sound/volume_envelope.h"

#include "engine/objects/world.h"

namespace velden {

static float LevelAt(const VolumeEnvelope& of, float time) {
  if (of.isRelease) return time < of.releaseTime ? of.releaseLevel * (1 - time * of.invReleaseTime) : 0;
  if (time < of.attackTime) return time * of.invAttackTime;
  time -= of.attackTime;
  if (time < of.decayTime) return 1 + time * of.invDecayTime * (of.sustainLevel - 1);
  return of.sustainLevel - (time - of.decayTime) * of.sustainRate;
}

void VolumeEnvelope::Update() {
  timer += World::Current().deltaTime;
  if (timer < delayTime) return;
  envelope = LevelAt(*this, timer - delayTime);
  if (envelope == 0 && !isRelease && timer - delayTime < attackTime) {
    envelope = 0.001f;  // it has just begun: not to be taken for its end
  } else if (envelope <= 0) {
    envelope = 0;
    isEnd = true;
  }
}

void VolumeEnvelope::StratRelease() {
  isRelease = true;
  releaseLevel = envelope;
  timer = delayTime;
}

}  // namespace velden
