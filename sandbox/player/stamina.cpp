#include "sandbox/player/stamina.h"

#include "sandbox/rule.h"

namespace velden::sandbox {

StaminaState StaminaNow(const StaminaState& last, std::uint32_t limit) {
  return last.At(Now(), StaminaPace::Configured(), limit);
}

StaminaState Spend(StaminaState now, std::uint32_t amount) {
  Require(now.amount >= amount, "スタミナが足りません。");
  bool beginsToRecover = now.amount >= now.max && now.amount - amount < now.max;
  return {now.amount - amount, now.max, beginsToRecover ? Now() : now.at};
}

}  // namespace velden::sandbox
