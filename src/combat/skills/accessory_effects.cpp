#include "combat/skills/accessory_effects.h"

#include "combat/battle.h"
#include "combat/skills/accessory_skill.h"
#include "combat/skills/effects/effect_call.h"
#include "combat/skills/effects/handler_helpers.h"
#include "combat/skills/potential_skill.h"
#include "master/riders/rider_trust.h"

namespace velden {
namespace {

struct AccessoryKindLine {
  EnumAccessoryBattleEffectPassiveSkill kind;
  EffectHandler execute;
  EffectWords words;
};

struct AccessoryKinds : EffectArguments, EffectWording {
  using enum EnumAccessoryBattleEffectPassiveSkill;
  using Rate = COMBAT_RATE;

  template <COMBAT_RATE type>
  static void AddRate(const EffectCall& call) {
    call.target.CombatRates.AddAccessoryRate(type, Value(call));
  }
  template <SKILL_PARAM type>
  static void AddValue(const EffectCall& call) {
    call.target.SkillParams.AddAccessoryValue(type, Value(call));
  }
  static void AddParam(const EffectCall& call) {
    EnumParameterType type = Subject(call);
    if (IsEnumMember(type)) call.target.AddAccessoryParam(type, Value(call));
  }
  static void RaiseMaxSp(const EffectCall& call) {
    call.target.AddAccessoryParam(BASE_PARAM_TYPE::MAX_SP, Value(call));
  }
  static void RaiseAnomalyChance(const EffectCall& call) {
    call.target.AnomalyState.AddAccessoryInflictChance(Subject(call), Value(call));
  }
  static void RaiseAttributeDamage(const EffectCall& call) {
    call.target.CombatRates.AddAccessoryAttributeDamageUp(Subject(call), Value(call));
  }
  static void CutAttributeDamage(const EffectCall& call) {
    call.target.CombatRates.AddAccessoryAttributeDamageDown(Subject(call), Value(call));
  }
  static void RaiseAttributeGuard(const EffectCall& call) {
    call.target.AttributeResistance.AddAccessoryAmount(Subject(call), Value(call));
  }

  static constexpr AccessoryKindLine Lines[] = {
      {NONE, Nothing, NoText},
      {DAMAGE_UP, AddRate<Rate::DAMAGE_DEALT>, Percent},
      {DAMAGE_DOWN, AddRate<Rate::DAMAGE_CUT>, Percent},
      {USE_SP_DOWN, AddValue<SKILL_PARAM::USE_SP_DOWN>, Percent},
      {HIT_UP, AddRate<Rate::HIT_CHANCE>, Percent},
      {CRITICAL_UP, AddRate<Rate::CRITICAL_CHANCE>, Percent},
      {HP_RECOVERED_UP, AddRate<Rate::HEAL_RECEIVED>, Percent},
      {HP_RECOVER_UP, AddRate<Rate::HEAL_GIVEN>, Percent},
      {ALL_ANOMALY_GUARD_UP, Nothing, Points},
      {ANOMALY_GUARD_UP, Nothing, AnomalyPoints},
      {PARAM_UP, AddParam, ParameterPercent},  // described as a rate, but added as a number: use PARAM_ADD
      {ANOMALY_GRANT_RATE_UP, RaiseAnomalyChance, AnomalyPercent},
      {ATTRIBUTE_DAMAGE_UP, RaiseAttributeDamage, AttributePercent},
      {ATTRIBUTE_DAMAGE_DOWN, CutAttributeDamage, AttributePercent},
      {ATTRIBUTE_GUARD_UP, RaiseAttributeGuard, AttributePoints},
      {SP_MAX_UP, RaiseMaxSp, Number},
      {SP_INIT_UP, AddValue<SKILL_PARAM::SP_INIT_UP>, Number},
      {PARAM_ADD, AddParam, ParameterNumber},
  };
};
static_assert(HasEveryKindInOrder(AccessoryKinds::Lines));

template <class Visit>
void ForEachPlayerAndFriend(const BattleUnits& units, Visit visit) {
  for (UnitPlayer* unit : units.PlayerList) visit(*unit);
  for (UnitPlayer* unit : units.FriendList) visit(*unit);
}

void ApplyPotential(EnumRiderPotentialSkillType type, int skillValue, BaseBattleUnit& unit) {
  if (type == EnumRiderPotentialSkillType::MAX_SP_ADD) unit.AddLastingParam(BASE_PARAM_TYPE::MAX_SP, skillValue);
  if (type == EnumRiderPotentialSkillType::INITIAL_SP_ADD)
    unit.SkillParams.AddLastingValue(SKILL_PARAM::SP_INIT_UP, skillValue);
}

}  // namespace

EffectWords BattleAccessoryEffect::Words() const { return LineOfKind(AccessoryKinds::Lines, Kind).words; }

void AccessoryEffects::ApplyToAll(const BattleUnits& units) {
  ForEachPlayerAndFriend(units, [](UnitPlayer& unit) {
    if (!unit.AccessorySkill) return;
    for (const auto& effect : unit.AccessorySkill->Effects) ApplyEffect(effect, unit);
  });
}

bool AccessoryEffects::ApplyEffect(const BattleAccessoryEffect& effect, BaseBattleUnit& unit) {
  const AccessoryKindLine& line = LineOfKind(AccessoryKinds::Lines, effect.Kind);
  if (line.kind != effect.Kind) {
    Log::Warning("BattleSkillEffect:未対応のバトル効果が発動しました。至急PGに報告してください。\n");
    Log::Warning(Format("BattleSkillEffect:バトル効果 ({0})\n", NameOrNumber(effect.Kind)));
    return false;
  }
  line.execute({unit, unit, effect.Value, effect.Subject});
  return true;
}

void PotentialEffects::ApplyToAll(const BattleUnits& units) {
  ForEachPlayerAndFriend(units, [](UnitPlayer& unit) {
    if (!unit.PotentialSkill || unit.PotentialSkill->Totals.IsNull()) return;
    for (const auto& [type, total] : unit.PotentialSkill->Totals)
      ApplyPotential(static_cast<EnumRiderPotentialSkillType>(type), static_cast<int>(total), unit);
  });
}

}  // namespace velden
