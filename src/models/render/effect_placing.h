// Puts an effect on a bone, under an object "ParticleParent" that goes with the model.
#pragma once
#include "models/render/effect_anchor.h"

namespace velden {

class Camera;

// `isOnPlayersSide`: effects that keep their rotation face the other way on enemies. `rider` may be null.
struct EffectPlacing {
  // The particle parent; null, and nothing is placed, where the effect or the bone is missing.
  static GameObject* PutOnBone(GameObject* bone, GameObject* effect, const EffectAnchor& anchor, bool isOnPlayersSide,
                               Camera* camera, const GameObject* rider);
  static GameObject* PutOnBone(GameObject* bone, GameObject* effect, const EffectAnchor& anchor, bool isOnPlayersSide,
                               const Ptr<GameObject>& cameraObject, const GameObject* rider);
};

}  // namespace velden
