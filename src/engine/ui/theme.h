// The interface's colors, in one place. Templates name them with a small first letter: "faintInk", "night 60%".
#pragma once
#include <string_view>

#include "engine/values/vectors.h"

namespace velden::theme {

constexpr Color Hex(std::uint32_t rgb, float alpha = 1) {
  return {static_cast<float>(rgb >> 16 & 255) / 255, static_cast<float>(rgb >> 8 & 255) / 255,
          static_cast<float>(rgb & 255) / 255, alpha};
}

// Texts: on paper, quieter there, and on whatever is dark.
inline constexpr Color Ink = Hex(0x3A3244), FaintInk = Hex(0x80736A), Cream = Hex(0xFFF8E8);

// Surfaces and their trim.
inline constexpr Color Paper = Hex(0xFBF4E4), Sand = Hex(0xE9DBBD), Navy = Hex(0x24406B), Night = Hex(0x111B30);
inline constexpr Color Gold = Hex(0xDDB05A), LightGold = Hex(0xFFE9A8), DarkGold = Hex(0x9A6B24);

// Accents: selection, gains, warnings, information, rarity.
inline constexpr Color Amber = Hex(0xFFB93E), DarkAmber = Hex(0xDD7418), Jade = Hex(0x2FAE82), Crimson = Hex(0xD8443C),
                       Sky = Hex(0x3C9BE0), Violet = Hex(0x9A62D6);

bool ReadColor(std::string_view name, Color& to);  // also "white", "black" and "clear"; false: there is no such color

}  // namespace velden::theme
