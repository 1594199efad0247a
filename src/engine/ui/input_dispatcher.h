// The frame's raw input, for code that needs more than pointer events.
#pragma once
#include "engine/draw/input.h"
#include "engine/objects/ptr.h"
#include "engine/values/vectors.h"

namespace velden {

class GameObject;

struct Input {
  static const FrameInput& ThisFrame();  // has every touch on the screen, in the order in which they began
  static int TouchCount();
  static Vector2 Movement(int touch);     // in pixels, since the previous frame
  static bool IsKeyDown(KeyCommand key);  // in this frame
  static bool IsBackKeyDown() { return IsKeyDown(KeyCommand::BACK); }
  static void Feed(const FrameInput& input);  // called by the window or a test before each of the world's frames
};

// Turns touches into pointer events. When it is switched off, nobody gets any: current presses are dropped without a
// click, and a finger that stays on the screen is ignored until it is lifted.
struct InputDispatcher {
  static void SetEnabled(bool on);
  static bool IsEnabled();
  static void SetMultiTouch(bool on);  // off: only the first finger on the screen counts

  // The control that gets typed text: the last one pressed. None if the player has touched something else since.
  static Ptr<GameObject> Selected();
  static void Select(Ptr<GameObject> object);
};

}  // namespace velden
