#pragma once

#include <cmath>
#include <concepts>
#include <span>
#include <string_view>
#include <variant>

#include "cloth/chain/resource.h"

namespace cloth {

// A member of a record that a stream can set by its name.
template <class T>
struct NamedMember {
  std::string_view name;
  std::variant<float T::*, uint32_t T::*, uint8_t T::*, bool T::*, Vector3 T::*, Matrix T::*> field;
};

inline bool AssignMember(float& field, double value) {
  field = static_cast<float>(value);
  return true;
}
// Whole numbers that are too large for their field keep the low bits.
template <std::integral Field>
bool AssignMember(Field& field, double value) {
  if (!(std::abs(value) < 1e15)) return false;
  field = static_cast<Field>(static_cast<int64_t>(value));
  return true;
}
template <class Field>
bool AssignMember(Field& field, const Field& value) {
  field = value;
  return true;
}
template <class Field, class Value>
bool AssignMember(Field&, const Value&) {
  return false;
}

// Sets the member of this name to a value of this type. False if there is none, or if the value is of another kind.
template <class T>
bool SetMember(T& object, std::span<const NamedMember<T>> members, std::string_view type, std::string_view name,
               MemberValue value) {
  if (auto* number = std::get_if<double>(&value); number && type != "float" && type != "double") {
    *number = std::nearbyint(*number);
  }
  for (const NamedMember<T>& member : members) {
    if (member.name != name) continue;
    return std::visit([&](auto field, const auto& v) { return AssignMember(object.*field, v); }, member.field, value);
  }
  return false;
}

}  // namespace cloth
