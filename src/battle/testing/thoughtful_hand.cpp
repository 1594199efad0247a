#include "battle/testing/thoughtful_hand.h"

#include "combat/rules/turn_controller.h"
#include "combat/skills/active_skill.h"
#include "combat/units/skill_choice.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

constexpr float ToRevive = 2000, ToHeal = 1000, ToHelp = 500, PriceOfSp = 2;
constexpr float Hurt = 0.6f, Fresh = 0.5f;
constexpr int UsualTurnsInForce = 3, LowSp = 40;

bool HasLoweredRank(const BaseBattleUnit* unit) {
  using enum EnumParameterType;
  return std::ranges::any_of(std::array{ATTACK, DEFENSE, INTELLIGENCE, SPEED},
                             [&](auto type) { return unit->GetParamRank(type) < 0; });
}

float DamageOn(const BaseBattleUnit& target, const BattleActiveSkillBase& skill) {
  float resistance =
      target.AttributeResistance.GetResistanceRate(skill.Attribute, target.GetAttributeRank(skill.Attribute));
  return static_cast<float>(skill.TotalPower() * skill.AttackNum) * resistance;
}

}  // namespace

BATTLE_PHASE ThoughtfulHand::Finish() {
  while (_play.RunToChoice()) Choose();
  return _play.battle.PhaseStatus();
}

void ThoughtfulHand::Choose() {
  BaseBattleUnit& actor = _play.Actor();
  BattleActiveSkillBase* bestSkill = actor.BattleActiveSkillFight;
  std::optional<int> bestTarget;
  float best = 0;
  for (auto& skill : actor.BattleActiveSkillList) {
    if (skill->Id == unusedSkill || !CanChooseByHand(actor, *skill)) continue;
    for (int targetNo : GetTargetChoices(actor, *skill)) {
      UnitList targets;
      if (targetNo == AllTargetsNo)
        targets = QuestPlay::Units().GetCanTargetUnitListFromActiveSkillBase(actor, *skill);
      else
        targets.Add(QuestPlay::Units().GetBattleUnit(targetNo));
      float worth = WorthOf(*skill, targets) - PriceOfSp * static_cast<float>(skill->GetBattleConsumeSp(&actor));
      if (worth <= best) continue;
      best = worth;
      bestSkill = skill.get();
      bestTarget = targetNo;
    }
  }
  _turnsOfUse[bestSkill] = _play.battle.State().turns.Turn;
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
  return sum * (1.2f - 0.2f * weakest);  // of equal ones, whom it brings down sooner
}

float ThoughtfulHand::WorthOfHelp(const BattleActiveSkillBase& skill, const UnitList& targets) const {
  using Effect = BattleActiveSkillBase::Effect;
  auto countOf = [&](auto needs) { return static_cast<float>(std::ranges::count_if(targets, needs)); };
  auto isHurt = [](const BaseBattleUnit* unit) { return unit->HpRatio() < Hurt; };
  if (skill.CheckActiveEffects(BattleActiveSkillBase::SkillEffectResurrections))
    return ToRevive * countOf(&BaseBattleUnit::IsDead);
  if (skill.SkillTypeMain == EnumBattleSkillType::HEAL) {
    float missing = 0;
    for (const BaseBattleUnit* unit : targets) missing += 1 - unit->HpRatio();
    return countOf(isHurt) > 0 ? ToHeal + 100 * missing : 0;
  }
  if (skill.CheckActiveEffect(Effect::SP_RECOVER))
    return ToHelp * countOf([&](auto* unit) { return unit != &_play.Actor() && unit->GetNowSkillPoint() < LowSp; });
  if (skill.CheckActiveEffect(Effect::RESET_RANK_DOWN)) return ToHelp * countOf(HasLoweredRank);
  if (skill.SkillTypeMain == EnumBattleSkillType::BUFF_HEAL) {
    bool cures =
        skill.CheckActiveEffect(Effect::ALL_ANOMALY_RECOVER) || skill.CheckActiveEffect(Effect::ANOMALY_RECOVER);
    float sick = cures ? countOf([](auto* unit) { return unit->AnomalyState.IsAnomaly(); }) : 0;
    return ToHelp * (sick + (IsInForce(skill) ? 0 : countOf(isHurt)));
  }
  if (IsInForce(skill)) return 0;
  bool isEarly = std::ranges::any_of(QuestPlay::Units().EnemyList, [](auto* unit) { return unit->HpRatio() > Fresh; });
  bool isNew =
      skill.GetAnomalyGrantType().IsEmpty() || countOf([](auto* unit) { return !unit->AnomalyState.IsAnomaly(); });
  return isEarly && isNew ? ToHelp + targets[0]->HpRatio() : 0;
}

bool ThoughtfulHand::IsInForce(const BattleActiveSkillBase& skill) const {
  auto used = _turnsOfUse.find(&skill);
  return used != _turnsOfUse.end() && _play.battle.State().turns.Turn < used->second + UsualTurnsInForce;
}

}  // namespace velden
