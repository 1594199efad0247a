// Units fall and rise again, and at the end of a turn zombies give in and the exhausted recover.
#include "battle/flow/action_steps.h"
#include "battle/flow/battle_controller.h"
#include "battle/flow/damage_shots.h"
#include "combat/rules/mission_controller.h"
#include "combat/skills/passive_process.h"
#include "combat/units/individual_status.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

using RiseType = BattleUnitResurrectionResultInfo::TYPE;

UnitList EnemiesFirst() {
  UnitList units = BattleCommon::UnitController->EnemyList;
  units.AddRange(BattleCommon::UnitController->PlayerAndFriendList);
  return units;
}

// False where none rises in that way.
bool RaiseUnits(RiseType type, const BaseBattleUnit* actionUnit) {
  UnitList rising = UnitsWhere(AllUnits(), [&](const BaseBattleUnit& unit) {
    return unit.ResurrectionResultInfo && unit.ResurrectionResultInfo->ResurrectionType == type;
  });
  for (BaseBattleUnit* unit : rising) {
    using Record = BattleUnitSkillEffectDamageResultInfo;
    Record heal{Record::TYPE::RECOVER_HP, unit->ResurrectionResultInfo->RecoverHp, Record::DAMAGE_TYPE::PASSIVE};
    unit->ResurrectionResultInfo.reset();
    unit->UnitStatus.RemoveStatusBit(UNIT_STATUS::DEAD);
    if (type == RiseType::ZOMBIE)
      unit->SkillIndividualStatus.ActiveStatus(INDIVIDUAL_STATUS::ZOMBIE);
    else
      SetDamageResultInfo(*unit, heal, /*isTurnStart=*/false);
    ShowCue(cue::UnitMotion{unit, UNIT_MOT_TYPE::RESURRECTION});
  }
  if (type == RiseType::ZOMBIE)
    ShowLineBySide(cue::GroupLine{ANNOUNCE::ACTIVE_ZONBIE, actionUnit, rising});
  else
    ShowLineBySide(cue::EffectLine{EnumBattleEffectActiveSkillEffect::RESURRECTION, actionUnit, rising});
  return !rising.IsEmpty();
}

bool IsFallingZombie(const BaseBattleUnit& unit) {
  return unit.SkillIndividualStatus.CheckActive(INDIVIDUAL_STATUS::ZOMBIE) && !unit.IsVanish();
}

// Zombies that have run away count as fallen when the search for `next` passes them.
void NoteVanishedZombies(const BaseBattleUnit* next) {
  for (BaseBattleUnit* unit : EnemiesFirst()) {
    if (unit == next) return;
    if (unit->SkillIndividualStatus.CheckActive(INDIVIDUAL_STATUS::ZOMBIE))
      BattleCommon::UnitController->UpdateLastDeadUnit(*unit);
  }
}

}  // namespace

// False where nobody has fallen.
bool BattleController::AnnounceDeadUnits() {
  if (_reactions.InfoDeadUnitList.empty()) return false;
  UnitList fallen, rocks;
  for (BaseBattleUnit* unit : _reactions.InfoDeadUnitList) {
    Units().ActionOrderListClear(*_actionUnit, unit->UnitNo);
    BattlePassiveSkillEffectProcess::PassiveSkillEffectGrantOneUnit(*unit, EnumBattleTiming::AFTER_UNIT_DEAD);
    if (unit->IsPlayerOrFriend()) ++Missions().PlayerUnitDownNum;
    const UnitEnemy* enemy = AsEnemy(*unit);
    (enemy && enemy->CheckTessmorRock() ? rocks : fallen).Add(unit);
  }
  _reactions.InfoDeadUnitList.clear();
  ShowLineBySide(cue::GroupLine{ANNOUNCE::DOWN, _actionUnit, fallen});
  ShowLineBySide(cue::GroupLine{ANNOUNCE::ROCK_DOWN, _actionUnit, rocks});
  ShowMoment(cue::ActionMoment::FALLEN_LEAVE, _actionUnit);
  return true;
}

bool BattleController::SubPhaseInfoDeadUnit() {
  return PlayEach([this] { return AnnounceDeadUnits(); });
}

bool BattleController::SubPhaseResurrection() {
  auto raiseNext = [this] {
    return RaiseUnits(RiseType::ZOMBIE, _actionUnit) || RaiseUnits(RiseType::RESURRECTION, _actionUnit);
  };
  if (!PlayEach(raiseNext, Lane::SHOT, Lane::GAUGE)) return false;
  ShowMoment(cue::Moment::GAUGES_END);
  return true;
}

// Where a fall decides the battle it asks for the ending, and never finishes.
bool BattleController::SubPhaseRemoveZombie() {
  enum { Search, Fallen };
  for (;;) {
    if (_at.zombies == Fallen && (!AwaitMessage() || RequestEnd())) return false;
    _at.zombies = Search;
    BaseBattleUnit* zombie = FirstUnitWhere(EnemiesFirst(), IsFallingZombie);
    if (zombie && !AwaitShot(_at.isShotAsked, cue::DamageShot{CameraOfUnit(*zombie)})) return false;
    NoteVanishedZombies(zombie);
    if (!zombie) return true;
    zombie->SkillIndividualStatus.RemoveStatus(INDIVIDUAL_STATUS::ZOMBIE);
    zombie->SetDeadStatus();
    SetDieMotion(*zombie);
    ShowVoice(*zombie, cue::ReactionVoice::DIE);
    ShowCue(cue::UnitLine{ANNOUNCE::REMOVE_ZONBIE, zombie});
    _at.zombies = Fallen;
  }
}

bool BattleController::SubPhaseRemoveExhaustion() {
  auto isRested = [](auto& unit) { return unit.UnitStatus.CheckStatusBit(UNIT_STATUS::ST_EXHAUSTION_SKIP_END); };
  while (_at.isShotAsked || AwaitMessage()) {
    BaseBattleUnit* unit = FirstUnitWhere(EnemiesFirst(), isRested);
    if (!unit) return true;
    if (!AwaitShot(_at.isShotAsked, cue::DamageShot{CameraOfUnit(*unit)})) return false;
    unit->RemoveStatusBitExhaustionAll();
    ShowCue(cue::UnitMotion{unit, UNIT_MOT_TYPE::EXHAUSTION_END});
    ShowCue(cue::QuasiAnomalyLine{UNIT_STATUS::ST_EXHAUSTION, CHANGE_TYPE::DISABLE, nullptr, {unit}});
  }
  return false;
}

}  // namespace velden
