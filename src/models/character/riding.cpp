#include "models/character/riding.h"

#include "engine/objects/log.h"
#include "engine/objects/setting_reader.h"
#include "models/assembly/monster_model_create.h"
#include "models/assembly/monster_model_setting_controller.h"
#include "models/character/bones.h"
#include "models/character/rider_height_fix.h"
#include "models/timeline/timeline_create_info.h"

namespace velden {
namespace {

float SignedAngle(float degrees) { return std::remainder(degrees, 360.f); }

Quaternion MixTurns(Quaternion from, Quaternion to, float part) {
  float dot = from.x * to.x + from.y * to.y + from.z * to.z + from.w * to.w;
  float a = 1 - part, b = std::copysign(part, dot);
  Quaternion sum{a * from.x + b * to.x, a * from.y + b * to.y, a * from.z + b * to.z, a * from.w + b * to.w};
  float length = std::sqrt(sum.x * sum.x + sum.y * sum.y + sum.z * sum.z + sum.w * sum.w);
  return {sum.x / length, sum.y / length, sum.z / length, sum.w / length};
}

}  // namespace

bool ReadSetting(const Json& from, RideParameter& to) {
  return SettingReader(from)
      .Read("mRideThighAngOfs", to.mRideThighAngOfs)
      .Read("mRideKneeAngOfs", to.mRideKneeAngOfs)
      .Read("mSaddleAngRatio", to.mSaddleAngRatio)
      .Read("mSaddlePosOffset", to.mSaddlePosOffset)
      .Read("mRideAngLimitUp", to.mRideAngLimitUp)
      .Read("mRideAngLimitDown", to.mRideAngLimitDown)
      .Read("mRideAngLimitY", to.mRideAngLimitY)
      .Read("mRideAngLimitZ", to.mRideAngLimitZ)
      .Read("mRideAngLimitOver", to.mRideAngLimitOver)
      .Read("mRideAngSpeed", to.mRideAngSpeed)
      .Done();
}

void RiderPostureController::Init(bool adaptsPosture, Ptr<GameObject> rideMonsterObj) {
  rideMonster = std::move(rideMonsterObj);
  if (!rideMonster) return;
  nullTrans = gameObject().Find("null");
  if (!nullTrans) nullTrans = gameObject().Find("body/null");
  plFaceTrans = LastActiveNamed(nullTrans.get(), "_j004");
  plThighLTrans = LastActiveNamed(nullTrans.get(), "_j014");
  plThighRTrans = LastActiveNamed(nullTrans.get(), "_j017");
  plKneeLTrans = LastActiveNamed(nullTrans.get(), "_j015");
  plKneeRTrans = LastActiveNamed(nullTrans.get(), "_j018");

  auto* monster = rideMonster->Get<MonsterModelSettingController>();
  rideParam = monster ? monster->RideParam() : nullptr;
  monRideTrans = LastActiveNamed(rideMonster.get(), MonsterModelCreate::saddleBoneName);
  monSaddleTrans = monster ? LastActiveNamed(rideMonster.get(), monster->SaddleName().view()) : nullptr;
  Seat();
  resetRideRatio();
  isPosture = adaptsPosture;
  isRide = true;
}

void RiderPostureController::Seat() {
  if (!monSaddleTrans) return;
  Vector3 size = transform().WorldScale(), saddle = monSaddleTrans->transform.WorldScale();
  PutAtOriginOf(monSaddleTrans.get(), gameObject());
  if (saddle.x * saddle.y * saddle.z != 0)
    transform().scale = {size.x / saddle.x, size.y / saddle.y, size.z / saddle.z};
}

void RiderPostureController::PutSaddleBack() {
  if (monSaddleTrans) PutAtOriginOf(monSaddleTrans->parent(), *monSaddleTrans);
}

void RiderPostureController::LateUpdate() {
  if (!isRide) {
    resetRideRatio();
    return;
  }
  if (!gameObject().parent()) Seat();
  if (rideParam && isPosture) {
    if (rideMonster && monRideTrans && monSaddleTrans) SteadySaddle();
    if (plFaceTrans) HoldLook();
    BendLegs();
  }
  if (nullTrans) nullTrans->transform.SetPosition({});
}

Vector3 RiderPostureController::SteadyingTurn() const {
  Vector3 tilt = monRideTrans->transform.WorldRotation().ToEuler();
  float heading = rideMonster->transform.WorldRotation().ToEuler().y;
  return (rideParam->mSaddleAngRatio - Vector3{1, 1, 1}) *
         Vector3{SignedAngle(tilt.x), SignedAngle(tilt.y - heading), SignedAngle(tilt.z)};
}

void RiderPostureController::SteadySaddle() {
  const RideParameter& ride = *rideParam;
  Vector3 target = SteadyingTurn();
  bool isOver = std::abs(target.z) > ride.mRideAngLimitOver;
  bool isFollowed = !isOver && target.x <= ride.mRideAngLimitUp && target.x >= ride.mRideAngLimitDown &&
                    std::abs(target.y) <= ride.mRideAngLimitY && std::abs(target.z) <= ride.mRideAngLimitZ;
  float change = isFollowed ? ride.mRideAngSpeed : -ride.mRideAngSpeed;
  saddlePostureRatio = isOver ? 0 : std::clamp(saddlePostureRatio + change, 0.f, 1.f);
  if (!monSaddleTrans->parent()) return;

  Transform& saddle = monSaddleTrans->transform;
  saddle.rotation = isFollowed ? MixTurns(saddle.rotation, Quaternion::FromEuler(target), saddlePostureRatio)
                               : MixTurns({}, saddle.rotation, saddlePostureRatio);
  saddle.SetPosition(ride.mSaddlePosOffset);
}

void RiderPostureController::HoldLook() {
  Transform& head = plFaceTrans->transform;
  float own = head.rotation.ToEuler().x;
  float wanted = SignedAngle(own + RIDE_DEF_LOOK_ANG - head.WorldRotation().ToEuler().x);
  float nod = std::clamp(wanted, -RIDE_LOOK_LIMIT_UP, RIDE_LOOK_LIMIT_DOWN) - own;
  head.rotation = head.rotation * Quaternion::FromEuler({SignedAngle(nod), 0, 0});
}

void RiderPostureController::BendLegs() {
  auto bend = [](const Ptr<GameObject>& bone, Vector3 degrees) {
    if (bone) bone->transform.rotation = Quaternion::FromEuler(degrees) * bone->transform.rotation;
  };
  constexpr Vector3 Mirror{1, -1, -1};  // the knees' bones are built the other way round: there the left one takes it
  bend(plThighLTrans, rideParam->mRideThighAngOfs);
  bend(plThighRTrans, rideParam->mRideThighAngOfs * Mirror);
  bend(plKneeLTrans, rideParam->mRideKneeAngOfs * Mirror);
  bend(plKneeRTrans, rideParam->mRideKneeAngOfs);
}

void RiderRideController::Ride(Ptr<GameObject> monsterObj, bool isPlayer, RIDER_MOTION_ID motId) {
  timelineController = Get<RiderTimelineController>();
  if (motId != RIDER_MOTION_ID::RIDE_START && motId != RIDER_MOTION_ID::RIDE_WAIT) {
    Log::Debug("ライド関連のモーションを設定してください");
    return;
  }
  if (timelineController->HasLoaded())
    BeginRide(std::move(monsterObj), motId);
  else
    StartTask(LoadAndRide(std::move(monsterObj), isPlayer, motId));
}

Task RiderRideController::LoadAndRide(Ptr<GameObject> monsterObj, bool isPlayer, RIDER_MOTION_ID motId) {
  co_await timelineController->LoadTimelineAsset(isPlayer);
  BeginRide(std::move(monsterObj), motId);
}

void RiderRideController::BeginRide(Ptr<GameObject> monsterObj, RIDER_MOTION_ID motId) {
  timelineController->SetMotion(motId);
  bool isSeated = motId == RIDER_MOTION_ID::RIDE_WAIT;
  if (!isSeated && postureController) postureController->PutSaddleBack();
  if (auto* heightFix = Get<RiderHeightFix>()) heightFix->isFix = false;
  postureController = Get<RiderPostureController>();
  postureController->SetEnabled(true);
  postureController->Init(isSeated, std::move(monsterObj));
}

void RiderRideController::StopRide() {
  if (timelineController) timelineController->DestroyTimelineObject();
  if (!postureController) return;
  postureController->PutSaddleBack();
  postureController->SetEnabled(false);
}

void RiderRideController::Enabled() {
  if (timelineController && timelineController->CurrentTimeline()) timelineController->CurrentTimeline()->Play();
}

}  // namespace velden
