// Turns a unit's motion into those of its rider and its tavrin, by its ailment and statuses, and chains what follows.
#pragma once
#include "combat/core/figure_cues.h"
#include "models/timeline/monster_motion_player.h"
#include "models/timeline/rider_motion_player.h"

namespace velden {

struct UnitFigure;
using RiderMotionId = RiderMotionPlayer::RIDER_MOTION_ID;
using MonsterMotionId = MonsterMotionPlayer::MONSTER_MOTION_ID;

// A model that the unit lacks is left out.
class UnitMotions {
 public:
  explicit UnitMotions(UnitFigure& figure) : _figure(figure) {}

  void SetUnitMotion(UNIT_MOTION type);
  void PlayLater(UNIT_MOTION type, float seconds);  // dropped if the unit is falling by then
  void WaitOutOfStep();                             // from a random moment of the motion, so that units differ
  void SetRestingMotion();                          // it lies if it is dead, and else waits
  void Update();  // a figure that was hidden has lost its motion, and rests when it is shown again

  bool IsMonsterIn(MonsterMotionId motionId) const;
  bool HasAttackLanded() const;

  // Of the models of staged scenes.
  void MountRider(RiderMotionId motionId) const;
  void DismountRider() const;

 private:
  void Play(UNIT_MOTION type, bool isInChangedForm);
  void PlayRider(UNIT_MOTION type);
  void PlayMonster(UNIT_MOTION type, bool isInChangedForm);
  void SetRiderWaitMotion() const;
  void SetMonsterWaitMotion() const;
  void LieDead() const;
  void SetFadedOut(bool isFadedOut) const;
  void SetVanishingShadowShown(bool isOn) const;
  RiderMotionPlayer* RiderMotion() const;
  MonsterMotionPlayer* MonsterMotion() const;

  UnitFigure& _figure;
  bool _hasMotion = true;
};

}  // namespace velden
