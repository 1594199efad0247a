// Where a window is drawn: above everything that is open when it opens. The order in its template is only a minimum. So
// a screen lies below the header (200) and the footer (201) unless something above these is open, and a modal
// (UI/Kit/Modal) always lies above them. The OpenList places every window. Only overlays name a layer, and stay in it.
#pragma once
#include <cstdint>
#include <vector>

namespace velden {

class Animator;
class GameObject;

std::int32_t SortingOrderOf(const GameObject& element);  // of its canvas
void PlaceAbove(const std::vector<const GameObject*>& open, const GameObject& window, std::int32_t layer);
void AnimateOpening(Animator& window);  // what lies below takes no touches from here on

}  // namespace velden
