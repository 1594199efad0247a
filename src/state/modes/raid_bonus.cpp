#include "state/modes/raid_bonus.h"

#include "engine/values/rate.h"
#include "master/raid/raid_rewards.h"
#include "master/system/constants.h"

namespace velden {

RaidBonus RaidBonus::Of(const Ref<MasterRaidGuardianDragonStaminaBonusRecord>& choice) {
  constexpr std::uint32_t Once = Rate::Whole;
  return choice ? RaidBonus{choice->StaminaConsumeRate / Once, choice->MaxTowerBless / Once} : RaidBonus{};
}

std::uint32_t RaidBonus::StaminaCost() const {
  return staminaTimes * ConstantOf(EnumConfig::RAID_STAMINA_CONSUME_UNIT);
}
std::uint32_t RaidBonus::MostBlessings() const {
  return blessingTimes * ConstantOf(EnumConfig::TOWER_USABLE_BLESS_COUNT_AT_ONCE);
}

}  // namespace velden
