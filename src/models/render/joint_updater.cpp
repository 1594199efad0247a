#include "models/render/joint_updater.h"

#include "engine/objects/log.h"
#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(JointPoseTracer)

bool ReadSetting(const Json& from, JointOffset& to) {
  return SettingReader(from)
      .Read("JointName", to.JointName)
      .Read("EulerAngle", to.EulerAngle)
      .Read("LocalPosition", to.LocalPosition)
      .Done();
}

void JointUpdater::SetTransforms(std::span<const Ptr<GameObject>> joints) {
  _editTransforms.clear();
  for (const Ptr<GameObject>& joint : joints)
    if (joint) _editTransforms.push_back({joint, joint->transform.Position(), joint->transform.rotation.ToEuler()});
}

void JointUpdater::SetJointInfos(std::span<const JointOffset> jointInfos) {
  if (!_jointInfos) _jointInfos.emplace();
  _jointInfos->assign(jointInfos.begin(), jointInfos.end());
}

void JointUpdater::Update() {
  if (!_jointInfos) return Log::Error("JointInfoが設定されていません。");
  for (const JointOffset& info : *_jointInfos) {
    auto joint = std::ranges::find_if(_editTransforms,
                                      [&](auto& each) { return each.Trans && each.Trans->name == info.JointName; });
    if (joint == _editTransforms.end()) continue;
    joint->Trans->transform.SetPosition(joint->baseLocalPosition + info.LocalPosition);
    joint->Trans->transform.rotation = Quaternion::FromEuler(joint->baseLocalEulerAngle + info.EulerAngle);
  }
}

void JointPoseTracer::LateUpdate() {
  if (!_traceJoint) return;
  const Transform& traced = _traceJoint->transform;
  transform().SetWorldRotation(traced.WorldRotation() * Quaternion::FromEuler(_rotateOffset));
  transform().SetWorldPosition(traced.ToWorld(_positionOffset));
  transform().scale = traced.scale;
}

}  // namespace velden
