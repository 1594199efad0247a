#include "battle/staging/battle_figures.h"

#include "battle/shots/shot_director.h"
#include "battle/staging/battle_effects.h"
#include "battle/staging/battle_timelines.h"
#include "battle/staging/unit_figure.h"
#include "combat/battle.h"
#include "combat/units/battle_units.h"

namespace velden {

void BattleFigures::On(const cue::LoadModels& load) {
  load.unit->Figure = &UnitFigure::Create(*load.unit);
  _newcomers.emplace_back(load.unit->Figure);
}

void BattleFigures::On(const cue::UnitDestroyed& destroyed) {
  std::exchange(destroyed.unit->Figure, nullptr)->DestroyObject();
  Get<ShotDirector>()->SetUnitModels(nullptr, nullptr, nullptr, nullptr, destroyed.unit->PosNo);
}

void BattleFigures::On(const cue::UnitsPlaced& placed) {
  _unplaced.insert(_unplaced.end(), placed.units.begin(), placed.units.end());
}

// The field stays empty behind a staged scene, which shows the units again when it ends.
void BattleFigures::On(const cue::UnitVisible& visible) {
  visible.unit->Figure->SetVisible(visible.isVisible && !Get<BattleTimelines>()->IsStaged());
}

void BattleFigures::On(const cue::UnitMotion& motion) {
  UnitFigure& figure = *motion.unit->Figure;
  if (motion.type == UNIT_MOTION::ATTACK) _attacker = &figure;
  if (motion.delay > 0)
    figure.Motions.PlayLater(motion.type, motion.delay);
  else
    figure.Motions.SetUnitMotion(motion.type);
}

void BattleFigures::On(const cue::UnitFormSet& form) { form.unit->Figure->SetForm(form.unit->FormIndex); }

void BattleFigures::PlayMotion(const BaseBattleUnit* unit, UNIT_MOTION type) {
  if (unit) On(cue::UnitMotion{unit, type});
}

void BattleFigures::On(const cue::Moment& moment) {
  using enum cue::Moment::Kind;
  const BattleUnits& units = BattleCommon::Battle->units;
  switch (moment.kind) {
    case UNITS_BUILT:
      _load = StartTask(Load());
      break;
    case RAID_BOSS_APPEARS:
      if (moment.unit->Figure->Motions.IsMonsterIn(MonsterMotionId::WAIT))
        PlayMotion(moment.unit, UNIT_MOTION::BOSS_APPEAR);
      break;
    case BOSS_WAVE:
      PlayMotion(moment.unit, UNIT_MOTION::BOSS_APPEAR);
      break;
    case ENEMIES_DOWN:
    case PARTY_DOWN:
      PlayMotion(moment.unit, UNIT_MOTION::DIE);
      break;
    case PARTY_WINS:
      if (!BattleCommon::IsRaidBattle())
        units.ShowUnits(/*isPlayerVisible=*/true, /*isEnemyVisible=*/false, /*isFriendVisible=*/true);
      for (const BaseBattleUnit* unit : units.PlayerAndFriendList) PlayMotion(unit, UNIT_MOTION::WIN);
      break;
    case LOSE_POSE:
      units.ShowUnits(true);
      PlayMotion(moment.unit, UNIT_MOTION::DEAD);
      break;
    default:
      break;
  }
}

Task BattleFigures::Load() {
  std::vector<StartedTask> loads;
  for (const Ptr<UnitFigure>& figure : std::exchange(_newcomers, {}))
    loads.push_back(figure->StartTask(figure->LoadModels()));
  while (!std::ranges::all_of(loads, &StartedTask::IsOver)) co_await NextFrame();

  ShotDirector& director = *Get<ShotDirector>();
  if (director.State() == ShotDirector::STATE::NOT_LOADED) {
    director.Init(BattleCommon::IsRaidBattle(), Guard(this, [this] { PlaceUnits(); }));
    while (!director.IsReady()) co_await NextFrame();
  } else {
    PlaceUnits();
  }
  for (const BaseBattleUnit* unit : std::exchange(_restored, {})) {
    unit->Figure->FollowState();
    Get<BattleEffects>()->RestoreEffects(*unit);
  }
}

void BattleFigures::PlaceUnits() {
  ShotDirector& director = *Get<ShotDirector>();
  bool isFirstWave = !std::ranges::all_of(_unplaced, &BaseBattleUnit::IsEnemy);
  for (const BaseBattleUnit* unit : std::exchange(_unplaced, {})) {
    UnitFigure& figure = *unit->Figure;
    director.SetUnitModels(figure.Rider, figure.Monster, figure.RiderInTagView, figure.MonsterInTagView, unit->PosNo);
    figure.Measure();
  }
  if (isFirstWave) director.ArrangePlayers();
  director.ArrangeEnemies();
  if (!isFirstWave) return;
  director.ArrangeFriends();
  if (BattleCommon::IsRaidBattle()) director.ArrangeForRaid();
  director.SetFadesEnabled(BattleCommon::IsRaidBattle());
}

bool BattleFigures::IsBusy(Lane lane) const {
  if (lane == Lane::LOADING) return !_load.IsOver();
  if (lane != Lane::MOTION || !_attacker) return false;
  const UnitMotions& motions = _attacker->Motions;
  return motions.IsMonsterIn(MonsterMotionId::ATTACK) && !motions.HasAttackLanded();
}

}  // namespace velden
