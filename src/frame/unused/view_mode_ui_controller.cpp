#include "frame/unused/view_mode_ui_controller.h"

#include "engine/motion/camera.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"

namespace velden {

VELDEN_COMPONENT(ViewModeUIController)

void ViewModeUIController::FirstFrame() {
  Camera* camera = Camera::Main();
  if (!camera) return;
  maincam = &camera->gameObject();
  camRoot = maincam->parent();
}

Task ViewModeUIController::Rotate(ROTATE_DIRECTION_TYPE type) {
  Vector3 speed;
  if (type == ROTATE_DIRECTION_TYPE::UP) speed.x = -RotateBase;
  if (type == ROTATE_DIRECTION_TYPE::DOWN) speed.x = RotateBase;
  if (type == ROTATE_DIRECTION_TYPE::RIGHT) speed.y = -RotateBase;
  if (type == ROTATE_DIRECTION_TYPE::LEFT) speed.y = RotateBase;
  for (;; co_await NextFrame()) {
    Quaternion& rotation = camRoot->transform.rotation;
    rotation = Quaternion::FromEuler(rotation.ToEuler() + speed * World::Current().deltaTime);
  }
}

Task ViewModeUIController::Zoom(MOVE_DIRECTION_TYPE type) {
  Vector3 speed;
  if (type == MOVE_DIRECTION_TYPE::UP) speed.y = MoveBase;
  if (type == MOVE_DIRECTION_TYPE::DOWN) speed.y = -MoveBase;
  if (type == MOVE_DIRECTION_TYPE::ZOOM_UP) speed.z = MoveBase;
  if (type == MOVE_DIRECTION_TYPE::ZOOM_DOWN) speed.z = -MoveBase;
  Ptr<GameObject> moved = speed.z ? maincam : camRoot;
  for (;; co_await NextFrame()) {
    Transform& place = moved->transform;
    place.SetPosition(place.Position() + place.rotation.Rotate(speed * World::Current().deltaTime));
  }
}

}  // namespace velden
