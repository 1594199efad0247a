// Effects that give a unit a timed status, a value or a flag.
#include "combat/skills/active_skill.h"
#include "combat/skills/effects/handler_helpers.h"
#include "combat/units/individual_status.h"
#include "combat/units/skill_status.h"

namespace velden {
namespace {

// NONE if it is neither range.
SKILL_STATUS StatusOfRange(EnumBattleSkillRange range, SKILL_STATUS ofShort, SKILL_STATUS ofLong) {
  if (range == EnumBattleSkillRange::SHORT) return ofShort;
  return range == EnumBattleSkillRange::LONG ? ofLong : SKILL_STATUS::NONE;
}

template <class E>
void TraceUnknownSeal(E type) {
  BATTLE_TRACE("【 {0} 】技封印を行いましたが、実装されていません。", NameOf(type));
}

}  // namespace

void SkillEffects::SetSkillStatus(Unit& unit, SKILL_STATUS status, bool outlastsClearing, StatusParams params,
                                  int turns) {
  unit.SkillStatus.Grant(status, outlastsClearing, params.param1, params.param2, params.param3, params.param4, turns);
}

bool SkillEffects::RemoveSkillStatus(Unit& unit, SKILL_STATUS status, int turns) {
  if (turns != 0) return false;
  unit.SkillStatus.Lift(status);
  return true;
}

void SkillEffects::GrantStatus(SKILL_STATUS status, int amount, int turns, Unit& unit, bool outlastsClearing) {
  BATTLE_TRACE("【{0}】発動\n対象 : {1}", NameOf(status), unit.UnitName);
  SetSkillStatus(unit, status, outlastsClearing, {amount}, turns);
}

void SkillEffects::LiftStatus(SKILL_STATUS status, int turns, Unit& unit) {
  BATTLE_TRACE("【{0}】解除\n対象 : {1}", NameOf(status), unit.UnitName);
  RemoveSkillStatus(unit, status, turns);
}

void SkillEffects::GrantRangeDamageCut(EnumBattleSkillRange type, int amount, int turns, Unit& unit,
                                       bool outlastsClearing) {
  TraceGrant(unit);
  if (!IsEnumMember(type)) return;
  SKILL_STATUS cut = StatusOfRange(type, SKILL_STATUS::SHORT_DAMAGE_DOWN, SKILL_STATUS::LONG_DAMAGE_DOWN);
  if (cut == SKILL_STATUS::NONE)
    Log::Error("【距離】のパラメータが正しく設定されていません");
  else
    SetSkillStatus(unit, cut, outlastsClearing, {amount}, turns);
}

void SkillEffects::GrantAttributeDamageCut(EnumAttribute type, int amount, int turns, Unit& unit,
                                           bool outlastsClearing) {
  TraceGrant(unit);
  if (!IsEnumMember(type)) return;
  SKILL_STATUS cut = SKILL_STATUS::NONE;
  if (type == EnumAttribute::NONE || type == EnumAttribute::MAX)
    BATTLE_TRACE("属性がありません");
  else
    cut = static_cast<SKILL_STATUS>(SlotOf(SKILL_STATUS::NORMAL_DAMAGE_CUT) + SlotOf(type) -
                                    SlotOf(EnumAttribute::NORMAL));
  SetSkillStatus(unit, cut, outlastsClearing, {amount}, turns);
}

void SkillEffects::SealSkillsOfType(EnumBattleSkillType type, int turns, Unit& unit, bool outlastsClearing) {
  TraceGrant(unit);
  if (!IsEnumMember(type)) return;
  SKILL_STATUS seal = BattleUnitSkillStatus::StatusOfBroadType(BattleActiveSkillBase::BroadTypeOf(type));
  if (seal == SKILL_STATUS::NONE)
    TraceUnknownSeal(type);
  else
    SetSkillStatus(unit, seal, outlastsClearing, {}, turns);
}

void SkillEffects::SealSkillsOfRange(EnumBattleSkillRange range, int turns, Unit& unit, bool outlastsClearing) {
  TraceGrant(unit);
  if (!IsEnumMember(range)) return;
  SKILL_STATUS seal =
      StatusOfRange(range, SKILL_STATUS::CAN_NOT_USE_SKILL_SHORT_GRANT, SKILL_STATUS::CAN_NOT_USE_SKILL_LONG_GRANT);
  if (seal == SKILL_STATUS::NONE)
    TraceUnknownSeal(range);
  else
    SetSkillStatus(unit, seal, outlastsClearing, {}, turns);
}

void SkillEffects::GrantAnomalyImmunity(EnumBattleAnomaly type, int turns, Unit& unit, bool outlastsClearing) {
  TraceGrant(unit);
  if (!IsEnumMember(type)) return;
  SKILL_STATUS status = BattleUnitSkillStatus::ImmunityStatusAgainst(type);
  SetSkillStatus(unit, status, outlastsClearing, {}, turns);
}

void SkillEffects::GrantSlipDamage(int amount, EnumAttribute attribute, int turns, Unit& targetUnit,
                                   const Unit& attacker, bool outlastsClearing) {
  TraceGrant(targetUnit);
  if (!IsEnumMember(attribute)) {
    Log::Warning(
        Format("不正な属性が指定されました。無属性に変更します。 EnumAttribute:{0}", static_cast<int>(attribute)));
    attribute = EnumAttribute::NORMAL;
  }
  int intelligence = RoundTowardZero(attacker.RankRateOf(EnumParameterType::INTELLIGENCE) *
                                     static_cast<float>(attacker.IntelligenceBeforeRank()));
  SetSkillStatus(targetUnit, SKILL_STATUS::SLIP_DAMAGE, outlastsClearing,
                 {amount, static_cast<int>(attribute), attacker.UnitNo, intelligence}, turns);
}

void SkillEffects::RemoveSlipDamage(int turns, Unit& targetUnit) {
  TraceRemoval(targetUnit);
  RemoveSkillStatus(targetUnit, SKILL_STATUS::SLIP_DAMAGE, turns);
}

void SkillEffects::GrantReflection(int amount, EnumBattleSkillRange range, int turns, Unit& targetUnit,
                                   bool outlastsClearing) {
  TraceGrant(targetUnit);
  int rangeNo = static_cast<int>(range);
  if (!IsEnumMember(range))
    Log::Warning(Format("不正な範囲が指定されました。なしに変更します。 EnumBattleSkillRange:{0}", rangeNo));
  SKILL_STATUS reflect =
      StatusOfRange(range, SKILL_STATUS::SHORT_RANGE_ATTACK_REFLECT, SKILL_STATUS::LONG_RANGE_ATTACK_REFLECT);
  if (reflect != SKILL_STATUS::NONE) SetSkillStatus(targetUnit, reflect, outlastsClearing, {amount, rangeNo}, turns);
}

void SkillEffects::RemoveReflection(int turns, Unit& targetUnit) {
  TraceRemoval(targetUnit);
  RemoveSkillStatus(targetUnit, SKILL_STATUS::SHORT_RANGE_ATTACK_REFLECT, turns);
  RemoveSkillStatus(targetUnit, SKILL_STATUS::LONG_RANGE_ATTACK_REFLECT, turns);
}

void SkillEffects::GrantDamageUpAgainst(EnumBattleAnomaly type, int amount, int turns, Unit& unit,
                                        bool outlastsClearing) {
  TraceGrant(unit);
  if (!IsEnumMember(type)) return;
  SKILL_STATUS status = BattleUnitSkillStatus::DamageUpStatusAgainst(type);
  SetSkillStatus(unit, status, outlastsClearing, {amount}, turns);
}

void SkillEffects::AddSkillValue(Unit& unit, SKILL_PARAM type, int value, int sourceNo, const String& effectId,
                                 int turns) {
  AddSkillValueAbout(unit, type, 0, value, sourceNo, effectId, turns);
}

bool SkillEffects::RemoveSkillValue(Unit& unit, SKILL_PARAM type, int value, int sourceNo, const String& effectId,
                                    int turns) {
  return RemoveSkillValueAbout(unit, type, 0, value, sourceNo, effectId, turns);
}

void SkillEffects::AddSkillValueAbout(Unit& unit, SKILL_PARAM type, std::uint32_t subject, int value, int sourceNo,
                                      const String& effectId, int turns) {
  unit.SkillParams.AddValueAbout(type, subject, value, sourceNo, effectId, turns);
}

bool SkillEffects::RemoveSkillValueAbout(Unit& unit, SKILL_PARAM type, std::uint32_t subject, int value, int sourceNo,
                                         const String& effectId, int turns) {
  if (turns != 0) return false;
  unit.SkillParams.RemoveValueAbout(type, subject, value, sourceNo, effectId);
  return true;
}

void SkillEffects::LowerSpCosts(int amount, int turn, Unit& targetUnit, const Unit& source, const String& effectId) {
  TraceGrant(targetUnit);
  AddSkillValue(targetUnit, SKILL_PARAM::USE_SP_DOWN, amount, source.UnitNo, effectId, turn);
}

void SkillEffects::UndoLowerSpCosts(int amount, int turn, Unit& targetUnit, const Unit& source,
                                    const String& effectId) {
  TraceRemoval(targetUnit);
  RemoveSkillValue(targetUnit, SKILL_PARAM::USE_SP_DOWN, amount, source.UnitNo, effectId, turn);
}

void SkillEffects::GrantPowerCharge(int amount, Unit& unit, bool outlastsClearing) {
  TraceGrant(unit);
  bool isGreatest = amount > unit.SkillIndividualStatus.Info(INDIVIDUAL_STATUS::POWER_CHARGE).Param1;
  unit.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::POWER_CHARGE, {.param1 = amount, .overwrites = isGreatest},
                                      outlastsClearing);
}

void SkillEffects::GrantMetalBody(Unit& unit) {
  TraceGrant(unit);
  unit.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::METAL_BODY);
}

void SkillEffects::RemoveMetalBody(Unit& unit) {
  TraceRemoval(unit);
  unit.SkillIndividualStatus.RemoveStatus(INDIVIDUAL_STATUS::METAL_BODY);
}

void SkillEffects::GrantCriticalImmunity(Unit& unit) {
  TraceGrant(unit);
  unit.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::NOT_CRITICAL);
}

void SkillEffects::GrantGuts(Unit& unit) {
  TraceGrant(unit);
  unit.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::GUTS);
}

void SkillEffects::RemoveGuts(Unit& unit) {
  TraceRemoval(unit);
  unit.SkillIndividualStatus.RemoveStatus(INDIVIDUAL_STATUS::GUTS);
}

}  // namespace velden
