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
  Affine toCanvas;  // from the element's own units, relative to its pivot, to the canvas' units
  Area area;        // its rectangle in its own units
  Rgba color;       // its own; white while its shape is used as a mask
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
  Color stateColor;  // multiplies `color`; set by a button to show its state

  virtual void Draw(const Brush& brush) = 0;
  virtual float PreferredWidth() const { return 0; }  // for layout groups
  virtual float PreferredHeight() const { return 0; }
  virtual bool IsSizedByContent() const { return false; }  // in rows and columns, if no size is given
  virtual bool IsHit(Vector2) const { return true; }       // whether it is hit at this point, given in its own units

 protected:
  // Applies the mesh effects beside this element to the shape, and draws it. `color` is multiplied in before the
  // effects.
  void AddShape(const Brush& brush, const Shape& shape, const std::shared_ptr<Texture>& texture, Rgba color) const;
};

// Receives the triangles of the element beside it, in their colors, and may replace them.
class MeshEffect : public Component {
 public:
  MeshEffect();
  virtual void ModifyMesh(Shape& shape) = 0;
};

}  // namespace velden
