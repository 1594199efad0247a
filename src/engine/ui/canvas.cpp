#include "engine/ui/canvas.h"

#include <algorithm>
#include <cmath>

#include "engine/objects/templates.h"
#include "engine/ui/elements.h"

namespace velden {

VELDEN_COMPONENT(Canvas)
VELDEN_COMPONENT(CanvasGroup)

Canvas::Canvas() { elementKinds = CANVAS_KIND; }
CanvasGroup::CanvasGroup() { elementKinds = GROUP_KIND; }

Canvas& Canvas::Root() const {
  const Canvas* root = this;
  for (const GameObject* at = gameObject().parent(); at; at = at->parent())
    for (auto& component : at->components())
      if (component->elementKinds & CANVAS_KIND) root = static_cast<const Canvas*>(component.get());
  return const_cast<Canvas&>(*root);
}

float Canvas::PixelsPerUnit() const {
  const Canvas& root = Root();
  Vector2 screen = Interface::ScreenSize(), wanted = root.referenceSize;
  if (!(wanted.x > 0 && wanted.y > 0)) return 1;
  float byWidth = screen.x / wanted.x, byHeight = screen.y / wanted.y;
  switch (root.screenMatchMode) {
    case ScreenMatchMode::EXPAND:
      return std::min(byWidth, byHeight);
    case ScreenMatchMode::SHRINK:
      return std::max(byWidth, byHeight);
    default:
      return std::pow(byWidth, 1 - root.matchHeight) * std::pow(byHeight, root.matchHeight);
  }
}

void Canvas::CoverScreen() {
  Transform& place = transform();
  place.anchorMin = place.anchorMax = place.pivot = {0.5f, 0.5f};
  place.sizeDelta = Interface::ScreenSize() * (1 / PixelsPerUnit());
}

}  // namespace velden
