// The raw input of the frame, for the few that want more than pointer events.
#pragma once
#include "engine/draw/input.h"
#include "engine/objects/ptr.h"
#include "engine/values/vectors.h"

namespace velden {

class GameObject;

struct Input {
  static const FrameInput& ThisFrame();  // with every touch on the screen, in the order of their coming
  static int TouchCount();
  static Vector2 Movement(int touch);     // pixels since the frame before
  static bool IsKeyDown(KeyCommand key);  // in this frame
  static bool IsBackKeyDown() { return IsKeyDown(KeyCommand::BACK); }
  static void Feed(const FrameInput& input);  // by the window or a test, before the world's frame
};

// Turns touches into pointer events. Switched off, nobody hears of any: presses under way are dropped without a click,
// and a finger that stays on the screen stays unheard until it is lifted.
struct InputDispatcher {
  static void SetEnabled(bool on);
  static bool IsEnabled();
  static void SetMultiTouch(bool on);  // off: only the finger that came first is on the screen

  // Where typed text goes: the control that was pressed last, none once the player has touched elsewhere.
  static Ptr<GameObject> Selected();
  static void Select(Ptr<GameObject> object);
};

}  // namespace velden
