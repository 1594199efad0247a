#pragma once

#include <cmath>
#include <concepts>
#include <span>
#include <string_view>
#include <variant>

#include "cloth/chain/resource.h"

namespace Quarn {

// A member of a record that a conversion event can set by its name.
template <class T>
struct ConvertMember {
  std::string_view name;
  std::variant<float T::*, uint32_t T::*, uint8_t T::*, bool T::*, QnVector3 T::*, QnMatrixEx T::*> field;
};

inline bool assignConverted(float& field, double value) {
  field = static_cast<float>(value);
  return true;
}
// Whole numbers that are too wide for their field keep the low bits.
template <std::integral Field>
bool assignConverted(Field& field, double value) {
  if (!(std::abs(value) < 1e15)) return false;
  field = static_cast<Field>(static_cast<int64_t>(value));
  return true;
}
template <class Field>
bool assignConverted(Field& field, const Field& value) {
  field = value;
  return true;
}
template <class Field, class Value>
bool assignConverted(Field&, const Value&) {
  return false;
}

// Sets the member of this name to a value of this type; false when there is none, or when the value doesn't fit it.
template <class T>
bool setParam(T& object, std::span<const ConvertMember<T>> members, std::string_view type, std::string_view name,
              ConvertValue value) {
  if (auto* number = std::get_if<double>(&value); number && type != "float" && type != "double") {
    *number = std::nearbyint(*number);
  }
  for (const ConvertMember<T>& member : members) {
    if (member.name != name) continue;
    return std::visit([&](auto field, const auto& v) { return assignConverted(object.*field, v); }, member.field,
                      value);
  }
  return false;
}

}  // namespace Quarn
