#include "combat/skills/memory_stone.h"

#include "combat/battle.h"
#include "combat/skills/active_skill.h"
#include "master/items/tower_items.h"
#include "master/quests/quest_rules.h"

namespace velden {

void BattleMemoryStone::Setup() {
  *this = BattleMemoryStone(_battle);
  DisplayName = "記憶石";
  DescriptionText = "攻撃時にダメージアップ効果";
  UsesLeft = 1;
  UsesLeft +=
      RoundTowardZero(_battle->questRules.FirstValueOf(EnumQuestRuleEffectType::MEMORY_STONE, /*isPlayerSide=*/true));
  UsesLeft +=
      RoundTowardZero(_battle->towerBlessings.FirstValueOf(EnumTowerBlessEffect::MEMORY_STONE, /*isPlayerSide=*/true));
}

bool BattleMemoryStone::IsFull() const { return ChargePoints == _battle->units.FullStoneCharge; }

void BattleMemoryStone::Charge(const BattleActiveSkillBase& activeSkill, const BaseBattleUnit& unit) {
  if (!HasUsesLeft()) return;
  const BattleUnits& units = _battle->units;
  int gain = static_cast<int>(activeSkill.SpCostFor(&unit)) + units.StoneChargePerSkill;
  ChargePoints = std::min(ChargePoints + gain, units.FullStoneCharge);
}

void BattleMemoryStone::UseIfArmed() {
  if (!IsArmed || IsBonusOn || !CanBeUsed()) return;
  IsBonusOn = true;
  IsArmed = false;
  --UsesLeft;
  ChargePoints = 0;
  DamageFactor = 1.5f;
}

void BattleMemoryStone::EndBonus() {
  IsBonusOn = false;
  DamageFactor = 1;
}

}  // namespace velden
