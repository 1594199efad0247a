#include "battle/testing/thoughtful_hand.h"

#include "combat/core/battle_common.h"
#include "combat/rules/turn_counter.h"
#include "combat/skills/active_effect.h"
#include "combat/skills/active_skill.h"
#include "combat/units/skill_choice.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

// In percent of a plain attack, like all values of choices.
constexpr float ToRevive = 2000, ToHeal = 500, ToGiveSp = 100, PriceOfSp = 1.5f, Favor = 300;
constexpr float Hurt = 0.6f;
constexpr int UsualTurnsInForce = 3, LowSp = 40;

// For one target, with the chance that such effects usually have.
float WorthOf(const ActiveEffect& effect) {
  using enum EnumBattleEffectActiveSkillEffect;
  auto type = static_cast<EnumParameterType>(effect.Subject);
  switch (effect.Kind) {
    case RANK_UP:
      return type == EnumParameterType::ATTACK ? 130 : type == EnumParameterType::DEFENSE ? 50 : 20;
    case RANK_DOWN:
      return type == EnumParameterType::DEFENSE ? 120 : type == EnumParameterType::ATTACK ? 50 : 20;
    case ATTRIBUTE_ATTACK_RANK_UP:
      return 80;
    case POWER_CHARGE_GRANT:
      return static_cast<float>(effect.Value) / 100;
    default:
      return 40;
  }
}

bool HasLoweredRank(const BaseBattleUnit* unit) {
  using enum EnumParameterType;
  return std::ranges::any_of(std::array{ATTACK, DEFENSE, INTELLIGENCE, SPEED},
                             [&](auto type) { return unit->GetParamRank(type) < 0; });
}

float DamageOn(const BaseBattleUnit& target, const BattleActiveSkillBase& skill) {
  float resistance =
      target.AttributeResistance.DamageFactor(skill.Attribute, target.GetResistanceRank(skill.Attribute));
  return static_cast<float>(skill.TotalPower() * skill.HitCount) * resistance;
}

}  // namespace

BATTLE_PHASE ThoughtfulHand::Finish() {
  while (_play.RunToChoice()) Choose();
  return _play.conductor.Phase();
}

void ThoughtfulHand::Choose() {
  BaseBattleUnit& actor = _play.Actor();
  BattleActiveSkillBase* bestSkill = actor.PlainAttack;
  std::optional<int> bestTarget;
  float best = 0;
  for (auto& skill : actor.ActiveSkills) {
    if (skill->Id == unusedSkill || !CanChooseByHand(actor, *skill)) continue;
    for (int targetNo : GetTargetChoices(actor, *skill)) {
      UnitList targets;
      if (targetNo == AllTargetsNo)
        targets = QuestPlay::Units().PossibleTargetsOf(actor, *skill);
      else
        targets.Add(QuestPlay::Units().GetBattleUnit(targetNo));
      float worth = WorthOf(*skill, targets);
      if (skill->Id == favoriteSkill && skill->HasEffectsOnly() && worth > 0) worth += Favor;
      worth -= PriceOfSp * static_cast<float>(skill->SpCostFor(&actor));
      if (worth <= best) continue;
      best = worth;
      bestSkill = skill.get();
      bestTarget = targetNo;
    }
  }
  _turnsOfUse[bestSkill] = _play.conductor.GetBattle().turns.Turn;
  _play.Choose(*bestSkill, bestTarget);
}

float ThoughtfulHand::WorthOf(const BattleActiveSkillBase& skill, const UnitList& targets) const {
  if (skill.SkillTypeMain != EnumBattleSkillType::DAMAGE) return WorthOfHelp(skill, targets);
  float sum = 0, weakest = 1;
  for (const BaseBattleUnit* target : targets) {
    sum += DamageOn(*target, skill);
    weakest = std::min(weakest, target->HpRatio());
  }
  if (skill.Target == EnumBattleSkillTarget::ENEMY_RANDOM) sum /= static_cast<float>(targets.Count());
  return sum * (1.2f - 0.2f * weakest) + WorthOfEffects(skill, targets);  // of equals, whom it brings down sooner
}

float ThoughtfulHand::WorthOfHelp(const BattleActiveSkillBase& skill, const UnitList& targets) const {
  using EffectKind = BattleActiveSkillBase::EffectKind;
  auto countOf = [&](auto needs) { return static_cast<float>(std::ranges::count_if(targets, needs)); };
  auto isHurt = [](const BaseBattleUnit* unit) { return unit->HpRatio() < Hurt; };
  if (skill.HasAnyEffect(BattleActiveSkillBase::RevivingEffects)) return ToRevive * countOf(&BaseBattleUnit::IsDead);
  if (skill.SkillTypeMain == EnumBattleSkillType::HEAL) {
    float missing = 0;
    for (const BaseBattleUnit* unit : targets) missing += 1 - unit->HpRatio();
    return countOf(isHurt) > 0 ? ToHeal * missing : 0;
  }
  float worth = WorthOfEffects(skill, targets);
  if (skill.HasEffect(EffectKind::SP_RECOVER))
    worth += ToGiveSp * countOf([&](auto* unit) { return unit != &_play.Actor() && unit->HeldSp() < LowSp; });
  if (skill.HasEffect(EffectKind::RESET_RANK_DOWN)) worth += 80 * countOf(HasLoweredRank);
  if (skill.HasEffect(EffectKind::ALL_ANOMALY_RECOVER) || skill.HasEffect(EffectKind::ANOMALY_RECOVER))
    worth += 120 * countOf([](auto* unit) { return unit->AnomalyState.HasAnomaly(); });
  return worth;
}

// They are worth more if the fight will last longer, so less once the enemies have little HP.
float ThoughtfulHand::WorthOfEffects(const BattleActiveSkillBase& skill, const UnitList& targets) const {
  if (!skill.Effects || IsInForce(skill)) return 0;
  float enemyHp = 0, worth = 0;
  for (const BaseBattleUnit* enemy : QuestPlay::Units().EnemyList) enemyHp += enemy->HpRatio();
  for (auto& effect : skill.Effects->AfterDamage.Effects) worth += velden::WorthOf(effect);
  return worth * static_cast<float>(targets.Count()) * std::min(enemyHp, 1.0f);
}

bool ThoughtfulHand::IsInForce(const BattleActiveSkillBase& skill) const {
  auto used = _turnsOfUse.find(&skill);
  if (used == _turnsOfUse.end()) return false;
  int turns = UsualTurnsInForce;
  for (auto& effect : skill.Effects->AfterDamage.Effects) turns = std::max(turns, effect.TurnsItLasts());
  return _play.conductor.GetBattle().turns.Turn < used->second + turns;
}

}  // namespace velden
