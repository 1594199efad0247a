// Units fall and rise again. At the end of a turn, zombies fall and the exhausted recover.
#include "battle/flow/action_steps.h"
#include "battle/flow/changes.h"
#include "battle/flow/damage_shots.h"
#include "combat/rules/battle_missions.h"
#include "combat/skills/passive_rules.h"
#include "combat/units/individual_status.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

using RiseType = Revival::TYPE;

UnitList EnemiesFirst(const BattleUnits& units) {
  UnitList ordered = units.EnemyList;
  ordered.AddRange(units.PlayerAndFriendList);
  return ordered;
}

// Units raised by a heal have already said thanks for it.
bool HasThanked(const BaseBattleUnit& unit) {
  return std::ranges::count(unit.ReceivedHits, EnumBattleSkillType::HEAL, &ReceivedHit::skillTypeMain) > 0;
}

// False if none rises in that way.
bool RaiseUnits(const UnitList& units, RiseType type, const BaseBattleUnit* actingUnit) {
  UnitList rising = UnitsWhere(
      units, [&](const BaseBattleUnit& unit) { return unit.PendingRevival && unit.PendingRevival->Type == type; });
  for (BaseBattleUnit* unit : rising) {
    HpSpChange heal{HpSpChange::TYPE::RECOVER_HP, unit->PendingRevival->RecoverHp, HpSpChange::CAUSE::PASSIVE};
    unit->PendingRevival.reset();
    unit->UnitStatus.RemoveStatusBit(UNIT_STATUS::DEAD);
    if (type == RiseType::ZOMBIE)
      unit->SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::ZOMBIE);
    else
      ApplyRecord(*unit, heal, /*isTurnStart=*/false);
    ShowCue(cue::StatusIcons{});
    ShowCue(cue::UnitMotion{unit, UNIT_MOTION::RESURRECTION});
    if (!HasThanked(*unit)) ShowVoice(*unit, cue::ReactionVoice::RESURRECTION);
  }
  if (type == RiseType::ZOMBIE)
    ShowLineBySide(cue::GroupLine{BattleAnnouncement::ACTIVE_ZONBIE, actingUnit, rising});
  else
    ShowLineBySide(cue::ChangeLine{EnumBattleEffectActiveSkillEffect::RESURRECTION, actingUnit, rising});
  return !rising.IsEmpty();
}

bool IsFallingZombie(const BaseBattleUnit& unit) {
  return unit.SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::ZOMBIE) && !unit.HasVanished();
}

// Zombies that have run away count as fallen, too. Notes those before `next`, or all if it is null.
void NoteVanishedZombies(BattleUnits& units, const BaseBattleUnit* next) {
  for (BaseBattleUnit* unit : EnemiesFirst(units)) {
    if (unit == next) return;
    if (unit->SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::ZOMBIE)) units.AddDeadUnit(*unit);
  }
}

}  // namespace

// False if nobody has fallen.
bool BattleChanges::AnnounceNewlyFallen() {
  if (reactions.unannouncedFalls.empty()) return false;
  UnitList fallen, rocks;
  for (BaseBattleUnit* unit : reactions.unannouncedFalls) {
    Units().DropFromOrder(*_course.actingUnit, unit->UnitNo);
    PassiveSkillRules::FirePassivesOf(*unit, EnumBattleTiming::AFTER_UNIT_DEAD);
    if (unit->IsPlayerOrFriend()) ++Missions().PlayerSideFalls;
    const UnitEnemy* enemy = AsEnemy(*unit);
    (enemy && enemy->IsRock() ? rocks : fallen).Add(unit);
  }
  reactions.unannouncedFalls.clear();
  ShowLineBySide(cue::GroupLine{BattleAnnouncement::DOWN, _course.actingUnit, fallen});
  ShowLineBySide(cue::GroupLine{BattleAnnouncement::ROCK_DOWN, _course.actingUnit, rocks});
  ShowMoment(cue::ActionMoment::FALLEN_LEAVE, _course.actingUnit);
  return true;
}

BattleTask BattleChanges::AnnounceFallen() {
  do co_await MessageRead();
  while (AnnounceNewlyFallen());
}

BattleTask BattleChanges::Resurrect() {
  do co_await MessageRead(Lane::SHOT, Lane::GAUGE);
  while (RaiseUnits(AllUnits(), RiseType::ZOMBIE, _course.actingUnit) ||
         RaiseUnits(AllUnits(), RiseType::RESURRECTION, _course.actingUnit));
  ShowMoment(cue::Moment::GAUGES_END);
}

BattleTask BattleChanges::FellZombies() {
  while (BaseBattleUnit* zombie = FirstUnitWhere(EnemiesFirst(Units()), IsFallingZombie)) {
    co_await BeginShowing(cue::DamageShot{CameraOfUnit(*zombie)});
    NoteVanishedZombies(Units(), zombie);
    zombie->SkillIndividualStatus.RemoveStatus(INDIVIDUAL_STATUS::ZOMBIE);
    zombie->Die();
    PlayFall(*zombie);
    ShowVoice(*zombie, cue::ReactionVoice::DIE);
    ShowCue(cue::UnitLine{BattleAnnouncement::REMOVE_ZONBIE, zombie});
    co_await MessageRead();
    if (RequestEndIfDecided()) co_return;
  }
  NoteVanishedZombies(Units(), nullptr);
}

BattleTask BattleChanges::WakeTheExhausted() {
  auto isRested = [](auto& unit) { return unit.UnitStatus.HasStatusBit(UNIT_STATUS::ST_EXHAUSTION_SERVED); };
  co_await MessageRead();
  while (BaseBattleUnit* unit = FirstUnitWhere(EnemiesFirst(Units()), isRested)) {
    co_await BeginShowing(cue::DamageShot{CameraOfUnit(*unit)});
    unit->EndExhaustion();
    ShowCue(cue::UnitMotion{unit, UNIT_MOTION::EXHAUSTION_END});
    ShowCue(cue::QuasiAnomalyLine{UNIT_STATUS::ST_EXHAUSTION, CHANGE_TYPE::ENDS, nullptr, {unit}});
    co_await MessageRead();
  }
}

}  // namespace velden
