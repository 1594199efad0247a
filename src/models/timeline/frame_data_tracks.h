// The data tracks of a motion timeline: camera offset, height fix, joint fix and transparency. In a timeline their
// clips are "cameraOffset", "heightFix", "jointFix" and "transparent", with the members of their assets.
#pragma once
#include "models/character/model_fade.h"
#include "models/render/joint_updater.h"
#include "models/timeline/track_follower.h"

namespace velden {

class RiderHeightFix;
enum class EnumRiderHeight : std::int32_t;

// A clip's record is its times and a copy of its asset.
template <class Asset>
struct FrameDataOf : FrameDataBase, Asset {
  static Ref<FrameDataOf> Of(const TimelineClip& clip) {  // null: the clip is of another kind
    const Asset* asset = clip.As<Asset>();
    if (!asset) return nullptr;
    auto data = New<FrameDataOf>();
    data->CopyFrom(*asset);
    return data;
  }
  void CopyFrom(const Asset& asset) { static_cast<Asset&>(*this) = asset; }
};

struct TimelineCameraOffsetAsset : ClipAsset {
  Vector3 StartTransOffset, StartRotateOffset, EndTransOffset, EndRotateOffset;
};
using FrameDataCameraOffset = FrameDataOf<TimelineCameraOffsetAsset>;

// Performs the moves that a camera offset track asks for.
class TimelineCameraOffsetListener : public Component {
 public:
  virtual void ReceiveOffset(Vector3 startTranslate, Vector3 startRotation, Vector3 endTranslate, Vector3 endRotation,
                             float duration) = 0;
};

class TimelineCameraOffsetSetting : public TrackFollower<FrameDataCameraOffset> {
 public:
  void Setup(Ptr<GameObject> cameraParentObj);  // it lies beside its timeline's player
  String GetTargetTrackName() const override { return TimelineDefine::CameraOffsetTrackName; }
  Ref<FrameDataCameraOffset> CreateFrameData(const TimelineClip& clip) const override;
  void FollowClip(const FrameDataCameraOffset& data, double currentTime) override;

 private:
  Ptr<GameObject> _cameraParentObj;
};

struct TimelineHeightFixAsset : ClipAsset {
  float startRatio = 0, endRatio = 0;
};
using FrameDataHeightFix = FrameDataOf<TimelineHeightFixAsset>;

class TimelineHeightFixSetting : public TrackFollower<FrameDataHeightFix> {
 public:
  void Setup(Ptr<GameObject> riderObj);
  String GetTargetTrackName() const override { return TimelineDefine::HeightFixTrackName; }
  Ref<FrameDataHeightFix> CreateFrameData(const TimelineClip& clip) const override;
  void FollowClip(const FrameDataHeightFix& data, double currentTime) override;
  void Enabled() override { Lead(true); }
  void Disabled() override { Lead(false); }

 private:
  void Lead(bool isLeading);
  bool IsOutdated() const;  // another motion has begun

  Ptr<RiderHeightFix> _targetHeightFix;
};

struct TimelineJointFixAsset : ClipAsset {
  struct EditInfo {
    EnumRiderHeight RiderHeight{};
    String PhysicalTypeName;  // for its author
    std::vector<JointOffset> JointInfo;
  };
  std::vector<EditInfo> EditList;  // of two for one height, the first counts
};
using FrameDataJointFix = FrameDataOf<TimelineJointFixAsset>;

class TimelineJointFixSetting : public TrackFollower<FrameDataJointFix> {
 public:
  void Setup(Ptr<GameObject> riderObj);
  String GetTargetTrackName() const override { return TimelineDefine::JointFixTrackName; }
  Ref<FrameDataJointFix> CreateFrameData(const TimelineClip& clip) const override;
  void FollowClip(const FrameDataJointFix& data, double currentTime) override;
  UpdateType GetUpdateType() const override { return UpdateType::LATE; }

 private:
  EnumRiderHeight _riderHeightType{5};  // FEMALE_M
  std::vector<Ptr<GameObject>> _jointTransforms;
  JointUpdater _jointUpdater;
};

VELDEN_ENUM(TimelineTransparentAsset_FadeType, FADE_OUT, FADE_IN)

struct TimelineTransparentAsset : ClipAsset {
  using FadeType = TimelineTransparentAsset_FadeType;
  std::int32_t RenderQueue = 2950;
  FadeType Type = FadeType::FADE_OUT;
  ModelFade::LerpMode LerpMode = ModelFade::LerpMode::STRAIGHT;
};
using FrameDataTransparent = FrameDataOf<TimelineTransparentAsset>;

class TimelineTransparentSetting : public TrackFollower<FrameDataTransparent> {
 public:
  static constexpr auto RequestName = "TimelineTransparent";
  void Setup(std::initializer_list<Ptr<GameObject>> modelRootObjs);
  String GetTargetTrackName() const override { return TimelineDefine::ModelTransparentTrackName; }
  Ref<FrameDataTransparent> CreateFrameData(const TimelineClip& clip) const override;
  void FollowClip(const FrameDataTransparent& data, double currentTime) override;
  void Disabled() override;  // they are opaque again, unless somebody else wants them faded

 private:
  std::vector<Ptr<ModelFade>> _fades;
};

}  // namespace velden
