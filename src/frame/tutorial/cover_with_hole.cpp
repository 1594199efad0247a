// A colored area over the screen, with a hole that lets the player see and touch what lies below.
#include "engine/objects/templates.h"
#include "engine/ui/graphic.h"

namespace velden {

class CoverWithHole : public Graphic {
 public:
  bool IsHit(Vector2 point) const override { return !Hole().Contains(point); }

  void Draw(const Brush& brush) override {
    const Area& all = brush.area;
    Rect hole = Hole();
    float right = hole.x + hole.width, top = hole.y + hole.height;
    _shape.Clear();
    for (Area part :
         {Area{all.x, all.y, all.width, hole.y - all.y}, Area{all.x, top, all.width, all.y + all.height - top},
          Area{all.x, hole.y, hole.x - all.x, hole.height},
          Area{right, hole.y, all.x + all.width - right, hole.height}})
      if (part.width > 0 && part.height > 0) _shape.AddQuad(part);
    AddShape(brush, _shape, nullptr, brush.color);
  }

 private:
  Rect Hole() const {  // its sibling, anchored in the middle
    Vector2 middle = _hole->transform.anchoredPosition, size = _hole->transform.sizeDelta;
    return {middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y};
  }
  Part<GameObject> _hole{this, "hole"};
  Shape _shape;
};
VELDEN_COMPONENT(CoverWithHole)

}  // namespace velden
