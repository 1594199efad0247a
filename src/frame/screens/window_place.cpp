#include "frame/screens/window_place.h"

#include <algorithm>

#include "engine/objects/game_object.h"
#include "engine/ui/canvas.h"

namespace velden {
namespace {

constexpr std::int32_t FirstOverlay = 700;  // the tutorial's: from there on nothing lifts a window

// One inside another without an order lies among its elements.
bool IsDrawnApart(const Canvas& canvas) { return canvas.sortingOrder != 0 || &canvas.Root() == &canvas; }

bool LiesIn(const GameObject& window, const GameObject* object) {
  while (object && object != &window) object = object->parent();
  return object;
}

std::int32_t TopOf(const GameObject& open, const GameObject& except) {
  std::int32_t top = 0;
  auto count = [&](const Canvas& canvas) {
    if (canvas.sortingOrder < FirstOverlay && !LiesIn(except, &canvas.gameObject()))
      top = std::max(top, canvas.sortingOrder.value);
  };
  for (const GameObject* at = &open; at; at = at->parent())
    if (auto* canvas = at->Get<Canvas>()) count(*canvas);
  for (Canvas* canvas : open.GetInChildren<Canvas>()) count(*canvas);
  return top;
}

}  // namespace

void PlaceAbove(const std::vector<const GameObject*>& open, const GameObject& window) {
  std::int32_t top = 0;
  for (auto* below : open) top = std::max(top, TopOf(*below, window));

  auto canvases = window.GetInChildren<Canvas>(/*inactiveToo=*/true);
  std::erase_if(canvases, [](Canvas* canvas) { return !IsDrawnApart(*canvas); });
  if (canvases.empty()) return;
  std::int32_t lowest = std::ranges::min(canvases, {}, [](Canvas* c) { return c->sortingOrder.value; })->sortingOrder;
  if (lowest > top) return;
  for (Canvas* canvas : canvases) canvas->sortingOrder = canvas->sortingOrder + top + 1 - lowest;
}

}  // namespace velden
