#include "combat/rules/battle_quest_rules.h"

#include "combat/units/anomaly_state.h"
#include "master/quests/quest_rules.h"
#include "state/quest/quest_manager.h"

namespace velden {
namespace quest_rules {
namespace {

using Kind = EnumQuestRuleEffectType;
using enum ModifierSlot::Table;

struct Line {
  Kind kind;
  ModifierSlot slot;
};
constexpr Line Lines[] = {
    {Kind::NONE, NOTHING},
    {Kind::MEMORY_STONE, NOTHING},
    {Kind::TAVRIN_SP, {SP_POINTS, ACTIVE_SKILL_CATEGORY::MONSTER}},
    {Kind::RIDER_SP, {SP_POINTS, ACTIVE_SKILL_CATEGORY::RIDER}},
    {Kind::TAG_SP, {SP_POINTS, ACTIVE_SKILL_CATEGORY::TAG}},
    {Kind::ALL_SP, {SP_POINTS, ACTIVE_SKILL_CATEGORY::NONE}},
    {Kind::FIRE_DAMAGE, {ATTRIBUTE, EnumAttribute::FIRE}},
    {Kind::WATER_DAMAGE, {ATTRIBUTE, EnumAttribute::WATER}},
    {Kind::THUNDER_DAMAGE, {ATTRIBUTE, EnumAttribute::THUNDER}},
    {Kind::ICE_DAMAGE, {ATTRIBUTE, EnumAttribute::ICE}},
    {Kind::DRAGON_DAMAGE, {ATTRIBUTE, EnumAttribute::DRAGON}},
    {Kind::NORMAL_DAMAGE, {ATTRIBUTE, EnumAttribute::NORMAL}},
    {Kind::POISON_PROB, {ANOMALY, AnomalyType::POISON}},
    {Kind::BURN_PROB, {ANOMALY, AnomalyType::BURN}},
    {Kind::LACERATION_PROB, {ANOMALY, AnomalyType::LACERATION}},
    {Kind::BLAST_PROB, {ANOMALY, AnomalyType::BLAST}},
    {Kind::PARALYSIS_PROB, {ANOMALY, AnomalyType::PARALYSIS}},
    {Kind::SLEEP_PROB, {ANOMALY, AnomalyType::SLEEP}},
    {Kind::FLASH_PROB, {ANOMALY, AnomalyType::FLASH}},
    {Kind::FROSTBITE_PROB, {ANOMALY, AnomalyType::FROSTBITE}},
    {Kind::SOAKING_PROB, {ANOMALY, AnomalyType::SOAKING}},
    {Kind::TAVRIN_SP_RATE, {SP_RATE, ACTIVE_SKILL_CATEGORY::MONSTER}},
    {Kind::RIDER_SP_RATE, {SP_RATE, ACTIVE_SKILL_CATEGORY::RIDER}},
    {Kind::TAG_SP_RATE, {SP_RATE, ACTIVE_SKILL_CATEGORY::TAG}},
    {Kind::ALL_SP_RATE, {SP_RATE, ACTIVE_SKILL_CATEGORY::NONE}},
    {Kind::SHORT_ATTACK_DAMAGE, {RANGE, EnumBattleSkillRange::SHORT}},
    {Kind::LONG_ATTACK_DAMAGE, {RANGE, EnumBattleSkillRange::LONG}},
    {Kind::CURE_SKILL_AMOUNT, HEAL},
};
static_assert(std::size(Lines) == SlotOf(Kind::MAX) && IsIndexedByKind(Lines));

}  // namespace
}  // namespace quest_rules

void BattleQuestRules::SumUpRules() {
  _values = {};
  if (!_questManager || _questManager->CurrentRules.IsNull()) return;
  for (const auto& rule : _questManager->CurrentRules) {
    if (rule->EffectRow->EffectType >= std::size(quest_rules::Lines)) continue;
    const auto& [kind, slot] = quest_rules::Lines[rule->EffectRow->EffectType];
    for (bool isPlayerSide : {true, false}) {
      if (!rule->Affects(isPlayerSide)) continue;
      float& sum = _values.At(slot, isPlayerSide);
      if (slot.table == ModifierSlot::HEAL) sum = 0;  // only the last rule on heals counts
      sum += rule->SignedValue(kind);
    }
  }
}

float BattleQuestRules::FirstValueOf(EnumQuestRuleEffectType type, bool isPlayerSide) const {
  if (!_questManager || _questManager->CurrentRules.IsNull()) return 0;
  for (const auto& rule : _questManager->CurrentRules)
    if (rule->EffectRow->EffectType == SlotOf(type)) return rule->Affects(isPlayerSide) ? rule->SignedValue(type) : 0;
  return 0;
}

float BattleQuestRules::AnomalyBonus(EnumBattleAnomaly anomaly, bool isPlayerSide) const {
  return _values.Get({ModifierSlot::ANOMALY, BattleUnitAnomalyState::GetAnomalyType(anomaly)}, isPlayerSide);
}

}  // namespace velden
