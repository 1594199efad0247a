#pragma once
#include "engine/objects/component.h"
#include "engine/values/enums.h"

namespace velden {

VELDEN_ENUM(ModelViewControls_ROTATE_DIRECTION_TYPE, UP, DOWN, RIGHT, LEFT)
VELDEN_ENUM(ModelViewControls_MOVE_DIRECTION_TYPE, UP, DOWN, ZOOM_UP, ZOOM_DOWN)

// Lets the player look at a model from all sides: start a task while a button is held, StopMoving when it is released.
class ModelViewControls : public Component {
 public:
  using ROTATE_DIRECTION_TYPE = ModelViewControls_ROTATE_DIRECTION_TYPE;
  using MOVE_DIRECTION_TYPE = ModelViewControls_MOVE_DIRECTION_TYPE;
  static constexpr float DegreesPerSecond = 90, UnitsPerSecond = 2;

  Task Rotate(ROTATE_DIRECTION_TYPE type);
  Task Move(MOVE_DIRECTION_TYPE type);
  void StopMoving() { StopTasks(); }

  // For the buttons of a view; they are empty on purpose.
  void RotateButton(std::int32_t) {}
  void MoveButton(std::int32_t) {}

  void FirstFrame() override;

 private:
  Ptr<GameObject> _cameraBase;  // carries the camera
  Ptr<GameObject> _camera;
};

}  // namespace velden
