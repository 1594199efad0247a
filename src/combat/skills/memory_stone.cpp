#include "combat/skills/memory_stone.h"

#include "combat/battle.h"
#include "combat/skills/active_skill.h"
#include "master/items/tower_items.h"
#include "master/quests/quest_rules.h"

namespace velden {

void BattleMemoryStoneEffect::Setup() {
  *this = BattleMemoryStoneEffect(_battle);
  DispName = "記憶石";
  DescriptionText = "攻撃時にダメージアップ効果";
  Count = 1;
  Count += RoundTowardZero(_battle->questRule.GetEffectValue(EnumQuestRuleEffectType::MEMORY_STONE, /*isPlayer=*/true));
  Count += RoundTowardZero(_battle->towerBless.GetEffectValue(EnumTowerBlessEffect::MEMORY_STONE, /*isPlayer=*/true));
}

bool BattleMemoryStoneEffect::IsFull() const { return Amount == _battle->units._memoryStoneMaxPoint; }

void BattleMemoryStoneEffect::Charge(const BattleActiveSkillBase& activeSkill, const BaseBattleUnit& unit) {
  if (!HasUsesLeft()) return;
  const BattleUnitController& units = _battle->units;
  int gain = static_cast<int>(activeSkill.SpCostFor(&unit)) + units._memoryStoneAddPoint;
  Amount = std::min(Amount + gain, units._memoryStoneMaxPoint);
}

void BattleMemoryStoneEffectProcess::UseIfArmed(BattleMemoryStoneEffect& stone) {
  if (!stone.IsArmed || stone.IsBonusOn || !stone.CanBeUsed()) return;
  stone.IsBonusOn = true;
  stone.IsArmed = false;
  --stone.Count;
  stone.Amount = 0;
  for (const auto& package : stone.MemoryStoneEffectSet.MemoryStoneEffectPackageList)
    stone.MemoryStoneBonus += RateOf(package.Value);
}

void BattleMemoryStoneEffectProcess::EndBonus(BattleMemoryStoneEffect& stone) {
  if (!stone.IsBonusOn) return;
  stone.IsBonusOn = false;
  for (const auto& package : stone.MemoryStoneEffectSet.MemoryStoneEffectPackageList)
    stone.MemoryStoneBonus -= RateOf(package.Value);
}

}  // namespace velden
