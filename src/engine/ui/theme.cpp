#include "engine/ui/theme.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace velden::theme {

float Contrast(const Color& one, const Color& other) {
  auto light = [](float part) { return part <= 0.04045f ? part / 12.92f : std::pow((part + 0.055f) / 1.055f, 2.4f); };
  auto luminance = [&](const Color& c) { return 0.2126f * light(c.r) + 0.7152f * light(c.g) + 0.0722f * light(c.b); };
  auto [darker, lighter] = std::minmax({luminance(one), luminance(other)});
  return (lighter + 0.05f) / (darker + 0.05f);
}

static bool ReadDigits(std::string_view digits, Color& to) {
  std::uint32_t value = 0;
  const char* end = digits.data() + digits.size();
  auto [stopped, error] = std::from_chars(digits.data(), end, value, 16);
  if (error != std::errc() || stopped != end || (digits.size() != 6 && digits.size() != 8)) return false;
  to = digits.size() == 6 ? Hex(value) : Hex(value >> 8, static_cast<float>(value & 255) / 255);
  return true;
}

bool ReadColor(std::string_view text, Color& to) {
  if (text.starts_with('#')) return ReadDigits(text.substr(1), to);
  using Named = std::pair<std::string_view, Color>;
  static constexpr Named Colors[] = {{"ink", Ink},
                                     {"faintInk", FaintInk},
                                     {"cream", Cream},
                                     {"paper", Paper},
                                     {"sand", Sand},
                                     {"navy", Navy},
                                     {"night", Night},
                                     {"gold", Gold},
                                     {"amber", Amber},
                                     {"lightGold", LightGold},
                                     {"darkGold", DarkGold},
                                     {"darkAmber", DarkAmber},
                                     {"jade", Jade},
                                     {"crimson", Crimson},
                                     {"sky", Sky},
                                     {"violet", Violet},
                                     {"lightJade", LightJade},
                                     {"lightCrimson", LightCrimson},
                                     {"lightSky", LightSky},
                                     {"white", Hex(0xFFFFFF)},
                                     {"black", Hex(0)},
                                     {"clear", Hex(0, 0)}};
  std::size_t space = text.find(' ');
  const Named* found = std::ranges::find(Colors, text.substr(0, space), &Named::first);
  if (found == std::end(Colors)) return false;
  unsigned percent = 100;
  if (space != text.npos) {
    const char* end = text.data() + text.size();
    auto [rest, error] = std::from_chars(text.data() + space + 1, end, percent);
    if (error != std::errc() || std::string_view(rest, end) != "%" || percent > 100) return false;
  }
  to = found->second;
  to.a *= static_cast<float>(percent) / 100;
  return true;
}

}  // namespace velden::theme
