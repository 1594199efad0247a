#include "engine/ui/graphic.h"

#include "engine/objects/templates.h"
#include "engine/ui/elements.h"
#include "engine/ui/mask.h"

namespace velden {

VELDEN_COMPONENT(Mask)
VELDEN_COMPONENT(RectMask)

Graphic::Graphic() { elementKinds = GRAPHIC_KIND; }
MeshEffect::MeshEffect() { elementKinds = EFFECT_KIND; }
Mask::Mask() { elementKinds = MASK_KIND; }
RectMask::RectMask() { elementKinds = RECT_MASK_KIND; }

void Graphic::AddShape(const Brush& brush, const Shape& shape, const std::shared_ptr<Texture>& texture,
                       Rgba color) const {
  if (!brush.hasEffects) {
    brush.list.Add(shape, texture, brush.toCanvas, color * brush.tint, brush.mode);
    return;
  }
  Shape changed = shape;
  for (ShapeVertex& vertex : changed.vertices) vertex.color = vertex.color * color;
  for (auto& component : gameObject().components())
    if (component->elementKinds & EFFECT_KIND && component->enabled())
      static_cast<MeshEffect&>(*component).ModifyMesh(changed);
  brush.list.Add(changed, texture, brush.toCanvas, brush.tint, brush.mode);
}

}  // namespace velden
