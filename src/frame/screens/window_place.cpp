#include "frame/screens/window_place.h"

#include <algorithm>

#include "engine/motion/animator.h"
#include "engine/objects/game_object.h"
#include "engine/ui/canvas.h"

namespace velden {
namespace {

// A canvas inside another, without an order of its own, lies among that one's elements.
bool IsDrawnApart(const Canvas& canvas) { return canvas.sortingOrder != 0 || &canvas.Root() == &canvas; }

bool LiesIn(const GameObject& window, const GameObject* object) {
  while (object && object != &window) object = object->parent();
  return object;
}

std::int32_t HighestOrderIn(const GameObject& open, const GameObject& except) {
  std::int32_t top = SortingOrderOf(open);
  for (Canvas* canvas : open.GetInChildren<Canvas>())
    if (!LiesIn(except, &canvas->gameObject())) top = std::max(top, canvas->sortingOrder.value);
  return top;
}

}  // namespace

std::int32_t SortingOrderOf(const GameObject& element) {
  for (const GameObject* at = &element; at; at = at->parent())
    if (auto* canvas = at->Get<Canvas>(); canvas && canvas->sortingOrder != 0) return canvas->sortingOrder;
  return 0;
}

void PlaceAbove(const std::vector<const GameObject*>& open, const GameObject& window, std::int32_t layer) {
  std::int32_t top = std::max(layer - 1, 0);
  for (auto* below : open) top = std::max(top, HighestOrderIn(*below, window));

  auto canvases = window.GetInChildren<Canvas>(/*inactiveToo=*/true);
  std::erase_if(canvases, [](Canvas* canvas) { return !IsDrawnApart(*canvas); });
  if (canvases.empty()) return;
  std::int32_t lowest = std::ranges::min(canvases, {}, [](Canvas* c) { return c->sortingOrder.value; })->sortingOrder;
  if (layer == 0 && lowest > top) return;
  for (Canvas* canvas : canvases) canvas->sortingOrder = canvas->sortingOrder + top + 1 - lowest;
}

// Blocks touches at once, because a new animator waits for a frame.
void AnimateOpening(Animator& window) {
  window.SetTrigger("In");
  window.gameObject().GetOrAdd<CanvasGroup>()->blocksRaycasts = true;
}

}  // namespace velden
