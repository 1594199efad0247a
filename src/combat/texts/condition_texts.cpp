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

template <class Package>
String ConditionText(Message::SHEET sheet, const Package& package, bool isNoneBlank, bool isRateBlank) {
  auto text = [&](const auto&... arguments) { return Message::Get(sheet, package.ConditionType, arguments...); };
  constexpr auto Percent = BattleConditionPackage::WholePercentText;
  switch (ConditionLineOf(package.ConditionType).words) {
    using enum ConditionWords;
    case NoCondition:
      return isNoneBlank ? String("") : Message::Get(Message::SHEET::COMMON, Message::COMMON_MSG::NOTHING);
    case KeyAlone:
      return text();
    case Chance: {
      String chance = BattleConditionPackage::ChanceText(package.Amount);
      return isRateBlank ? chance : text(chance);
    }
    case HpRate:
      if (package.Amount != BattleCommon::WholeAmount) return text(Percent(package.Amount));
      return Message::Get(Message::SHEET::BATTLE_SYS, Message::BATTLE_SYS_MSG::CONDITION_SELF_HP_MAX);
    case HpRange:
      return text(Percent(package.Type), Percent(package.Type2));
    case Number:
      return text(package.Amount);
    case TurnRange:
      return text(package.Type, package.Type2);
    case Anomaly:
      return text(TextOfMember<EnumBattleAnomaly>(package.Type));
    case Attribute:
      return text(TextOfMember<EnumAttribute>(package.Type));
    case AttributeAndCategory:
      return text(TextOfMember<EnumAttribute>(package.Type), TextOfMember<ACTIVE_SKILL_CATEGORY>(package.Type2));
    case Category:
      return text(TextOfMember<ACTIVE_SKILL_CATEGORY>(package.Type));
    case Parameter:
      return text(TextOfMember<EnumParameterType>(package.Type));
    case Range:
      return text(TextOfMember<EnumBattleSkillRange>(package.Type));
    case Role:
      return text(TextOfMember<EnumRoleType>(package.Type));
    case SkillTarget:
      return text(TextOfMember<EnumBattleSkillTarget>(package.Type));
    case SkillType:
      return text(TextOfMember<EnumBattleSkillType>(package.Type));
    case Unsupported:
      break;
  }
  Log::Warning("未対応の条件のメッセージが参照されました。至急PGに報告してください。\n");
  Log::Warning(Format("ConditionType: ({0})\n", package.ConditionType));
  return "";
}

}  // namespace

String BattleConditionPackage::ChanceText(std::uint32_t amount) { return WholePercentText(amount) + "%の確率で"; }

String BattleConditionPackage::WholePercentText(std::uint32_t amount) {
  return Format("{0}", amount / BattleCommon::AmountPerPercent);
}

String BattleConditionPackage::Describe(bool isNoneBlank, bool isRateBlank) const {
  return ConditionText(Message::SHEET::INFO_SKILL_CONDITION, *this, isNoneBlank, isRateBlank);
}

String BattleConditionPackage::DescribeRelease() const {
  return Message::Get(Message::SHEET::INFO_RELEASE_CONDITION, ConditionType, Amount);
}

String BattleConditionBeforeDamagePackage::Describe(bool isNoneBlank, bool isRateBlank) const {
  return ConditionText(Message::SHEET::INFO_SKILL_BEFORE_DAMAGE_CONDITION, *this, isNoneBlank, isRateBlank);
}

String BattleConditionSet::Describe(bool isNoneBlank, bool isRateBlank) const {
  if (Packages.empty()) return Message::Get(Message::SHEET::COMMON, Message::COMMON_MSG::NOTHING);
  String text = "";
  for (const auto& package : Packages) text += package.Describe(isNoneBlank, isRateBlank);
  return text;
}

String BattleConditionSet::DescribeRelease() const {
  String text = "";
  for (const auto& package : Packages) text += package.DescribeRelease();
  return text;
}

String BattleConditionBeforeDamageSet::Describe(bool isNoneBlank, bool isRateBlank) const {
  String text = "";
  for (const auto& package : Packages) text += package.Describe(isNoneBlank, isRateBlank);
  return text;
}

}  // namespace velden
