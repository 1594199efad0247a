// Seats a rider on a tavrin's saddle.
#pragma once
#include "engine/objects/game_object.h"
#include "engine/values/json.h"
#include "models/character/ride_parameter.h"
#include "models/timeline/rider_timeline_controller.h"

namespace velden {

bool ReadSetting(const Json& from, RideParameter& to);

// After the pose: steadies the saddle, holds the rider's look, and bends his legs around the monster.
class RiderPostureController : public Component {
 public:
  static constexpr float RIDE_DEF_LOOK_ANG = 8.995438f, RIDE_LOOK_LIMIT_UP = 89.21f, RIDE_LOOK_LIMIT_DOWN = 19.65f;

  // Hangs the rider on the saddle, in his own size. Without `adaptsPosture` he only sits there.
  void Init(bool adaptsPosture, Ptr<GameObject> rideMonsterObj);
  void PutSaddleBack();
  void resetRideRatio() { saddlePostureRatio = 1; }

  void LateUpdate() override;

 private:
  void Seat();
  // Formerly updateRideingSaddlePosture.
  void SteadySaddle();
  // Formerly calcRideingPosture.
  Vector3 SteadyingTurn() const;
  void HoldLook();
  void BendLegs();

  Ptr<GameObject> rideMonster, monRideTrans, monSaddleTrans;
  Ref<RideParameter> rideParam;
  Ptr<GameObject> nullTrans, plFaceTrans, plThighLTrans, plThighRTrans, plKneeLTrans, plKneeRTrans;
  float saddlePostureRatio = 1;  // the weight of the saddle's correction
  bool isPosture = false, isRide = false;
};

class RiderRideController : public Component {
 public:
  using RIDER_MOTION_ID = RiderTimelineController::RIDER_MOTION_ID;

  // RIDE_START or RIDE_WAIT; it begins once the rider's timelines have loaded.
  void Ride(Ptr<GameObject> monsterObj, bool isPlayer, RIDER_MOTION_ID motId);
  void StopRide();  // the rider stays below the saddle until somebody takes him

  void Enabled() override;

 private:
  Task LoadAndRide(Ptr<GameObject> monsterObj, bool isPlayer, RIDER_MOTION_ID motId);
  void BeginRide(Ptr<GameObject> monsterObj, RIDER_MOTION_ID motId);

  Ptr<RiderTimelineController> timelineController;
  Ptr<RiderPostureController> postureController;
};

}  // namespace velden
