// Puts an effect on a bone, under an object "ParticleParent" that goes with the model.
#pragma once
#include "models/render/effect_anchor.h"

namespace velden {

class Camera;

// `isOnPlayersSide`: effects that keep their rotation face the other way on enemies. `rider` may be null.
struct EffectPlacing {
  // Returns the particle parent. If the effect or the bone is missing, it places nothing and returns null.
  static GameObject* PutOnBone(GameObject* bone, GameObject* effect, const EffectAnchor& anchor, bool isOnPlayersSide,
                               Camera* camera, const GameObject* rider);
  static GameObject* PutOnBone(GameObject* bone, GameObject* effect, const EffectAnchor& anchor, bool isOnPlayersSide,
                               const Ptr<GameObject>& cameraObject, const GameObject* rider);
};

}  // namespace velden
