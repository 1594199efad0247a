// How a rider sits on a tavrin, and where a layout puts things. The values come with the assets.
#pragma once
#include "engine/objects/fields.h"

namespace velden {

// How one monster is ridden. Angles are degrees.
struct RideParameter {
  Vector3 mRideThighAngOfs, mRideKneeAngOfs, mPlRideAngRatio{1, 1, 1};
  Vector3 mSaddleAngleOffset, mSaddlePosOffset;
  Vector3 mSaddleAngRatio{1, 1, 1};  // how much of the monster's tilt the saddle keeps
  float mRideLookLimitUp = 0, mRideLookLimitDown = 0, mRideLookLimitZ = 0;
  // The corrections of the saddle that are followed; with a roll beyond the last, it is dropped at once.
  float mRideAngLimitUp = 0, mRideAngLimitDown = 0, mRideAngLimitZ = 0, mRideAngLimitOver = 0, mRideLookAngSpeed = 0;
  float mPlRideWaistRatio = 1, mPlRideChestRatio = 1;
  Vector3 mFlagAngleOffset, mFlagPosOffset;
  float mRideAngSpeed = 0, mRideAngLimitY = 0;
};

class RideOnStatus : public Component {
 public:
  Setting<Vector3> mRideThighAngOfs{this, "mRideThighAngOfs"}, mRideKneeAngOfs{this, "mRideKneeAngOfs"},
      mPlRideAngRatio{this, "mPlRideAngRatio", {1, 1, 1}};
  Setting<Vector3> mSaddleAngleOffset{this, "mSaddleAngleOffset", {1, 1, 1}},
      mSaddleAngRatio{this, "mSaddleAngRatio", {1, 1, 1}}, mSaddlePosOffset{this, "mSaddlePosOffset", {1, 1, 1}};
  Setting<float> mRideLookLimitUp{this, "mRideLookLimitUp"}, mRideLookLimitDown{this, "mRideLookLimitDown"},
      mRideLookLimitZ{this, "mRideLookLimitZ"};
  Setting<float> mRideAngLimitUp{this, "mRideAngLimitUp"}, mRideAngLimitDown{this, "mRideAngLimitDown"},
      mRideAngLimitZ{this, "mRideAngLimitZ"}, mRideAngLimitOver{this, "mRideAngLimitOver"},
      mRideLookAngSpeed{this, "mRideLookAngSpeed"};
  Setting<float> mPlRideWaistRatio{this, "mPlRideWaistRatio", 1}, mPlRideChestRatio{this, "mPlRideChestRatio", 1};
  Setting<Vector3> mFlagAngleOffset{this, "mFlagAngleOffset"}, mFlagPosOffset{this, "mFlagPosOffset"};
  Setting<float> mRideAngSpeed{this, "mRideAngSpeed"}, mRideAngLimitY{this, "mRideAngLimitY"};
};

class RideOnTrans : public Component {
 public:
  Optional<GameObject> chaseObject{this, "chaseObject"};
};

struct PositionInfo {
  Vector3 pos, rotation;  // degrees
};

}  // namespace velden
