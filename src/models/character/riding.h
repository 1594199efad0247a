// Seats a rider on a tavrin's saddle.
#pragma once
#include "engine/objects/game_object.h"
#include "engine/values/json.h"
#include "models/character/ride_parameter.h"
#include "models/timeline/rider_motion_player.h"

namespace velden {

bool ReadSetting(const Json& from, RideParameter& to);

// After the pose: steadies the saddle, holds the rider's look, and bends his legs around the monster.
class RidingPosture : public Component {
 public:
  static constexpr float UsualLookPitch = 8.995438f, RideLookLimitUp = 89.21f, RideLookLimitDown = 19.65f;

  // Hangs the rider on the saddle, in his own size. Without `adaptsPosture` he only sits there.
  void Init(bool adaptsPosture, Ptr<GameObject> monsterModel);
  void PutSaddleBack();
  void CorrectFully() { correctionWeight = 1; }

  void LateUpdate() override;

 private:
  void Seat();
  void SteadySaddle();
  Vector3 SteadyingTurn() const;
  void HoldLook();
  void BendLegs();

  Ptr<GameObject> rideMonster, saddleBone, saddleObject;
  Ref<RideParameter> rideParam;
  Ptr<GameObject> skeleton, headBone, leftThigh, rightThigh, leftKnee, rightKnee;
  float correctionWeight = 1;
  bool steadiesRider = false, isRiding = false;
};

class RiderMounting : public Component {
 public:
  using RIDER_MOTION_ID = RiderMotionPlayer::RIDER_MOTION_ID;

  // RIDE_START or RIDE_WAIT; it begins once the rider's timelines have loaded.
  void Ride(Ptr<GameObject> monsterModel, bool isOnPlayersSide, RIDER_MOTION_ID motion);
  void StopRide();  // the rider stays below the saddle until somebody takes him

  void Enabled() override;

 private:
  Task LoadAndRide(Ptr<GameObject> monsterModel, bool isOnPlayersSide, RIDER_MOTION_ID motion);
  void BeginRide(Ptr<GameObject> monsterModel, RIDER_MOTION_ID motion);

  Ptr<RiderMotionPlayer> motionPlayer;
  Ptr<RidingPosture> posture;
};

}  // namespace velden
