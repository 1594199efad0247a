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
  void SetTransforms(std::span<const Ptr<GameObject>> joints);  // their poses now are what the offsets add to
  void SetJointInfos(std::span<const JointOffset> jointInfos);
  void Update();

 private:
  struct TransformValues {
    Ptr<GameObject> Trans;
    Vector3 baseLocalPosition, baseLocalEulerAngle;
  };
  std::vector<TransformValues> _editTransforms;
  std::optional<std::vector<JointOffset>> _jointInfos;
};

// Its object takes the pose of another joint, with an offset.
// Formerly JointPoseTraser.
class JointPoseTracer : public Component {
 public:
  // Formerly _traseJoint.
  Optional<GameObject> _traceJoint{this, "_traceJoint"};
  Setting<Vector3> _positionOffset{this, "_positionOffset"}, _rotateOffset{this, "_rotateOffset"};
  void LateUpdate() override;
};

}  // namespace velden
