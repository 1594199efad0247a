#include "combat/skills/condition_process.h"

#include <functional>

#include "combat/battle.h"
#include "combat/core/battle_common.h"
#include "combat/skills/active_effect.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/hp_rate_judge.h"
#include "combat/skills/passive_pops.h"
#include "combat/skills/passive_skill.h"
#include "combat/units/battle_unit_controller.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

int BattleTurn(const BaseBattleUnit& unit) { return unit.battle->turns.Turn; }

template <class Compare>
HpRateJudgeInfo<float> GetPlayerHpRateInfo(const BaseBattleUnit& unit, Compare, int amount) {
  return {unit.HpRatio(), RateOf(amount), [](float rate, float bound) { return Compare()(rate, bound); }};
}

template <class Compare>
HpRateJudgeInfo<int> GetEnemyHpRateInfo(const BaseBattleUnit& unit, Compare, int amount) {
  return {unit.HpRate() * BattleCommon::SKL_EFC_AMOUNT_BASE_PERCENT, amount,
          [](int rate, int bound) { return Compare()(rate, bound); }};
}

// Full HP is judged exactly for an enemy too.
template <class Compare>
bool CheckHpRate(const BaseBattleUnit& unit, Compare compare, int amount) {
  if (unit.IsPlayerOrFriend() || amount == BattleCommon::SKL_EFC_AMOUNT_BASE)
    return HpRateJudge::Judge(GetPlayerHpRateInfo(unit, compare, amount));
  return HpRateJudge::Judge(GetEnemyHpRateInfo(unit, compare, amount));
}

const BattleActiveSkillEffectSet* SelectedEffectSet(const BaseBattleUnit& unit) {
  const BattleActiveSkillBase* skill = unit.SelectActiveSkill;
  return skill && skill->ActiveEffect ? &skill->ActiveEffect->ActiveEffectSet : nullptr;
}

// What the unit's passive skills add to the one chance of a whole skill.
float RankRateOfSkill(const BaseBattleUnit& unit, const BattleActiveSkillEffectSet& set) {
  using enum EnumBattleEffectActiveSkillEffect;
  using Passive = EnumBattleEffectBeforeDamagePassiveSkillEffect;
  float bonus = 0;
  auto addEach = [&](Passive passive, EnumBattleEffectActiveSkillEffect kind) {
    if (!unit.CheckBeforeDamagePassiveSkill(passive)) return;
    for (const auto& package : set.ActiveEffectPackageList)
      if (package.ActiveSkillEffect == kind)
        bonus += BattleConditionProcess::CheckAddRankRate(unit, package.EffectSelectType, kind, false);
  };
  auto addOnce = [&](Passive passive, std::initializer_list<EnumBattleEffectActiveSkillEffect> kinds) {
    if (!unit.CheckBeforeDamagePassiveSkill(passive)) return;
    auto first = std::ranges::find_first_of(set.ActiveEffectPackageList, kinds, {},
                                            &BattleActiveSkillEffectPackage::ActiveSkillEffect);
    if (first != set.ActiveEffectPackageList.end())
      bonus += BattleConditionProcess::CheckAddRankRate(unit, first->EffectSelectType, first->ActiveSkillEffect, true);
  };
  addEach(Passive::RANK_UP_RATE_UP, RANK_UP);
  addEach(Passive::RANK_DOWN_RATE_UP, RANK_DOWN);
  addOnce(Passive::ALL_RANK_UP_RATE_UP, {RANK_UP, ATTRIBUTE_RANK_UP, ATTRIBUTE_ATTACK_RANK_UP});
  addOnce(Passive::ALL_RANK_DOWN_RATE_UP, {RANK_DOWN, ATTRIBUTE_RANK_DOWN});
  return bonus;
}

}  // namespace

bool BattleConditionProcess::DrawChance(int amount, Unit& unit) {
  return unit.battle->random.DrawFloat() < RateOf(amount);
}

bool BattleConditionProcess::DrawRankChance(int amount, Unit& unit, std::uint32_t effectType, ActiveEffect type,
                                            bool isActiveSkill) {
  float bonus = 0;
  if (const BattleActiveSkillEffectSet* set = SelectedEffectSet(unit))
    bonus = isActiveSkill
                ? RankRateOfSkill(unit, *set)
                : CheckAddRankRate(unit, effectType, type, false) + CheckAddRankRate(unit, effectType, type, true);
  return unit.battle->random.DrawFloat() < RateOf(amount) + bonus;
}

float BattleConditionProcess::CheckAddRankRate(Unit& unit, std::uint32_t effectType, ActiveEffect type, bool isAll) {
  if (!SelectedEffectSet(unit)) return 0;
  using enum EnumBattleEffectActiveSkillEffect;
  bool isUp = type == RANK_UP || type == ATTRIBUTE_RANK_UP || type == ATTRIBUTE_ATTACK_RANK_UP;
  if (!isUp && type != RANK_DOWN && type != ATTRIBUTE_RANK_DOWN) return 0;
  const BattleRankGrant& grant = isUp ? unit.UnitRankRate.ParamRankUpRate : unit.UnitRankRate.ParamRankDownRate;
  if (isAll) return grant.GetAllParamAddRate();
  return type == RANK_UP || type == RANK_DOWN ? grant.GetParamTypeAddRate(static_cast<EnumParameterType>(effectType))
                                              : 0;
}

bool BattleConditionProcess::DrawAnomaly(const BattleConditionSet& conditionSet, const BattleConditionPackage& package,
                                         Unit& unit, Unit& actionUnit, EnumBattleTiming timing) {
  EnumBattleAnomaly anomaly = TellGrantedAnomaly(conditionSet, actionUnit, timing);
  return DrawAnomalyChance(RateOf(static_cast<int>(package.Amount)), anomaly, unit, actionUnit);
}

bool BattleConditionProcess::DrawAnomalyChance(float rate, EnumBattleAnomaly anomaly, Unit& unit, Unit& actionUnit) {
  if (anomaly != EnumBattleAnomaly::NONE) {
    float byRule = unit.battle->questRule.GetAnomalyRateQuestRuleValue(anomaly, unit.IsPlayerOrFriend());
    float added = actionUnit.AnomalyState.GetAnomalyCorrectGrant(anomaly) + byRule;
    rate = (added + rate) * unit.AnomalyState.GetAnomalyGuardRate(anomaly);
  }
  return unit.battle->random.DrawFloat() < rate;
}

EnumBattleAnomaly BattleConditionProcess::TellGrantedAnomaly(const BattleConditionSet& conditionSet, Unit& unit,
                                                             EnumBattleTiming timing) {
  std::uint32_t anomaly = 0;
  if (conditionSet.BattleActiveEffectSet) {
    for (const auto& package : conditionSet.BattleActiveEffectSet->ActiveEffectPackageList)
      if (package.ActiveSkillEffect == ActiveEffect::ANOMALY_GRANT) anomaly = package.EffectSelectType;
  } else if (conditionSet.BattlePassiveEffectSet && timing == EnumBattleTiming::AFTER_DAMAGE &&
             std::ranges::any_of(unit.ActiveSkillHitInfoList, &BattleUnitAttackResultInfo::isDamageSkillHit)) {
    using enum EnumBattleEffectPassiveSkillEffect;
    bool isFound = false;
    for (const auto& package : conditionSet.BattlePassiveEffectSet->PassiveEffectPackageList) {
      if (package.PassiveSkillEffect != COUNTER_ANOMALY_GRANT) continue;
      isFound = true;
      anomaly = package.EffectSelectType;
      PopPassive(unit, ANOMALY_GRANT_RATE_UP, static_cast<int>(anomaly));
    }
    if (isFound) PopPassive(unit, ALL_ANOMALY_GRANT_RATE_UP);
  }
  return static_cast<EnumBattleAnomaly>(anomaly);
}

bool BattleConditionProcess::Check_Self_More_Than_HP(int amount, Unit& unit) {
  return CheckHpRate(unit, std::greater(), amount);
}
bool BattleConditionProcess::Check_Self_Over_HP(int amount, Unit& unit) {
  return CheckHpRate(unit, std::greater_equal(), amount);
}
bool BattleConditionProcess::Check_Self_Less_HP(int amount, Unit& unit) {
  return CheckHpRate(unit, std::less_equal(), amount);
}
bool BattleConditionProcess::Check_Self_Less_Than_HP(int amount, Unit& unit) {
  return CheckHpRate(unit, std::less(), amount);
}

bool BattleConditionProcess::Check_Self_Less_Hp_And_Over_Hp(int most, int least, Unit& unit) {
  if (unit.IsPlayerOrFriend())
    return HpRateJudge::JudgeRange(
        {GetPlayerHpRateInfo(unit, std::less_equal(), most), GetPlayerHpRateInfo(unit, std::greater_equal(), least)});
  return HpRateJudge::JudgeRange(
      {GetEnemyHpRateInfo(unit, std::less_equal(), most), GetEnemyHpRateInfo(unit, std::greater_equal(), least)});
}

bool BattleConditionProcess::Check_Self_More_Than_SP(int amount, Unit& unit) {
  return unit.GetNowSkillPoint() > amount;
}
bool BattleConditionProcess::Check_Self_Over_SP(int amount, Unit& unit) { return unit.GetNowSkillPoint() >= amount; }
bool BattleConditionProcess::Check_Self_Less_SP(int amount, Unit& unit) { return unit.GetNowSkillPoint() <= amount; }
bool BattleConditionProcess::Check_Self_Less_Than_SP(int amount, Unit& unit) {
  return unit.GetNowSkillPoint() < amount;
}

bool BattleConditionProcess::Check_All_Anomaly(Unit& unit) { return unit.AnomalyState.IsAnomaly(); }

bool BattleConditionProcess::Check_Anomaly(EnumBattleAnomaly type, Unit& unit) {
  return unit.AnomalyState.IsAnomaly() && unit.AnomalyState.CurrentAnomaly() == type;
}

bool BattleConditionProcess::Check_Self_Anomaly_Other_Marking(Unit& unit) {
  return unit.AnomalyState.IsAnomalyOtherMarking();
}

bool BattleConditionProcess::Check_Target_Rank_Down(EnumParameterType type, Unit& unit) {
  return SlotOf(type) < SlotOf(EnumParameterType::MAX) && unit.GetParamRank(type) < 0;
}

bool BattleConditionProcess::Check_Self_Role_Type_Rider(EnumRoleType type, Unit& unit) {
  return !unit.IsMonsterOnly() && unit.RiderRoleType == type;
}

bool BattleConditionProcess::Check_Self_Role_Type_Tavrin(EnumRoleType type, Unit& unit) {
  return unit.TavrinRoleType == type;
}

bool BattleConditionProcess::Check_Battle_Turn_Odd(Unit& unit) { return BattleTurn(unit) % 2 != 0; }
bool BattleConditionProcess::Check_Battle_Turn_Within(int amount, Unit& unit) { return BattleTurn(unit) <= amount; }

bool BattleConditionProcess::Check_Battle_Turn_Multiple(int amount, Unit& unit) {
  return amount == 0 ? BattleTurn(unit) == 0 : BattleTurn(unit) % amount == 0;
}

bool BattleConditionProcess::Check_Battle_Turn_Between(int first, int last, Unit& unit) {
  return first <= BattleTurn(unit) && BattleTurn(unit) <= last;
}

bool BattleConditionProcess::Check_Self_First_Action_Unit(Unit& unit) {
  return unit.UnitNo == unit.battle->units.GetFirstActionUnitNo();
}

bool BattleConditionProcess::Check_Self_Last_Action_Unit(Unit& unit) {
  return unit.UnitNo == unit.battle->units.GetLastActionUnitNo();
}

bool BattleConditionProcess::CheckSkillTargetSelf(Unit& unit, Unit& actionUnit) {
  return std::ranges::count(actionUnit.TargetUnitNoList, unit.UnitNo, &BattleTargetUnitInfo::UnitNo) > 0;
}

bool BattleConditionProcess::EnemySkillTargetSelf(Unit& unit, Unit& actionUnit) {
  return unit.IsPlayerOrFriend() != actionUnit.IsPlayerOrFriend() && CheckSkillTargetSelf(unit, actionUnit);
}

bool BattleConditionProcess::Check_Skill_Target(EnumBattleSkillTarget type, Unit& unit) {
  return unit.SelectActiveSkill && unit.SelectActiveSkill->Target == type;
}

bool BattleConditionProcess::Check_Self_Skill_Attribute(EnumAttribute type, Unit& unit) {
  return unit.SelectActiveSkill && unit.SelectActiveSkill->Attribute == type;
}

bool BattleConditionProcess::Check_Self_Skill_Type(EnumBattleSkillType type, Unit& unit) {
  constexpr auto BroadType = BattleActiveSkillBase::ConvertBattleSkillBroadType;
  return unit.SelectActiveSkill && BroadType(unit.SelectActiveSkill->SkillTypeMain) == BroadType(type);
}

bool BattleConditionProcess::Check_Self_Skill_Category(ACTIVE_SKILL_CATEGORY type, Unit& unit) {
  return unit.SelectActiveSkill &&
         BattleActiveSkillBase::SkillCategoryOf(unit.SelectActiveSkill->ActiveSkillType) == type;
}

bool BattleConditionProcess::Check_Self_Skill_Range(EnumBattleSkillRange type, Unit& unit) {
  return unit.SelectActiveSkill && unit.SelectActiveSkill->SkillRange == type;
}

bool BattleConditionProcess::Check_Self_Skill_Weak(Unit& unit, Unit& targetUnit) {
  if (!unit.SelectActiveSkill) return false;
  EnumAttribute attribute = unit.SelectActiveSkill->Attribute;
  return targetUnit.AttributeResistance.GetAttributeWeakType(attribute, targetUnit.GetAttributeRank(attribute)) ==
         ATTRIBUTE_WEAK_TYPE::WEAK;
}

bool BattleConditionProcess::Check_Skill_Cover_Atk(Unit& unit) {
  return unit.SelectActiveSkill && unit.SelectActiveSkill->CheckActiveEffect(ActiveEffect::COVER_GRANT);
}

}  // namespace velden
