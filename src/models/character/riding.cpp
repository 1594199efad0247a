#include "models/character/riding.h"

#include "engine/objects/log.h"
#include "engine/objects/setting_reader.h"
#include "models/assembly/monster_model_factory.h"
#include "models/assembly/monster_settings.h"
#include "models/character/bones.h"
#include "models/character/rider_height_fix.h"
#include "models/timeline/staged_action.h"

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
      .Read("mRideThighAngOfs", to.thighAngles)
      .Read("mRideKneeAngOfs", to.kneeAngles)
      .Read("mSaddleAngRatio", to.saddleTiltRatio)
      .Read("mSaddlePosOffset", to.saddleOffset)
      .Read("mRideAngLimitUp", to.maxPitchCorrection)
      .Read("mRideAngLimitDown", to.minPitchCorrection)
      .Read("mRideAngLimitY", to.maxYawCorrection)
      .Read("mRideAngLimitZ", to.maxRollCorrection)
      .Read("mRideAngLimitOver", to.rollThatEndsCorrection)
      .Read("mRideAngSpeed", to.correctionStep)
      .Done();
}

void RidingPosture::Init(bool adaptsPosture, Ptr<GameObject> monsterModel) {
  rideMonster = std::move(monsterModel);
  if (!rideMonster) return;
  skeleton = gameObject().Find("null");
  if (!skeleton) skeleton = gameObject().Find("body/null");
  headBone = LastActiveNamed(skeleton.get(), "_j004");
  leftThigh = LastActiveNamed(skeleton.get(), "_j014");
  rightThigh = LastActiveNamed(skeleton.get(), "_j017");
  leftKnee = LastActiveNamed(skeleton.get(), "_j015");
  rightKnee = LastActiveNamed(skeleton.get(), "_j018");

  auto* monster = rideMonster->Get<MonsterSettings>();
  rideParam = monster ? monster->RideParam() : nullptr;
  saddleBone = LastActiveNamed(rideMonster.get(), MonsterModelFactory::saddleBoneName);
  saddleObject = monster ? LastActiveNamed(rideMonster.get(), monster->SaddleName().view()) : nullptr;
  Seat();
  CorrectFully();
  steadiesRider = adaptsPosture;
  isRiding = true;
}

void RidingPosture::Seat() {
  if (!saddleObject) return;
  Vector3 size = transform().WorldScale(), saddle = saddleObject->transform.WorldScale();
  PutAtOriginOf(saddleObject.get(), gameObject());
  if (saddle.x * saddle.y * saddle.z != 0)
    transform().scale = {size.x / saddle.x, size.y / saddle.y, size.z / saddle.z};
}

void RidingPosture::PutSaddleBack() {
  if (saddleObject) PutAtOriginOf(saddleObject->parent(), *saddleObject);
}

void RidingPosture::LateUpdate() {
  if (!isRiding) {
    CorrectFully();
    return;
  }
  if (!gameObject().parent()) Seat();
  if (rideParam && steadiesRider) {
    if (rideMonster && saddleBone && saddleObject) SteadySaddle();
    if (headBone) HoldLook();
    BendLegs();
  }
  if (skeleton) skeleton->transform.SetPosition({});
}

Vector3 RidingPosture::SteadyingTurn() const {
  Vector3 tilt = saddleBone->transform.WorldRotation().ToEuler();
  float heading = rideMonster->transform.WorldRotation().ToEuler().y;
  return (rideParam->saddleTiltRatio - Vector3{1, 1, 1}) *
         Vector3{SignedAngle(tilt.x), SignedAngle(tilt.y - heading), SignedAngle(tilt.z)};
}

void RidingPosture::SteadySaddle() {
  const RideParameter& ride = *rideParam;
  Vector3 target = SteadyingTurn();
  bool isOver = std::abs(target.z) > ride.rollThatEndsCorrection;
  bool isFollowed = !isOver && target.x <= ride.maxPitchCorrection && target.x >= ride.minPitchCorrection &&
                    std::abs(target.y) <= ride.maxYawCorrection && std::abs(target.z) <= ride.maxRollCorrection;
  float change = isFollowed ? ride.correctionStep : -ride.correctionStep;
  correctionWeight = isOver ? 0 : std::clamp(correctionWeight + change, 0.f, 1.f);
  if (!saddleObject->parent()) return;

  Transform& saddle = saddleObject->transform;
  saddle.rotation = isFollowed ? MixTurns(saddle.rotation, Quaternion::FromEuler(target), correctionWeight)
                               : MixTurns({}, saddle.rotation, correctionWeight);
  saddle.SetPosition(ride.saddleOffset);
}

void RidingPosture::HoldLook() {
  Transform& head = headBone->transform;
  float own = head.rotation.ToEuler().x;
  float wanted = SignedAngle(own + UsualLookPitch - head.WorldRotation().ToEuler().x);
  float nod = std::clamp(wanted, -RideLookLimitUp, RideLookLimitDown) - own;
  head.rotation = head.rotation * Quaternion::FromEuler({SignedAngle(nod), 0, 0});
}

void RidingPosture::BendLegs() {
  auto bend = [](const Ptr<GameObject>& bone, Vector3 degrees) {
    if (bone) bone->transform.rotation = Quaternion::FromEuler(degrees) * bone->transform.rotation;
  };
  // The knees' bones are built the other way round, so there the left one is mirrored.
  constexpr Vector3 Mirror{1, -1, -1};
  bend(leftThigh, rideParam->thighAngles);
  bend(rightThigh, rideParam->thighAngles * Mirror);
  bend(leftKnee, rideParam->kneeAngles * Mirror);
  bend(rightKnee, rideParam->kneeAngles);
}

void RiderMounting::Ride(Ptr<GameObject> monsterModel, bool isOnPlayersSide, RIDER_MOTION_ID motion) {
  motionPlayer = Get<RiderMotionPlayer>();
  if (motion != RIDER_MOTION_ID::RIDE_START && motion != RIDER_MOTION_ID::RIDE_WAIT) {
    Log::Debug("ライド関連のモーションを設定してください");
    return;
  }
  if (motionPlayer->HasLoaded())
    BeginRide(std::move(monsterModel), motion);
  else
    StartTask(LoadAndRide(std::move(monsterModel), isOnPlayersSide, motion));
}

Task RiderMounting::LoadAndRide(Ptr<GameObject> monsterModel, bool isOnPlayersSide, RIDER_MOTION_ID motion) {
  co_await motionPlayer->LoadMotions(isOnPlayersSide);
  BeginRide(std::move(monsterModel), motion);
}

void RiderMounting::BeginRide(Ptr<GameObject> monsterModel, RIDER_MOTION_ID motion) {
  motionPlayer->PlayMotion(motion);
  bool isSeated = motion == RIDER_MOTION_ID::RIDE_WAIT;
  if (!isSeated && posture) posture->PutSaddleBack();
  if (auto* heightFix = Get<RiderHeightFix>()) heightFix->fitsHeight = false;
  posture = Get<RidingPosture>();
  posture->SetEnabled(true);
  posture->Init(isSeated, std::move(monsterModel));
}

void RiderMounting::StopRide() {
  if (motionPlayer) motionPlayer->DestroyTimelineObject();
  if (!posture) return;
  posture->PutSaddleBack();
  posture->SetEnabled(false);
}

void RiderMounting::Enabled() {
  if (motionPlayer && motionPlayer->CurrentTimeline()) motionPlayer->CurrentTimeline()->Play();
}

}  // namespace velden
