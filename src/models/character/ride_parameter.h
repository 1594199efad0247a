// How a rider sits on a tavrin, and where a layout puts things. The values come with the assets.
#pragma once
#include "engine/objects/fields.h"

namespace velden {

// How one monster is ridden. Angles are degrees.
struct RideParameter {
  Vector3 thighAngles, kneeAngles, riderAngleRatio{1, 1, 1};
  Vector3 saddleAngleOffset, saddleOffset;
  Vector3 saddleTiltRatio{1, 1, 1};  // how much of the monster's tilt the saddle keeps
  float lookLimitUp = 0, lookLimitDown = 0, lookLimitZ = 0;
  // The saddle follows a correction within these limits. A roll beyond rollThatEndsCorrection ends it at once.
  float maxPitchCorrection = 0, minPitchCorrection = 0, maxRollCorrection = 0, rollThatEndsCorrection = 0,
        lookTurnSpeed = 0;
  float riderWaistRatio = 1, riderChestRatio = 1;
  Vector3 flagAngleOffset, flagOffset;
  float correctionStep = 0, maxYawCorrection = 0;
};

class RideSettings : public Component {
 public:
  Setting<Vector3> thighAngles{this, "mRideThighAngOfs"}, kneeAngles{this, "mRideKneeAngOfs"},
      riderAngleRatio{this, "mPlRideAngRatio", {1, 1, 1}};
  Setting<Vector3> saddleAngleOffset{this, "mSaddleAngleOffset", {1, 1, 1}},
      saddleTiltRatio{this, "mSaddleAngRatio", {1, 1, 1}}, saddleOffset{this, "mSaddlePosOffset", {1, 1, 1}};
  Setting<float> lookLimitUp{this, "mRideLookLimitUp"}, lookLimitDown{this, "mRideLookLimitDown"},
      lookLimitZ{this, "mRideLookLimitZ"};
  Setting<float> maxPitchCorrection{this, "mRideAngLimitUp"}, minPitchCorrection{this, "mRideAngLimitDown"},
      maxRollCorrection{this, "mRideAngLimitZ"}, rollThatEndsCorrection{this, "mRideAngLimitOver"},
      lookTurnSpeed{this, "mRideLookAngSpeed"};
  Setting<float> riderWaistRatio{this, "mPlRideWaistRatio", 1}, riderChestRatio{this, "mPlRideChestRatio", 1};
  Setting<Vector3> flagAngleOffset{this, "mFlagAngleOffset"}, flagOffset{this, "mFlagPosOffset"};
  Setting<float> correctionStep{this, "mRideAngSpeed"}, maxYawCorrection{this, "mRideAngLimitY"};
};

class RideOnTrans : public Component {
 public:
  OptionalPart<GameObject> chaseObject{this, "chaseObject"};
};

struct UnitPlacement {
  Vector3 pos, rotation;  // degrees
};

}  // namespace velden
