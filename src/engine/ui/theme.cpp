#include "engine/ui/theme.h"

#include <algorithm>
#include <charconv>

namespace velden::theme {

bool ReadColor(std::string_view name, Color& to) {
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
                                     {"white", Hex(0xFFFFFF)},
                                     {"black", Hex(0)},
                                     {"clear", Hex(0, 0)}};
  std::size_t space = name.find(' ');
  const Named* found = std::ranges::find(Colors, name.substr(0, space), &Named::first);
  if (found == std::end(Colors)) return false;
  unsigned percent = 100;
  if (space != name.npos) {
    const char* end = name.data() + name.size();
    auto [rest, error] = std::from_chars(name.data() + space + 1, end, percent);
    if (error != std::errc() || std::string_view(rest, end) != "%" || percent > 100) return false;
  }
  to = found->second;
  to.a *= static_cast<float>(percent) / 100;
  return true;
}

}  // namespace velden::theme
