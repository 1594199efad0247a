// Enumerations that know their members' names.
#pragma once
#include <cstdint>
#include <span>
#include <string_view>
#include <vector>

#include "engine/values/string.h"

namespace velden {

struct Member {
  std::string_view name;
  std::int32_t value;
};

// One is declared per member, in order, so that the compiler itself works out the values.
struct MemberValue {
  MemberValue() : MemberValue(next) {}
  MemberValue(std::int32_t value) : value(value) {
    next = value + 1;
    all.push_back(value);
  }
  operator std::int32_t() const { return value; }
  std::int32_t value;
  static thread_local std::int32_t next;
  static thread_local std::vector<std::int32_t> all;
};
std::vector<Member> JoinMembers(const char* names);

// Null if no member has this value.
String NameOfMember(std::span<const Member> members, std::int32_t value);
const Member* FindMember(std::span<const Member> members, std::string_view name);

template <class E>
std::span<const Member> MembersOf() {
  return MembersOf(E{});
}
template <class E>
String NameOf(E value) {
  return NameOfMember(MembersOf(value), static_cast<std::int32_t>(value));
}
template <class E>
  requires std::is_enum_v<E>
bool TryParse(std::string_view name, E& value) {
  const Member* member = FindMember(MembersOf(value), name);
  if (member) value = static_cast<E>(member->value);
  return member;
}

}  // namespace velden

// VELDEN_ENUM(EnumAttribute, NONE, FIRE, WATER = 5) at namespace level; VELDEN_ENUM_IN inside a class.
#define VELDEN_ENUM_AS(Prefix, Name, ...)                           \
  enum class Name : std::int32_t { __VA_ARGS__ };                   \
  Prefix inline std::span<const ::velden::Member> MembersOf(Name) { \
    static const std::vector<::velden::Member> members = [] {       \
      {                                                             \
        [[maybe_unused]] ::velden::MemberValue __VA_ARGS__;         \
      }                                                             \
      return ::velden::JoinMembers(#__VA_ARGS__);                   \
    }();                                                            \
    return members;                                                 \
  }
#define VELDEN_ENUM(Name, ...) VELDEN_ENUM_AS(, Name, __VA_ARGS__)
#define VELDEN_ENUM_IN(Name, ...) VELDEN_ENUM_AS(friend, Name, __VA_ARGS__)
