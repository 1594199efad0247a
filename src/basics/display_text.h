// The texts that screens show for an enumeration's members. They are declared beside the enumeration:
//   VELDEN_TEXTS(EnumAttribute, {NONE, "なし"}, {FIRE, "火"})
//   DisplayText(EnumAttribute::FIRE)
#pragma once
#include <span>
#include <string_view>

#include "engine/values/string.h"

namespace velden {

struct MemberText {
  template <class E>
  constexpr MemberText(E member, std::string_view text) : value(static_cast<std::int32_t>(member)), text(text) {}
  std::int32_t value;
  std::string_view text;
};

// Empty if the member has no text.
template <class E>
String DisplayText(E member) {
  for (const MemberText& known : TextsOf(member))
    if (known.value == static_cast<std::int32_t>(member)) return known.text;
  return "";
}

}  // namespace velden

#define VELDEN_TEXTS(Enum, ...)                          \
  inline std::span<const MemberText> TextsOf(Enum) {     \
    using enum Enum;                                     \
    static constexpr MemberText texts[] = {__VA_ARGS__}; \
    return texts;                                        \
  }
