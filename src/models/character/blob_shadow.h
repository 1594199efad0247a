// The flat shadow under a figure, "Shadow/Shadow": 5.5 m wide at the scale 1.
#pragma once
#include "engine/objects/fields.h"

namespace velden {

// On the shadow: keeps it level on the ground under a bone.
class BlobShadow : public Component {
 public:
  static constexpr float GroundY = 0.0125f, LowestBoneWithShadow = -0.5f;
  OptionalPart<GameObject> chaseBone{this, "chaseBone"};
  Vector3 groundPosition;  // where it was placed last

  void Enabled() override { LateUpdate(); }  // otherwise it would lie elsewhere for one frame
  void LateUpdate() override;
};

// On a monster's root: hides its shadow while it is far above or below the ground.
class ShadowVisibility : public Component {
 public:
  static constexpr float LowestWithShadow = -1, HighestWithShadow = 40;
  void Init();                     // call it once the shadow has its size
  void SetShadowShown(bool isOn);  // for a monster that can vanish; the limits above still apply

  void Update() override;

 private:
  Ptr<GameObject> _shadow;
  Vector3 _scale;
};

}  // namespace velden
