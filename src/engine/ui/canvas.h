// Canvases carry the interface's elements onto the screen.
#pragma once
#include "engine/objects/component.h"
#include "engine/objects/fields.h"

namespace velden {

class Camera;
class DrawList;
class Font;
class Graphic;

// EXPAND: the reference size always fits the screen; SHRINK: it always covers it.
VELDEN_ENUM(ScreenMatchMode, MATCH_WIDTH_OR_HEIGHT, EXPAND, SHRINK)

// The topmost canvas of a tree covers the screen and sets the scale. A canvas inside another is drawn in its place
// among the elements, or apart from them if it has a sorting order. While a canvas is switched off, nothing below it is
// shown.
class Canvas : public Component {
 public:
  Canvas();
  Setting<std::int32_t> sortingOrder{this, "sortingOrder", 0};
  Setting<Vector2> referenceSize{this, "referenceSize", {1080, 1920}};
  Setting<ScreenMatchMode> screenMatchMode{this, "screenMatchMode", ScreenMatchMode::EXPAND};
  Setting<float> matchHeight{this, "matchHeight", 0};  // 0: only the width counts, 1: only the height
  Ptr<Camera> worldCamera;

  Canvas& Root() const;  // the topmost one
  float PixelsPerUnit() const;
  void CoverScreen();  // for the topmost one; called before every drawing and touch
  void Created() override;
  void Destroyed() override;
};

// Sets the opacity of all that lies below it, and whether it takes touches.
class CanvasGroup : public Component {
 public:
  CanvasGroup();
  bool IsSeen() const { return alpha > 0 && !_hiderCount; }
  bool TakesTouches() const { return blocksRaycasts && !_hiderCount; }

  Setting<float> alpha{this, "alpha", 1};
  Setting<bool> interactable{this, "interactable", true};
  Setting<bool> blocksRaycasts{this, "blocksRaycasts", true};
  Setting<bool> ignoreParentGroups{this, "ignoreParentGroups", false};

 private:
  friend class GroupHidden;
  int _hiderCount = 0;
};

// While it lives, the group is invisible and untouchable. The group's own settings are kept, and may change meanwhile.
class GroupHidden {
 public:
  explicit GroupHidden(CanvasGroup& group) : _group(&group) { ++group._hiderCount; }
  GroupHidden(const GroupHidden&) = delete;
  ~GroupHidden() {
    if (_group) --_group->_hiderCount;
  }

 private:
  Ptr<CanvasGroup> _group;
};

// The whole interface. Points on the screen are in pixels from its lower left. Fields may change at any time: before
// anything is drawn or looked up, the layout is brought up to date.
struct Interface {
  // Draws all canvases, back to front, or only those that `shown` selects. On a surface of another size the picture is
  // scaled.
  static void Draw(DrawList& list, int width, int height, const Func<bool, const Canvas&>& shown = nullptr);
  static void LayOut();  // does the layout without drawing, for frames without a picture

  // The frontmost element at a point; null: none. Ignores elements that aren't targets, that a mask cuts off there, or
  // whose group lets touches through.
  static Graphic* HitTest(Vector2 screenPoint);
  static bool IsInteractable(const GameObject& object);  // no group above it forbids touches
  static Vector2 ToScreen(const Transform& transform, Vector2 local);
  static Vector2 FromScreen(const Transform& transform, Vector2 screen);  // to the element's own units, from its pivot

  static Vector2 ScreenSize();
  static void SetScreenSize(int width, int height);
  static Rect SafeArea();  // the part that no notch or rounded corner covers; on a computer, the whole screen

  static Font& TextFont();
};

}  // namespace velden
