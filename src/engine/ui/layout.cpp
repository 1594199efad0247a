#include "engine/ui/layout.h"

#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>

#include "engine/objects/templates.h"
#include "engine/ui/elements.h"
#include "engine/ui/graphic.h"

namespace velden {

VELDEN_COMPONENT(LayoutElement)
VELDEN_COMPONENT(HorizontalLayoutGroup)
VELDEN_COMPONENT(VerticalLayoutGroup)
VELDEN_COMPONENT(RowLayout)
VELDEN_COMPONENT(ColumnLayout)
VELDEN_COMPONENT(GridLayoutGroup)
VELDEN_COMPONENT(ContentSizeFitter)
VELDEN_COMPONENT(AspectRatioFitter)

LayoutElement::LayoutElement() { elementKinds = LAYOUT_ELEMENT_KIND; }
LayoutGroup::LayoutGroup() { elementKinds = LAYOUT_GROUP_KIND; }
SimpleLayout::SimpleLayout(Axis along) : LinearLayoutGroup(along) {
  _isSimple = true;
  controlWidth = controlHeight = true;
}
ContentSizeFitter::ContentSizeFitter() { elementKinds = FITTER_KIND; }
AspectRatioFitter::AspectRatioFitter() { elementKinds = FITTER_KIND; }

namespace {

using Axis = LayoutController::Axis;

float& AlongAxis(Vector2& vector, Axis axis) { return axis == Axis::WIDTH ? vector.x : vector.y; }
float AlongAxis(const Vector2& vector, Axis axis) { return axis == Axis::WIDTH ? vector.x : vector.y; }

void SetSizeOn(Transform& transform, Axis axis, float size) {
  AlongAxis(transform.sizeDelta, axis) += size - AlongAxis(transform.Size(), axis);
}

Extent WantedBy(const GameObject& object, Axis axis) {
  Extent wanted;
  const LayoutElement* layoutElement = nullptr;
  for (auto& component : object.components()) {
    std::uint16_t kinds = component->elementKinds;
    if (!kinds || !component->enabled()) continue;
    if (kinds & GRAPHIC_KIND) {
      auto& graphic = static_cast<Graphic&>(*component);
      float size = axis == Axis::WIDTH ? graphic.PreferredWidth() : graphic.PreferredHeight();
      wanted.preferred = std::max(wanted.preferred, size);
    } else if (kinds & LAYOUT_GROUP_KIND) {
      const Extent& inside = static_cast<LayoutGroup&>(*component).Wanted(axis);
      wanted = {std::max(wanted.min, inside.min), std::max(wanted.preferred, inside.preferred), inside.flexible};
    } else if (kinds & LAYOUT_ELEMENT_KIND) {
      layoutElement = static_cast<LayoutElement*>(component.get());
    }
  }
  if (layoutElement) {
    auto take = [](float& to, float value) {
      if (value >= 0) to = value;
    };
    take(wanted.min, axis == Axis::WIDTH ? layoutElement->minWidth : layoutElement->minHeight);
    take(wanted.preferred, axis == Axis::WIDTH ? layoutElement->preferredWidth : layoutElement->preferredHeight);
    take(wanted.flexible, axis == Axis::WIDTH ? layoutElement->flexibleWidth : layoutElement->flexibleHeight);
  }
  wanted.preferred = std::max(wanted.preferred, wanted.min);
  return wanted;
}

// True for texts, groups, and objects with a size in their LayoutElement. All others keep their present size.
bool WantsOwnSize(const GameObject& object, Axis axis) {
  if (FindKind<LayoutGroup>(object, LAYOUT_GROUP_KIND)) return true;
  if (auto* graphic = FindKind<Graphic>(object, GRAPHIC_KIND); graphic && graphic->IsSizedByContent()) return true;
  auto* layoutElement = FindKind<LayoutElement>(object, LAYOUT_ELEMENT_KIND);
  if (!layoutElement) return false;
  if (axis == Axis::WIDTH) return layoutElement->preferredWidth >= 0 || layoutElement->flexibleWidth >= 0;
  return layoutElement->preferredHeight >= 0 || layoutElement->flexibleHeight >= 0;
}

bool MayStretchWidth(const GameObject& object) {
  auto* layoutElement = FindKind<LayoutElement>(object, LAYOUT_ELEMENT_KIND);
  return !layoutElement || layoutElement->flexibleWidth < 0;
}

void AddBelow(const GameObject& object, std::vector<LayoutController*>& controllers) {
  AddControllers(object, controllers);
  for (auto& child : object.children())
    if (child->activeSelf()) AddBelow(*child, controllers);
}

}  // namespace

void AddControllers(const GameObject& object, std::vector<LayoutController*>& controllers) {
  for (ElementKind kind : {FITTER_KIND, LAYOUT_GROUP_KIND})
    for (auto& component : object.components())
      if (component->elementKinds & kind && component->enabled())
        controllers.push_back(static_cast<LayoutController*>(component.get()));
}

void RunControllers(const std::vector<LayoutController*>& controllers) {
  auto call = [](LayoutController& controller, void (LayoutController::*work)(Axis), Axis axis) {
    try {
      (controller.*work)(axis);
    } catch (...) {
      controller.LogCaught("layout");
    }
  };
  for (Axis axis : {Axis::WIDTH, Axis::HEIGHT}) {
    for (std::size_t i = controllers.size(); i--;) call(*controllers[i], &LayoutController::Measure, axis);
    for (LayoutController* controller : controllers) call(*controller, &LayoutController::Arrange, axis);
  }
}

void LayoutController::Rebuild(Transform& transform) {
  std::vector<LayoutController*> controllers;
  AddBelow(transform.gameObject(), controllers);
  RunControllers(controllers);
}

bool ReadLayout(std::string_view key, const Json& value, GameObject& object, bool isAnchored) {
  auto& layoutElement = *object.GetOrAdd<LayoutElement>();
  if (key == "floating") return ReadSetting(value, layoutElement.ignoreLayout.value);
  Axis axis = key == "width" ? Axis::WIDTH : Axis::HEIGHT;
  Extent wanted;
  if (value == "fill")
    wanted = {-1, 0, 1};
  else if (value == "fit")
    wanted = {-1, -1, 0};
  else if (ReadSetting(value, wanted.min))
    wanted.preferred = wanted.min;
  else
    return false;
  (axis == Axis::WIDTH ? layoutElement.minWidth : layoutElement.minHeight) = wanted.min;
  (axis == Axis::WIDTH ? layoutElement.preferredWidth : layoutElement.preferredHeight) = wanted.preferred;
  (axis == Axis::WIDTH ? layoutElement.flexibleWidth : layoutElement.flexibleHeight) = wanted.flexible;
  if (!value.is_number()) return true;

  Transform& transform = object.transform;
  if (!isAnchored) AlongAxis(transform.anchorMin, axis) = AlongAxis(transform.anchorMax, axis) = 0.5f;
  if (AlongAxis(transform.anchorMin, axis) == AlongAxis(transform.anchorMax, axis))
    AlongAxis(transform.sizeDelta, axis) = wanted.min;
  return true;
}

bool ReadSetting(const Json& from, Padding& to) {
  if (Vector2 both; from.is_number() || from.size() == 2) {
    if (!(from.is_number() ? ReadSetting(from, both.x) && ReadSetting(from, both.y) : ReadSetting(from, both)))
      return false;
    to = {both.x, both.x, both.y, both.y};
    return true;
  }
  if (!from.is_array() || from.size() != 4) return false;
  return ReadSetting(from[0], to.left) && ReadSetting(from[1], to.right) && ReadSetting(from[2], to.top) &&
         ReadSetting(from[3], to.bottom);
}

void LayoutGroup::FindCells() {
  std::size_t count = 0;
  for (auto& child : gameObject().children()) {
    if (!child->activeSelf() || child->IsDoomed()) continue;
    auto* layoutElement = FindKind<LayoutElement>(*child, LAYOUT_ELEMENT_KIND);
    if (layoutElement && layoutElement->ignoreLayout) continue;
    if (count == _cells.size()) _cells.emplace_back();
    _cells[count++].child = child.get();
  }
  _cells.resize(count);
}

void LayoutGroup::Put(Cell& cell, Axis axis, float position, const float* size) {
  Transform& transform = cell.child->transform;
  constexpr Vector2 corner{0, 1};
  if (cell.placed != cell.child->life() || transform.anchorMin != corner || transform.anchorMax != corner) {
    Vector2 own = transform.Size();
    transform.anchorMin = transform.anchorMax = corner;
    transform.sizeDelta = own;
    cell.placed = cell.child->life();
    cell.position = cell.size = {NAN, NAN};
  }
  float& length = AlongAxis(transform.sizeDelta, axis);
  if (size) length = *size;
  if (AlongAxis(cell.position, axis) == position && AlongAxis(cell.size, axis) == length) return;
  AlongAxis(cell.position, axis) = position;
  AlongAxis(cell.size, axis) = length;
  if (axis == WIDTH)
    transform.anchoredPosition.x = position + length * transform.pivot.x;
  else
    transform.anchoredPosition.y = -position - length * (1 - transform.pivot.y);
}

float LayoutGroup::PaddingOn(Axis axis) const {
  return axis == WIDTH ? padding->left + padding->right : padding->top + padding->bottom;
}
float LayoutGroup::InnerSize(Axis axis) const { return AlongAxis(transform().Size(), axis) - PaddingOn(axis); }
float LayoutGroup::AlignmentOn(Axis axis) const {
  int position = static_cast<int>(childAlignment.value);
  return static_cast<float>(axis == WIDTH ? position % 3 : position / 3) / 2;
}

void LinearLayoutGroup::Measure(Axis axis) {
  if (axis == WIDTH) FindCells();
  bool isExpanded = axis == WIDTH ? expandWidth : expandHeight;
  Extent all;
  for (Cell& cell : _cells) {
    cell.isStretched = false;
    if (IsControlled(axis) && (!_isSimple || WantsOwnSize(*cell.child, axis))) {
      cell.wanted = WantedBy(*cell.child, axis);
      cell.isStretched = _isSimple && axis == WIDTH && MayStretchWidth(*cell.child);
    } else {
      float own = AlongAxis(cell.child->transform.Size(), axis);
      cell.wanted = {own, own, 0};
    }
    if (isExpanded) cell.wanted.flexible = std::max(cell.wanted.flexible, 1.0f);
    const Extent& one = cell.wanted;
    if (axis == _along)
      all = {all.min + one.min, all.preferred + one.preferred, all.flexible + one.flexible};
    else
      all = {std::max(all.min, one.min), std::max(all.preferred, one.preferred), std::max(all.flexible, one.flexible)};
  }
  float fixed = PaddingOn(axis);
  if (axis == _along && !_cells.empty()) fixed += spacing * static_cast<float>(_cells.size() - 1);
  _wanted[axis] = {all.min + fixed, all.preferred + fixed, all.flexible};
}

void LinearLayoutGroup::Arrange(Axis axis) { axis == _along ? ArrangeAlong(axis) : ArrangeAcross(axis); }

// Each child gets its minimum, then as much of its preferred size as there is room for; what is still left goes to the
// flexible ones, or lies where the alignment says.
void LinearLayoutGroup::ArrangeAlong(Axis axis) {
  const Extent& all = _wanted[axis];
  float room = InnerSize(axis) + PaddingOn(axis), spare = room - all.preferred;
  float preferredPart =
      all.preferred > all.min ? std::clamp((room - all.min) / (all.preferred - all.min), 0.0f, 1.0f) : 1;
  float share = spare > 0 && all.flexible > 0 ? spare / all.flexible : 0;
  float position = PaddingBefore(axis);
  if (spare > 0 && share == 0) position += spare * AlignmentOn(axis);
  for (Cell& cell : _cells) {
    const Extent& wanted = cell.wanted;
    float size = wanted.min + (wanted.preferred - wanted.min) * preferredPart + wanted.flexible * share;
    if (IsControlled(axis))
      Put(cell, axis, position, &size);
    else
      Put(cell, axis, position + (size - wanted.preferred) * AlignmentOn(axis));
    position += size + spacing;
  }
}

void LinearLayoutGroup::ArrangeAcross(Axis axis) {
  float room = InnerSize(axis);
  for (Cell& cell : _cells) {
    const Extent& wanted = cell.wanted;
    float size = wanted.preferred;
    bool fills = wanted.flexible > 0 || cell.isStretched;
    if (IsControlled(axis)) size = std::max(wanted.min, fills ? room : std::min(room, size));
    float position = PaddingBefore(axis) + (room - size) * AlignmentOn(axis);
    Put(cell, axis, position, IsControlled(axis) ? &size : nullptr);
  }
}

int GridLayoutGroup::CountAlong(GridAxis along) const {
  int count = static_cast<int>(_cells.size()), fixed = std::max(constraintCount.value, 1);
  bool isRow = along == GridAxis::HORIZONTAL;
  if (constraint == GridConstraint::FLEXIBLE) {
    Axis axis = isRow ? WIDTH : HEIGHT;
    float cell = AlongAxis(cellSize.value, axis), gap = AlongAxis(spacing.value, axis);
    if (!(cell + gap > 0)) return std::max(count, 1);
    float fitting = std::floor((InnerSize(axis) + gap + 0.001f) / (cell + gap));
    return static_cast<int>(std::clamp(fitting, 1.0f, static_cast<float>(std::max(count, 1))));
  }
  if ((constraint == GridConstraint::FIXED_COLUMN_COUNT) == isRow) return fixed;
  return std::max((count + fixed - 1) / fixed, 1);
}

void GridLayoutGroup::Measure(Axis axis) {
  if (axis == WIDTH) FindCells();
  int count = static_cast<int>(_cells.size());
  int least = 1, wished = 1;
  if (constraint != GridConstraint::FLEXIBLE) {
    least = wished = CountAlong(axis == WIDTH ? GridAxis::HORIZONTAL : GridAxis::VERTICAL);
  } else if (axis == WIDTH) {
    wished = static_cast<int>(std::ceil(std::sqrt(static_cast<float>(count))));
  } else {
    int columns = CountAlong(GridAxis::HORIZONTAL);
    least = wished = (count + columns - 1) / columns;
  }
  auto sizeOf = [&](int cells) {
    float gap = AlongAxis(spacing.value, axis);
    return PaddingOn(axis) + static_cast<float>(cells) * (AlongAxis(cellSize.value, axis) + gap) -
           (cells > 0 ? gap : 0);
  };
  _wanted[axis] = {sizeOf(count ? least : 0), sizeOf(count ? wished : 0), 0};
}

void GridLayoutGroup::Arrange(Axis axis) {
  int count = static_cast<int>(_cells.size());
  if (!count) return;
  bool isByRows = startAxis == GridAxis::HORIZONTAL;
  int perLine = CountAlong(startAxis), lines = (count + perLine - 1) / perLine;
  int shown = (axis == WIDTH) == isByRows ? std::min(perLine, count) : lines;

  float size = AlongAxis(cellSize.value, axis), gap = AlongAxis(spacing.value, axis);
  float needed = static_cast<float>(shown) * (size + gap) - gap;
  float start = PaddingBefore(axis) + (InnerSize(axis) - needed) * AlignmentOn(axis);
  int corner = static_cast<int>(startCorner.value);
  bool isBackwards = axis == WIDTH ? corner % 2 : corner / 2;
  for (int i = 0; i < count; ++i) {
    int at = (axis == WIDTH) == isByRows ? i % perLine : i / perLine;
    if (isBackwards) at = shown - 1 - at;
    Put(_cells[i], axis, start + static_cast<float>(at) * (size + gap), &size);
  }
}

void ContentSizeFitter::Measure(Axis axis) {
  FitMode mode = axis == WIDTH ? horizontalFit : verticalFit;
  if (mode == FitMode::UNCONSTRAINED) return;
  Extent wanted = WantedBy(gameObject(), axis);
  SetSizeOn(transform(), axis, mode == FitMode::MIN_SIZE ? wanted.min : wanted.preferred);
}

void AspectRatioFitter::Arrange(Axis axis) {
  if (!(aspectRatio > 0)) return;
  Transform& own = transform();
  switch (aspectMode) {
    case AspectMode::NONE:
      return;
    case AspectMode::WIDTH_CONTROLS_HEIGHT:
      if (axis == HEIGHT) SetSizeOn(own, HEIGHT, own.Size().x / aspectRatio);
      return;
    case AspectMode::HEIGHT_CONTROLS_WIDTH:
      if (axis == WIDTH) SetSizeOn(own, WIDTH, own.Size().y * aspectRatio);
      return;
    case AspectMode::FIT_IN_PARENT:
    case AspectMode::ENVELOPE_PARENT:
      if (!gameObject().parent()) return;
      Vector2 outer = gameObject().parent()->transform.Size();
      bool isByWidth = (outer.x < outer.y * aspectRatio) == (aspectMode == AspectMode::FIT_IN_PARENT);
      own.anchorMin = own.anchorMax = {0.5f, 0.5f};
      own.anchoredPosition = (own.pivot - Vector2{0.5f, 0.5f});
      own.sizeDelta = isByWidth ? Vector2{outer.x, outer.x / aspectRatio} : Vector2{outer.y * aspectRatio, outer.y};
      own.anchoredPosition = own.anchoredPosition * own.sizeDelta;
  }
}

}  // namespace velden
