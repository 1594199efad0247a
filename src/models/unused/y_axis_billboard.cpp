#include "models/unused/y_axis_billboard.h"

#include "engine/objects/templates.h"
#include "engine/space/geometry.h"

namespace velden {

VELDEN_COMPONENT(YAxisBillboard)

void YAxisBillboard::Update() {
  if (!TargetCamera) TargetCamera = Camera::Main();
  if (!TargetCamera) return;
  Vector3 front = (TargetCamera->transform().WorldPosition() - transform().WorldPosition()) * (Inverse ? 1.f : -1.f);
  if (front.x == 0 && front.z == 0) return;
  Vector3 angles = transform().rotation.ToEuler();
  transform().rotation = Quaternion::FromEuler({angles.x, ToDegrees(std::atan2(front.x, front.z)), angles.z});
}

}  // namespace velden
