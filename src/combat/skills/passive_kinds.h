// What each kind of passive effect does, when it may, and how it is shown and put into words.
#pragma once
#include "combat/skills/effect_words.h"
#include "combat/skills/effects/effect_call.h"
#include "combat/skills/passive_rules.h"
#include "combat/units/skill_status.h"

namespace velden {

struct PassiveShowing {
  PassiveSkillRules::PERFORM_TYPE performType;
  bool popsWhenExecuted;  // else the conductor shows its name when its state acts, if at all
};

struct PassiveKindLine {
  enum class Side { Either, Attacker, Attacked };

  EnumBattleEffectPassiveSkillEffect kind;
  EffectHandler execute;  // null: not supported
  EffectHandler remove;   // likewise
  PassiveShowing showing;
  EffectWords words;
  EffectCheck mayAct = EffectArguments::Passes;   // on one target; it records why not. Null: it may, with a warning
  EffectCheck mayFire = EffectArguments::Passes;  // by its owner's state
  Side side = Side::Either;                       // for whom it fires after a damage
  SKILL_STATUS status{};                          // that it gives, and takes back as its skill is switched off
};

// An effect before a damage, between its owner and the other unit.
struct BeforeDamagePair {
  BattlePassiveSkillEffectBeforeDamage& effect;
  const BaseBattleUnit& owner;
  const BaseBattleUnit& other;
  bool isOwnerAttacking, isSlip;
};

struct BeforeDamagePassiveKindLine {
  EnumBattleEffectBeforeDamagePassiveSkillEffect kind;
  EffectHandler execute;                     // null: not supported
  bool (*mayFire)(const BeforeDamagePair&);  // likewise
  PassiveShowing showing;
  EffectWords words;
  EffectCheck mayAct = EffectArguments::Passes;
};

// A value that is no kind gets the line of one that is not supported.
const PassiveKindLine& PassiveLineOf(EnumBattleEffectPassiveSkillEffect kind);
const BeforeDamagePassiveKindLine& PassiveLineOf(EnumBattleEffectBeforeDamagePassiveSkillEffect kind);

// Bit n tells whether the set's n-th effect passes. Each is asked.
template <class Effects, class Passes>
std::uint32_t BitsWhere(Effects& effects, Passes passes) {
  std::uint32_t bits = 0;
  for (std::size_t i = 0; i < effects.size(); ++i)
    if (passes(effects[i])) bits |= 1u << i % 32;
  return bits;
}
constexpr bool HasBit(std::uint32_t effectBits, std::size_t position) { return (effectBits >> position % 32 & 1) != 0; }

}  // namespace velden
