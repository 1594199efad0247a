#include "models/render/joint_updater.h"

#include "engine/objects/log.h"
#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(JointPoseFollower, "JointPoseTracer")

bool ReadSetting(const Json& from, JointOffset& to) {
  return SettingReader(from)
      .Read("JointName", to.JointName)
      .Read("EulerAngle", to.EulerAngle)
      .Read("LocalPosition", to.LocalPosition)
      .Done();
}

void JointUpdater::SetJoints(std::span<const Ptr<GameObject>> joints) {
  _joints.clear();
  for (const Ptr<GameObject>& joint : joints)
    if (joint) _joints.push_back({joint, joint->transform.Position(), joint->transform.rotation.ToEuler()});
}

void JointUpdater::SetOffsets(std::span<const JointOffset> offsets) {
  if (!_offsets) _offsets.emplace();
  _offsets->assign(offsets.begin(), offsets.end());
}

void JointUpdater::Update() {
  if (!_offsets) return Log::Error("JointInfoが設定されていません。");
  for (const JointOffset& offset : *_offsets) {
    auto joint =
        std::ranges::find_if(_joints, [&](auto& each) { return each.object && each.object->name == offset.JointName; });
    if (joint == _joints.end()) continue;
    joint->object->transform.SetPosition(joint->baseLocalPosition + offset.LocalPosition);
    joint->object->transform.rotation = Quaternion::FromEuler(joint->baseLocalEulerAngle + offset.EulerAngle);
  }
}

void JointPoseFollower::LateUpdate() {
  if (!_traceJoint) return;
  const Transform& traced = _traceJoint->transform;
  transform().SetWorldRotation(traced.WorldRotation() * Quaternion::FromEuler(_rotateOffset));
  transform().SetWorldPosition(traced.ToWorld(_positionOffset));
  transform().scale = traced.scale;
}

}  // namespace velden
