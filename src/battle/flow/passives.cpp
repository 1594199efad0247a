#include "battle/flow/passives.h"

#include <functional>

#include "battle/flow/action_steps.h"
#include "battle/flow/damage_shots.h"
#include "combat/core/trace.h"
#include "combat/skills/effects/skill_effects.h"
#include "combat/skills/passive_pops.h"
#include "combat/skills/passive_queue.h"
#include "combat/skills/passive_rules.h"
#include "combat/skills/passive_skill.h"
#include "combat/units/individual_status.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

bool HasRankChange(const BaseBattleUnit& unit) { return !unit.PassiveRankChanges.empty(); }
bool HasBlockedPassive(const BaseBattleUnit& unit) { return !unit.BlockedPassives.empty(); }
bool HasFormChange(const BaseBattleUnit& unit) { return unit.FormChange.has_value(); }

bool TookCritical(const BaseBattleUnit& unit) {
  return std::ranges::any_of(unit.ReceivedHits, &ReceivedHit::isCritical);
}

bool IsAboutToBlast(const BaseBattleUnit& unit) {
  return std::ranges::count(unit.HpSpChanges, HpSpChange::CAUSE::INSTANT_BLAST, &HpSpChange::Cause) > 0;
}

void ShowPopOf(const QueuedPassive& passive, cue::PassivePop::When when) {
  if (BattleCommon::View && passive.HasPopWhenRun())
    ShowCue(cue::PassivePop{passive.Owner, passive.Fired.PassiveSkill, when});
}

void ShowRankChange(const BaseBattleUnit& unit, const PassiveRankChange& change, bool isTurnStart) {
  bool isUp = change.Type == PassiveRankChange::TYPE::RANK_UP;
  ShowCue(cue::SkillTypeEffect{&unit, isUp ? SkillEffectKind::BUFF : SkillEffectKind::DEBUFF});
  ShowCue(cue::RankText{&unit, change.ParamType, isUp, isTurnStart});
}

// Each of the following returns whether it found anything to do.

// Shows every unit's next change, without a message.
bool PlayRanksOfTurnStart(const UnitList& units) {
  UnitList changed = UnitsWhere(units, HasRankChange);
  for (BaseBattleUnit* unit : changed) {
    auto& changes = unit->PassiveRankChanges;
    ShowRankChange(*unit, changes.front(), /*isTurnStart=*/true);
    changes.erase(changes.begin());
  }
  return !changed.IsEmpty();
}

// Plays one parameter at a time, rises before falls. Late changes take effect only now.
bool PlayNextRanks(const UnitList& units, const BaseBattleUnit* actingUnit) {
  auto order = [](const PassiveRankChange& change) { return std::pair(change.ParamType, change.Type); };
  std::optional<PassiveRankChange> next;
  for (const BaseBattleUnit* unit : units)
    for (const PassiveRankChange& change : unit->PassiveRankChanges)
      if (!next || order(change) < order(*next)) next = change;
  if (!next) return false;

  auto isDue = [&](const PassiveRankChange& change) { return order(change) == order(*next); };
  bool isUp = next->Type == PassiveRankChange::TYPE::RANK_UP;
  UnitList changed;
  for (BaseBattleUnit* unit : units) {
    for (const PassiveRankChange& change : unit->PassiveRankChanges) {
      if (!isDue(change) || !change.IsLateEffect) continue;
      auto apply = isUp ? SkillEffects::RaiseRank : SkillEffects::LowerRank;
      apply(change.Value, change.ParamType, change.Turn, *unit, *unit);
    }
    if (std::erase_if(unit->PassiveRankChanges, isDue) == 0) continue;
    changed.Add(unit);
    ShowRankChange(*unit, *next, /*isTurnStart=*/false);
  }
  using enum EnumBattleEffectActiveSkillEffect;
  ShowLineBySide(cue::ChangeLine{isUp ? RANK_UP : RANK_DOWN, actingUnit, changed, next->ParamType});
  ShowCue(cue::StatusIcons{});
  return true;
}

bool PlayGuards(const UnitList& units, bool isTurnStart) {
  UnitList guarding = UnitsWhere(units, HasBlockedPassive);
  for (BaseBattleUnit* unit : guarding) {
    for (int count = 0; const BlockedPassive& guard : unit->BlockedPassives) {
      if (!isTurnStart && guard.BlockedMessage() != GuardText::NONE) ShowCue(cue::GuardMessage{guard.BlockedMessage()});
      ShowBlockedHit(*unit, count++);
    }
    unit->BlockedPassives.clear();
  }
  return !guarding.IsEmpty();
}

}  // namespace

void BattlePassives::SwitchPassiveSkills() {
  UnitList units = UnitsWhere(AllUnits(), std::mem_fn(&BaseBattleUnit::MaySwitchPassives));
  PassiveSkillRules::SwitchPassivesOn(units);
  PassiveSkillRules::SwitchPassivesOff(units);
}

void BattlePassives::FirePassiveSkills(EnumBattleTiming timing) {
  SwitchPassiveSkills();
  PassiveSkillRules::FirePassives(AllUnits(), timing);
}

BattleTask BattlePassives::PlayPassives() {
  queue.ReplaceFromUnits();
  bool hasWork = queue.HasWork() || FirstUnitWhere(AllUnits(), HasFormChange);
  return hasWork ? PlayQueue() : BattleTask();
}

BattleTask BattlePassives::PlayQueuedPassives() { return queue.HasWork() ? PlayQueue() : PlayPassives(); }

BattleTask BattlePassives::PlayQueue() {
  for (;;) {
    while (BaseBattleUnit* unit = FirstUnitWhere(AllUnits(), HasFormChange)) co_await ChangeForm(*unit);
    if (!queue.HasWork()) queue.ReplaceFromUnits();
    if (!queue.HasWork()) co_return;
    auto passive = queue.TakeNextOfAll(_course.actingUnit);
    if (!passive) {
      BATTLE_TRACE("未処理の演出データが残っています！");
      queue.Clear();
      co_return;
    }
    if (passive->ChangesForm() && passive->Owner->IsDead()) continue;  // slip damage has felled it in the meantime
    passive->Run();
    ShowPopOf(*passive, cue::PassivePop::When::NOW);
    ShowCue(cue::StatusIcons{});
    co_await PlayPassiveChanges(AllUnits(), /*isTurnStart=*/false);
  }
}

// The end of an ailment doesn't count here: the step that requested it carries it out.
bool BattlePassives::HasPassiveChange(const BaseBattleUnit& unit, PassiveChange kind) {
  switch (kind) {
    case PassiveChange::GAUGES:
      return BattleChanges::HasHpSpChange(unit, /*isPassive=*/true);
    case PassiveChange::RANKS:
      return HasRankChange(unit);
    case PassiveChange::ANOMALY:
      return unit.AnomalyRequest && unit.AnomalyRequest->Change == CHANGE_TYPE::BEGINS;
    case PassiveChange::GUARDS:
      return HasBlockedPassive(unit);
    case PassiveChange::FORM:
      return HasFormChange(unit);
    case PassiveChange::RESURRECTION:
      return unit.PendingRevival && unit.PendingRevival->Type != Revival::TYPE::NONE;
  }
  return false;
}

auto BattlePassives::FindPassiveChange(const UnitList& units, bool isTurnStart) -> std::optional<PassiveChange> {
  using enum PassiveChange;
  auto hasAny = [](const BaseBattleUnit& unit) { return unit.HasChanges() || HasFormChange(unit); };
  if (!FirstUnitWhere(units, hasAny)) return std::nullopt;
  for (PassiveChange kind : {GAUGES, RANKS, ANOMALY, GUARDS, FORM, RESURRECTION}) {
    if (kind == FORM && isTurnStart) continue;
    if (FirstUnitWhere(units, [&](auto& unit) { return HasPassiveChange(unit, kind); })) return kind;
  }
  return std::nullopt;
}

BattleTask BattlePassives::PlayPassiveChanges(const UnitList& units, bool isTurnStart) {
  _changes.DropVainRecoveries(/*isPassive=*/true);
  while (auto kind = FindPassiveChange(units, isTurnStart)) {
    co_await AimAtPassiveChange(*kind, units, isTurnStart);
    co_await PlayPassiveChange(*kind, isTurnStart);
    if (!isTurnStart) ShowMoment(cue::Moment::GAUGES_END);
    if (*kind == PassiveChange::GAUGES)
      co_await _changes.EndAllRequestedAilments(/*isAnnounced=*/false);  // of blasts that went off
  }
}

// A turn's start keeps its own shot, and a change of form has one of its own.
BattleTask BattlePassives::AimAtPassiveChange(PassiveChange kind, const UnitList& among, bool isTurnStart) {
  if (!BattleCommon::View || kind == PassiveChange::FORM) co_return;
  UnitList units = UnitsWhere(among, [&](auto& unit) { return HasPassiveChange(unit, kind); });
  if (kind == PassiveChange::RESURRECTION) {
    co_await _changes.AimAt(CameraOfUnits(units), Lane::CAMERA);
  } else if (!isTurnStart) {
    co_await BeginShowing(cue::DamageShot{GetDamageCamera(units)});
    ShowCue(cue::Gauges{CameraOfUnits(units)});
  }
}

BattleTask BattlePassives::PlayPassiveChange(PassiveChange kind, bool isTurnStart) {
  switch (kind) {
    case PassiveChange::GAUGES:
      return _changes.PlayGaugeChanges(/*isPassive=*/true, AllUnits(), isTurnStart);
    case PassiveChange::RANKS:
      return PlayRankChanges(isTurnStart);
    case PassiveChange::ANOMALY:
      return BeginAilmentsAfterGauges();
    case PassiveChange::GUARDS:
      return AnnounceGuards(isTurnStart);
    case PassiveChange::FORM:
      return ChangeForms();
    case PassiveChange::RESURRECTION:
      return _changes.Resurrect();
  }
  return {};
}

BattleTask BattlePassives::BeginAilmentsAfterGauges() {
  co_await Idle(Lane::GAUGE);
  co_await _changes.BeginRequestedAilments(AllUnits());
}

// One unit with several changes is shown with its side.
BattleTask BattlePassives::AimAtRankChanges() {
  UnitList units = UnitsWhere(AllUnits(), HasRankChange);
  bool isManifold = units.Count() == 1 && units[0]->PassiveRankChanges.size() > 1;
  return _changes.AimAt(isManifold ? CameraOfSide(units[0]->IsPlayerOrFriend()) : CameraOfUnits(units), Lane::CAMERA);
}

BattleTask BattlePassives::PlayRankChanges(bool isTurnStart) {
  do co_await MessageRead(Lane::GAUGE);
  while (isTurnStart ? PlayRanksOfTurnStart(AllUnits()) : PlayNextRanks(AllUnits(), _course.actingUnit));
}

BattleTask BattlePassives::AimAtGuards() {
  return _changes.AimAt(CameraOfUnits(UnitsWhere(AllUnits(), HasBlockedPassive)), Lane::CAMERA);
}

BattleTask BattlePassives::AnnounceGuards(bool isTurnStart) {
  do co_await MessageRead(Lane::SHOT, Lane::HIT, Lane::GAUGE);
  while (PlayGuards(AllUnits(), isTurnStart));
}

BattleTask BattlePassives::ChangeForms() {
  while (BaseBattleUnit* unit = FirstUnitWhere(AllUnits(), HasFormChange)) co_await ChangeForm(*unit);
}

BattleTask BattlePassives::ChangeForm(BaseBattleUnit& unit) {
  co_await BeginShowing(cue::Shot{SHOT_TYPE::STATE_CHANGE, unit.PosNo});
  const ChangedForm& change = *unit.FormChange;
  bool begins = change.Change == CHANGE_TYPE::BEGINS;
  ShowCue(cue::UnitMotion{&unit, begins ? UNIT_MOTION::FORM_CHANGE_START : UNIT_MOTION::FORM_CHANGE_END});
  BattleUnits::SetForm(unit, begins ? change.FormIndex : -1);
  ShowCue(cue::FormLine{&unit, change.Change, change.DisplayName});
  unit.FormChange.reset();
  co_await MessageRead(Lane::SHOT, Lane::TIMELINE);
  ShowMoment(cue::Moment::GAUGES_END);
}

void BattlePassives::ForgetFirings(BaseBattleUnit& attacker) {
  for (const auto& skill : attacker.PassiveSkillList) skill->ForgetFirings();
}

// The defender's pops wait for the damage, unless `isTargetOnly`.
void BattlePassives::RunPassivesBeforeDamage(BaseBattleUnit& attacker, BaseBattleUnit& targetUnit, bool isTargetOnly,
                                             bool isSlip) {
  using enum cue::PassivePop::When;
  PassiveSkillRules::FireBeforeDamage(attacker, targetUnit, isTargetOnly, isSlip);
  if (isSlip)
    queue.AppendFromUnits();
  else
    queue.ReplaceFromUnits();
  while (auto passive = queue.TakeNextButForms(&attacker)) {
    passive->Run();
    ShowPopOf(*passive, passive->Owner == &attacker || isTargetOnly ? NOW : WITH_DAMAGE);
  }
}

// Shows pops for the passives that the calculation has really used.
void BattlePassives::ShowPopsOfBlow(const BaseBattleUnit& attacker) const {
  using enum EnumBattleEffectBeforeDamagePassiveSkillEffect;
  if (!BattleCommon::View) return;
  UnitList struck = UnitsWhere(AllUnits(), TookCritical);
  if (const BattlePassiveSkill* skill = attacker.GetBeforeDamagePassiveSkill(CRITICAL_DAMAGE_UP))
    if (!struck.IsEmpty()) ShowCue(cue::PassivePop{&attacker, skill});
  if (attacker.SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::IMMEDIATELY_BLAST) &&
      FirstUnitWhere(AllUnits(), IsAboutToBlast))
    ShowPassivePop(attacker, EnumBattleEffectPassiveSkillEffect::IMMEDIATELY_BLAST_ANOMALY_BLAST);
  for (const BaseBattleUnit* unit : UnitsOfSide(struck, !attacker.IsPlayerOrFriend()))
    if (unit->HasBeforeDamagePassive(RECEIVE_CRITICAL_DAMAGE_UP))
      ShowSpecialPopWithDamage(*unit, RECEIVE_CRITICAL_DAMAGE_UP);
}

void BattlePassives::EndDamageCalc(BaseBattleUnit& attacker, BaseBattleUnit& targetUnit) {
  attacker.CombatRates.ResetTempAmountAll();
  targetUnit.CombatRates.ResetTempAmountAll();
  targetUnit.RemoveNotCritical();
}

}  // namespace velden
