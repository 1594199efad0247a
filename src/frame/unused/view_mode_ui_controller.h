#pragma once
#include "engine/objects/component.h"
#include "engine/values/enums.h"

namespace velden {

VELDEN_ENUM(ViewModeUIController_ROTATE_DIRECTION_TYPE, UP, DOWN, RIGHT, LEFT)
VELDEN_ENUM(ViewModeUIController_MOVE_DIRECTION_TYPE, UP, DOWN, ZOOM_UP, ZOOM_DOWN)

// Lets the player look at a model from all sides: start a task while a button is held, EndControl when it is released.
class ViewModeUIController : public Component {
 public:
  using ROTATE_DIRECTION_TYPE = ViewModeUIController_ROTATE_DIRECTION_TYPE;
  using MOVE_DIRECTION_TYPE = ViewModeUIController_MOVE_DIRECTION_TYPE;
  static constexpr float RotateBase = 90;  // degrees a second
  static constexpr float MoveBase = 2;     // units a second

  Task Rotate(ROTATE_DIRECTION_TYPE type);
  Task Zoom(MOVE_DIRECTION_TYPE type);
  void EndControl() { StopTasks(); }

  // For the buttons of a view; they are empty on purpose.
  void RotateButton(std::int32_t) {}
  void ZoomButton(std::int32_t) {}

  void FirstFrame() override;

 private:
  Ptr<GameObject> camRoot;  // carries the camera
  Ptr<GameObject> maincam;
};

}  // namespace velden
