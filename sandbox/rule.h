// How the sandbox answers a call. A file in rules/ is found by itself:
//
//   VELDEN_RULE(UserStaminaBuy) {
//     PayAndEarnZuve(player, {Orbs(ConstantOf(EnumConfig::STAMINA_BUY_VALUE))});
//     player.GiveStamina(player.Stamina().max);
//     out.UserParam = UserParamOf(player);
//   }
//
// `in` is the request. `player` is a copy, which is kept unless the rule refuses or throws. `out` has its records
// already; texts and lists that the rule leaves null are sent empty. The servers have their own tables, always loaded;
// Get of a missing row refuses the call. A call without a rule is refused too.
#pragma once
#include "api/shared/content_release.h"
#include "basics/id.h"
#include "master/system/constants.h"
#include "net/error_codes.h"
#include "net/network_error.h"
#include "sandbox/player/player.h"

#define VELDEN_RULE(Name)                                                                             \
  static void RuleOf##Name(Player&, const Input##Name&, Output##Name&);                               \
  [[maybe_unused]] static const bool hasRule##Name =                                                  \
      AddRule(Input##Name::Endpoint, [](Player& player, const void* in, void* out) {                  \
        RuleOf##Name(player, *static_cast<const Input##Name*>(in), *static_cast<Output##Name*>(out)); \
      });                                                                                             \
  static void RuleOf##Name([[maybe_unused]] Player& player, [[maybe_unused]] const Input##Name& in,   \
                           [[maybe_unused]] Output##Name& out)

namespace velden::sandbox {

// ---- refusals

struct Refusal {
  static constexpr std::int32_t OK = 3, TO_TITLE = 4;  // the error's action: what its popup offers
  ErrorRecord error;
};
[[noreturn]] void Refuse(const String& message, std::int32_t code = 400);  // the player reads it in a popup
inline constexpr std::int32_t NoBattle = 40001;  // a code that makes the client drop its stored battle
inline void Require(bool isTrue, const char* message) {
  if (!isTrue) Refuse(message);
}
inline void Require(bool isTrue, const char* message, EnumErrorCode code) {
  if (!isTrue) Refuse(message, static_cast<std::int32_t>(code));
}
// For what can be bought only in its window. Call it before player.Take.
inline void RequireOpen(const TimeWindow& window) { Require(window.Contains(Now()), "開催期間が終了しています。"); }

// ---- for short rules

template <class Enum>
constexpr std::uint32_t Number(Enum member) {
  return static_cast<std::uint32_t>(member);
}

// Append(out.ListArray, {.Id = id}). Returns the new record.
template <class T>
T& Append(Array<Ref<T>>& array, std::type_identity_t<T> record) {
  auto longer = array.IsNull() ? Records<T>::Empty() : Records<T>(array);
  longer.Add(New<T>(std::move(record)));
  array = longer.ToArray();
  return *array[array.Count() - 1];
}
template <class T>
T& Append(const Records<T>& list, std::type_identity_t<T> record) {
  list.Add(New<T>(std::move(record)));
  return *list[list.Count() - 1];
}

// ---- the rules by endpoint

using Rule = void (*)(Player& player, const void* in, void* out);
bool AddRule(std::string_view endpoint, Rule rule);
Ref<void> ApplyRule(std::string_view endpoint, Player& player, const void* in);

// Runs one rule inside another, as a tutorial's call does with its ordinary twin.
template <class Output, class Input>
Ref<Output> RunRule(Player& player, const Input& in) {
  Ref<void> out = ApplyRule(Input::Endpoint, player, &in);
  return Ref<Output>(static_cast<Output*>(out.get()), out.block());
}

}  // namespace velden::sandbox
