// Special rules of a quest's battle: each has an effect on one side or on both.
#pragma once
#include "engine/values/enums.h"
#include "master/link.h"

namespace velden {

struct MasterQuestRule;
struct MasterQuestRuleEffect;
struct MasterQuestRuleTarget;

struct MasterQuestRuleSetRecord {
  String Id;
  std::uint32_t SortNo{};  // a quest's rules are taken in this order
  VELDEN_LINK(Rule, MasterQuestRule)
};
struct MasterQuestRuleSet
    : Table<MasterQuestRuleSet, &MasterQuestRuleSetRecord::Id, &MasterQuestRuleSetRecord::SortNo> {};

struct MasterQuestRuleRecord {
  String Id;
  VELDEN_LINK(Effect, MasterQuestRuleEffect)
  VELDEN_LINK(Target, MasterQuestRuleTarget)
};
struct MasterQuestRule : Table<MasterQuestRule, &MasterQuestRuleRecord::Id> {};

VELDEN_ENUM(EnumQuestRuleTarget, NONE, ALL, ENEMY, PLAYER, MAX)

struct MasterQuestRuleTargetRecord {
  String Id;
  std::uint32_t Target{};  // EnumQuestRuleTarget
  String Explanation;
};
struct MasterQuestRuleTarget : Table<MasterQuestRuleTarget, &MasterQuestRuleTargetRecord::Id> {};

VELDEN_ENUM(EnumQuestRuleEffectType, NONE, MEMORY_STONE, TAVRIN_SP, RIDER_SP, TAG_SP, ALL_SP, FIRE_DAMAGE, WATER_DAMAGE,
            THUNDER_DAMAGE, ICE_DAMAGE, DRAGON_DAMAGE, NORMAL_DAMAGE, POISON_PROB, BURN_PROB, LACERATION_PROB,
            BLAST_PROB, PARALYSIS_PROB, SLEEP_PROB, FLASH_PROB, FROSTBITE_PROB, SOAKING_PROB, TAVRIN_SP_RATE,
            RIDER_SP_RATE, TAG_SP_RATE, ALL_SP_RATE, SHORT_ATTACK_DAMAGE, LONG_ATTACK_DAMAGE, CURE_SKILL_AMOUNT, MAX)
VELDEN_ENUM(EnumQuestRuleEffectDirection, NONE, UP, DOWN, MAX)

struct MasterQuestRuleEffectRecord {
  String Id;
  std::uint32_t EffectType{};       // EnumQuestRuleEffectType
  std::uint32_t EffectDirection{};  // EnumQuestRuleEffectDirection; all but DOWN add
  std::uint32_t EffectValue{};      // a count up to ALL_SP, then per 10,000
  String Explanation;
};
struct MasterQuestRuleEffect : Table<MasterQuestRuleEffect, &MasterQuestRuleEffectRecord::Id> {};

}  // namespace velden
