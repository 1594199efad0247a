// Conditions in words, for the descriptions of skills.
#include "combat/core/battle_common.h"
#include "combat/skills/condition_kinds.h"
#include "combat/texts/kind_names.h"
#include "engine/objects/log.h"
#include "frame/resources/message.h"
#include "master/enums/characters.h"
#include "master/enums/skills.h"

namespace velden {
namespace {

template <class E>
String TextOfMember(std::uint32_t value) {
  return DisplayText(static_cast<E>(value));
}

template <class Condition>
String ConditionText(MessageSheet sheet, const Condition& condition, bool omitsNone, bool shortensChance) {
  auto text = [&](const auto&... arguments) { return Message::Get(sheet, condition.ConditionType, arguments...); };
  constexpr auto Percent = BattleCondition::WholePercentText;
  switch (ConditionLineOf(condition.ConditionType).words) {
    using enum ConditionWords;
    case NoCondition:
      return omitsNone ? String("") : Message::Get(MessageSheet::COMMON, CommonText::NOTHING);
    case KeyAlone:
      return text();
    case Chance: {
      String chance = BattleCondition::ChanceText(condition.Amount);
      return shortensChance ? chance : text(chance);
    }
    case HpRate:
      if (condition.Amount != BattleCommon::WholeAmount) return text(Percent(condition.Amount));
      return Message::Get(MessageSheet::BATTLE_SYS, BattleSystemText::CONDITION_SELF_HP_MAX);
    case HpRange:
      return text(Percent(condition.Operand), Percent(condition.SecondOperand));
    case Number:
      return text(condition.Amount);
    case TurnRange:
      return text(condition.Operand, condition.SecondOperand);
    case Anomaly:
      return text(TextOfMember<EnumBattleAnomaly>(condition.Operand));
    case Attribute:
      return text(TextOfMember<EnumAttribute>(condition.Operand));
    case AttributeAndCategory:
      return text(TextOfMember<EnumAttribute>(condition.Operand),
                  TextOfMember<ACTIVE_SKILL_CATEGORY>(condition.SecondOperand));
    case Category:
      return text(TextOfMember<ACTIVE_SKILL_CATEGORY>(condition.Operand));
    case Parameter:
      return text(TextOfMember<EnumParameterType>(condition.Operand));
    case Range:
      return text(TextOfMember<EnumBattleSkillRange>(condition.Operand));
    case Role:
      return text(TextOfMember<EnumRoleType>(condition.Operand));
    case SkillTarget:
      return text(TextOfMember<EnumBattleSkillTarget>(condition.Operand));
    case SkillType:
      return text(TextOfMember<EnumBattleSkillType>(condition.Operand));
    case Unsupported:
      break;
  }
  Log::Warning("未対応の条件のメッセージが参照されました。至急PGに報告してください。\n");
  Log::Warning(Format("ConditionType: ({0})\n", condition.ConditionType));
  return "";
}

}  // namespace

String BattleCondition::ChanceText(std::uint32_t amount) { return WholePercentText(amount) + "%の確率で"; }

String BattleCondition::WholePercentText(std::uint32_t amount) {
  return Format("{0}", amount / BattleCommon::AmountPerPercent);
}

String BattleCondition::Describe(bool omitsNone, bool shortensChance) const {
  return ConditionText(MessageSheet::INFO_SKILL_CONDITION, *this, omitsNone, shortensChance);
}

String BattleCondition::DescribeEnd() const {
  return Message::Get(MessageSheet::INFO_RELEASE_CONDITION, ConditionType, Amount);
}

String BattleConditionBeforeDamage::Describe(bool omitsNone, bool shortensChance) const {
  return ConditionText(MessageSheet::INFO_SKILL_BEFORE_DAMAGE_CONDITION, *this, omitsNone, shortensChance);
}

String BattleConditionSet::Describe(bool omitsNone, bool shortensChance) const {
  if (Conditions.empty()) return Message::Get(MessageSheet::COMMON, CommonText::NOTHING);
  String text = "";
  for (const auto& condition : Conditions) text += condition.Describe(omitsNone, shortensChance);
  return text;
}

String BattleConditionSet::DescribeEnd() const {
  String text = "";
  for (const auto& condition : Conditions) text += condition.DescribeEnd();
  return text;
}

String BattleConditionBeforeDamageSet::Describe(bool omitsNone, bool shortensChance) const {
  String text = "";
  for (const auto& condition : Conditions) text += condition.Describe(omitsNone, shortensChance);
  return text;
}

}  // namespace velden
