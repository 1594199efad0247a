#include "combat/skills/memory_stone.h"

#include "combat/core/battle_common.h"
#include "combat/rules/quest_rule_controller.h"
#include "combat/rules/tower_bless_controller.h"
#include "combat/skills/active_skill.h"
#include "combat/units/battle_unit_controller.h"
#include "master/items/tower_items.h"
#include "master/quests/quest_rules.h"

namespace velden {

void BattleMemoryStoneEffect::Setup() {
  *this = {};
  DispName = "記憶石";
  DescriptionText = "攻撃時にダメージアップ効果";
  Count = 1;
  if (const auto* rules = BattleCommon::QuestRule)
    Count += RoundTowardZero(rules->GetEffectValue(EnumQuestRuleEffectType::MEMORY_STONE, /*isPlayer=*/true));
  if (const auto* blessings = BattleCommon::TowerBless)
    Count += RoundTowardZero(blessings->GetEffectValue(EnumTowerBlessEffect::MEMORY_STONE, /*isPlayer=*/true));
}

bool BattleMemoryStoneEffect::IsFullAmount() const {
  return Amount == BattleCommon::UnitController->_memoryStoneMaxPoint;
}

void BattleMemoryStoneEffect::AddAmount(const BattleActiveSkillBase& activeSkill, const BaseBattleUnit& unit) {
  if (!IsNotUsed()) return;
  const BattleUnitController& units = *BattleCommon::UnitController;
  int gain = static_cast<int>(activeSkill.GetBattleConsumeSp(&unit)) + units._memoryStoneAddPoint;
  Amount = std::min(Amount + gain, units._memoryStoneMaxPoint);
}

void BattleMemoryStoneEffectProcess::MemoryStoneExecution(BattleMemoryStoneEffect& stone) {
  if (!stone.IsExecutionRequest || stone.IsExecution || !stone.IsStoneEnable()) return;
  stone.IsExecution = true;
  stone.IsExecutionRequest = false;
  --stone.Count;
  stone.Amount = 0;
  for (const auto& package : stone.MemoryStoneEffectSet.MemoryStoneEffectPackageList)
    stone.MemoryStoneBonus += RateOf(package.Value);
}

void BattleMemoryStoneEffectProcess::MemoryStoneRemove(BattleMemoryStoneEffect& stone) {
  if (!stone.IsExecution) return;
  stone.IsExecution = false;
  for (const auto& package : stone.MemoryStoneEffectSet.MemoryStoneEffectPackageList)
    stone.MemoryStoneBonus -= RateOf(package.Value);
}

}  // namespace velden
