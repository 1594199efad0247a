// The data tracks of a motion timeline: camera offset, height fix, joint fix and transparency. In a timeline their
// clips are "cameraOffset", "heightFix", "jointFix" and "transparent", with the members of their assets.
#pragma once
#include "models/character/model_fade.h"
#include "models/render/joint_updater.h"
#include "models/timeline/track_follower.h"

namespace velden {

class RiderHeightFix;
enum class EnumRiderHeight : std::int32_t;

// A clip's times, with a copy of its asset.
template <class Asset>
struct FollowedClipOf : FollowedClip, Asset {
  static Ref<FollowedClipOf> Of(const TimelineClip& clip) {  // null: the clip is of another kind
    const Asset* asset = clip.As<Asset>();
    if (!asset) return nullptr;
    auto data = New<FollowedClipOf>();
    data->CopyFrom(*asset);
    return data;
  }
  void CopyFrom(const Asset& asset) { static_cast<Asset&>(*this) = asset; }
};

struct TimelineCameraOffsetAsset : ClipAsset {
  Vector3 StartTransOffset, StartRotateOffset, EndTransOffset, EndRotateOffset;
};
using CameraOffsetClip = FollowedClipOf<TimelineCameraOffsetAsset>;

// Performs the moves that a camera offset track asks for.
class TimelineCameraOffsetListener : public Component {
 public:
  virtual void ReceiveOffset(Vector3 startTranslate, Vector3 startRotation, Vector3 endTranslate, Vector3 endRotation,
                             float duration) = 0;
};

class CameraOffsetFollower : public TrackFollower<CameraOffsetClip> {
 public:
  void Setup(Ptr<GameObject> cameraParent);  // the follower must lie beside its timeline's player
  String FollowedTrackName() const override { return TimelineDefine::CameraOffsetTrackName; }
  Ref<CameraOffsetClip> ReadClip(const TimelineClip& clip) const override;
  void FollowClip(const CameraOffsetClip& data, double currentTime) override;

 private:
  Ptr<GameObject> _cameraParent;
};

struct TimelineHeightFixAsset : ClipAsset {
  float startRatio = 0, endRatio = 0;
};
using HeightFixClip = FollowedClipOf<TimelineHeightFixAsset>;

class HeightFixFollower : public TrackFollower<HeightFixClip> {
 public:
  void Setup(Ptr<GameObject> riderModel);
  String FollowedTrackName() const override { return TimelineDefine::HeightFixTrackName; }
  Ref<HeightFixClip> ReadClip(const TimelineClip& clip) const override;
  void FollowClip(const HeightFixClip& data, double currentTime) override;
  void Enabled() override { SetLeading(true); }
  void Disabled() override { SetLeading(false); }

 private:
  void SetLeading(bool isLeading);
  bool IsOutdated() const;  // another motion has begun

  Ptr<RiderHeightFix> _targetHeightFix;
};

struct TimelineJointFixAsset : ClipAsset {
  struct EditInfo {
    EnumRiderHeight RiderHeight{};
    String PhysicalTypeName;  // only for its author
    std::vector<JointOffset> JointInfo;
  };
  std::vector<EditInfo> EditList;  // if two have the same height, the first counts
};
using JointFixClip = FollowedClipOf<TimelineJointFixAsset>;

class JointFixFollower : public TrackFollower<JointFixClip> {
 public:
  void Setup(Ptr<GameObject> riderModel);
  String FollowedTrackName() const override { return TimelineDefine::JointFixTrackName; }
  Ref<JointFixClip> ReadClip(const TimelineClip& clip) const override;
  void FollowClip(const JointFixClip& data, double currentTime) override;
  TrackUpdate GetUpdateType() const override { return TrackUpdate::LATE; }

 private:
  EnumRiderHeight _riderHeightType{5};  // FEMALE_M
  std::vector<Ptr<GameObject>> _jointTransforms;
  JointUpdater _jointUpdater;
};

struct TimelineTransparentAsset : ClipAsset {
  VELDEN_ENUM_IN(FadeType, FADE_OUT, FADE_IN)
  std::int32_t RenderQueue = 2950;
  FadeType Type = FadeType::FADE_OUT;
  FadeCurve LerpMode = FadeCurve::STRAIGHT;
};
using TransparencyClip = FollowedClipOf<TimelineTransparentAsset>;

class TransparencyFollower : public TrackFollower<TransparencyClip> {
 public:
  static constexpr auto RequestName = "TimelineTransparent";
  void Setup(std::initializer_list<Ptr<GameObject>> modelRootObjs);
  String FollowedTrackName() const override { return TimelineDefine::ModelTransparentTrackName; }
  Ref<TransparencyClip> ReadClip(const TimelineClip& clip) const override;
  void FollowClip(const TransparencyClip& data, double currentTime) override;
  void Disabled() override;  // makes them opaque again, unless somebody else wants them faded

 private:
  std::vector<Ptr<ModelFade>> _fades;
};

}  // namespace velden
