// The battle's cameras: the registries of virtual cameras and staging timelines, cuts and blends between them, and the
// tag view. art/cameras makes the rig. Whatever is missing of it is logged, and what needs it does nothing.
#pragma once
#include <memory>

#include "basics/define.h"
#include "battle/shots/battle_unit_object.h"

namespace velden {

class PhaseController;
class RenderTarget;
class TimelinePlayer;
struct TimelineClip;

// A timeline with two shots on its first track blends from one to the other; one without moves the animated camera.
struct BattleTimelineClipInfo {
  const TimelineClip *oldCamClip = nullptr, *newCamClip = nullptr;
  Ptr<GameObject> obj;
  Ptr<TimelinePlayer> playableDirector;
  Ptr<PhaseController> phaseController;
};

class BattleCameraRig : public Component {
 public:
  // By EnumRiderHeight.
  static constexpr std::array CAMERA_OFFSET_LIST{1.f, 1.65f, 1.2f, 1.f, 1.f, 0.9f, 0.9f, 0.9f, 0.85f, 0.85f, 0.65f};
  static constexpr std::array WIN_CAMERA_HEIGHT_LIST{0.f,   0.1f,  -0.1f, 0.1f,  0.1f, -0.1f,
                                                     -0.1f, -0.1f, -0.1f, -0.1f, -0.5f};

  const Ptr<GameObject>& MainCam() const { return mainCam; }
  GameObject* GetCameraObj(BATTLE_CAMERA_TYPE type) const;                              // null: none, also for MAX
  const BattleTimelineClipInfo* GetTimelineObj(BATTLE_TIMELINE_TYPE type) const;        // null: it is missing
  const BattleTimelineClipInfo* NowCameraTimelineInfo() const { return _nowTimeline; }  // null after a cut

  void KeepClear(GameObject& cameraObj) const;  // of the figures that it doesn't film, as they stand now
  void UseAnimatedCamera(bool isAnimationCamera);
  void SetCameraObjectActive(bool isActive);  // all virtual cameras and timelines
  void ApplyEcoMode(Common::Define::ScreenResolution resolutionType);

 protected:
  void BindRig(GameObject& rig);
  void BindRaidRig(GameObject& rig);
  void SetCamObj(std::string_view objName, BATTLE_CAMERA_TYPE index, const GameObject& parent);

  bool SetCamera(GameObject* newCamera);
  bool SetTransitionCamera(GameObject* oldCam, GameObject* newCam, const BattleTimelineClipInfo* timeline);
  void SetTimeline(const BattleTimelineClipInfo* timeline);
  void StartTimeline() const;  // the current one
  bool CheckTransitionEnd() const;
  void CameraActive(bool isActive);

  void ShowTagView(bool isActive);
  void SetTagViewHeight(EnumRiderHeight riderHeight);
  void AdjustEnemyAllDeadCameraScale(float monsterScale);  // of the rig's own offsets, however often it is asked

  virtual String SceneName() const = 0;  // for the log

  std::array<Ref<BattleUnitObject>, UnitSlotCount> battleUnitObjectList;
  Ptr<GameObject> cameraObjectParent, RaidBattleCameraParent;
  Ptr<GameObject> mainCam, animationCamParent, animationCam, nowCamera;

 private:
  static BattleTimelineClipInfo PrepareTimeline(const GameObject& parentObject, std::string_view objName);
  void BindTimelineObject(const BattleTimelineClipInfo& timeline) const;
  void PutTimelineAway();
  void CameraObjectReset();
  void SwitchUseCamera();
  void SetOff(bool isFlying) const;
  bool SetupBattleVirtualCameraOffset(const GameObject& cameraObj) const;
  void FollowEcoMode();
  void SetRenderTextureResolution();
  void SetBloom(bool isEnable) const;
  void SetEnableScreenEffectForEco(bool isEnable);

  ListByKind<BATTLE_CAMERA_TYPE, Ptr<GameObject>> _cameraObjectList;
  ListByKind<BATTLE_TIMELINE_TYPE, BattleTimelineClipInfo> battleTimelineClipInfoList;
  const BattleTimelineClipInfo* _nowTimeline = nullptr;
  Ptr<GameObject> oldCamera, subCam, subCamCanvas;
  bool oldSubCameraActive = true;
  float _deadCameraScale = 1;
  std::shared_ptr<RenderTarget> oldRenderTexture;
};

}  // namespace velden
