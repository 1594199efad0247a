// What the interface shows: pictures, texts and whatever else draws itself.
#pragma once
#include <memory>

#include "engine/draw/draw_list.h"
#include "engine/objects/component.h"
#include "engine/objects/fields.h"

namespace velden {

// Where and how an element is drawn.
struct Brush {
  DrawList& list;
  Affine toCanvas;  // from the element's own units, around its pivot, to the canvas'
  Area area;        // its rectangle in its own units
  Rgba color;       // its own; white where its shape is a mask
  Rgba tint;        // the opacity of the canvas groups above it
  DrawMode mode;
  float pixelsPerUnit;  // of the canvas
  bool hasEffects;      // a MeshEffect lies beside it
};

class Graphic : public Component {
 public:
  Graphic();
  Setting<Color> color{this, "color", Color{}};
  Setting<bool> raycastTarget{this, "raycastTarget", true};
  Setting<bool> isGray{this, "isGray", false};
  Color stateColor;  // multiplies `color`: the tint of its button's state

  virtual void Draw(const Brush& brush) = 0;
  virtual float PreferredWidth() const { return 0; }  // for layout groups
  virtual float PreferredHeight() const { return 0; }
  virtual bool IsSizedByContent() const { return false; }  // in a row or column, where no size is said
  virtual bool IsHit(Vector2) const { return true; }       // at this point of its rectangle, in its own units

 protected:
  // Sends the shape through the mesh effects beside this element; `color` multiplies its own colors before.
  void AddShape(const Brush& brush, const Shape& shape, const std::shared_ptr<Texture>& texture, Rgba color) const;
};

// Receives the triangles of the element beside it, in their colors, and may replace them.
class MeshEffect : public Component {
 public:
  MeshEffect();
  virtual void ModifyMesh(Shape& shape) = 0;
};

}  // namespace velden
