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
  Count = 1;
  Count += RoundTowardZero(_battle->questRule.FirstValueOf(EnumQuestRuleEffectType::MEMORY_STONE, /*isPlayer=*/true));
  Count += RoundTowardZero(_battle->towerBless.FirstValueOf(EnumTowerBlessEffect::MEMORY_STONE, /*isPlayer=*/true));
}

bool BattleMemoryStone::IsFull() const { return Amount == _battle->units._memoryStoneMaxPoint; }

void BattleMemoryStone::Charge(const BattleActiveSkillBase& activeSkill, const BaseBattleUnit& unit) {
  if (!HasUsesLeft()) return;
  const BattleUnitController& units = _battle->units;
  int gain = static_cast<int>(activeSkill.SpCostFor(&unit)) + units._memoryStoneAddPoint;
  Amount = std::min(Amount + gain, units._memoryStoneMaxPoint);
}

void BattleMemoryStone::UseIfArmed() {
  if (!IsArmed || IsBonusOn || !CanBeUsed()) return;
  IsBonusOn = true;
  IsArmed = false;
  --Count;
  Amount = 0;
  MemoryStoneBonus = 1.5f;
}

void BattleMemoryStone::EndBonus() {
  IsBonusOn = false;
  MemoryStoneBonus = 1;
}

}  // namespace velden
