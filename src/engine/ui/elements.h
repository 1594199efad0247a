// The elements on the screen as a flat list, which drawing and hit tests walk in place of the tree.
#pragma once
#include <vector>

#include "engine/draw/shapes.h"
#include "engine/objects/game_object.h"

namespace velden {

class Canvas;
class Graphic;
class LayoutController;

// For Component::elementKinds.
enum ElementKind : std::uint16_t {
  CANVAS_KIND = 1,
  GROUP_KIND = 2,
  GRAPHIC_KIND = 4,
  EFFECT_KIND = 8,
  MASK_KIND = 16,
  RECT_MASK_KIND = 32,
  LAYOUT_ELEMENT_KIND = 64,
  LAYOUT_GROUP_KIND = 128,
  FITTER_KIND = 256,
};

// The object's first enabled component of this kind; null: none.
template <class T>
T* FindKind(const GameObject& object, ElementKind kind) {
  for (auto& component : object.components())
    if (component->elementKinds & kind && component->enabled()) return static_cast<T*>(component.get());
  return nullptr;
}

struct Element {
  GameObject* object;
  Graphic* graphic = nullptr;
  int parent = -1;
  int end = 0;    // index of the first element after it that isn't below it
  int sheet = 0;  // Sheet::number
  std::uint16_t kinds = 0;
  bool blocksRaycasts = true;
  float alpha = 1;  // includes the groups above
  Vector2 size;
  Affine toCanvas;  // from its own units, relative to its pivot

  Area OwnArea() const {
    Vector2 pivot = object->transform.pivot;
    return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y};
  }
};

// A canvas that is drawn on its own, in its own sorting order, with the elements that are drawn with it.
struct Sheet {
  Canvas* canvas;
  int number;
  int first, end;  // a range in which elements of other sheets may lie, too
  float pixelsPerUnit;
};

struct ScreenElements {
  std::vector<Element> elements;  // parents before children
  std::vector<Sheet> sheets;      // back to front
  std::vector<LayoutController*> controllers;

  // Lays out the canvases as they stand now.
  void Refresh(const std::vector<Canvas*>& canvases);
  const Element* HitTest(Vector2 fromMiddle) const;  // pixels

 private:
  void Collect(GameObject& object, int parent);
  void Place();
};

// Collects an object's layout controllers in the order in which RunControllers must run them.
void AddControllers(const GameObject& object, std::vector<LayoutController*>& controllers);
void RunControllers(const std::vector<LayoutController*>& controllers);

Affine AffineToParent(const Transform& transform, Vector3 position);
Affine Inverse(const Affine& affine);  // if there is no inverse, every point maps to infinity
inline Vector2 operator*(const Affine& affine, Vector2 point) {
  return {affine.xx * point.x + affine.yx * point.y + affine.dx, affine.xy * point.x + affine.yy * point.y + affine.dy};
}

}  // namespace velden
