// The effects of active skills in words: their lines in descriptions, and what the message window says about them.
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
String WarnOfMissingText(Kind kind) {
  Log::Warning("未対応のバトル効果のメッセージが参照されました。至急PGに報告してください。\n");
  Log::Warning(Format("EnumBattleEffect: ({0})\n", NameOrNumber(kind)));
  return "";
}

// What a text is about. A description needs the target, an announcement the name and the acting unit.
struct ActiveTopic {
  const ActiveEffect& effect;
  EnumBattleActiveSkillEffectTarget target{};
  String unitName;
  const BaseBattleUnit* actingUnit = nullptr;
};

// The words that fill a message's placeholders, and the messages that they fill.
struct ActiveWording : SkillEffects {
  using Topic = const ActiveTopic&;
  using Text = String (*)(Topic);
  using enum VALUE_TEXT_TYPE;

  static String To(Topic topic) { return TargetText(TARGET_TEXT_TYPE::TO, topic.target); }
  static String Of(Topic topic) { return TargetText(TARGET_TEXT_TYPE::OF, topic.target); }
  static String Whom(Topic topic) { return TargetText(TARGET_TEXT_TYPE::WHOM, topic.target); }
  static String Number(Topic topic) { return ValueText(NUMBER, topic.effect.Value); }
  static String Percent(Topic topic) { return ValueText(PERCENT, topic.effect.Value); }
  static String HealSize(Topic topic) { return ValueText(HEAL_SIZE, topic.effect.Value); }
  static String SubjectNumber(Topic topic) { return ValueText(NUMBER, topic.effect.Subject); }
  static String SubjectPercent(Topic topic) { return ValueText(PERCENT, topic.effect.Subject); }
  template <class E>
  static String SubjectName(Topic topic) {
    return Utility::GetEnumDescription(static_cast<E>(topic.effect.Subject));
  }
  static constexpr Text Ailment = SubjectName<EnumBattleAnomaly>, Attribute = SubjectName<EnumAttribute>,
                        Parameter = SubjectName<EnumParameterType>, Range = SubjectName<EnumBattleSkillRange>,
                        SkillType = SubjectName<EnumBattleSkillType>;

  template <Text... words>
  static String Describe(Topic topic) {
    return Message::Get(MessageSheet::INFO_ACTIVE_EFC, topic.effect.Kind, words(topic)...);
  }
  static String DescribeHealOfAttribute(Topic topic) {
    if (topic.target != EnumBattleActiveSkillEffectTarget::SELF) return Describe<Of, Attribute, HealSize>(topic);
    String key = Format("SELF_{0}", NameOf(topic.effect.Kind));
    return Message::Get(MessageSheet::BATTLE_SYS, key, Attribute(topic), HealSize(topic));
  }

  template <Text... words>
  static String Announce(Topic topic) {
    return Message::Get(MessageSheet::BATTLE_ACTIVE_EFC, topic.effect.Kind, topic.unitName, words(topic)...);
  }
  static String AnnounceEvent(Topic topic) {
    using Key = ActiveEffectEventText;
    auto key = static_cast<std::int32_t>(topic.effect.Value);
    if (!Utility::IsMemberOf<Key>(key)) return "";
    return Message::Get(MessageSheet::BATTLE_ACTIVE_EFC_TEXT_EVENT, static_cast<Key>(key), NameOfActor(topic));
  }
  static String NameOfActor(Topic topic) {
    const BaseBattleUnit& unit = *topic.actingUnit;
    if (!unit.ChosenSkill) return topic.unitName;
    auto category = BattleActiveSkillBase::SkillCategoryOf(unit.ChosenSkill->ActiveSkillType);
    if (category == ACTIVE_SKILL_CATEGORY::MONSTER) return InSideColor(unit, PlainText(unit.TavrinName));
    return category == ACTIVE_SKILL_CATEGORY::RIDER ? InSideColor(unit, unit.RiderName) : topic.unitName;
  }
  static String Silent(Topic) { return ""; }
  static String Unsupported(Topic topic) { return WarnOfMissingText(topic.effect.Kind); }
};

struct ActiveTextLine {
  EnumBattleEffectActiveSkillEffect kind;
  ActiveWording::Text description, announcement;
  GuardText guarded{};  // if the target is protected
};

struct ActiveTexts : ActiveWording {
  using enum EnumBattleEffectActiveSkillEffect;
  using Guarded = GuardText;
  static constexpr ActiveTextLine Lines[] = {
      {NONE, Unsupported, Unsupported},
      {DAMAGE_DOWN, Describe<To, Percent>, Announce<>},
      {WINCE_GRANT, Describe<To>, Unsupported, Guarded::WINCE_INVALID},
      {CHARM_GRANT, Describe<To>, Unsupported, Guarded::CHARM_INVALID},
      {HP_RECOVER, Describe<Of, HealSize>, Silent},
      {SP_RECOVER, Describe<Of, Number>, Silent},
      {ANOMALY_GRANT, Describe<To, Ailment>, Unsupported, Guarded::ANOMALY_INVALID},
      {ALL_ANOMALY_RECOVER, Describe<Of>, Silent},
      {ANOMALY_RECOVER, Describe<Of, Ailment>, Silent},
      {RANK_UP, Describe<Of, Parameter, Number>, Announce<Parameter>},
      {RANK_DOWN, Describe<Of, Parameter, Number>, Announce<Parameter>, Guarded::RANK_DOWN_INVALID},
      {RESET_RANK_UP, Describe<Of>, Announce<>},
      {RESET_RANK_DOWN, Describe<Of>, Announce<>},
      {ALWAYS_HIT_GRANT, Describe<To>, Announce<>},
      {COVER_GRANT, Describe<Whom>, Announce<>},
      {CAN_NOT_USE_SKILL_TYPE_GRANT, Describe<Of, SkillType>, Announce<SkillType>},
      {RESURRECTION, Describe<Whom, Percent>, Silent},
      {WINCE_INVALID, Describe<Of>, Announce<>},
      {CHARM_INVALID, Describe<Of>, Announce<>},
      {HP_RECOVER_BASED_ON_ATK_DAMAGE, Unsupported, Unsupported},
      {BEFORE_ACTION_HP_RATE_RECOVERY_GRANT, Describe<To, Percent>, Announce<>},
      {FIXED_DAMAGE, Describe<To, Number>, Silent},
      {AVOID_GRANT, Describe<To, Percent>, Announce<>},
      {PROVOKE_GRANT, Unsupported, Unsupported},
      {POWER_CHARGE_GRANT, Describe<To, Percent>, Announce<>},
      {RANGE_DAMAGE_CUT, Describe<To, Range>, Announce<>},
      {RANK_DOWN_INVALID_GRANT, Describe<To>, Announce<>},
      {CAN_NOT_USE_SKILL_RANGE_GRANT, Describe<Of, Range>, Announce<Range>},
      {SP_FIXED_DECREASE, Describe<Of, Number>, Silent},
      {RATE_DAMAGE, Describe<To, Percent>, Silent},
      {ANOMALY_INVALID_GRANT, Describe<Whom, Ailment>, Announce<Ailment>},
      {BEFORE_ACTION_DAMAGE_OVER_TIME_GRANT, Describe<To, Number, Attribute>, Announce<Attribute>},
      {MSG_DISP_SELF, Unsupported, AnnounceEvent},
      {RANGE_ATTACK_REFLECT, Describe<To, Range, Number>, Announce<Range>},
      {ANOMALY_TARGET_DAMAGE_UP_GRANT, Describe<To, Ailment, Percent>, Announce<Ailment>},
      {EXPLOSIVE_ROCK, Describe<To>, Silent},
      {REMOVE_ALL_BUF_DEBUF, Describe<Of>, Announce<>},
      {FREE_DETAIL_TEXT, Unsupported, Silent},
      {RUN_AWAY, Describe<To>, Announce<>},
      {ATTRIBUTE_DAMAGE_CUT, Describe<To, Percent, Attribute>, Announce<>},
      {ALL_ANOMALY_INVALID_GRANT, Describe<Of>, Announce<>},
      {ADD_STUN_VALUE, Describe<To, Number>, Announce<>, Guarded::STUN_INVALID},
      {EXHAUSTION_GRANT, Describe<To>, Unsupported, Guarded::EXHAUSTION_INVALID},
      {ATTRIBUTE_RANK_UP, Describe<Of, Attribute, Number>, Announce<Attribute>},
      {ATTRIBUTE_RANK_DOWN, Describe<Of, Attribute, Number>, Announce<Attribute>, Guarded::RANK_DOWN_INVALID},
      {ADD_SKILL_POWER, Describe<Number, SubjectNumber>, Silent},
      {ATTRIBUTE_ATTACK_RANK_UP, Describe<Of, Attribute, Number>, Announce<Attribute>},
      {HP_RECOVER_OF_RIDER_WITH_ATTRIBUTE_ATTACK, DescribeHealOfAttribute, Silent},
      {HP_RECOVER_OF_TAVRIN_WITH_ATTRIBUTE_ATTACK, DescribeHealOfAttribute, Silent},
      {RESURRECTION_AND_SP_RECOVER, Describe<Whom, SubjectPercent, Number>, Unsupported},
      {RESURRECTION_AND_ATTACK_RANK_UP, Describe<Whom, SubjectPercent, Number>, Unsupported},
      {RESURRECTION_AND_DEFENSE_RANK_UP, Describe<Whom, SubjectPercent, Number>, Unsupported},
      {RESURRECTION_AND_INTELLIGENCE_RANK_UP, Describe<Whom, SubjectPercent, Number>, Unsupported},
      {RESURRECTION_AND_SPEED_RANK_UP, Describe<Whom, SubjectPercent, Number>, Unsupported},
      {RESURRECTION_AND_HIT_RANK_UP, Describe<Whom, SubjectPercent, Number>, Unsupported},
  };
};
static_assert(HasEveryKindInOrder(ActiveTexts::Lines));

BattleAnnouncement IneffectiveKeyOf(EnumBattleAnomaly anomaly) {
  using Ailment = EnumBattleAnomaly;
  using enum BattleAnnouncement;
  constexpr std::pair<Ailment, BattleAnnouncement> Keys[] = {
      {Ailment::POISON, SKILL_INEFFECT_POISON},   {Ailment::BURN, SKILL_INEFFECT_BURN},
      {Ailment::LACERATION, SKILL_INEFFECT_BURN}, {Ailment::PARALYSIS, SKILL_INEFFECT_PARALYSIS},
      {Ailment::SLEEP, SKILL_INEFFECT_SLEEP},     {Ailment::FLASH, SKILL_INEFFECT_FLASH},
      {Ailment::MARKING, SKILL_INEFFECT_MARKING}};
  for (auto [ailment, key] : Keys)
    if (ailment == anomaly) return key;
  return SKILL_INEFFECT_ANOMALY;
}

}  // namespace

String ActiveEffect::DescriptionLine(EnumBattleActiveSkillEffectTarget shownTarget) const {
  String release = EndConditionSet ? EndConditionSet->DescribeEnd() : "";
  return EffectText(shownTarget) + release + "\n";
}

String ActiveEffect::EffectText(EnumBattleActiveSkillEffectTarget shownTarget) const {
  return LineOfKind(ActiveTexts::Lines, Kind).description({.effect = *this, .target = shownTarget});
}

String ActiveEffect::FreeText() const {
  using Key = ActiveEffectFreeText;
  if (Kind != EnumBattleEffectActiveSkillEffect::FREE_DETAIL_TEXT) return WarnOfMissingText(Kind);
  auto key = static_cast<Key>(Value);
  if (key == Key::MAX || !Utility::IsMemberOf<Key>(static_cast<std::int32_t>(key))) return "";
  return Message::Get(MessageSheet::INFO_ACTIVE_EFC_FREE_TEXT, key) + "\n";
}

String ActiveEffect::AnnouncementText(const String& unitName, const BaseBattleUnit& actingUnit,
                                      bool tellsAilmentsToo) const {
  if (WhenShown() == When::WITH_AILMENTS && !tellsAilmentsToo) return "";
  return LineOfKind(ActiveTexts::Lines, Kind)
      .announcement({.effect = *this, .unitName = unitName, .actingUnit = &actingUnit});
}

String ActiveEffect::IneffectiveText(const String& unitName) const {
  if (Kind != EnumBattleEffectActiveSkillEffect::ANOMALY_GRANT) return GeneralIneffectiveText(unitName);
  auto anomaly = static_cast<EnumBattleAnomaly>(Subject);
  return Message::Get(MessageSheet::BATTLE_ANNOUNCE, IneffectiveKeyOf(anomaly), unitName,
                      Utility::GetEnumDescription(anomaly));
}

String ActiveEffect::GeneralIneffectiveText(const String& unitName) {
  return Message::Get(MessageSheet::BATTLE_ANNOUNCE, BattleAnnouncement::SKILL_INEFFECT, unitName);
}

String ActiveEffect::GuardedText() const {
  GuardText key = LineOfKind(ActiveTexts::Lines, Kind).guarded;
  if (key == GuardText::NONE)
    Log::Warning(
        Format("バトル効果に対応する無効効果の指定がありません。\nActiveSkillEffect : {0}", NameOrNumber(Kind)));
  return Message::Get(MessageSheet::BATTLE_GURD, key);
}

String ActiveEffect::NoNewRockText() {
  return Message::Get(MessageSheet::BATTLE_ANNOUNCE, BattleAnnouncement::SKILL_INEFFECT_EXPLOSIVE_ROCK);
}

String ActiveEffectBeforeDamage::DescriptionLine() const { return EffectText() + "\n"; }

// Of the four texts, only those of DAMAGE_UP and ORE_ROCK_SLEEP_GRANT contain the rate.
String ActiveEffectBeforeDamage::EffectText() const {
  using enum EnumBattleEffectBeforeDamageActiveSkillEffect;
  if (Kind <= NONE || Kind >= MAX) return WarnOfMissingText(Kind);
  String rate = SkillEffects::ValueText(SkillEffects::VALUE_TEXT_TYPE::PERCENT, Value);
  return Message::Get(MessageSheet::INFO_BEFORE_DAMAGE_ACTIVE_SKIL_EFC, Kind, rate);
}

}  // namespace velden
