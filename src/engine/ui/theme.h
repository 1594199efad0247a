// The interface's colors, in one place: the pictures of UI/Common/Atlas are painted with them too.
#pragma once
#include "engine/values/vectors.h"

namespace velden::theme {

constexpr Color Hex(std::uint32_t rgb, float alpha = 1) {
  return {static_cast<float>(rgb >> 16 & 255) / 255, static_cast<float>(rgb >> 8 & 255) / 255,
          static_cast<float>(rgb & 255) / 255, alpha};
}

// Texts: on parchment, quieter there, and on whatever is dark.
inline constexpr Color Ink = Hex(0x4A2C1A), FaintInk = Hex(0x8F7355), Cream = Hex(0xFFF3DA);

inline constexpr Color Parchment = Hex(0xF8ECD2), OldParchment = Hex(0xE6D2A8);
inline constexpr Color Leather = Hex(0x6B4128), DarkLeather = Hex(0x3B2115), Night = Hex(0x1F1613);
inline constexpr Color Gold = Hex(0xDDA944), LightGold = Hex(0xFBE6A6), DarkGold = Hex(0x94621F);

// What can be pressed, what is chosen, what warns.
inline constexpr Color Amber = Hex(0xF9BE57), DarkAmber = Hex(0xD8742A);
inline constexpr Color Jade = Hex(0x3FA08C), Crimson = Hex(0xC0452F);

}  // namespace velden::theme
