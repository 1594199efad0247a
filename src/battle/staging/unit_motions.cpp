#include "battle/staging/unit_motions.h"

#include "battle/staging/battle_screen.h"
#include "battle/staging/battle_shots.h"
#include "battle/staging/unit_figure.h"
#include "combat/battle.h"
#include "combat/core/battle_common.h"
#include "combat/units/battle_units.h"
#include "engine/motion/timeline_player.h"
#include "models/character/blob_shadow.h"
#include "models/character/model_fade.h"
#include "models/character/riding.h"
#include "models/timeline/staged_action.h"

namespace velden {
namespace {

// What a unit's poses depend on.
struct UnitCondition {
  explicit UnitCondition(const BaseBattleUnit& unit)
      : ailment(unit.AnomalyState.CurrentAnomaly()),
        isMarked(ailment == EnumBattleAnomaly::MARKING),
        isAsleep(ailment == EnumBattleAnomaly::SLEEP),
        isParalyzed(ailment == EnumBattleAnomaly::PARALYSIS),
        isReeling(unit.UnitStatus.HasAnyStatusBit(UNIT_STATUS::ST_WINCE | UNIT_STATUS::ST_STUN)),
        isHeld(isReeling || unit.UnitStatus.HasStatusBit(UNIT_STATUS::ST_EXHAUSTION)),
        isAiling(unit.AnomalyState.HasAnomalyButMarking() || isHeld ||
                 unit.UnitStatus.HasStatusBit(UNIT_STATUS::ST_CHARM)) {}

  EnumBattleAnomaly ailment;
  bool isMarked, isAsleep, isParalyzed, isReeling, isHeld, isAiling;
  bool StaysStill() const { return isAsleep || isParalyzed || isHeld; }
};

int BegunShots() { return BattleScreen::Current() ? BattleScreen::Current()->Get<BattleShots>()->BegunCount() : 0; }

// Calls `then` after seconds of game time, as soon as the condition holds.
Task CallWhen(float seconds, Func<bool> condition, Action<> then) {
  co_await Seconds(seconds);
  while (!condition()) co_await NextFrame();
  then();
}

void JumpToEndPose(const Ptr<StagedAction>& motion) {
  using Type = TimelineDefine::TIMELINE_TYPE;
  for (Type type : {Type::MOTION, Type::EFFECT, Type::SOUND}) {
    const Ptr<TimelinePlayer>& timelinePlayer = motion->TimelineOf(type).timelinePlayer;
    if (!timelinePlayer || !timelinePlayer->asset() || timelinePlayer->asset()->tracks.empty()) continue;
    if (const auto& clips = timelinePlayer->asset()->tracks.front().clips; !clips.empty())
      timelinePlayer->time = clips.front().End();
  }
}

}  // namespace

RiderMotionPlayer* UnitMotions::RiderMotion() const {
  return _figure.Rider ? _figure.Rider->Get<RiderMotionPlayer>() : nullptr;
}

MonsterMotionPlayer* UnitMotions::MonsterMotion() const {
  return _figure.Monster ? _figure.Monster->Get<MonsterMotionPlayer>() : nullptr;
}

void UnitMotions::SetUnitMotion(UNIT_MOTION type) { Play(type, _figure.Owner->HasChangedForm()); }

// Remembers the present form, because the rules end it when the unit falls.
void UnitMotions::PlayLater(UNIT_MOTION type, float seconds) {
  _figure.StartTask(Later(seconds, [this, type, isInChangedForm = _figure.Owner->HasChangedForm()] {
    bool isFalling = IsMonsterIn(MonsterMotionId::DIE) || IsMonsterIn(MonsterMotionId::ST_CHANGE_DIE);
    if (!isFalling) Play(type, isInChangedForm);
  }));
}

void UnitMotions::Play(UNIT_MOTION type, bool isInChangedForm) {
  _hasMotion = !_figure.IsHidden();
  if (!_hasMotion) return;
  if (type != UNIT_MOTION::DEAD) SetFadedOut(false);
  if (RiderMotion()) PlayRider(type);
  if (MonsterMotion()) PlayMonster(type, isInChangedForm);
}

void UnitMotions::Update() {
  if (_figure.IsHidden())
    _hasMotion = false;
  else if (!_hasMotion)
    _figure.FollowState();
}

void UnitMotions::WaitOutOfStep() {
  SetUnitMotion(UNIT_MOTION::WAIT);
  if (RiderMotion()) RiderMotion()->DrawStartTime();
  if (MonsterMotion()) MonsterMotion()->DrawStartTime();
}

void UnitMotions::SetRestingMotion() {
  if (_figure.Owner->IsDead())
    SetUnitMotion(UNIT_MOTION::DEAD);
  else
    WaitOutOfStep();
}

void UnitMotions::SetRiderWaitMotion() const {
  RiderMotion()->PlayMotion(UnitCondition(*_figure.Owner).isAiling ? RiderMotionId::ANOMALY_WAIT_LOOP
                                                                   : RiderMotionId::WAIT);
}

void UnitMotions::SetMonsterWaitMotion() const {
  using enum MonsterMotionId;
  UnitCondition unit(*_figure.Owner);
  MonsterMotionId motion = unit.isAiling ? ANOMALY_WAIT : WAIT;
  if (unit.isReeling) motion = WINCE_LOOP;
  if (unit.isParalyzed) motion = ANOMALY_PARALYSIS_LOOP;
  if (unit.isAsleep) motion = ANOMALY_SLEEP_LOOP;
  MonsterMotion()->PlayMotion(motion);
}

void UnitMotions::PlayRider(UNIT_MOTION type) {
  using enum UNIT_MOTION;
  using Id = RiderMotionId;
  UnitCondition unit(*_figure.Owner);
  RiderMotionPlayer* rider = RiderMotion();
  auto playThenWait = [&](Id motion) { rider->PlayMotion(motion, Guard(&_figure, [this] { SetRiderWaitMotion(); })); };
  auto beginAiling = [rider] {
    rider->PlayMotion(Id::ANOMALY_WAIT_START, [rider] { rider->PlayMotion(Id::ANOMALY_WAIT_LOOP); });
  };
  switch (type) {
    case WAIT:
      SetRiderWaitMotion();
      break;
    case ATTACK:
      if (unit.isAiling)
        rider->PlayMotion(Id::ATTACK, beginAiling);
      else
        playThenWait(Id::ATTACK);
      break;
    case ANOMALY_START:
      if (!unit.isMarked)
        beginAiling();
      else if (!unit.isHeld)
        SetRiderWaitMotion();
      break;
    case ANOMALY_END:
      if (!unit.isHeld && !unit.isMarked) playThenWait(Id::ANOMALY_WAIT_END);
      break;
    case WINCE_START:
    case CHARM_START:
    case EXHAUSTION_START:
      beginAiling();
      break;
    case WINCE_END:
    case CHARM_END:
    case EXHAUSTION_END:
      if (!unit.isAiling) playThenWait(Id::ANOMALY_WAIT_END);
      break;
    case DAMAGE_S:
    case DAMAGE_L:
      playThenWait(unit.isAiling ? Id::ANOMALY_DAMAGE : Id::DAMAGE);
      break;
    case DIE:
      rider->PlayMotion(unit.isAiling ? Id::ANOMALY_DIE : Id::DIE);
      break;
    case DEAD:
      if (auto motion = rider->PlayMotion(unit.isAiling ? Id::ANOMALY_DIE : Id::DIE, nullptr, /*isMute=*/true))
        JumpToEndPose(motion);
      break;
    case RESURRECTION:
      playThenWait(Id::ANOMALY_WAIT_END);
      break;
    case WIN: {  // only the unit that acted last cries out: it is in the last shot
      bool isMute = _figure.Owner->UnitNo != BattleCommon::Battle->units.LatestActingPlayerNo();
      rider->PlayMotion(Id::WIN, nullptr, isMute);
      break;
    }
    case BOSS_APPEAR:
      rider->PlayMotion(Id::WAIT);
      break;
    case FORM_CHANGE_START:
    case FORM_CHANGE_END:
      break;
  }
}

void UnitMotions::PlayMonster(UNIT_MOTION type, bool isInChangedForm) {
  using enum UNIT_MOTION;
  using Id = MonsterMotionId;
  UnitCondition unit(*_figure.Owner);
  MonsterMotionPlayer* monster = MonsterMotion();
  Action<> wait = Guard(&_figure, [this] { SetMonsterWaitMotion(); });
  auto then = [monster](Id next) { return [monster, next] { monster->PlayMotion(next); }; };
  Action<> lieDead = Guard(&_figure, [this] { LieDead(); });
  switch (type) {
    case WAIT:
      SetMonsterWaitMotion();
      SetVanishingShadowShown(true);
      break;
    case ATTACK:
      monster->PlayMotion(Id::ATTACK, wait);
      break;
    case ANOMALY_START:
      if (unit.isAsleep)
        monster->PlayMotion(Id::ANOMALY_SLEEP_START, then(Id::ANOMALY_SLEEP_LOOP));
      else if (unit.isParalyzed)
        monster->PlayMotion(Id::ANOMALY_PARALYSIS_START, then(Id::ANOMALY_PARALYSIS_LOOP));
      else if (!unit.isHeld && unit.isMarked)
        SetMonsterWaitMotion();
      else if (!unit.isHeld)
        monster->PlayMotion(Id::DAMAGE_S, then(Id::ANOMALY_WAIT));
      break;
    case ANOMALY_END:
      if (unit.isAsleep || unit.isParalyzed)
        monster->PlayMotion(unit.isAsleep ? Id::ANOMALY_SLEEP_END : Id::ANOMALY_PARALYSIS_END, wait);
      else if (!unit.isHeld && !unit.isMarked)
        monster->PlayMotion(Id::REFRESH, wait);
      break;
    case WINCE_START:
      monster->PlayMotion(Id::WINCE_START, then(Id::WINCE_LOOP));
      break;
    case WINCE_END:
    case RESURRECTION:
      monster->PlayMotion(Id::WINCE_END, wait);
      break;
    case CHARM_START:
      if (!unit.StaysStill()) monster->PlayMotion(Id::DAMAGE_S, then(Id::ANOMALY_WAIT));
      break;
    case CHARM_END:
      if (!unit.StaysStill()) monster->PlayMotion(Id::REFRESH, wait);
      break;
    case DAMAGE_S:
    case DAMAGE_L:
      if (!unit.StaysStill()) monster->PlayMotion(type == DAMAGE_S ? Id::DAMAGE_S : Id::DAMAGE_L, wait);
      break;
    case DIE:
      if (isInChangedForm) {
        monster->PlayMotion(Id::ST_CHANGE_DIE, /*stateIndex=*/0, lieDead);
        _figure.SetForm(0);
      } else {
        monster->PlayMotion(Id::DIE, lieDead);
      }
      SetVanishingShadowShown(false);
      break;
    case DEAD:
      LieDead();
      SetVanishingShadowShown(false);
      break;
    case FORM_CHANGE_START: {
      const auto& change = _figure.Owner->FormChange;
      monster->PlayMotion(Id::ST_CHANGE_ON, change ? change->FormIndex : 0, wait);
      break;
    }
    case FORM_CHANGE_END:
      monster->PlayMotion(Id::ST_CHANGE_END, /*stateIndex=*/0, wait);
      break;
    case WIN:
      monster->PlayMotion(Id::WIN);
      break;
    case BOSS_APPEAR:
      monster->PlayMotion(Id::WIN, then(Id::WAIT));
      break;
    case EXHAUSTION_START:
      if (!unit.isAsleep && !unit.isParalyzed) monster->PlayMotion(Id::ANOMALY_WAIT);
      break;
    case EXHAUSTION_END:
      monster->PlayMotion(Id::REFRESH, wait);
      break;
  }
}

// A defeated enemy stays visible until its defeat has been announced and another shot begins, or longer if it may rise
// again. The ending shows the last one.
void UnitMotions::LieDead() const {
  constexpr float AnnouncementSeconds = 0.9f;
  MonsterMotion()->PlayMotion(MonsterMotionId::DEAD);
  const BaseBattleUnit& unit = *_figure.Owner;
  if (!unit.IsEnemy()) return;
  auto hasShotChanged = [begunBefore = BegunShots()] { return BegunShots() != begunBefore; };
  _figure.StartTask(CallWhen(AnnouncementSeconds, hasShotChanged, [this, &unit] {
    if (unit.IsDead() && !BattleUnits::WillReturn(unit) && !BattleCommon::Battle->units.IsLastOfSide(unit))
      SetFadedOut(true);
  }));
}

void UnitMotions::SetFadedOut(bool isFadedOut) const {
  for (const Ptr<GameObject>& model : {_figure.Monster, _figure.Rider})
    if (auto* fade = model ? model->Get<ModelFade>() : nullptr)
      isFadedOut ? fade->RequestTransparent("Defeated") : fade->Withdraw("Defeated");
}

void UnitMotions::SetVanishingShadowShown(bool isOn) const {
  const UnitEnemy* enemy = AsEnemy(*_figure.Owner);
  auto* shadow = enemy && enemy->VanishesInDeath ? _figure.Monster->Get<ShadowVisibility>() : nullptr;
  if (shadow) shadow->SetShadowShown(isOn);
}

bool UnitMotions::IsMonsterIn(MonsterMotionId motionId) const {
  return MonsterMotion() && MonsterMotion()->IsInMotion(motionId);
}

bool UnitMotions::HasAttackLanded() const { return MonsterMotion() && MonsterMotion()->HasAttackLanded(); }

void UnitMotions::MountRider(RiderMotionId motionId) const {
  auto* ride = _figure.RiderInScene ? _figure.RiderInScene->Get<RiderMounting>() : nullptr;
  if (ride && _figure.MonsterInScene) ride->Ride(_figure.MonsterInScene, _figure.Owner->IsPlayerOrFriend(), motionId);
}

void UnitMotions::DismountRider() const {
  if (auto* ride = _figure.RiderInScene ? _figure.RiderInScene->Get<RiderMounting>() : nullptr) ride->StopRide();
}

}  // namespace velden
