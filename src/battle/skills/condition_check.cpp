#include "battle/skills/condition_check.h"

#include "battle/core/battle_common.h"
#include "battle/rules/quest_rule_controller.h"
#include "battle/units/battle_unit.h"

namespace velden {

bool BattleConditionProcess::Check_Anomaly_Rate_Sub(float rate, EnumBattleAnomaly anomaly, const BaseBattleUnit& unit,
                                                    const BaseBattleUnit& actionUnit) {
  if (anomaly != EnumBattleAnomaly::NONE) {
    const BattleQuestRuleController* rule = BattleCommon::QuestRule;
    float ofRule = rule ? rule->GetAnomalyRateQuestRuleValue(anomaly, unit.IsPlayerOrFriend()) : 0.0f;
    rate = ((actionUnit.AnomalyState.GetAnomalyCorrectGrant(anomaly) + ofRule) + rate) *
           unit.AnomalyState.GetAnomalyGuardRate(anomaly);
  }
  return BattleCommon::BattleRandom.GetRandomFloat() < rate;
}

bool BattleConditionCheck::ConditionCheck(BaseBattleUnit&, BaseBattleUnit&, const BattleConditionSet& conditionSet,
                                          bool, bool, std::uint32_t, EnumBattleEffectActiveSkillEffect) {
  return !std::ranges::count(conditionSet.BattleConditionPackageList, EnumBattleConditionType::FAIL,
                             &BattleConditionPackage::ConditionType);
}

}  // namespace velden
