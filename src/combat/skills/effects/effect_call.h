// How a line of a table of effect kinds names its handler, and where the handler's arguments come from:
//
//   struct Kinds : EffectHandlers {
//     static constexpr EffectHandler revive = Call<Revive, Value, Target>;
//     static constexpr EffectCheck mayRevive = Call<CanBeRevived, Target>;
//   };
#pragma once
#include <cstdint>

#include "combat/core/kinds.h"
#include "engine/values/enums.h"

namespace velden {

class BaseBattleUnit;

// One effect, as it is applied to one unit.
struct EffectCall {
  BaseBattleUnit& target;
  BaseBattleUnit& source;  // uses the active skill, or owns the passive one
  std::uint32_t value = 0, subject = 0;
  int turns = 0;  // how long it lasts
  bool outlastsClearing = false;
  int hitNo = 0;
  const String* effectId = nullptr;
  const String* displayName = nullptr;  // the skill's
};
using EffectHandler = void (*)(const EffectCall&);
using EffectCheck = bool (*)(const EffectCall&);

struct EffectArguments {
  // Becomes whichever enumeration or number the handler takes.
  struct ConvertibleNumber {
    std::uint32_t value;
    template <class T>
    operator T() const {
      return static_cast<T>(value);
    }
  };

  static BaseBattleUnit& Target(const EffectCall& call) { return call.target; }
  static BaseBattleUnit& Source(const EffectCall& call) { return call.source; }
  static int Value(const EffectCall& call) { return static_cast<int>(call.value); }
  static ConvertibleNumber Subject(const EffectCall& call) { return {call.subject}; }
  static int Turns(const EffectCall& call) { return call.turns; }
  static bool OutlastsClearing(const EffectCall& call) { return call.outlastsClearing; }
  static int HitNo(const EffectCall& call) { return call.hitNo; }
  static const String& EffectId(const EffectCall& call) { return *call.effectId; }
  static const String& DisplayName(const EffectCall& call) { return *call.displayName; }
  template <auto value>
  static decltype(value) Fixed(const EffectCall&) {
    return value;
  }

  template <auto handler, auto... arguments>
  static decltype(handler(arguments(std::declval<const EffectCall&>())...)) Call(const EffectCall& call) {
    return handler(arguments(call)...);
  }
  static void Nothing(const EffectCall&) {}
  static bool Passes(const EffectCall&) { return true; }
};

// Whether line n of a table is for kind n, and every kind before MAX has one.
template <class Line, std::size_t Lines>
constexpr bool HasEveryKindInOrder(const Line (&table)[Lines]) {
  return IsIndexedByKind(table) && Lines == SlotOf(decltype(Line::kind)::MAX);
}

// Unknown kinds get the line of `otherwise`.
template <class Line, std::size_t Lines>
constexpr const Line& LineOfKind(const Line (&table)[Lines], decltype(Line::kind) kind,
                                 decltype(Line::kind) otherwise = {}) {
  return table[SlotOf(SlotOf(kind) < Lines ? kind : otherwise)];
}

// The member's name, or the number if it is no member.
template <class E>
String NameOrNumber(E value) {
  String name = NameOf(value);
  return name.IsNull() ? Format("{0}", value) : name;
}

}  // namespace velden
