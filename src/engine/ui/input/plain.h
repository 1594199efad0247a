// The look of controls that no template lays out. It uses the theme's own pictures.
#pragma once
#include <string_view>

#include "engine/ui/image.h"
#include "engine/ui/text_element.h"
#include "engine/ui/theme.h"

namespace velden::plain {

struct Look {
  const char* picture;  // in UI/Common/Atlas; null: only the color
  Color color = {};
};
inline constexpr Look Control{"button"}, QuietControl{"button_quiet"}, Field{"field"}, Panel{"panel"}, Groove{"track"},
    Filling{"track_fill", theme::LightJade}, Knob{"knob"}, Grip{"track_fill", theme::Gold}, CheckBox{"checkbox"},
    Check{"check"}, Nothing{nullptr, {0, 0, 0, 0}};
inline constexpr Color Unchosen{0.8f, 0.74f, 0.7f, 1};

bool IsLaidOut(const GameObject& control);                  // it, or something below it, is visible
GameObject& AddPart(GameObject& parent, const char* name);  // fills its parent
Image* AddBox(GameObject& at, const Look& look);            // adds an Image to the object
TextElement* AddLabel(GameObject& at, std::string_view text, HorizontalAlign align = HorizontalAlign::CENTER);
TextElement* AddText(GameObject& at, std::string_view text, Color ink);  // adds a text to the object
std::string_view CaptionOf(const GameObject& object);  // the object's name in a readable form, for a label

}  // namespace velden::plain
