// Turns a unit's motion into those of its rider and tavrin, depending on its ailment and statuses, and plays what
// follows.
#pragma once
#include "combat/core/figure_cues.h"
#include "models/timeline/monster_motion_player.h"
#include "models/timeline/rider_motion_player.h"

namespace velden {

struct UnitFigure;
using RiderMotionId = RiderMotionPlayer::RIDER_MOTION_ID;
using MonsterMotionId = MonsterMotionPlayer::MONSTER_MOTION_ID;

// Models that the unit doesn't have are skipped.
class UnitMotions {
 public:
  explicit UnitMotions(UnitFigure& figure) : _figure(figure) {}

  void SetUnitMotion(UNIT_MOTION type);
  void PlayLater(UNIT_MOTION type, float seconds);  // dropped if the unit is falling by then
  void WaitOutOfStep();                             // starts at a random moment of the motion, so that units differ
  void SetRestingMotion();                          // lies if it is dead, otherwise waits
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
