#include "models/character/rider_height_fix.h"

#include "engine/space/geometry.h"
#include "models/assembly/rider_traits.h"

namespace velden {

void RiderHeightFix::Setup(Ptr<GameObject> bone) {
  if (auto* rider = Get<RiderTraits>()) riderHeight = rider->RiderHeightType;
  hipBone = std::move(bone);
  if (hipBone) _leftAt = hipBone->transform.Position();
}

void RiderHeightFix::LateUpdate() {
  std::size_t index = static_cast<std::size_t>(riderHeight) - 1;
  if (!fitsHeight || !hipBone || index >= std::size(RiderHeightValueList)) return;
  Vector3 posed = hipBone->transform.Position();
  if (posed == _leftAt) return;
  float height = RiderHeightValueList[index], step = ScalesSteps ? height : 1;
  Vector3 target{step * posed.x, HeelOffsetValueList[index] + height * posed.y, step * posed.z};
  _leftAt = Lerp(posed, target, _heightFixRatio);
  hipBone->transform.SetPosition(_leftAt);
}

}  // namespace velden
