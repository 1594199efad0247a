// The looks of controls that no template has laid out: to be seen and used, not to be admired.
#pragma once
#include <string_view>

#include "engine/ui/image.h"
#include "engine/ui/text_element.h"

namespace velden::plain {

inline constexpr Color Field{0.16f, 0.18f, 0.25f, 1}, Control{0.24f, 0.33f, 0.5f, 1}, Mark{0.55f, 0.75f, 1, 1},
    Faint{1, 1, 1, 0.5f};

bool IsLaidOut(const GameObject& home);                // something is to be seen at it or below
GameObject& Part(GameObject& home, const char* name);  // fills its parent
Image* Box(GameObject& at, Color color);               // beside what is there
TextElement* Label(GameObject& at, std::string_view text, HorizontalAlign align = HorizontalAlign::CENTRE);
std::string_view Caption(const GameObject& object);  // its name, as far as a reader cares

}  // namespace velden::plain
