// The battle's cameras: the registries of virtual cameras and staging timelines, cuts and blends between them, and the
// tag view. art/cameras makes the rig. Missing parts are logged, and whatever needs them does nothing.
#pragma once
#include <memory>

#include "basics/define.h"
#include "battle/shots/unit_models.h"

namespace velden {

class TimelinePhase;
class RenderTarget;
class TimelinePlayer;
struct TimelineClip;

// A timeline with two shots on its first track blends from one to the other; any other moves the animated camera.
struct CameraTimeline {
  const TimelineClip *shotFrom = nullptr, *shotTo = nullptr;
  Ptr<GameObject> object;
  Ptr<TimelinePlayer> timelinePlayer;
  Ptr<TimelinePhase> phase;
};

class BattleCameraRig : public Component {
 public:
  // By EnumRiderHeight.
  static constexpr std::array TagViewHeights{1.f, 1.65f, 1.2f, 1.f, 1.f, 0.9f, 0.9f, 0.9f, 0.85f, 0.85f, 0.65f};
  static constexpr std::array WinCameraHeights{0.f, 0.1f, -0.1f, 0.1f, 0.1f, -0.1f, -0.1f, -0.1f, -0.1f, -0.1f, -0.5f};

  const Ptr<GameObject>& MainCamera() const { return _mainCamera; }
  GameObject* CameraFor(BATTLE_CAMERA_TYPE type) const;                       // null: none, as for MAX
  const CameraTimeline* TimelineFor(BATTLE_TIMELINE_TYPE type) const;         // null: it is missing
  const CameraTimeline* CurrentTimeline() const { return _currentTimeline; }  // null after a cut

  // Moves the camera nearer to its subject if other figures are in the way where they stand now.
  void KeepClear(GameObject& cameraObject) const;
  // Call it before the main camera moves. With `overHeads`, a flight from shot to shot passes over the heads of those
  // who stand in its way now.
  void PrepareFlight(bool overHeads) const;
  void SetAnimatedCameraOn(bool isOn);      // otherwise the main camera is on
  void SetAllCamerasActive(bool isActive);  // all virtual cameras and timelines
  void ApplyEcoMode(ScreenResolution resolutionType);

 protected:
  void BindRig(GameObject& rig);
  void BindRaidRig(GameObject& rig);
  void RegisterCamera(std::string_view objectName, BATTLE_CAMERA_TYPE type, const GameObject& parent);

  // Both return false if there is no new camera.
  bool SetCamera(GameObject* newCamera);  // a cut
  bool BlendCameras(GameObject* oldCam, GameObject* newCam, const CameraTimeline* timeline);
  void SetTimeline(const CameraTimeline* timeline);
  void StartTimeline() const;  // the current one
  bool HasTimelineEnded() const;
  void SetCamerasRendering(bool isActive);

  void SetTagViewShown(bool isActive);
  void SetTagViewHeight(EnumRiderHeight riderHeight);
  void ScaleFinalBlowCameras(float monsterScale);  // starts from the rig's own offsets each time

  virtual String ShotName() const = 0;  // for the log

  std::array<Ref<UnitModels>, UnitSlotCount> _unitModels;
  Ptr<GameObject> _rig, _raidRig;
  Ptr<GameObject> _mainCamera, _animatedCameraHolder, _animatedCamera, _currentCamera;

 private:
  static CameraTimeline PrepareTimeline(const GameObject& parentObject, std::string_view objectName);
  void BindToMainCamera(const CameraTimeline& timeline) const;
  void PutTimelineAway();
  void EndCurrentShot();
  void ChooseMainOrAnimated();
  bool FitCameraToMonster(const GameObject& cameraObject) const;
  void FollowEcoMode();
  void FitTagViewResolution();
  void SetBloom(bool isEnabled) const;
  void SetScreenEffectsOn(bool isEnabled);

  ArrayByKind<BATTLE_CAMERA_TYPE, Ptr<GameObject>> _cameras;
  ArrayByKind<BATTLE_TIMELINE_TYPE, CameraTimeline> _timelines;
  const CameraTimeline* _currentTimeline = nullptr;
  Ptr<GameObject> _previousCamera, _tagViewCamera, _tagViewCanvas;
  bool _isTagViewShown = true;
  float _finalBlowScale = 1;
  std::shared_ptr<RenderTarget> _tagViewTexture;
};

}  // namespace velden
