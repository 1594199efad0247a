// Canvases carry the interface's elements onto the screen.
#pragma once
#include "engine/draw/draw_list.h"
#include "engine/objects/component.h"
#include "engine/objects/fields.h"

namespace velden {

class Camera;
class Graphic;

// The topmost canvas of a tree covers the surface and decides the scale; one inside another only sorts its elements
// apart. Elements are drawn by canvas (sorting order, then age), inside it parents first.
class Canvas : public Component {
 public:
  Setting<std::int32_t> sortingOrder{this, "sortingOrder", 0};
  Setting<Vector2> referenceSize{this, "referenceSize", {750, 1334}};  // units that always fit the screen
  Setting<float> matchHeight{this, "matchHeight", 0.5f};               // 0: by the width alone, 1: by the height
  Ptr<Camera> worldCamera;
  float PixelsPerUnit() const;
  void Created() override;
};

// Fades, greys and silences all that lies below it.
class CanvasGroup : public Component {
 public:
  Setting<float> alpha{this, "alpha", 1};
  Setting<bool> interactable{this, "interactable", true};
  Setting<bool> blocksRaycasts{this, "blocksRaycasts", true};
  Setting<bool> ignoreParentGroups{this, "ignoreParentGroups", false};
};

// The interface as a whole.
struct Interface {
  static void Draw(DrawList& list, int width, int height);  // every canvas, back to front
  static Vector2 ScreenSize();                              // pixels
  static void SetScreenSize(int width, int height);
  // The front element under a point of the screen (pixels from the lower left); null: none.
  static Graphic* HitTest(Vector2 screenPoint);
  static Vector2 ToScreen(const Transform& transform, Vector2 local);
  static Vector2 FromScreen(const Transform& transform, Vector2 screen);  // to the element's own units
};

}  // namespace velden
