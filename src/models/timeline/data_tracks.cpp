#include "models/timeline/data_tracks.h"

#include <algorithm>

#include "engine/objects/log.h"
#include "models/assembly/rider_traits.h"
#include "models/character/bones.h"
#include "models/character/rider_height_fix.h"

namespace velden {

static bool ReadSetting(const Json& from, TimelineCameraOffsetAsset& to) {
  return SettingReader(from)
      .Read("StartTransOffset", to.StartTransOffset)
      .Read("StartRotateOffset", to.StartRotateOffset)
      .Read("EndTransOffset", to.EndTransOffset)
      .Read("EndRotateOffset", to.EndRotateOffset)
      .Done();
}
VELDEN_TIMELINE_CLIP("cameraOffset", TimelineCameraOffsetAsset)

void CameraOffsetFollower::Setup(Ptr<GameObject> cameraParent) {
  TimelineName = gameObject().name;
  _cameraParent = std::move(cameraParent);
}

Ref<CameraOffsetClip> CameraOffsetFollower::ReadClip(const TimelineClip& clip) const {
  return CameraOffsetClip::Of(clip);
}

void CameraOffsetFollower::FollowClip(const CameraOffsetClip& data, double currentTime) {
  if (data.state != FollowedClip::State::START || !_cameraParent) return;
  if (auto* listener = _cameraParent->Get<TimelineCameraOffsetListener>())
    listener->ReceiveOffset(data.StartTransOffset, data.StartRotateOffset, data.EndTransOffset, data.EndRotateOffset,
                            static_cast<float>(data.endTime - currentTime));
}

static bool ReadSetting(const Json& from, TimelineHeightFixAsset& to) {
  return SettingReader(from).Read("startRatio", to.startRatio).Read("endRatio", to.endRatio).Done();
}
VELDEN_TIMELINE_CLIP("heightFix", TimelineHeightFixAsset)

void HeightFixFollower::Setup(Ptr<GameObject> riderModel) {
  if (riderModel) _targetHeightFix = riderModel->Get<RiderHeightFix>();
}

Ref<HeightFixClip> HeightFixFollower::ReadClip(const TimelineClip& clip) const {
  Ref<HeightFixClip> data = HeightFixClip::Of(clip);
  return data ? data : New<HeightFixClip>();
}

void HeightFixFollower::FollowClip(const HeightFixClip& data, double currentTime) {
  if (IsOutdated()) return;
  double length = data.endTime - data.startTime;
  auto part = static_cast<float>(length > 0 ? std::clamp((currentTime - data.startTime) / length, 0.0, 1.0) : 1);
  _targetHeightFix->scalesSteps = false;
  _targetHeightFix->SetFixWeight(std::lerp(data.startRatio, data.endRatio, part));
}

void HeightFixFollower::SetLeading(bool isLeading) {
  if (IsOutdated()) return;
  _targetHeightFix->scalesSteps = !isLeading;
  _targetHeightFix->fitsHeight = isLeading;
}

bool HeightFixFollower::IsOutdated() const {
  return !_targetHeightFix || _targetHeightFix->leadingMotion != &gameObject();
}

static bool ReadSetting(const Json& from, TimelineJointFixAsset::EditInfo& to) {
  return SettingReader(from)
      .Read("RiderHeight", to.RiderHeight)
      .Read("PhysicalTypeName", to.PhysicalTypeName)
      .Read("JointInfo", to.JointInfo)
      .Done();
}
static bool ReadSetting(const Json& from, TimelineJointFixAsset& to) {
  return SettingReader(from).Read("EditList", to.EditList).Done();
}
VELDEN_TIMELINE_CLIP("jointFix", TimelineJointFixAsset)

void JointFixFollower::Setup(Ptr<GameObject> riderModel) {
  if (!riderModel) return;
  auto joints = ActiveObjectsOf(riderModel.get());
  _jointTransforms.assign(joints.begin(), joints.end());
  if (auto* setting = riderModel->Get<RiderTraits>()) _riderHeightType = setting->RiderHeightType;
}

Ref<JointFixClip> JointFixFollower::ReadClip(const TimelineClip& clip) const {
  Ref<JointFixClip> data = JointFixClip::Of(clip);
  return data ? data : New<JointFixClip>();
}

void JointFixFollower::FollowClip(const JointFixClip& data, double) {
  if (data.state == FollowedClip::State::BEFORE_START) return;
  auto edit = std::ranges::find(data.EditList, _riderHeightType, &TimelineJointFixAsset::EditInfo::RiderHeight);
  if (edit == data.EditList.end()) return;
  _jointUpdater.SetJoints(_jointTransforms);
  _jointUpdater.SetOffsets(edit->JointInfo);
  _jointUpdater.Update();
}

static bool ReadSetting(const Json& from, TimelineTransparentAsset& to) {
  return SettingReader(from)
      .Read("RenderQueue", to.RenderQueue)
      .Read("Type", to.Type)
      .Read("LerpMode", to.LerpMode)
      .Done();
}
VELDEN_TIMELINE_CLIP("transparent", TimelineTransparentAsset)

void TransparencyFollower::Setup(std::initializer_list<Ptr<GameObject>> modelRootObjs) {
  _fades.clear();
  for (const Ptr<GameObject>& model : modelRootObjs) {
    if (!model) continue;
    if (auto* fade = model->Get<ModelFade>())
      _fades.emplace_back(fade);
    else
      Log::Error(model->name + "にはModelTransparentが割り当てられていません");
  }
}

Ref<TransparencyClip> TransparencyFollower::ReadClip(const TimelineClip& clip) const {
  return TransparencyClip::Of(clip);
}

void TransparencyFollower::FollowClip(const TransparencyClip& data, double) {
  if (data.state != FollowedClip::State::START) return;
  for (const Ptr<ModelFade>& fade : _fades) {
    if (!fade) continue;
    fade->SetInsideHidden(true);
    fade->SetFadeSeconds(static_cast<float>(data.endTime - data.startTime));
    fade->SetRenderQueue(data.RenderQueue);
    fade->SetLerpMode(data.LerpMode);
    if (data.Type == TimelineTransparentAsset::FadeType::FADE_IN)
      fade->Withdraw(RequestName);
    else
      fade->RequestTransparent(RequestName);
  }
}

void TransparencyFollower::Disabled() {
  for (const Ptr<ModelFade>& fade : _fades) {
    if (!fade) continue;
    fade->SetInsideHidden(false);
    fade->WithdrawAtOnce(RequestName);
    fade->FadeAsUsual();
  }
}

}  // namespace velden
