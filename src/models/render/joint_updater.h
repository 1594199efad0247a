// Corrections of single joints, on top of their animation.
#pragma once
#include <optional>

#include "engine/objects/setting_reader.h"

namespace velden {

struct JointOffset {
  String JointName = "";
  Vector3 EulerAngle, LocalPosition;  // both add to the joint's pose
};
bool ReadSetting(const Json& from, JointOffset& to);

class JointUpdater {
 public:
  void SetJoints(std::span<const Ptr<GameObject>> joints);  // their current poses are what the offsets add to
  void SetOffsets(std::span<const JointOffset> offsets);
  void Update();

 private:
  struct RestPose {
    Ptr<GameObject> object;
    Vector3 baseLocalPosition, baseLocalEulerAngle;
  };
  std::vector<RestPose> _joints;
  std::optional<std::vector<JointOffset>> _offsets;
};

// Its object takes the pose of another joint, with an offset.
class JointPoseFollower : public Component {
 public:
  OptionalPart<GameObject> _traceJoint{this, "_traceJoint"};
  Setting<Vector3> _positionOffset{this, "_positionOffset"}, _rotateOffset{this, "_rotateOffset"};
  void LateUpdate() override;
};

}  // namespace velden
