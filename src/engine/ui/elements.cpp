#include "engine/ui/elements.h"

#include <algorithm>
#include <limits>

#include "engine/ui/canvas.h"
#include "engine/ui/graphic.h"

namespace velden {

void ScreenElements::Refresh(const std::vector<Canvas*>& canvases) {
  elements.clear();
  sheets.clear();
  controllers.clear();
  for (Canvas* canvas : canvases) {
    if (!canvas->IsActive() || &canvas->Root() != canvas) continue;
    canvas->CoverScreen();
    Collect(canvas->gameObject(), -1);
  }
  RunControllers(controllers);
  Place();
  std::sort(sheets.begin(), sheets.end(), [](const Sheet& a, const Sheet& b) {
    return std::pair(a.canvas->sortingOrder.value, a.number) < std::pair(b.canvas->sortingOrder.value, b.number);
  });
}

void ScreenElements::Collect(GameObject& object, int parent) {
  int at = static_cast<int>(elements.size());
  Element element{.object = &object, .parent = parent};
  if (parent >= 0) {
    const Element& outer = elements[parent];
    element.sheet = outer.sheet;
    element.alpha = outer.alpha;
    element.blocksRaycasts = outer.blocksRaycasts;
  }
  Canvas* canvas = nullptr;
  for (auto& component : object.components()) {
    std::uint16_t kinds = component->elementKinds;
    if (!kinds) continue;
    if (!component->enabled()) {
      if (kinds & CANVAS_KIND) return;
      continue;
    }
    element.kinds |= kinds;
    if (kinds & GRAPHIC_KIND) {
      element.graphic = static_cast<Graphic*>(component.get());
    } else if (kinds & GROUP_KIND) {
      auto& group = static_cast<CanvasGroup&>(*component);
      bool isAlone = group.ignoreParentGroups;
      float alpha = group.IsSeen() ? std::min(group.alpha.value, 1.0f) : 0;
      element.alpha = alpha * (isAlone ? 1 : element.alpha);
      element.blocksRaycasts = group.TakesTouches() && (isAlone || element.blocksRaycasts);
    } else if (kinds & CANVAS_KIND) {
      canvas = static_cast<Canvas*>(component.get());
    }
  }
  int sheet = -1;
  if (canvas && (parent < 0 || canvas->sortingOrder != 0)) {
    element.sheet = sheet = static_cast<int>(sheets.size());
    sheets.push_back({canvas, sheet, at, at, canvas->PixelsPerUnit()});
  }
  elements.push_back(element);
  if (element.kinds & (LAYOUT_GROUP_KIND | FITTER_KIND)) AddControllers(object, controllers);
  for (auto& child : object.children())
    if (child->activeSelf()) Collect(*child, at);
  elements[at].end = static_cast<int>(elements.size());
  if (sheet >= 0) sheets[sheet].end = elements[at].end;
}

void ScreenElements::Place() {
  for (Element& element : elements) {
    const Transform& transform = element.object->transform;
    if (element.parent < 0) {  // a root lies in the screen's middle
      element.size = transform.sizeDelta;
      continue;
    }
    const Element& outer = elements[element.parent];
    Vector3 position;
    if (transform.isRect) {
      Vector2 span = transform.anchorMax - transform.anchorMin;
      element.size = outer.size * span + transform.sizeDelta;
      Vector2 anchor = transform.anchorMin + span * transform.pivot - outer.object->transform.pivot;
      Vector2 place = outer.size * anchor + transform.anchoredPosition;
      position = {place.x, place.y, 0};
    } else {
      position = transform.Position();
    }
    element.toCanvas = outer.toCanvas * AffineToParent(transform, position);
  }
}

Affine AffineToParent(const Transform& transform, Vector3 position) {
  Vector3 scale = transform.scale;
  if (transform.rotation == Quaternion{}) return {scale.x, 0, 0, scale.y, position.x, position.y};
  Vector3 x = transform.rotation.Rotate({scale.x, 0, 0}), y = transform.rotation.Rotate({0, scale.y, 0});
  return {x.x, x.y, y.x, y.y, position.x, position.y};
}

Affine Inverse(const Affine& affine) {
  float extent = affine.xx * affine.yy - affine.xy * affine.yx;
  if (extent == 0) {
    float nowhere = std::numeric_limits<float>::infinity();
    return {0, 0, 0, 0, nowhere, nowhere};
  }
  Affine inverse{affine.yy / extent, -affine.xy / extent, -affine.yx / extent, affine.xx / extent, 0, 0};
  Vector2 moved = inverse * Vector2{affine.dx, affine.dy};
  inverse.dx = -moved.x;
  inverse.dy = -moved.y;
  return inverse;
}

const Element* ScreenElements::HitTest(Vector2 fromMiddle) const {
  auto isInside = [](const Element& element, Vector2 onCanvas) {
    Area area = element.OwnArea();
    return Rect{area.x, area.y, area.width, area.height}.Contains(Inverse(element.toCanvas) * onCanvas);
  };
  for (std::size_t s = sheets.size(); s--;) {
    const Sheet& sheet = sheets[s];
    Vector2 point = fromMiddle * (1 / sheet.pixelsPerUnit);
    for (int i = sheet.end; i-- > sheet.first;) {
      const Element& element = elements[i];
      if (element.sheet != sheet.number || !element.graphic || !element.blocksRaycasts ||
          !element.graphic->raycastTarget || !isInside(element, point))
        continue;
      bool isHidden = false;
      for (int above = element.parent; above >= sheet.first && !isHidden; above = elements[above].parent)
        isHidden = elements[above].kinds & (MASK_KIND | RECT_MASK_KIND) && !isInside(elements[above], point);
      if (!isHidden && element.graphic->IsHit(Inverse(element.toCanvas) * point)) return &element;
    }
  }
  return nullptr;
}

}  // namespace velden
