// Passive skills that have fired are carried out one by one, each with all the changes that it causes.
#include "battle/flow/action_steps.h"
#include "battle/flow/battle_controller.h"
#include "battle/flow/damage_shots.h"
#include "combat/core/trace.h"
#include "combat/skills/effects/effect_process.h"
#include "combat/skills/passive_perform.h"
#include "combat/skills/passive_pops.h"
#include "combat/skills/passive_process.h"
#include "combat/skills/passive_skill.h"
#include "combat/units/individual_status.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

using RankRecord = BattleUnitPassiveRankChangeResultInfo;

bool HasRankRecord(const BaseBattleUnit& unit) { return !unit.PassiveRankChangeResultInfoList.empty(); }
bool HasGuardRecord(const BaseBattleUnit& unit) { return !unit.PassiveResultInvalidList.empty(); }
bool HasFormRecord(const BaseBattleUnit& unit) { return unit.ActiveStateChangeInfo.has_value(); }

bool TookCritical(const BaseBattleUnit& unit) {
  return std::ranges::any_of(unit.ActiveSkillHitInfoList, &BattleUnitAttackResultInfo::isCritical);
}

bool IsAboutToBlast(const BaseBattleUnit& unit) {
  using Record = BattleUnitSkillEffectDamageResultInfo;
  return std::ranges::count(unit.SkillEffectDamageResultInfoList, Record::DAMAGE_TYPE::PASSIVE_ANM_BLAST,
                            &Record::DamageType) > 0;
}

void PopPerformed(const BattlePassiveSkillPerformData& passive, cue::PassivePop::When when) {
  if (BattleCommon::View && passive.CheckExecutionPopEnable())
    ShowCue(cue::PassivePop{passive.Owner, passive.ResultInfo.PassiveSkill, when});
}

void ShowRankChange(const BaseBattleUnit& unit, const RankRecord& change, bool isTurnStart) {
  bool isUp = change.Type == RankRecord::TYPE::RANK_UP;
  ShowCue(cue::SkillTypeEffect{&unit, isUp ? SKILL_TYPE_EFFECT::BUFF : SKILL_TYPE_EFFECT::DEBUFF});
  ShowCue(cue::RankText{&unit, change.ParamType, isUp, isTurnStart});
}

// Each of the following gives whether it found anything to do.

// Every unit's next change, without a line.
bool PlayRanksOfTurnStart() {
  UnitList units = UnitsWhere(AllUnits(), HasRankRecord);
  for (BaseBattleUnit* unit : units) {
    auto& changes = unit->PassiveRankChangeResultInfoList;
    ShowRankChange(*unit, changes.front(), /*isTurnStart=*/true);
    changes.erase(changes.begin());
  }
  return !units.IsEmpty();
}

// Parameter by parameter, the rises before the falls. Late changes take hold only now.
bool PlayNextRanks(const BaseBattleUnit* actionUnit) {
  auto order = [](const RankRecord& change) { return std::pair(change.ParamType, change.Type); };
  std::optional<RankRecord> next;
  for (const BaseBattleUnit* unit : AllUnits())
    for (const RankRecord& change : unit->PassiveRankChangeResultInfoList)
      if (!next || order(change) < order(*next)) next = change;
  if (!next) return false;

  auto isDue = [&](const RankRecord& change) { return order(change) == order(*next); };
  bool isUp = next->Type == RankRecord::TYPE::RANK_UP;
  UnitList changed;
  for (BaseBattleUnit* unit : AllUnits()) {
    for (const RankRecord& change : unit->PassiveRankChangeResultInfoList) {
      if (!isDue(change) || !change.IsLateEffect) continue;
      auto apply = isUp ? BattleSkillEffectProcess::Rank_Up : BattleSkillEffectProcess::Rank_Down;
      apply(change.Value, change.ParamType, change.Turn, *unit, *unit);
    }
    if (std::erase_if(unit->PassiveRankChangeResultInfoList, isDue) == 0) continue;
    changed.Add(unit);
    ShowRankChange(*unit, *next, /*isTurnStart=*/false);
  }
  using enum EnumBattleEffectActiveSkillEffect;
  ShowLineBySide(cue::EffectLine{isUp ? RANK_UP : RANK_DOWN, actionUnit, changed, next->ParamType});
  ShowCue(cue::StatusIcons{});
  return true;
}

bool PlayGuards(bool isTurnStart) {
  UnitList units = UnitsWhere(AllUnits(), HasGuardRecord);
  for (BaseBattleUnit* unit : units) {
    for (int count = 0; const BattleUnitPassiveResultInvalidInfo& guard : unit->PassiveResultInvalidList) {
      if (!isTurnStart && guard.GetMessageType() != Message_BATTLE_GURD_MSG::NONE)
        ShowCue(cue::GuardMessage{guard.GetMessageType()});
      ShowBlockedHit(*unit, count++);
    }
    unit->PassiveResultInvalidList.clear();
  }
  return !units.IsEmpty();
}

void ChangeForm(BaseBattleUnit& unit) {
  const BattleUnitActiveStateChangeInfo& change = *unit.ActiveStateChangeInfo;
  bool begins = change.Result == CHANGE_TYPE::ENABLE;
  ShowCue(cue::UnitMotion{&unit, begins ? UNIT_MOT_TYPE::ST_CHANGE_START : UNIT_MOT_TYPE::ST_CHANGE_END});
  BattleUnitController::SetStateChangeAllModel(unit, begins ? change.StateIndex : -1);
  ShowCue(cue::FormLine{&unit, change.Result, change.DisplayName});
  unit.ActiveStateChangeInfo.reset();
}

}  // namespace

bool BattleController::CheckPhaseEndEnable() const {
  return !IsBusy(Lane::SHOT, Lane::HIT, Lane::MESSAGE, Lane::GAUGE);
}

bool BattleController::SubPassiveSkillPhase() {
  enum { Next, Changes };
  BattlePassiveSkillPerformController& queue = *_passivePerformController;
  for (;;) {
    if (_at.passives == Changes && !SubPassiveSkillPhase_Sub(AllUnits(), /*isTurnStart=*/false)) return false;
    _at.passives = Next;
    if (!SubPhaseStateChange()) return false;
    if (!queue.CheckExistPerformData()) queue.SetupPerformData();
    if (!queue.CheckExistPerformData()) return true;
    auto passive = queue.GetNextPerformInfoAll(_actionUnit);
    if (!passive) {
      BATTLE_TRACE("未処理の演出データが残っています！");
      queue.ClearPerformData();
      return true;
    }
    passive->ExecutionPassiveSkill();
    PopPerformed(*passive, cue::PassivePop::When::NOW);
    ShowCue(cue::StatusIcons{});
    _at.passives = Changes;
  }
}

// The end of an ailment is no such change: the step that asked for it carries it out.
bool BattleController::HasPassiveChange(const BaseBattleUnit& unit, PassiveChange kind) {
  switch (kind) {
    case PassiveChange::GAUGES:
      return HasGaugeRecord(unit, /*isPassive=*/true);
    case PassiveChange::RANKS:
      return HasRankRecord(unit);
    case PassiveChange::ANOMALY:
      return unit.AnomalyResultInfo && unit.AnomalyResultInfo->Result == CHANGE_TYPE::ENABLE;
    case PassiveChange::GUARDS:
      return HasGuardRecord(unit);
    case PassiveChange::FORM:
      return HasFormRecord(unit);
    case PassiveChange::RESURRECTION:
      return unit.ResurrectionResultInfo &&
             unit.ResurrectionResultInfo->ResurrectionType != BattleUnitResurrectionResultInfo::TYPE::NONE;
  }
  return false;
}

auto BattleController::FindPassiveChange(const UnitList& units, bool isTurnStart) -> std::optional<PassiveChange> {
  using enum PassiveChange;
  for (PassiveChange kind : {GAUGES, RANKS, ANOMALY, GUARDS, FORM, RESURRECTION}) {
    if (kind == FORM && isTurnStart) continue;
    if (FirstUnitWhere(units, [&](auto& unit) { return HasPassiveChange(unit, kind); })) return kind;
  }
  return std::nullopt;
}

bool BattleController::SubPassiveSkillPhase_Sub(const UnitList& targetBattleUnitList, bool isTurnStart) {
  enum { Choose, Aim, Perform, Cure };
  for (;;) {
    switch (_at.passiveChange) {
      case Choose:
        if (auto kind = FindPassiveChange(targetBattleUnitList, isTurnStart))
          _passiveChange = *kind;
        else
          return true;
        break;
      case Aim:
        if (!SetupEventCamera(targetBattleUnitList, isTurnStart)) return false;
        break;
      case Perform:
        if (!PerformPassiveChange(isTurnStart)) return false;
        if (!isTurnStart) ShowMoment(cue::Moment::GAUGES_END);
        break;
      case Cure:  // of the blasts that have gone off
        if (_passiveChange == PassiveChange::GAUGES && !SubPhaseRemoveAnomalyAll(/*dispMessage=*/false)) return false;
    }
    _at.passiveChange = _at.passiveChange == Cure ? Choose : _at.passiveChange + 1;
  }
}

// A turn's start keeps its own shot, and a change of form brings one.
bool BattleController::SetupEventCamera(const UnitList& among, bool isTurnStart) {
  if (!BattleCommon::View || _passiveChange == PassiveChange::FORM) return true;
  UnitList units = UnitsWhere(among, [&](auto& unit) { return HasPassiveChange(unit, _passiveChange); });
  if (_passiveChange == PassiveChange::RESURRECTION) return SubPhasePreSetCamera(CameraOfUnits(units), Lane::CAMERA);
  if (isTurnStart) return true;
  if (!AwaitShot(_at.isShotAsked, cue::DamageShot{GetDamageCameraNumber(units)})) return false;
  ShowCue(cue::Gauges{CameraOfUnits(units)});
  return true;
}

bool BattleController::PerformPassiveChange(bool isTurnStart) {
  switch (_passiveChange) {
    case PassiveChange::GAUGES:
      return SubPhaseSkillDamage(/*isPassive=*/true, AllUnits(), isTurnStart);
    case PassiveChange::RANKS:
      return SubPhasePassiveRankChange(isTurnStart);
    case PassiveChange::ANOMALY:
      return !IsBusy(Lane::GAUGE) && SubPhaseActiveAnomalyAll(AllUnits());
    case PassiveChange::GUARDS:
      return SubPhaseInvalidEffect(isTurnStart);
    case PassiveChange::FORM:
      return SubPhaseStateChange();
    case PassiveChange::RESURRECTION:
      return SubPhaseResurrection();
  }
  return true;
}

// One unit with several changes is shown with its side.
bool BattleController::SubPhasePassiveRankChangePreSetCamera() {
  if (!BattleCommon::View) return true;
  UnitList units = UnitsWhere(AllUnits(), HasRankRecord);
  bool isManifold = units.Count() == 1 && units[0]->PassiveRankChangeResultInfoList.size() > 1;
  return SubPhasePreSetCamera(isManifold ? CameraOfSide(units[0]->IsPlayerOrFriend()) : CameraOfUnits(units),
                              Lane::CAMERA);
}

bool BattleController::SubPhasePassiveRankChange(bool isTurnStart) {
  return PlayEach([&] { return isTurnStart ? PlayRanksOfTurnStart() : PlayNextRanks(_actionUnit); }, Lane::GAUGE);
}

bool BattleController::SubPhaseInvalidEffectPreSetCamera() {
  if (!BattleCommon::View) return true;
  return SubPhasePreSetCamera(CameraOfUnits(UnitsWhere(AllUnits(), HasGuardRecord)), Lane::CAMERA);
}

bool BattleController::SubPhaseInvalidEffect(bool isTurnStart) {
  return PlayEach([&] { return PlayGuards(isTurnStart); }, Lane::SHOT, Lane::HIT, Lane::GAUGE);
}

// Unit by unit, each in a shot of its own.
bool BattleController::SubPhaseStateChange() {
  enum { Search, Changing };
  for (;;) {
    if (_at.forms == Changing) {
      if (!AwaitMessage(Lane::SHOT, Lane::TIMELINE)) return false;
      ShowMoment(cue::Moment::GAUGES_END);
      _at.forms = Search;
    }
    BaseBattleUnit* unit = FirstUnitWhere(AllUnits(), HasFormRecord);
    if (!unit) return true;
    if (!AwaitShot(_at.isShotAsked, cue::Shot{SCENE_TYPE::STATE_CHANGE, unit->PosNo})) return false;
    ChangeForm(*unit);
    _at.forms = Changing;
  }
}

void BattleController::InitPassiveBeforeDamageExeCounts(BaseBattleUnit& attackUnit) {
  for (const auto& skill : attackUnit.PassiveSkillList) skill->InitPassiveBeforeDamageExeCount();
}

// The defender's pops wait for the damage, unless it is alone in the scene.
void BattleController::PassiveSkillEffectExecutionBeforeDamage(BaseBattleUnit& attackUnit, BaseBattleUnit& targetUnit,
                                                               bool isOnlyDef, bool isSlip) {
  using enum cue::PassivePop::When;
  BattlePassiveSkillEffectProcess::PassiveSkillEffectGrantTargetUnitBeforeDamage(attackUnit, targetUnit, isOnlyDef,
                                                                                 isSlip);
  if (isSlip)
    _passivePerformController->UpdatePerformData();
  else
    _passivePerformController->SetupPerformData();
  while (auto passive = _passivePerformController->GetNextPerformInfoDefault(&attackUnit)) {
    passive->ExecutionPassiveSkill();
    PopPerformed(*passive, passive->Owner == &attackUnit || isOnlyDef ? NOW : WITH_DAMAGE);
  }
}

// The pops of the passives that the calculation has turned out to use.
void BattleController::PassiveSkillAfterDamageCalcPopEntry(const BaseBattleUnit& attackUnit) {
  using enum EnumBattleEffectBeforeDamagePassiveSkillEffect;
  if (!BattleCommon::View) return;
  UnitList struck = UnitsWhere(AllUnits(), TookCritical);
  if (const BattlePassiveSkill* skill = attackUnit.GetBeforeDamagePassiveSkill(CRITICAL_DAMAGE_UP))
    if (!struck.IsEmpty()) ShowCue(cue::PassivePop{&attackUnit, skill});
  if (attackUnit.SkillIndividualStatus.CheckActive(INDIVIDUAL_STATUS::IMMEDIATELY_BLAST) &&
      FirstUnitWhere(AllUnits(), IsAboutToBlast))
    DispPopEx(attackUnit, EnumBattleEffectPassiveSkillEffect::IMMEDIATELY_BLAST_ANOMALY_BLAST);
  for (const BaseBattleUnit* unit : UnitsOfSide(struck, !attackUnit.IsPlayerOrFriend()))
    if (unit->CheckBeforeDamagePassiveSkill(RECEIVE_CRITICAL_DAMAGE_UP))
      AddAfterSpecialBeforeDamagePop(*unit, RECEIVE_CRITICAL_DAMAGE_UP);
}

}  // namespace velden
