#include "frame/unused/model_view_controls.h"

#include "engine/motion/camera.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"

namespace velden {

VELDEN_COMPONENT(ModelViewControls, "ViewModeUIController")

void ModelViewControls::FirstFrame() {
  Camera* camera = Camera::Main();
  if (!camera) return;
  _camera = &camera->gameObject();
  _cameraBase = _camera->parent();
}

Task ModelViewControls::Rotate(ROTATE_DIRECTION_TYPE type) {
  Vector3 speed;
  if (type == ROTATE_DIRECTION_TYPE::UP) speed.x = -DegreesPerSecond;
  if (type == ROTATE_DIRECTION_TYPE::DOWN) speed.x = DegreesPerSecond;
  if (type == ROTATE_DIRECTION_TYPE::RIGHT) speed.y = -DegreesPerSecond;
  if (type == ROTATE_DIRECTION_TYPE::LEFT) speed.y = DegreesPerSecond;
  for (;; co_await NextFrame()) {
    Quaternion& rotation = _cameraBase->transform.rotation;
    rotation = Quaternion::FromEuler(rotation.ToEuler() + speed * World::Current().deltaTime);
  }
}

Task ModelViewControls::Move(MOVE_DIRECTION_TYPE type) {
  Vector3 speed;
  if (type == MOVE_DIRECTION_TYPE::UP) speed.y = UnitsPerSecond;
  if (type == MOVE_DIRECTION_TYPE::DOWN) speed.y = -UnitsPerSecond;
  if (type == MOVE_DIRECTION_TYPE::ZOOM_UP) speed.z = UnitsPerSecond;
  if (type == MOVE_DIRECTION_TYPE::ZOOM_DOWN) speed.z = -UnitsPerSecond;
  Ptr<GameObject> moved = speed.z ? _camera : _cameraBase;
  for (;; co_await NextFrame()) {
    Transform& movedTransform = moved->transform;
    movedTransform.SetPosition(movedTransform.Position() +
                               movedTransform.rotation.Rotate(speed * World::Current().deltaTime));
  }
}

}  // namespace velden
