#include "models/render/bone_mover.h"

#include "engine/objects/world.h"
#include "engine/space/geometry.h"

namespace velden {

bool ReadSetting(const Json& from, BoneMove& to) {
  return SettingReader(from)
      .Read("bone", to.bone)
      .Read("pos", to.pos)
      .Read("scale", to.scale)
      .Read("rotate", to.rotate)
      .Read("isAnimate", to.isAnimated)
      .Read("endPos", to.endPos)
      .Read("endScale", to.endScale)
      .Read("endRotate", to.endRotate)
      .Read("animationFrame", to.animationFrames)
      .Read("isLoop", to.isLoop)
      .Done();
}

BonePose BonePose::Of(GameObject& bone) {
  return {&bone, bone.transform.Position(), bone.transform.scale, bone.transform.rotation.ToEuler()};
}

void BonePose::Apply() const {
  if (!bone) return;
  bone->transform.SetPosition(pos);
  bone->transform.scale = scale;
  bone->transform.rotation = Quaternion::FromEuler(rotate);
}

void BonePose::CopyFrom(const BonePose* other) {
  if (other) *this = *other;
}

void BoneMover::SetRestPoses(const List<BonePose>& restPoses) { _restPoses = restPoses; }

void BoneMover::SetMove(const Ref<BoneMove>& asset, Ptr<GameObject> targetBone) {
  _move = asset;
  _rest.reset();
  if (!asset || !targetBone) return;
  _targetBone = std::move(targetBone);
  if (_restPoses.IsNull()) return;
  auto* rest = _restPoses.Find([&](const BonePose& info) { return info.bone && info.bone->name == asset->bone; });
  if (!rest) return;
  _rest = *rest;
  _timer = 0;
}

void BoneMover::SetTimeRatio(float ratio) {
  if (_move) _timer = _move->animationFrames / BoneMove::FramesPerSecond * ratio;
}

float BoneMover::Advance() {
  if (!_isPaused) _timer += World::Current().deltaTime;
  float duration = std::max(_move->animationFrames / BoneMove::FramesPerSecond, 0.1f);
  if (_timer < duration) return _timer / duration;
  _timer = _move->isLoop ? 0 : duration;
  return 1;
}

void BoneMover::Apply(bool includesFixed) {
  if (!_move || (!_move->isAnimated && !includesFixed)) return;
  const BoneMove& asset = *_move;
  float t = asset.isAnimated ? Advance() : 0;
  BonePose rest = _rest.value_or(BonePose{});
  BonePose pose{_targetBone, rest.pos + Lerp(asset.pos, asset.endPos, t),
                rest.scale * Lerp(asset.scale, asset.endScale, t),
                rest.rotate + Lerp(asset.rotate, asset.endRotate, t)};
  pose.Apply();
}

void BoneMover::ResetBone() {
  BonePose rest = _rest.value_or(BonePose{});
  rest.bone = _targetBone;
  rest.Apply();
}

}  // namespace velden
