#include "sandbox/player/stamina.h"

#include "sandbox/rule.h"

namespace velden::sandbox {

StaminaState StaminaNow(StaminaState last, std::uint32_t limit) {
  last.at = std::min(last.at, Now());
  auto recover = [&](std::uint32_t upTo, std::uint64_t interval) {
    if (last.amount >= upTo) return;
    std::uint64_t points = std::min<std::uint64_t>((Now() - last.at) / interval, upTo - last.amount);
    last.amount += points;
    last.at += points * interval;
  };
  recover(last.max, Config(EnumConfig::STAMINA_RECOVER_TIME_UNIT));
  if (last.amount >= last.max) recover(limit, Config(EnumConfig::STAMINA_RECOVER_OVER_TIME_UNIT));
  if (last.amount >= limit) last.at = Now();
  return last;
}

StaminaState Less(StaminaState now, std::uint32_t amount) {
  Require(now.amount >= amount, "スタミナが足りません。");
  bool beginsToRecover = now.amount >= now.max && now.amount - amount < now.max;
  return {now.amount - amount, now.max, beginsToRecover ? Now() : now.at};
}

}  // namespace velden::sandbox
