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

// The topmost canvas of a tree covers the screen and decides the scale. One inside another is drawn in its place among
// the elements, or apart from them once it has a sorting order. Switched off, it shows nothing of what lies below.
class Canvas : public Component {
 public:
  Canvas();
  Setting<std::int32_t> sortingOrder{this, "sortingOrder", 0};
  Setting<Vector2> referenceSize{this, "referenceSize", {1080, 1920}};
  Setting<ScreenMatchMode> screenMatchMode{this, "screenMatchMode", ScreenMatchMode::EXPAND};
  Setting<float> matchHeight{this, "matchHeight", 0};  // 0: by the width alone, 1: by the height
  Ptr<Camera> worldCamera;

  Canvas& Root() const;  // the topmost one
  float PixelsPerUnit() const;
  void CoverScreen();  // the topmost one; done before every drawing and touch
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

// Keeps a group out of sight and reach while it lives. The group's settings stay its own, and may change meanwhile.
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

// The interface as a whole. Points of the screen are pixels from its lower left. Fields may change at any time: whoever
// draws or asks finds everything laid out as it stands now.
struct Interface {
  // Every canvas, back to front, or those that `shown` picks. A surface of another size shows the same, scaled.
  static void Draw(DrawList& list, int width, int height, const Func<bool, const Canvas&>& shown = nullptr);
  static void LayOut();  // as drawing would: for frames without a picture

  // The front element under a point; null: none. Groups, masks and elements that are no target let it through.
  static Graphic* HitTest(Vector2 screenPoint);
  static bool IsInteractable(const GameObject& object);  // no group above it forbids it
  static Vector2 ToScreen(const Transform& transform, Vector2 local);
  static Vector2 FromScreen(const Transform& transform, Vector2 screen);  // to the element's own units, from its pivot

  static Vector2 ScreenSize();
  static void SetScreenSize(int width, int height);
  static Rect SafeArea();  // what no notch and no rounded corner covers: on a computer, the whole screen

  static Font& TextFont();
};

}  // namespace velden
