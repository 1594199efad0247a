// The player's total combat power, as the answer of a build-up or a draw brings it, goes into the game-wide state.
#pragma once
#include <cstdint>

namespace velden {

struct TotalCombatPowers {
  std::uint32_t highest{}, before{}, after{};
};
void SetTotalCombatPowers(TotalCombatPowers powers);

template <class Answer>
void ApplyCombatPower(const Answer& answer) {
  SetTotalCombatPowers(
      {.highest = answer.MaxTotalCombatPower, .before = answer.PreTotalCombatPower, .after = answer.TotalCombatPower});
}

}  // namespace velden
