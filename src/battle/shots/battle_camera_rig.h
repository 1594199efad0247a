// The battle's cameras: the registries of virtual cameras and staging timelines, cuts and blends between them, and the
// tag view. art/cameras makes the rig. Whatever is missing of it is logged, and what needs it does nothing.
#pragma once
#include <memory>

#include "basics/define.h"
#include "battle/shots/unit_models.h"

namespace velden {

class PhaseController;
class RenderTarget;
class TimelinePlayer;
struct TimelineClip;

// A timeline with two shots on its first track blends from one to the other; one without moves the animated camera.
struct CameraTimeline {
  const TimelineClip *shotFrom = nullptr, *shotTo = nullptr;
  Ptr<GameObject> obj;
  Ptr<TimelinePlayer> timelinePlayer;
  Ptr<PhaseController> phaseController;
};

class BattleCameraRig : public Component {
 public:
  // By EnumRiderHeight.
  static constexpr std::array TagViewHeights{1.f, 1.65f, 1.2f, 1.f, 1.f, 0.9f, 0.9f, 0.9f, 0.85f, 0.85f, 0.65f};
  static constexpr std::array WinCameraHeightList{0.f,   0.1f,  -0.1f, 0.1f,  0.1f, -0.1f,
                                                  -0.1f, -0.1f, -0.1f, -0.1f, -0.5f};

  const Ptr<GameObject>& MainCam() const { return mainCam; }
  GameObject* CameraFor(BATTLE_CAMERA_TYPE type) const;                       // null: none, also for MAX
  const CameraTimeline* TimelineFor(BATTLE_TIMELINE_TYPE type) const;         // null: it is missing
  const CameraTimeline* CurrentTimeline() const { return _currentTimeline; }  // null after a cut

  void KeepClear(GameObject& cameraObj) const;  // of the figures that it doesn't film, as they stand now
  void PrepareFlight(bool isFlying) const;      // over the heads of who stands there now; a cut flies over nobody
  void UseAnimatedCamera(bool isAnimationCamera);
  void SetAllCamerasActive(bool isActive);  // all virtual cameras and timelines
  void ApplyEcoMode(Common::Define::ScreenResolution resolutionType);

 protected:
  void BindRig(GameObject& rig);
  void BindRaidRig(GameObject& rig);
  void RegisterCamera(std::string_view objName, BATTLE_CAMERA_TYPE index, const GameObject& parent);

  bool SetCamera(GameObject* newCamera);
  bool SetTransitionCamera(GameObject* oldCam, GameObject* newCam, const CameraTimeline* timeline);
  void SetTimeline(const CameraTimeline* timeline);
  void StartTimeline() const;  // the current one
  bool HasTimelineEnded() const;
  void ShowPicture(bool isActive);

  void ShowTagView(bool isActive);
  void SetTagViewHeight(EnumRiderHeight riderHeight);
  void ScaleLastFallCameras(float monsterScale);  // of the rig's own offsets, however often it is asked

  virtual String SceneName() const = 0;  // for the log

  std::array<Ref<UnitModels>, UnitSlotCount> unitModels;
  Ptr<GameObject> _rig, _raidRig;
  Ptr<GameObject> mainCam, animatedCamHolder, animatedCam, currentCamera;

 private:
  static CameraTimeline PrepareTimeline(const GameObject& parentObject, std::string_view objName);
  void BindTimelineObject(const CameraTimeline& timeline) const;
  void PutTimelineAway();
  void PutCamerasAway();
  void ChooseMainOrAnimated();
  bool FitCameraToMonster(const GameObject& cameraObj) const;
  void FollowEcoMode();
  void FitTagViewResolution();
  void SetBloom(bool isEnabled) const;
  void ShowScreenEffects(bool isEnabled);

  ListByKind<BATTLE_CAMERA_TYPE, Ptr<GameObject>> _cameras;
  ListByKind<BATTLE_TIMELINE_TYPE, CameraTimeline> _timelines;
  const CameraTimeline* _currentTimeline = nullptr;
  Ptr<GameObject> previousCamera, tagViewCam, tagViewCanvas;
  bool _isTagViewShown = true;
  float _lastFallScale = 1;
  std::shared_ptr<RenderTarget> tagViewTexture;
};

}  // namespace velden
