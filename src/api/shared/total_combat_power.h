// The player's total combat power, from the answer to a build-up or a draw.
#pragma once
#include <cstdint>
#include <optional>

#include "engine/values/ref.h"

namespace velden {

struct TotalCombatPowers {
  std::uint32_t highest{}, before{}, after{};
};
void SetTotalCombatPowers(const TotalCombatPowers& powers);  // in the game-wide state

// Empty if the answer was lost, or doesn't include it.
template <class Answer>
std::optional<TotalCombatPowers> CombatPowersIn(const Ref<Answer>& answer) {
  if constexpr (requires { answer->TotalCombatPowerBefore; }) {
    if (answer)
      return TotalCombatPowers{.highest = answer->MaxTotalCombatPower,
                               .before = answer->TotalCombatPowerBefore,
                               .after = answer->TotalCombatPower};
  }
  return {};
}

template <class Answer>
void ApplyCombatPower(const Ref<Answer>& answer) {
  SetTotalCombatPowers(CombatPowersIn(answer).value());
}

}  // namespace velden
