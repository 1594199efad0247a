#include "combat/texts/battle_lines.h"

#include "combat/battle.h"
#include "combat/core/battle_common.h"
#include "combat/skills/active_effect.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/memory_stone.h"
#include "combat/skills/passive_skill.h"
#include "combat/texts/kind_names.h"
#include "combat/texts/unit_names.h"
#include "combat/units/individual_status.h"
#include "combat/units/unit_enemy.h"
#include "engine/objects/log.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

template <class... A>
String Announcement(BattleAnnouncement key, const A&... arguments) {
  return Message::Get(MessageSheet::BATTLE_ANNOUNCE, key, arguments...);
}

template <class Line>
String SharedNameOf(const Line& line) {
  return ColoredSharedName(line.actingUnit, line.units);
}

template <class Kind>
struct ChangeKeys {
  Kind kind;
  BattleAnnouncement begins, ends;
};
constexpr ChangeKeys<EnumBattleAnomaly> AnomalyKeys[] = {
    {EnumBattleAnomaly::POISON, BattleAnnouncement::AML_ACTIVE_POISON, BattleAnnouncement::AML_REMOVE_POISON},
    {EnumBattleAnomaly::BURN, BattleAnnouncement::AML_ACTIVE_BURN, BattleAnnouncement::AML_REMOVE_BURN},
    {EnumBattleAnomaly::LACERATION, BattleAnnouncement::AML_ACTIVE_BURN, BattleAnnouncement::AML_REMOVE_BURN},
    {EnumBattleAnomaly::BLAST, BattleAnnouncement::AML_ACTIVE_ANOMALY, BattleAnnouncement::AML_REMOVE_BURN},
    {EnumBattleAnomaly::PARALYSIS, BattleAnnouncement::AML_ACTIVE_PARALYSIS, BattleAnnouncement::AML_REMOVE_ANOMALY},
    {EnumBattleAnomaly::SLEEP, BattleAnnouncement::AML_ACTIVE_SLEEP, BattleAnnouncement::AML_REMOVE_SLEEP},
    {EnumBattleAnomaly::FLASH, BattleAnnouncement::AML_ACTIVE_FLASH, BattleAnnouncement::AML_REMOVE_BURN},
    {EnumBattleAnomaly::FROSTBITE, BattleAnnouncement::AML_ACTIVE_ANOMALY, BattleAnnouncement::AML_REMOVE_BURN},
    {EnumBattleAnomaly::SOAKING, BattleAnnouncement::AML_ACTIVE_ANOMALY, BattleAnnouncement::AML_REMOVE_BURN},
    {EnumBattleAnomaly::MARKING, BattleAnnouncement::AML_ACTIVE_MARKING, BattleAnnouncement::AML_REMOVE_MARKING},
};
constexpr ChangeKeys<UNIT_STATUS> QuasiAnomalyKeys[] = {
    {UNIT_STATUS::ST_WINCE, BattleAnnouncement::ACTIVE_WINCE, BattleAnnouncement::REMOVE_WINCE},
    {UNIT_STATUS::ST_CHARM, BattleAnnouncement::ACTIVE_CHARM, BattleAnnouncement::AML_REMOVE_ANOMALY},
    {UNIT_STATUS::ST_EXHAUSTION, BattleAnnouncement::ACTIVE_EXHAUSTION, BattleAnnouncement::REMOVE_EXHAUSTION},
    {UNIT_STATUS::ST_STUN, BattleAnnouncement::ACTIVE_STUN, BattleAnnouncement::REMOVE_WINCE},
};

// `nameForLog` is only called if the kind has no text.
template <class Table, class Kind, class Line>
String TextOfChange(const Table& table, Kind kind, const Line& line, const auto& nameForLog) {
  bool begins = line.change == CHANGE_TYPE::BEGINS;
  for (const auto& keys : table)
    if (keys.kind == kind) return Announcement(begins ? keys.begins : keys.ends, SharedNameOf(line), DisplayText(kind));
  Log::Warning(Format("{0}メッセージの指定がありません。 {1}", begins ? "発動" : "解除", nameForLog()));
  return "";
}

String TextOfRock(const cue::EffectLine& line) {
  using Rock = UnitEnemy::RockKind;
  const UnitEnemy* rock = line.units.IsEmpty() ? nullptr : AsEnemy(*line.units[0]);
  if (rock && rock->IsRock(Rock::POWDER_ROCK))
    return Message::Get(MessageSheet::BATTLE_ACTIVE_EFC, EnumBattleEffectActiveSkillEffect::EXPLOSIVE_ROCK,
                        SharedNameOf(line));
  return rock && rock->IsRock(Rock::ORE_ROCK) ? Announcement(BattleAnnouncement::EXPLOSIVE_ORE_ROCK, SharedNameOf(line))
                                              : String("");
}

}  // namespace

String TextOf(const cue::UnitLine& line) {
  if (line.skill)
    return Announcement(line.key, ColoredSkillOwnerName(*line.unit, line.skill->ActiveSkillType),
                        line.skill->DisplayName);
  if (line.unit) return Announcement(line.key, ColoredTagName(*line.unit));
  return Announcement(line.key, BattleCommon::Battle ? BattleCommon::Battle->memoryStone.DisplayName : String(""));
}

String TextOf(const cue::GroupLine& line) { return Announcement(line.key, SharedNameOf(line)); }

String TextOf(const cue::ChangeLine& line) {
  return Message::Get(MessageSheet::BATTLE_ACTIVE_EFC, line.key, SharedNameOf(line), DisplayText(line.parameter));
}

String TextOf(const cue::EffectLine& line) {
  using enum EnumBattleEffectActiveSkillEffect;
  const ActiveEffect& effect = *line.effect;
  auto kind = effect.Kind;
  auto isZombie = [](const BaseBattleUnit* unit) {
    return unit->SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::ZOMBIE);
  };
  switch (line.outcome) {
    case EFFECT_OUTCOME::HIT:
      if (kind == EXPLOSIVE_ROCK) return TextOfRock(line);
      return effect.AnnouncementText(SharedNameOf(line), *line.actingUnit,
                                     /*tellsAilmentsToo=*/kind == ADD_STUN_VALUE);
    case EFFECT_OUTCOME::INEFFECTIVE:
      if (std::ranges::any_of(line.units, isZombie)) return effect.GeneralIneffectiveText(SharedNameOf(line));
      if (kind == EXPLOSIVE_ROCK) return effect.NoNewRockText();
      return effect.IneffectiveText(SharedNameOf(line));
    case EFFECT_OUTCOME::IMMUNE:
      return effect.GuardedText();
    default:
      return "";
  }
}

String TextOf(const cue::AnomalyLine& line) {
  if (line.anomaly == EnumBattleAnomaly::SLEEP && line.change == CHANGE_TYPE::ENDS && line.isByDamage)
    return Announcement(BattleAnnouncement::AML_REMOVE_SLEEP_DMG, SharedNameOf(line));
  return TextOfChange(AnomalyKeys, line.anomaly, line, [&] { return "EnumBattleAnomaly:" + ToText(line.anomaly); });
}

String TextOf(const cue::QuasiAnomalyLine& line) {
  return TextOfChange(QuasiAnomalyKeys, line.status, line,
                      [&] { return Format("UNIT_STATUS:{0}", SlotOf(line.status)); });
}

String TextOf(const cue::AnomalyDamageLine& line) {
  return Announcement(line.damage < 1 ? BattleAnnouncement::SLIP_NONEDAMAGE : BattleAnnouncement::SLIP_DMG,
                      ColoredTagName(*line.unit), DisplayText(line.anomaly));
}

String TextOf(const cue::SlipDamageLine& line) {
  return Announcement(BattleAnnouncement::ATTR_SLIP_DAMAGE, SharedNameOf(line), GetAttributeName(line.attribute));
}

String TextOf(const cue::BlastLine& line) {
  if (!line.unit || !line.skill) return "";
  return Announcement(BattleAnnouncement::PASSIVE_BLAST_ATTACK, ColoredTagName(*line.unit), line.skill->DisplayName);
}

String TextOf(const cue::FormLine& line) {
  return Announcement(
      line.change == CHANGE_TYPE::BEGINS ? BattleAnnouncement::ST_CHANGE_ON : BattleAnnouncement::ST_CHANGE_OFF,
      ColoredTavrinName(*line.unit), line.formName);
}

String TextOf(const cue::CannotAct& line) {
  using enum BattleAnnouncement;
  constexpr std::array ByReason{NOACT_PARAPYSIS, NOACT_SLEEP, NOACT_WINCE, NOACT_CHARM, NOACT_EXHAUSTION, NOACT_STUN};
  if (line.reason == HINDRANCE::NONE) return "";
  return Announcement(ByReason.at(SlotOf(line.reason) - 1), ColoredTagName(*line.unit),
                      DisplayText(EnumBattleAnomaly::PARALYSIS));
}

String TextOf(const cue::GuardMessage& line) { return Message::Get(MessageSheet::BATTLE_GURD, line.message); }

String TextOf(const cue::IneffectiveMessage& line) { return Announcement(line.message, SharedNameOf(line)); }

}  // namespace velden
