// How ailments and quasi-ailments begin, do damage and end.
#include "battle/flow/action_steps.h"
#include "battle/flow/changes.h"
#include "battle/flow/damage_shots.h"
#include "combat/rules/battle_missions.h"
#include "combat/skills/passive_queue.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

using AnomalyCause = AnomalyChange::CAUSE;

struct QuasiAnomalyMotions {
  UNIT_STATUS status;
  UNIT_MOTION start, end;
};
constexpr QuasiAnomalyMotions QuasiMotions[] = {
    {UNIT_STATUS::ST_WINCE, UNIT_MOTION::WINCE_START, UNIT_MOTION::WINCE_END},
    {UNIT_STATUS::ST_CHARM, UNIT_MOTION::CHARM_START, UNIT_MOTION::CHARM_END},
    {UNIT_STATUS::ST_EXHAUSTION, UNIT_MOTION::EXHAUSTION_START, UNIT_MOTION::EXHAUSTION_END},
    {UNIT_STATUS::ST_STUN, UNIT_MOTION::WINCE_START, UNIT_MOTION::WINCE_END}};

bool HasStatusRequest(const BaseBattleUnit& unit) { return !unit.StatusRequests.empty(); }

bool HasAnomalyRequest(const BaseBattleUnit& unit, CHANGE_TYPE change) {
  return unit.AnomalyRequest && unit.AnomalyRequest->Change == change;
}

// Removes the requests, and returns the units that had them.
UnitList TakeStatusRequests(const UnitList& units, UNIT_STATUS status, CHANGE_TYPE change) {
  UnitList asking;
  auto matches = [&](auto& request) { return request.Status == status && request.Change == change; };
  for (BaseBattleUnit* unit : units)
    if (std::erase_if(unit->StatusRequests, matches) > 0) asking.Add(unit);
  return asking;
}

// Units whose ailments change together. The message names only those with the first kind of ailment.
struct AnomalyGroups {
  EnumBattleAnomaly firstKind = EnumBattleAnomaly::NONE;
  UnitList unitsOfFirstKind;
  bool isMixed = false;

  void Add(BaseBattleUnit& unit, EnumBattleAnomaly anomaly) {
    if (!unitsOfFirstKind.IsEmpty() && anomaly != firstKind) {
      isMixed = true;
      if (anomaly > firstKind) return;
      unitsOfFirstKind.Clear();
    }
    firstKind = anomaly;
    unitsOfFirstKind.Add(&unit);
  }
};

// Each of the following returns whether it found anything to do.

bool GrantStatuses(const UnitList& units, const BaseBattleUnit* actingUnit) {
  if (!FirstUnitWhere(units, HasStatusRequest)) return false;
  bool hasChanged = false;
  for (const QuasiAnomalyMotions& quasi : QuasiMotions) {
    UnitList held = TakeStatusRequests(units, quasi.status, CHANGE_TYPE::BEGINS);
    if (held.IsEmpty()) continue;
    for (BaseBattleUnit* unit : held) {
      unit->UnitStatus.SetStatusBit(quasi.status);
      unit->RemoveCover();
      ShowCue(cue::QuasiAnomalyBegun{unit, quasi.status});
      if (quasi.start == UNIT_MOTION::WINCE_START) ShowVoice(*unit, cue::ReactionVoice::BADSTATE);
    }
    held[0]->battle->units.DrawMotions(held, quasi.start);
    ShowCue(cue::QuasiAnomalyLine{quasi.status, CHANGE_TYPE::BEGINS, actingUnit, held});
    hasChanged = true;
  }
  if (hasChanged) ShowMoment(cue::ActionMoment::ANOMALY_CHANGED);
  return hasChanged;
}

bool GrantAnomalies(const UnitList& units, const BaseBattleUnit* actingUnit) {
  AnomalyGroups groups;
  for (BaseBattleUnit* unit : units) {
    if (!HasAnomalyRequest(*unit, CHANGE_TYPE::BEGINS)) continue;
    EnumBattleAnomaly anomaly = unit->AnomalyRequest->Anomaly;
    unit->AnomalyState.Begin(anomaly);
    unit->AnomalyRequest.reset();
    unit->HasNewAnomaly = true;
    groups.Add(*unit, anomaly);
    ShowCue(cue::UnitMotion{unit, UNIT_MOTION::ANOMALY_START});
    ShowCue(cue::AnomalyBegun{unit, anomaly});
    ShowVoice(*unit, cue::ReactionVoice::BADSTATE);
  }
  if (groups.unitsOfFirstKind.IsEmpty()) return false;
  ShowMoment(cue::ActionMoment::ANOMALY_CHANGED);
  if (groups.isMixed)
    ShowCue(cue::GroupLine{BattleAnnouncement::AML_ACTIVE_ANOMALYS, actingUnit, groups.unitsOfFirstKind});
  else
    ShowCue(cue::AnomalyLine{groups.firstKind, CHANGE_TYPE::BEGINS, actingUnit, groups.unitsOfFirstKind});
  return true;
}

bool PlayAnomalySideEffects(const UnitList& units, const BaseBattleUnit* attacker) {
  UnitList reset = UnitsWhere(units, [](auto& unit) { return unit.SideEffect.has_value(); });
  if (reset.IsEmpty()) return false;
  for (BaseBattleUnit* unit : reset) {
    unit->ResetRankUps();
    unit->SideEffect.reset();
    ShowCue(cue::SkillTypeEffect{unit, SkillEffectKind::DEBUFF});
  }
  ShowCue(cue::ChangeLine{EnumBattleEffectActiveSkillEffect::RESET_RANK_UP, attacker, reset});
  ShowCue(cue::StatusIcons{});
  return true;
}

// Without `actingUnit`, a single unit shakes them off on its own turn.
bool RemoveStatuses(const UnitList& units, const BaseBattleUnit* actingUnit) {
  if (!FirstUnitWhere(units, HasStatusRequest)) return false;
  bool hasChanged = false;
  for (const QuasiAnomalyMotions& quasi : QuasiMotions) {
    UnitList freed = TakeStatusRequests(units, quasi.status, CHANGE_TYPE::ENDS);
    if (freed.IsEmpty()) continue;
    for (BaseBattleUnit* unit : freed) {
      unit->EndStatus(quasi.status);
      bool staysStill =
          quasi.status == UNIT_STATUS::ST_CHARM || unit->AnomalyState.CurrentAnomaly() == EnumBattleAnomaly::PARALYSIS;
      if (!actingUnit || !staysStill) ShowCue(cue::UnitMotion{unit, quasi.end});
      if (quasi.status == UNIT_STATUS::ST_STUN) ShowCue(cue::QuasiAnomalyEffectEnded{unit});
    }
    ShowCue(cue::QuasiAnomalyLine{quasi.status, CHANGE_TYPE::ENDS, actingUnit, freed});
    hasChanged = true;
  }
  if (hasChanged) ShowMoment(cue::ActionMoment::ANOMALY_CHANGED);
  return hasChanged;
}

// Returns the request that it has carried out.
AnomalyChange CureAnomaly(BaseBattleUnit& unit) {
  AnomalyChange request = *unit.AnomalyRequest;
  ShowCue(cue::UnitMotion{&unit, UNIT_MOTION::ANOMALY_END});  // the motion depends on the ailment, so this comes first
  unit.AnomalyState.Remove();
  unit.AnomalyRequest.reset();
  if (request.Cause == AnomalyCause::SKILL) ShowCue(cue::SkillTypeEffect{&unit, SkillEffectKind::RELEASE});
  ShowMoment(cue::ActionMoment::ANOMALY_CHANGED);
  return request;
}

bool RemoveAnomalies(const UnitList& units, const BaseBattleUnit* actingUnit, bool isAnnounced) {
  AnomalyGroups groups;
  bool isBySkill = false;
  for (BaseBattleUnit* unit : units) {
    if (!HasAnomalyRequest(*unit, CHANGE_TYPE::ENDS)) continue;
    AnomalyChange request = CureAnomaly(*unit);
    groups.Add(*unit, request.Anomaly);
    if (request.Cause == AnomalyCause::SKILL) isBySkill = true;
  }
  if (groups.unitsOfFirstKind.IsEmpty()) return false;
  if (!isAnnounced) return true;
  if (groups.isMixed || isBySkill)
    ShowCue(cue::GroupLine{BattleAnnouncement::AML_REMOVE_FROM_SKILL, actingUnit, groups.unitsOfFirstKind});
  else
    ShowCue(cue::AnomalyLine{groups.firstKind, CHANGE_TYPE::ENDS, actingUnit, groups.unitsOfFirstKind});
  return true;
}

}  // namespace

bool BattleChanges::HasRequestToBegin(const BaseBattleUnit& unit) {
  return HasAnomalyRequest(unit, CHANGE_TYPE::BEGINS) ||
         std::ranges::count(unit.StatusRequests, CHANGE_TYPE::BEGINS, &StatusChange::Change) > 0;
}

bool BattleChanges::EndRequestedAnomaly(BaseBattleUnit& unit) {
  if (!HasAnomalyRequest(unit, CHANGE_TYPE::ENDS)) return false;
  AnomalyChange request = CureAnomaly(unit);
  ShowCue(cue::AnomalyLine{request.Anomaly, request.Change, nullptr, {&unit}, request.Cause == AnomalyCause::DAMAGE});
  return true;
}

BattleTask BattleChanges::BeginRequestedAilments(UnitList units) {
  do co_await MessageRead();
  while (GrantStatuses(units, _course.actingUnit) || GrantAnomalies(units, _course.actingUnit) ||
         PlayAnomalySideEffects(units, _course.attacker));
}

BattleTask BattleChanges::EndRequestedAilments(BaseBattleUnit& unit) {
  do co_await MessageRead();
  while (RemoveStatuses({&unit}, nullptr) || EndRequestedAnomaly(unit));
}

BattleTask BattleChanges::EndAllRequestedAilments(bool isAnnounced) {
  do co_await MessageRead();
  while (RemoveStatuses(AllUnits(), _course.actingUnit) ||
         RemoveAnomalies(AllUnits(), _course.actingUnit, isAnnounced));
}

}  // namespace velden
