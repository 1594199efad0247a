#include "models/timeline/frame_data_tracks.h"

#include <algorithm>

#include "engine/objects/log.h"
#include "models/assembly/rider_traits.h"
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

void TimelineCameraOffsetSetting::Setup(Ptr<GameObject> cameraParentObj) {
  TimelineName = gameObject().name;
  _cameraParentObj = std::move(cameraParentObj);
}

Ref<FrameDataCameraOffset> TimelineCameraOffsetSetting::CreateFrameData(const TimelineClip& clip) const {
  return FrameDataCameraOffset::Of(clip);
}

void TimelineCameraOffsetSetting::FollowClip(const FrameDataCameraOffset& data, double currentTime) {
  if (data.state != FrameDataBase::State::START || !_cameraParentObj) return;
  if (auto* listener = _cameraParentObj->Get<TimelineCameraOffsetListener>())
    listener->ReceiveOffset(data.StartTransOffset, data.StartRotateOffset, data.EndTransOffset, data.EndRotateOffset,
                            static_cast<float>(data.endTime - currentTime));
}

static bool ReadSetting(const Json& from, TimelineHeightFixAsset& to) {
  return SettingReader(from).Read("startRatio", to.startRatio).Read("endRatio", to.endRatio).Done();
}
VELDEN_TIMELINE_CLIP("heightFix", TimelineHeightFixAsset)

void TimelineHeightFixSetting::Setup(Ptr<GameObject> riderObj) {
  if (riderObj) _targetHeightFix = riderObj->Get<RiderHeightFix>();
}

Ref<FrameDataHeightFix> TimelineHeightFixSetting::CreateFrameData(const TimelineClip& clip) const {
  Ref<FrameDataHeightFix> data = FrameDataHeightFix::Of(clip);
  return data ? data : New<FrameDataHeightFix>();
}

void TimelineHeightFixSetting::FollowClip(const FrameDataHeightFix& data, double currentTime) {
  if (IsOutdated()) return;
  double length = data.endTime - data.startTime;
  auto part = static_cast<float>(length > 0 ? std::clamp((currentTime - data.startTime) / length, 0.0, 1.0) : 1);
  _targetHeightFix->ScalesSteps = false;
  _targetHeightFix->SetHeightFixRatio(std::lerp(data.startRatio, data.endRatio, part));
}

void TimelineHeightFixSetting::Lead(bool isLeading) {
  if (IsOutdated()) return;
  _targetHeightFix->ScalesSteps = !isLeading;
  _targetHeightFix->fitsHeight = isLeading;
}

bool TimelineHeightFixSetting::IsOutdated() const {
  return !_targetHeightFix || _targetHeightFix->motion != &gameObject();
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

static void CollectActiveJoints(GameObject& object, std::vector<Ptr<GameObject>>& joints) {
  joints.emplace_back(&object);
  for (auto& child : object.children())
    if (child->activeSelf()) CollectActiveJoints(*child, joints);
}

void TimelineJointFixSetting::Setup(Ptr<GameObject> riderObj) {
  if (!riderObj) return;
  _jointTransforms.clear();
  CollectActiveJoints(*riderObj, _jointTransforms);
  if (auto* setting = riderObj->Get<RiderTraits>()) _riderHeightType = setting->RiderHeightType;
}

Ref<FrameDataJointFix> TimelineJointFixSetting::CreateFrameData(const TimelineClip& clip) const {
  Ref<FrameDataJointFix> data = FrameDataJointFix::Of(clip);
  return data ? data : New<FrameDataJointFix>();
}

void TimelineJointFixSetting::FollowClip(const FrameDataJointFix& data, double) {
  if (data.state == FrameDataBase::State::BEFORE_START) return;
  auto edit = std::ranges::find(data.EditList, _riderHeightType, &TimelineJointFixAsset::EditInfo::RiderHeight);
  if (edit == data.EditList.end()) return;
  _jointUpdater.SetTransforms(_jointTransforms);
  _jointUpdater.SetJointInfos(edit->JointInfo);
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

void TimelineTransparentSetting::Setup(std::initializer_list<Ptr<GameObject>> modelRootObjs) {
  _fades.clear();
  for (const Ptr<GameObject>& model : modelRootObjs) {
    if (!model) continue;
    if (auto* fade = model->Get<ModelFade>())
      _fades.emplace_back(fade);
    else
      Log::Error(model->name + "にはModelTransparentが割り当てられていません");
  }
}

Ref<FrameDataTransparent> TimelineTransparentSetting::CreateFrameData(const TimelineClip& clip) const {
  return FrameDataTransparent::Of(clip);
}

void TimelineTransparentSetting::FollowClip(const FrameDataTransparent& data, double) {
  if (data.state != FrameDataBase::State::START) return;
  for (const Ptr<ModelFade>& fade : _fades) {
    if (!fade) continue;
    fade->HideInside(true);
    fade->SetFadeSeconds(static_cast<float>(data.endTime - data.startTime));
    fade->SetRenderQueue(data.RenderQueue);
    fade->SetLerpMode(data.LerpMode);
    if (data.Type == TimelineTransparentAsset::FadeType::FADE_IN)
      fade->Withdraw(RequestName);
    else
      fade->RequestTransparent(RequestName);
  }
}

void TimelineTransparentSetting::Disabled() {
  for (const Ptr<ModelFade>& fade : _fades) {
    if (!fade) continue;
    fade->HideInside(false);
    fade->WithdrawAtOnce(RequestName);
    fade->FadeAsUsual();
  }
}

}  // namespace velden
