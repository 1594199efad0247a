// What each kind of passive effect does and when it may do so, how it is shown, and its words.
#pragma once
#include "combat/skills/effect_words.h"
#include "combat/skills/effects/effect_call.h"
#include "combat/skills/passive_rules.h"
#include "combat/units/skill_status.h"

namespace velden {

struct PassiveShowing {
  PassiveSkillRules::PERFORM_TYPE performType;
  bool hasPopWhenRun;  // false: the skill's name pops up only when what it gave takes effect, if at all
};

struct PassiveKindLine {
  enum class Side { Either, Attacker, Attacked };

  EnumBattleEffectPassiveSkillEffect kind;
  EffectHandler execute;  // null: not supported
  EffectHandler remove;   // null: not supported
  PassiveShowing showing;
  EffectWords words;
  // Whether it may act on one target; if not, the target records why. Null: it may, with a warning in the trace.
  EffectCheck mayAct = EffectArguments::Passes;
  EffectCheck mayFire = EffectArguments::Passes;  // looks only at its owner
  Side side = Side::Either;  // the side its owner must be on in an attack, if it is to fire after the damage
  SKILL_STATUS status{};     // the status that it gives, and takes back when its skill is switched off
};

// A before-damage effect, with its owner and the other unit.
struct BeforeDamagePair {
  BattlePassiveSkillEffectBeforeDamage& effect;
  const BaseBattleUnit& owner;
  const BaseBattleUnit& other;
  bool isOwnerAttacking, isSlip;
};

struct BeforeDamagePassiveKindLine {
  EnumBattleEffectBeforeDamagePassiveSkillEffect kind;
  EffectHandler execute;                     // null: not supported
  bool (*mayFire)(const BeforeDamagePair&);  // null: not supported
  PassiveShowing showing;
  EffectWords words;
  EffectCheck mayAct = EffectArguments::Passes;
};

// Unknown kinds get the line of an unsupported one.
const PassiveKindLine& PassiveLineOf(EnumBattleEffectPassiveSkillEffect kind);
const BeforeDamagePassiveKindLine& PassiveLineOf(EnumBattleEffectBeforeDamagePassiveSkillEffect kind);

// Bit n tells whether the n-th effect passes. `passes` is called for all of them, as it may draw or count.
template <class Effects, class Passes>
std::uint32_t BitsWhere(Effects& effects, Passes passes) {
  std::uint32_t bits = 0;
  for (std::size_t i = 0; i < effects.size(); ++i)
    if (passes(effects[i])) bits |= 1u << i % 32;
  return bits;
}
constexpr bool HasBit(std::uint32_t effectBits, std::size_t position) { return (effectBits >> position % 32 & 1) != 0; }

}  // namespace velden
