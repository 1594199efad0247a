// The interface's colors, in one place. Templates name them with a small first letter: "faintInk", "night 60%".
#pragma once
#include <string_view>

#include "engine/values/vectors.h"

namespace velden::theme {

constexpr Color Hex(std::uint32_t rgb, float alpha = 1) {
  return {static_cast<float>(rgb >> 16 & 255) / 255, static_cast<float>(rgb >> 8 & 255) / 255,
          static_cast<float>(rgb & 255) / 255, alpha};
}

// For texts: on paper, fainter on paper, and on anything dark.
inline constexpr Color Ink = Hex(0x3A3244), FaintInk = Hex(0x675A50), Cream = Hex(0xFFF8E8);

// Surfaces and their trim.
inline constexpr Color Paper = Hex(0xFBF4E4), Sand = Hex(0xE9DBBD), Navy = Hex(0x24406B), Night = Hex(0x111B30);
inline constexpr Color Gold = Hex(0xDDB05A), LightGold = Hex(0xFFE9A8), DarkGold = Hex(0x835A1C);

// Accents: selection, gains, warnings, information, rarity. The dark ones are for texts on paper, and for grounds of
// white texts; the light ones for texts on whatever is dark, and for gauges. kit_test.cpp keeps them readable.
inline constexpr Color Amber = Hex(0xFFB93E), DarkAmber = Hex(0xA34E00), Jade = Hex(0x0E7450), Crimson = Hex(0xBE2B25),
                       Sky = Hex(0x1268A8), Violet = Hex(0x7E3FC4);
inline constexpr Color LightJade = Hex(0x46CC9B), LightCrimson = Hex(0xFF9A8E), LightSky = Hex(0x6BB6F0);

float Contrast(const Color& one, const Color& other);  // from 1 to 21, by WCAG; 4.5 is enough for small texts

// Also "white", "black", "clear", "#rrggbb" and "#rrggbbaa". False: there is no such color.
bool ReadColor(std::string_view text, Color& to);

}  // namespace velden::theme
