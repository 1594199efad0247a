#include "state/stamina.h"

#include <algorithm>

#include "basics/utility.h"
#include "master/system/constants.h"
#include "state/velden_manager.h"

namespace velden {

StaminaPace StaminaPace::Configured() {
  return {ConstantOf(EnumConfig::STAMINA_RECOVER_TIME_UNIT), ConstantOf(EnumConfig::STAMINA_RECOVER_OVER_TIME_UNIT)};
}

Stamina Stamina::At(std::uint64_t now, StaminaPace pace, std::uint32_t limit) const {
  Stamina later = *this;
  later.at = std::min(at, now);
  auto recover = [&](std::uint32_t upTo, std::uint64_t interval) {
    if (later.amount >= upTo || !interval) return;
    std::uint64_t points = std::min<std::uint64_t>((now - later.at) / interval, upTo - later.amount);
    later.amount += static_cast<std::uint32_t>(points);
    later.at += points * interval;
  };
  recover(max, pace.belowMax);
  if (later.amount >= max) recover(limit, pace.fromMax);
  if (later.amount >= limit) later.at = now;
  return later;
}

std::uint64_t Stamina::SecondsToNext(std::uint64_t now, StaminaPace pace) const {
  Stamina present = At(now, pace);
  std::uint64_t interval = present.amount < max ? pace.belowMax : pace.fromMax;
  return interval ? interval - (now - present.at) : 0;
}

// It isn't counted on before the servers have sent it, nor at the title, where the tables are released.
QuestStamina QuestStamina::Now() {
  const VeldenState& state = *VeldenManager::state;
  Stamina last{state.questStaminaAtLastRecovery, state.questStaminaMax, state.questStaminaLastRecoverTime};
  if (!last.at || !MasterConfig::Instance().Count()) return {last.amount, last.max};
  std::uint64_t now = Utility::GetServerTimeNow();
  std::uint32_t limit = ConstantOf(EnumDefine::STAMINA_LIMIT);
  std::uint32_t amount = last.At(now, StaminaPace::Configured(), limit).amount;
  return {amount, last.max, amount < limit ? last.SecondsToNext(now) : 0};
}

}  // namespace velden
