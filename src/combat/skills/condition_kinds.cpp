#include "combat/skills/condition_kinds.h"

#include "combat/skills/condition_rules.h"
#include "combat/skills/effects/effect_call.h"

namespace velden {
namespace {

struct ConditionArguments : ConditionRules {
  using enum ConditionWords;
  static constexpr ConditionTest ByViewpoint = nullptr;

  static Unit& Self(const ConditionCall& call) { return call.self; }
  static Unit& Other(const ConditionCall& call) { return call.other; }
  static EffectArguments::ConvertibleNumber Operand(const ConditionCall& call) { return {call.operand}; }
  static EffectArguments::ConvertibleNumber SecondOperand(const ConditionCall& call) { return {call.secondOperand}; }
  static int Amount(const ConditionCall& call) { return static_cast<int>(call.amount); }
  static int TurnsPassed(const ConditionCall& call) { return call.turnsPassed; }

  template <auto test, auto... arguments>
  static bool Is([[maybe_unused]] const ConditionCall& call) {
    return test(arguments(call)...);
  }
  template <auto test, auto... arguments>
  static bool IsNot(const ConditionCall& call) {
    return !Is<test, arguments...>(call);
  }
  static bool Always(const ConditionCall&) { return true; }
  static bool Never(const ConditionCall&) { return false; }
};

struct ConditionKinds : ConditionArguments {
  using enum EnumBattleConditionType;
  static constexpr bool AboutOther = true;

  static constexpr ConditionLine<EnumBattleConditionType> Lines[] = {
      {NONE, ByViewpoint, NoCondition},
      {SUCCESS, Always, NoCondition},
      {FAIL, Never, Unsupported},
      {RATE, ByViewpoint, Chance},
      {SELF_MORE_THAN_HP, Is<IsHpAbove, Amount, Self>, Unsupported},
      {SELF_OVER_HP, Is<IsHpAtLeast, Amount, Self>, HpRate},
      {SELF_LESS_HP, Is<IsHpAtMost, Amount, Self>, HpRate},
      {SELF_LESS_THAN_HP, Is<IsHpBelow, Amount, Self>, Unsupported},
      {SELF_MORE_THAN_SP, Is<IsSpAbove, Amount, Self>, Unsupported},
      {SELF_OVER_SP, Is<IsSpAtLeast, Amount, Self>, Number},
      {SELF_LESS_SP, Is<IsSpAtMost, Amount, Self>, Number},
      {SELF_LESS_THAN_SP, Is<IsSpBelow, Amount, Self>, Unsupported},
      {SELF_ALL_ANOMALY, Is<HasAnyAnomaly, Self>, KeyAlone},
      {SELF_ANOMALY, Is<HasAnomaly, Operand, Self>, Anomaly},
      {BATTLE_TURN_ODD, Is<IsTurnOdd, Self>, KeyAlone},
      {BATTLE_TURN_EVEN, Is<IsTurnEven, Self>, KeyAlone},
      {BATTLE_TURN_WITHIN, Is<IsTurnAtMost, Amount, Self>, Number},
      {BATTLE_TURN_AFTER, Is<IsTurnAfter, Amount, Self>, Number},
      {RELEASE_TURN, Is<HaveTurnsPassed, TurnsPassed, Amount>, Number},
      {SELF_ACTION_UNIT, ByViewpoint, KeyAlone},
      {SELF_SKILL_TARGET, ByViewpoint, KeyAlone},
      {ANOMALY_RATE, ByViewpoint, Chance},
      {TARGET_ALL_ANOMALY, Is<HasAnyAnomaly, Other>, KeyAlone, AboutOther},
      {TARGET_ANOMALY, Is<HasAnomaly, Operand, Other>, Anomaly, AboutOther},
      {TARGET_NOT_ALL_ANOMALY, IsNot<HasAnyAnomaly, Other>, KeyAlone, AboutOther},
      {TARGET_NOT_ANOMALY, IsNot<HasAnomaly, Operand, Other>, Anomaly, AboutOther},
      {SELF_NOT_ALL_ANOMALY, IsNot<HasAnyAnomaly, Self>, KeyAlone},
      {SELF_NOT_ANOMALY, IsNot<HasAnomaly, Operand, Self>, Anomaly},
      {SELF_FIRST_ACTION_UNIT, Is<ActsFirst, Self>, KeyAlone},
      {MULTIPLE_TURN, Is<IsTurnMultipleOf, Amount, Self>, Number},
      {NOT_MULTIPLE_TURN, IsNot<IsTurnMultipleOf, Amount, Self>, Number},
      {SELF_LAST_ACTION_UNIT, Is<ActsLast, Self>, KeyAlone},
      {SKILL_TARGET, Is<HasSkillAimedAt, Operand, Self>, SkillTarget},
      {SELF_ALL_ANOMALY_OTHER_MARKING, Is<HasAnomalyButMarking, Self>, KeyAlone},
      {SELF_NOT_ALL_ANOMALY_OTHER_MARKING, IsNot<HasAnomalyButMarking, Self>, KeyAlone},
      {SELF_LESS_HP_AND_OVER_HP, Is<IsHpBetween, SecondOperand, Operand, Self>, HpRange},
      {SELF_NOT_LESS_HP_AND_OVER_HP, IsNot<IsHpBetween, SecondOperand, Operand, Self>, HpRange},
      {BATTLE_TURN_BETWEEN, Is<IsTurnBetween, Operand, SecondOperand, Self>, TurnRange},
      {BATTLE_TURN_NOT_BETWEEN, IsNot<IsTurnBetween, Operand, SecondOperand, Self>, TurnRange},
      {SELF_ROLE_TYPE_RIDER, Is<IsRiderOfRole, Operand, Self>, Role},
      {SELF_ROLE_TYPE_TAVRN, Is<IsTavrinOfRole, Operand, Self>, Role},
  };
};
static_assert(HasEveryKindInOrder(ConditionKinds::Lines));

struct BeforeDamageConditionKinds : ConditionArguments {
  using enum EnumBattleConditionBeforeDamageType;

  static bool DrawByAmount(const ConditionCall& call) { return DrawChance(Amount(call), call.self); }

  // These are about the skill that the condition's owner has chosen.
  static constexpr ConditionTest OfAttribute = Is<HasSkillOfAttribute, Operand, Self>;
  static constexpr ConditionTest OfType = Is<HasSkillOfType, Operand, Self>;
  static constexpr ConditionTest OfCategory = Is<HasSkillOfCategory, Operand, Self>;
  static constexpr ConditionTest OfRange = Is<HasSkillOfRange, Operand, Self>;
  static constexpr ConditionTest OfSkillTarget = Is<HasSkillAimedAt, Operand, Self>;
  static bool OfAttributeAndCategory(const ConditionCall& call) {
    return OfAttribute(call) && HasSkillOfCategory(SecondOperand(call), call.self);
  }

  // These apply such a test to the other unit's skill, which must be aimed at the owner.
  template <ConditionTest test>
  static bool Received(const ConditionCall& call) {
    return IsTargetOf(call.self, call.other) && test({call.other, call.self, call.operand, call.secondOperand});
  }
  template <ConditionTest test>
  static bool FromOpponent(const ConditionCall& call) {
    return IsTargetOfOpponent(call.self, call.other) && test({call.other, call.self, call.operand, call.secondOperand});
  }
  template <ConditionTest test>
  static bool EitherWay(const ConditionCall& call) {
    return call.isOwnerAttacking ? test(call) : FromOpponent<test>(call);
  }

  static constexpr ConditionLine<EnumBattleConditionBeforeDamageType> Lines[] = {
      {NONE, ByViewpoint, NoCondition},
      {SUCCESS, Always, NoCondition},
      {FAIL, Never, Unsupported},
      {RATE, DrawByAmount, Chance},
      {SELF_MORE_THAN_HP, Is<IsHpAbove, Amount, Self>, Unsupported},
      {SELF_OVER_HP, Is<IsHpAtLeast, Amount, Self>, HpRate},
      {SELF_LESS_HP, Is<IsHpAtMost, Amount, Self>, HpRate},
      {SELF_LESS_THAN_HP, Is<IsHpBelow, Amount, Self>, Unsupported},
      {SELF_MORE_THAN_SP, Is<IsSpAbove, Amount, Self>, Unsupported},
      {SELF_OVER_SP, Is<IsSpAtLeast, Amount, Self>, Number},
      {SELF_LESS_SP, Is<IsSpAtMost, Amount, Self>, Number},
      {SELF_LESS_THAN_SP, Is<IsSpBelow, Amount, Self>, Unsupported},
      {TARGET_ALL_ANOMALY, Is<HasAnyAnomaly, Other>, KeyAlone},
      {TARGET_ANOMALY, Is<HasAnomaly, Operand, Other>, Anomaly},
      {SELF_ALL_ANOMALY, Is<HasAnyAnomaly, Self>, KeyAlone},
      {SELF_ANOMALY, Is<HasAnomaly, Operand, Self>, Anomaly},
      {BATTLE_TURN_ODD, Is<IsTurnOdd, Self>, KeyAlone},
      {BATTLE_TURN_EVEN, Is<IsTurnEven, Self>, KeyAlone},
      {BATTLE_TURN_WITHIN, Is<IsTurnAtMost, Amount, Self>, Number},
      {BATTLE_TURN_AFTER, Is<IsTurnAfter, Amount, Self>, Number},
      {SKILL_ATTRIBUTE, EitherWay<OfAttribute>, Attribute},
      {SKILL_TYPE, EitherWay<OfType>, SkillType},
      {SKILL_CATEGORY, EitherWay<OfCategory>, Category},
      {SKILL_RANGE, EitherWay<OfRange>, Range},
      {SKILL_WEAK, EitherWay<Is<HitsWeakness, Self, Other>>, KeyAlone},
      {SKILL_ATTRIBUTE_CATEGORY, EitherWay<OfAttributeAndCategory>, AttributeAndCategory},
      {SKILL_ATTRIBUTE_ATK, OfAttribute, Attribute},
      {SKILL_ATTRIBUTE_DEF, Received<OfAttribute>, Attribute},
      {SKILL_TYPE_ATK, OfType, SkillType},
      {SKILL_TYPE_DEF, Received<OfType>, SkillType},
      {SKILL_CATEGORY_ATK, OfCategory, Category},
      {SKILL_CATEGORY_DEF, Received<OfCategory>, Category},
      {SKILL_RANGE_ATK, OfRange, Range},
      {SKILL_RANGE_DEF, Received<OfRange>, Range},
      {SKILL_ATTRIBUTE_CATEGORY_ATK, OfAttributeAndCategory, AttributeAndCategory},
      {SKILL_ATTRIBUTE_CATEGORY_DEF, Received<OfAttributeAndCategory>, AttributeAndCategory},
      {SELF_FIRST_ACTION_UNIT, Is<ActsFirst, Self>, KeyAlone},
      {SKILL_COVER_ATK, Is<HasCoverSkill, Self>, KeyAlone},
      {TARGET_RANK_DOWN, Is<HasRankDown, Operand, Other>, Parameter},
      {SELF_LAST_ACTION_UNIT, Is<ActsLast, Self>, KeyAlone},
      {SKILL_TARGET, OfSkillTarget, SkillTarget},
      {SELF_ALL_ANOMALY_OTHER_MARKING, Is<HasAnomalyButMarking, Self>, Unsupported},
      {SELF_NOT_ALL_ANOMALY_OTHER_MARKING, IsNot<HasAnomalyButMarking, Self>, Unsupported},
      {SKILL_TARGET_DEF, FromOpponent<OfSkillTarget>, SkillTarget},
      {SELF_ROLE_TYPE_RIDER, Is<IsRiderOfRole, Operand, Self>, Role},
      {SELF_ROLE_TYPE_TAVRN, Is<IsTavrinOfRole, Operand, Self>, Role},
  };
};
static_assert(HasEveryKindInOrder(BeforeDamageConditionKinds::Lines));

}  // namespace

const ConditionLine<EnumBattleConditionType>& ConditionLineOf(EnumBattleConditionType kind) {
  return LineOfKind(ConditionKinds::Lines, kind, ConditionKinds::FAIL);
}

const ConditionLine<EnumBattleConditionBeforeDamageType>& ConditionLineOf(EnumBattleConditionBeforeDamageType kind) {
  return LineOfKind(BeforeDamageConditionKinds::Lines, kind, BeforeDamageConditionKinds::FAIL);
}

}  // namespace velden
