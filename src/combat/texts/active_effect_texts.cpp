// The effects of active skills in words: their lines in descriptions, and what the message window says of them.
#include "basics/utility.h"
#include "combat/skills/active_effect.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/effects/effect_call.h"
#include "combat/skills/effects/skill_effects.h"
#include "combat/texts/unit_names.h"
#include "combat/units/battle_unit.h"
#include "engine/ui/player_text.h"
#include "frame/resources/message.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

template <class Kind>
String NoActiveText(Kind kind) {
  Log::Warning("未対応のバトル効果のメッセージが参照されました。至急PGに報告してください。\n");
  Log::Warning(Format("EnumBattleEffect: ({0})\n", NameOrNumber(kind)));
  return "";
}

// What a text is about. A description has the target, an announcement the name and the acting unit.
struct ActiveTopic {
  const BattleActiveSkillEffectPackage& package;
  EnumBattleActiveSkillEffectTarget target{};
  String unitName;
  const BaseBattleUnit* unit = nullptr;
};

// The words that fill a message's placeholders, and the messages that they fill.
struct ActiveWording : SkillEffects {
  using Topic = const ActiveTopic&;
  using Text = String (*)(Topic);
  using enum VALUE_TEXT_TYPE;

  static String To(Topic topic) { return TargetText(TARGET_TEXT_TYPE::TO, topic.target); }
  static String Of(Topic topic) { return TargetText(TARGET_TEXT_TYPE::OF, topic.target); }
  static String Whom(Topic topic) { return TargetText(TARGET_TEXT_TYPE::WHOM, topic.target); }
  static String Number(Topic topic) { return ValueText(TYPE_NUMBER, topic.package.Value); }
  static String Percent(Topic topic) { return ValueText(TYPE_PERCENT, topic.package.Value); }
  static String HealSize(Topic topic) { return ValueText(TYPE_SKILL_HP_RECOVER, topic.package.Value); }
  static String SelectNumber(Topic topic) { return ValueText(TYPE_NUMBER, topic.package.EffectSelectType); }
  static String SelectPercent(Topic topic) { return ValueText(TYPE_PERCENT, topic.package.EffectSelectType); }
  template <class E>
  static String Selected(Topic topic) {
    return Utility::GetEnumDescription(static_cast<E>(topic.package.EffectSelectType));
  }
  static constexpr Text Ailment = Selected<EnumBattleAnomaly>, Attribute = Selected<EnumAttribute>,
                        Parameter = Selected<EnumParameterType>, Range = Selected<EnumBattleSkillRange>,
                        SkillType = Selected<EnumBattleSkillType>;

  template <Text... words>
  static String Info(Topic topic) {
    return Message::Get(Message::SHEET::INFO_ACTIVE_EFC, topic.package.ActiveSkillEffect, words(topic)...);
  }
  static String HealOfAttributeInfo(Topic topic) {
    if (topic.target != EnumBattleActiveSkillEffectTarget::SELF) return Info<Of, Attribute, HealSize>(topic);
    String key = Format("SELF_{0}", NameOf(topic.package.ActiveSkillEffect));
    return Message::Get(Message::SHEET::BATTLE_SYS, key, Attribute(topic), HealSize(topic));
  }

  template <Text... words>
  static String Announce(Topic topic) {
    return Message::Get(Message::SHEET::BATTLE_ACTIVE_EFC, topic.package.ActiveSkillEffect, topic.unitName,
                        words(topic)...);
  }
  static String AnnounceEvent(Topic topic) {
    using Key = Message::BATTLE_ACTIVE_EFC_TEXT_EVENT_MSG;
    auto key = static_cast<std::int32_t>(topic.package.Value);
    if (!Utility::IsMemberOf<Key>(key)) return "";
    return Message::Get(Message::SHEET::BATTLE_ACTIVE_EFC_TEXT_EVENT, static_cast<Key>(key), NameOfActor(topic));
  }
  static String NameOfActor(Topic topic) {
    const BaseBattleUnit& unit = *topic.unit;
    if (!unit.ChosenSkill) return topic.unitName;
    auto category = BattleActiveSkillBase::SkillCategoryOf(unit.ChosenSkill->ActiveSkillType);
    if (category == ACTIVE_SKILL_CATEGORY::MONSTER) return InSideColor(unit, PlainText(unit.TavrinName));
    return category == ACTIVE_SKILL_CATEGORY::RIDER ? InSideColor(unit, unit.RiderName) : topic.unitName;
  }
  static String Silent(Topic) { return ""; }
  static String NoText(Topic topic) { return NoActiveText(topic.package.ActiveSkillEffect); }
};

struct ActiveTextLine {
  EnumBattleEffectActiveSkillEffect kind;
  ActiveWording::Text info, announcement;
  Message::BATTLE_GURD_MSG guarded{};  // where the target is protected
};

struct ActiveTexts : ActiveWording {
  using enum EnumBattleEffectActiveSkillEffect;
  using Guarded = Message::BATTLE_GURD_MSG;
  static constexpr ActiveTextLine Lines[] = {
      {NONE, NoText, NoText},
      {DAMAGE_DOWN, Info<To, Percent>, Announce<>},
      {WINCE_GRANT, Info<To>, NoText, Guarded::WINCE_INVALID},
      {CHARM_GRANT, Info<To>, NoText, Guarded::CHARM_INVALID},
      {HP_RECOVER, Info<Of, HealSize>, Silent},
      {SP_RECOVER, Info<Of, Number>, Silent},
      {ANOMALY_GRANT, Info<To, Ailment>, NoText, Guarded::ANOMALY_INVALID},
      {ALL_ANOMALY_RECOVER, Info<Of>, Silent},
      {ANOMALY_RECOVER, Info<Of, Ailment>, Silent},
      {RANK_UP, Info<Of, Parameter, Number>, Announce<Parameter>},
      {RANK_DOWN, Info<Of, Parameter, Number>, Announce<Parameter>, Guarded::RANK_DOWN_INVALID},
      {RESET_RANK_UP, Info<Of>, Announce<>},
      {RESET_RANK_DOWN, Info<Of>, Announce<>},
      {ALWAYS_HIT_GRANT, Info<To>, Announce<>},
      {COVER_GRANT, Info<Whom>, Announce<>},
      {CAN_NOT_USE_SKILL_TYPE_GRANT, Info<Of, SkillType>, Announce<SkillType>},
      {RESURRECTION, Info<Whom, Percent>, Silent},
      {WINCE_INVALID, Info<Of>, Announce<>},
      {CHARM_INVALID, Info<Of>, Announce<>},
      {HP_RECOVER_BASED_ON_ATK_DAMAGE, NoText, NoText},
      {BEFORE_ACTION_HP_RATE_RECOVERY_GRANT, Info<To, Percent>, Announce<>},
      {FIXED_DAMAGE, Info<To, Number>, Silent},
      {AVOID_GRANT, Info<To, Percent>, Announce<>},
      {PROVOKE_GRANT, NoText, NoText},
      {POWER_CHARGE_GRANT, Info<To, Percent>, Announce<>},
      {RANGE_DAMAGE_CUT, Info<To, Range>, Announce<>},
      {RANK_DOWN_INVALID_GRANT, Info<To>, Announce<>},
      {CAN_NOT_USE_SKILL_RANGE_GRANT, Info<Of, Range>, Announce<Range>},
      {SP_FIXED_DECREASE, Info<Of, Number>, Silent},
      {RATE_DAMAGE, Info<To, Percent>, Silent},
      {ANOMALY_INVALID_GRANT, Info<Whom, Ailment>, Announce<Ailment>},
      {BEFORE_ACTION_DAMAGE_OVER_TIME_GRANT, Info<To, Number, Attribute>, Announce<Attribute>},
      {MSG_DISP_SELF, NoText, AnnounceEvent},
      {RANGE_ATTACK_REFLECT, Info<To, Range, Number>, Announce<Range>},
      {ANOMALY_TARGET_DAMAGE_UP_GRANT, Info<To, Ailment, Percent>, Announce<Ailment>},
      {EXPLOSIVE_ROCK, Info<To>, Silent},
      {REMOVE_ALL_BUF_DEBUF, Info<Of>, Announce<>},
      {FREE_DETAIL_TEXT, NoText, Silent},
      {RUN_AWAY, Info<To>, Announce<>},
      {ATTRIBUTE_DAMAGE_CUT, Info<To, Percent, Attribute>, Announce<>},
      {ALL_ANOMALY_INVALID_GRANT, Info<Of>, Announce<>},
      {ADD_STUN_VALUE, Info<To, Number>, Announce<>, Guarded::STUN_INVALID},
      {EXHAUSTION_GRANT, Info<To>, NoText, Guarded::EXHAUSTION_INVALID},
      {ATTRIBUTE_RANK_UP, Info<Of, Attribute, Number>, Announce<Attribute>},
      {ATTRIBUTE_RANK_DOWN, Info<Of, Attribute, Number>, Announce<Attribute>, Guarded::RANK_DOWN_INVALID},
      {ADD_SKILL_POWER, Info<Number, SelectNumber>, Silent},
      {ATTRIBUTE_ATTACK_RANK_UP, Info<Of, Attribute, Number>, Announce<Attribute>},
      {HP_RECOVER_OF_RIDER_WITH_ATTRIBUTE_ATTACK, HealOfAttributeInfo, Silent},
      {HP_RECOVER_OF_TAVRIN_WITH_ATTRIBUTE_ATTACK, HealOfAttributeInfo, Silent},
      {RESURRECTION_AND_SP_RECOVER, Info<Whom, SelectPercent, Number>, NoText},
      {RESURRECTION_AND_ATTACK_RANK_UP, Info<Whom, SelectPercent, Number>, NoText},
      {RESURRECTION_AND_DEFENSE_RANK_UP, Info<Whom, SelectPercent, Number>, NoText},
      {RESURRECTION_AND_INTELLIGENCE_RANK_UP, Info<Whom, SelectPercent, Number>, NoText},
      {RESURRECTION_AND_SPEED_RANK_UP, Info<Whom, SelectPercent, Number>, NoText},
      {RESURRECTION_AND_HIT_RANK_UP, Info<Whom, SelectPercent, Number>, NoText},
  };
};
static_assert(HasEveryKindInOrder(ActiveTexts::Lines));

Message::BATTLE_ANNOUNCE_MSG IneffectKeyOf(EnumBattleAnomaly anomaly) {
  using Ailment = EnumBattleAnomaly;
  using enum Message::BATTLE_ANNOUNCE_MSG;
  constexpr std::pair<Ailment, Message::BATTLE_ANNOUNCE_MSG> Keys[] = {
      {Ailment::POISON, SKILL_INEFFECT_POISON},   {Ailment::BURN, SKILL_INEFFECT_BURN},
      {Ailment::LACERATION, SKILL_INEFFECT_BURN}, {Ailment::PARALYSIS, SKILL_INEFFECT_PARALYSIS},
      {Ailment::SLEEP, SKILL_INEFFECT_SLEEP},     {Ailment::FLASH, SKILL_INEFFECT_FLASH},
      {Ailment::MARKING, SKILL_INEFFECT_MARKING}};
  for (auto [ailment, key] : Keys)
    if (ailment == anomaly) return key;
  return SKILL_INEFFECT_ANOMALY;
}

}  // namespace

String BattleActiveSkillEffectPackage::DescriptionLine(EnumBattleActiveSkillEffectTarget shownTarget) const {
  String release = ReleaseConditionSet ? ReleaseConditionSet->DescribeRelease() : "";
  return EffectText(shownTarget) + release + "\n";
}

String BattleActiveSkillEffectPackage::EffectText(EnumBattleActiveSkillEffectTarget shownTarget) const {
  return LineOfKind(ActiveTexts::Lines, ActiveSkillEffect).info({.package = *this, .target = shownTarget});
}

String BattleActiveSkillEffectPackage::FreeText() const {
  using Key = Message::INFO_ACTIVE_EFC_FREE_TEXT_MSG;
  if (ActiveSkillEffect != EnumBattleEffectActiveSkillEffect::FREE_DETAIL_TEXT) return NoActiveText(ActiveSkillEffect);
  auto key = static_cast<Key>(Value);
  if (key == Key::MAX || !Utility::IsMemberOf<Key>(static_cast<std::int32_t>(key))) return "";
  return Message::Get(Message::SHEET::INFO_ACTIVE_EFC_FREE_TEXT, key) + "\n";
}

String BattleActiveSkillEffectPackage::AnnouncementText(const String& unitName, const BaseBattleUnit& unit,
                                                        bool isToldAnyway) const {
  if (GetEventType() == EVENT_TYPE::BEFORE_ANOMALY && !isToldAnyway) return "";
  return LineOfKind(ActiveTexts::Lines, ActiveSkillEffect)
      .announcement({.package = *this, .unitName = unitName, .unit = &unit});
}

String BattleActiveSkillEffectPackage::IneffectiveText(const String& unitName) const {
  if (ActiveSkillEffect != EnumBattleEffectActiveSkillEffect::ANOMALY_GRANT) return NoEffectText(unitName);
  auto anomaly = static_cast<EnumBattleAnomaly>(EffectSelectType);
  return Message::Get(Message::SHEET::BATTLE_ANNOUNCE, IneffectKeyOf(anomaly), unitName,
                      Utility::GetEnumDescription(anomaly));
}

String BattleActiveSkillEffectPackage::NoEffectText(const String& unitName) {
  return Message::Get(Message::SHEET::BATTLE_ANNOUNCE, Message::BATTLE_ANNOUNCE_MSG::SKILL_INEFFECT, unitName);
}

String BattleActiveSkillEffectPackage::GuardedText() const {
  Message::BATTLE_GURD_MSG key = LineOfKind(ActiveTexts::Lines, ActiveSkillEffect).guarded;
  if (key == Message::BATTLE_GURD_MSG::NONE)
    Log::Warning(Format("バトル効果に対応する無効効果の指定がありません。\nActiveSkillEffect : {0}",
                        NameOrNumber(ActiveSkillEffect)));
  return Message::Get(Message::SHEET::BATTLE_GURD, key);
}

String BattleActiveSkillEffectPackage::NoNewRockText() {
  return Message::Get(Message::SHEET::BATTLE_ANNOUNCE, Message::BATTLE_ANNOUNCE_MSG::SKILL_INEFFECT_EXPLOSIVE_ROCK);
}

String BattleActiveSkillEffectBeforeDamagePackage::DescriptionLine() const { return EffectText() + "\n"; }

// Of the four texts, those of DAMAGE_UP and ORE_ROCK_SLEEP_GRANT tell the rate.
String BattleActiveSkillEffectBeforeDamagePackage::EffectText() const {
  using enum EnumBattleEffectBeforeDamageActiveSkillEffect;
  if (ActiveSkillEffect <= NONE || ActiveSkillEffect >= MAX) return NoActiveText(ActiveSkillEffect);
  String rate = SkillEffects::ValueText(SkillEffects::VALUE_TEXT_TYPE::TYPE_PERCENT, Value);
  return Message::Get(Message::SHEET::INFO_BEFORE_DAMAGE_ACTIVE_SKIL_EFC, ActiveSkillEffect, rate);
}

}  // namespace velden
