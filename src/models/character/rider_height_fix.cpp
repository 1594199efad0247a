#include "models/character/rider_height_fix.h"

#include "engine/space/geometry.h"
#include "models/assembly/rider_traits.h"

namespace velden {

void RiderHeightFix::Setup(Ptr<GameObject> bone) {
  if (auto* rider = Get<RiderTraits>()) _riderHeight = rider->RiderHeightType;
  _hipBone = std::move(bone);
  if (_hipBone) _correctedPosition = _hipBone->transform.Position();
}

void RiderHeightFix::LateUpdate() {
  std::size_t index = static_cast<std::size_t>(_riderHeight) - 1;
  if (!fitsHeight || !_hipBone || index >= std::size(HeightRatios)) return;
  Vector3 posed = _hipBone->transform.Position();
  if (posed == _correctedPosition) return;
  float height = HeightRatios[index], step = scalesSteps ? height : 1;
  Vector3 target{step * posed.x, HeelHeights[index] + height * posed.y, step * posed.z};
  _correctedPosition = Lerp(posed, target, _fixWeight);
  _hipBone->transform.SetPosition(_correctedPosition);
}

}  // namespace velden
