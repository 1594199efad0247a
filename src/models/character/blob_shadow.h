// The flat shadow under a figure, "Shadow/Shadow": 5.5 m wide at the scale 1.
#pragma once
#include "engine/objects/fields.h"

namespace velden {

// On the shadow: keeps it level on the ground under a bone.
class BlobShadow : public Component {
 public:
  static constexpr float GroundY = 0.0125f, UnderGroundHeight = -0.5f;
  Optional<GameObject> chaseBone{this, "chaseBone"};
  Vector3 pos;  // where it was last put

  void Enabled() override { LateUpdate(); }  // not one frame in the ground
  void LateUpdate() override;
};

// On a monster's root: hides its shadow while it is far above or below the ground.
class ShadowVisibility : public Component {
 public:
  static constexpr float ShadowMinHeight = -1, ShadowMaxHeight = 40;
  void Init();                 // once the shadow has its size
  void ShowShadow(bool isOn);  // beside that: for one that can vanish

  void Update() override;

 private:
  Ptr<GameObject> shadow;
  Vector3 _scale;
};

}  // namespace velden
