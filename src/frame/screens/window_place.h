// Where a window is drawn: above all that is open when it opens. Its template gives only the lowest order. So a screen
// lies below the header (200) and the footer (201) while nothing else lies above these; a modal (UI/Kit/Modal) always
// lies above them. The OpenList places every window, whoever opens it. Only overlays name a layer, and lie in that.
#pragma once
#include <cstdint>
#include <vector>

namespace velden {

class Animator;
class GameObject;

std::int32_t SortingOrderOf(const GameObject& element);  // of the canvas that it is drawn on
void PlaceAbove(const std::vector<const GameObject*>& open, const GameObject& window, std::int32_t layer);
void AnimateOpening(Animator& window);  // what lies below takes no touches from here on

}  // namespace velden
