#include "models/render/bone_trans_chaser.h"

#include "engine/objects/world.h"
#include "engine/space/geometry.h"

namespace velden {

bool ReadSetting(const Json& from, BoneTransInfoAsset& to) {
  return SettingReader(from)
      .Read("bone", to.bone)
      .Read("pos", to.pos)
      .Read("scale", to.scale)
      .Read("rotate", to.rotate)
      .Read("isAnimate", to.isAnimate)
      .Read("endPos", to.endPos)
      .Read("endScale", to.endScale)
      .Read("endRotate", to.endRotate)
      .Read("animationFrame", to.animationFrame)
      .Read("isLoop", to.isLoop)
      .Done();
}

BoneTransInfo BoneTransInfo::Of(GameObject& bone) {
  return {&bone, bone.transform.Position(), bone.transform.scale, bone.transform.rotation.ToEuler()};
}

void BoneTransInfo::Apply() const {
  if (!bone) return;
  bone->transform.SetPosition(pos);
  bone->transform.scale = scale;
  bone->transform.rotation = Quaternion::FromEuler(rotate);
}

void BoneTransInfo::CopyFrom(const BoneTransInfo* other) {
  if (other) *this = *other;
}

void BoneTransChaser::Setup(const List<BoneTransInfo>& defaultTransInfoList) {
  _defaultTransInfoList = defaultTransInfoList;
}

void BoneTransChaser::MoveBone(const Ref<BoneTransInfoAsset>& asset, Ptr<GameObject> targetBone) {
  _transAsset = asset;
  _rest.reset();
  if (!asset || !targetBone) return;
  _targetBone = std::move(targetBone);
  if (_defaultTransInfoList.IsNull()) return;
  auto* rest = _defaultTransInfoList.Find(
      [&](const BoneTransInfo& info) { return info.bone && info.bone->name == asset->bone; });
  if (!rest) return;
  _rest = *rest;
  _timer = 0;
}

void BoneTransChaser::SetTimeRatio(float ratio) {
  if (_transAsset) _timer = _transAsset->animationFrame / BoneTransInfoAsset::FRAME_PER_SEC * ratio;
}

float BoneTransChaser::Advance() {
  if (!_isPaused) _timer += World::Current().deltaTime;
  float duration = std::max(_transAsset->animationFrame / BoneTransInfoAsset::FRAME_PER_SEC, 0.1f);
  if (_timer < duration) return _timer / duration;
  _timer = _transAsset->isLoop ? 0 : duration;
  return 1;
}

void BoneTransChaser::LateUpdate(bool isImmediate) {
  if (!_transAsset || (!_transAsset->isAnimate && !isImmediate)) return;
  const BoneTransInfoAsset& asset = *_transAsset;
  float t = asset.isAnimate ? Advance() : 0;
  BoneTransInfo rest = _rest.value_or(BoneTransInfo{});
  BoneTransInfo pose{_targetBone, rest.pos + Lerp(asset.pos, asset.endPos, t),
                     rest.scale * Lerp(asset.scale, asset.endScale, t),
                     rest.rotate + Lerp(asset.rotate, asset.endRotate, t)};
  pose.Apply();
}

void BoneTransChaser::ResetBone() {
  BoneTransInfo rest = _rest.value_or(BoneTransInfo{});
  rest.bone = _targetBone;
  rest.Apply();
}

}  // namespace velden
