#include "models/unused/model_preview_camera.h"

#include "basics/kept_objects.h"
#include "engine/motion/virtual_camera.h"
#include "models/render/space_placeholder.h"
#include "models/timeline/monster_motion_player.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(DetailViewParameters)
VELDEN_COMPONENT(ModelPreviewCamera, "ModelViewController")

void ModelPreviewCamera::FirstFrame() {
  if (KeptObjects::Exists()) _targetObject = KeptObjects::Instance()->gameObject().Find(ModelObjectName);
  if (!_targetObject) StartTask(LoadTarget());
  _state = PREVIEW_STATE::ZOOM_OUT_WAIT;
  UpdateCameraTransform();
}

Task ModelPreviewCamera::LoadTarget() {
  Ptr<GameObject> home = gameObject().world().Find("DetailViewParameters");
  auto* parameters = home ? home->Get<DetailViewParameters>() : nullptr;
  if (!parameters) co_return;
  auto file = co_await ResourceLoading::Load<TemplateFile>(parameters->modelPath);
  if (!file) co_return;
  _targetObject = CreateInSpace(*file);
  _targetObject->SetParent(home.get(), /*staysInPlace=*/true);
  if (auto* motions = _targetObject->Get<MonsterMotionPlayer>())
    co_await motions->LoadMotions(/*isOnPlayersSide=*/true);
}

void ModelPreviewCamera::Update() {
  using enum PREVIEW_STATE;
  UpdateCameraTransform();
  if (_state != ZOOM_OUT && _state != ZOOM_IN) return;
  if (_timer > InterpolationTime)
    _state = _state == ZOOM_OUT ? ZOOM_OUT_WAIT : ZOOM_IN_WAIT;
  else
    _timer += gameObject().world().deltaTime;
}

void ModelPreviewCamera::OnClickPreviewButton() {
  using enum PREVIEW_STATE;
  if (_state != ZOOM_OUT_WAIT && _state != ZOOM_IN_WAIT) return;
  _state = _state == ZOOM_OUT_WAIT ? ZOOM_IN : ZOOM_OUT;
  _timer = 0;
  (_state == ZOOM_IN ? zoomInAction : zoomOutAction).Invoke();
}

Vector3 ModelPreviewCamera::SphericalCoordinateSystem(float distance, float rad_x, float rad_y) {
  return Vector3{std::sin(rad_y) * std::cos(rad_x), -std::cos(rad_y), -std::sin(rad_y) * std::sin(rad_x)} * distance;
}

void ModelPreviewCamera::UpdateCameraTransform() {
  if (!_targetObject) return;
  Vector3 offset = SphericalCoordinateSystem(_distance, _radXRot, _radYRot);
  transform().SetWorldPosition(_targetObject->transform.WorldPosition() + offset);
  transform().SetWorldRotation(RotationTowards(offset * -1));
}

}  // namespace velden
