// Every stamina: what there is now, and spending it.
#pragma once
#include "sandbox/player/player.h"

namespace velden::sandbox {

StaminaState StaminaNow(const StaminaState& last, std::uint32_t limit = UINT32_MAX);
StaminaState Spend(StaminaState now, std::uint32_t amount);  // refuses if there isn't enough

template <class View>
View ViewOf(const StaminaState& now) {
  return {now.amount, now.max, now.at};
}

}  // namespace velden::sandbox
