// Fits shared motions to a rider's height: after the pose, it moves the hips to where his own legs hold them.
#pragma once
#include <algorithm>

#include "engine/objects/game_object.h"

namespace velden {

enum class EnumRiderHeight : std::int32_t;

class RiderHeightFix : public Component {
 public:
  // By EnumRiderHeight, from MALE_L on.
  static constexpr float HeightRatios[] = {1.126214f, 1,         1.038835f, 1.038835f, 0.961165f,
                                           0.961165f, 0.961165f, 0.883495f, 0.883495f, 0.728155f};
  static constexpr float HeelHeights[] = {0, 0, 0, 0.067f, 0, 0.025f, 0.051f, 0, 0.04f, 0};

  bool fitsHeight = false;
  bool scalesSteps = true;
  Ptr<GameObject> leadingMotion;  // the motion that began last: only it sets the two above. Null: anybody may

  void Setup(Ptr<GameObject> bone);
  void SetFixWeight(float ratio) { _fixWeight = std::clamp(ratio, 0.0f, 1.0f); }
  float FixWeight() const { return _fixWeight; }

  void LateUpdate() override;

 private:
  EnumRiderHeight _riderHeight{};
  Ptr<GameObject> _hipBone;
  float _fixWeight = 1;
  Vector3 _correctedPosition;  // a bone that is still there has no new pose, and must not be corrected twice
};

}  // namespace velden
