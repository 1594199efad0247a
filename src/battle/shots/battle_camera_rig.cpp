#include "battle/shots/battle_camera_rig.h"

#include "battle/shots/battle_camera_offsets.h"
#include "engine/motion/timeline_clips.h"
#include "engine/motion/timeline_player.h"
#include "engine/motion/virtual_camera.h"
#include "engine/objects/log.h"
#include "models/render/camera_aspect_resolver.h"
#include "models/timeline/staged_action.h"
#include "models/timeline/timeline_phase.h"

namespace velden {
namespace {

using Cam = BATTLE_CAMERA_TYPE;
constexpr auto NoCameraMessage = "カメラがうまく設定されませんでした。もう一度やり直してください";

constexpr std::pair<const char*, Cam> RigCameras[] = {
    {"CM_AllView", Cam::ALL_VIEW_CAMERA},
    {"CM_TargetPlayerView", Cam::TARGET_SELECT_PLAYER},
    {"CM_TargetEnemyView", Cam::TARGET_SELECT_ENEMY},
    {"CM_ReactionPlayerView", Cam::REACTION_PLAYER},
    {"CM_ReactionEnemyView", Cam::REACTION_ENEMY},
    {"TagView/CM_TagView", Cam::TAG_VIEW},
    {"TagView/CM_TagViewBegin", Cam::TAG_VIEW_BEGIN},
};
constexpr std::pair<const char*, Cam> RaidRigCameras[] = {
    {"RaidBattleStartCameraParent/RaidCM_Start", Cam::RAID_BATTLE_START},
    {"RaidBattleStartCameraParent/RaidCM_End", Cam::RAID_BATTLE_END},
    {"RaidBattleStartCameraParent/RaidCM_Half_End", Cam::RAID_BATTLE_HALF_END},
    {"RaidTurnStartCameraParent/RaidCM_TurnStart", Cam::RAID_TURN_START},
    {"RaidTurnStartCameraParent/RaidCM_TurnEnd", Cam::RAID_TURN_END},
    {"RaidWinCameraParent/RaidCM_WinStart", Cam::RAID_WIN_START},
    {"RaidWinCameraParent/RaidCM_WinEnd", Cam::RAID_WIN_END},
};

// In the order of BATTLE_TIMELINE_TYPE.
constexpr const char* RigTimelines[] = {
    "BattleCameraNormalTimeline", "BattleCameraShortTimeline",   "BossAppearTimeline",
    "BattleStartCameraTimeline",  "PlayerAllDeadCameraTimeline", "EnemyAllDeadCameraTimeline",
    "WinCameraTimeline1",         "WinCameraTimeline2",          "WinCameraTimeline3",
    "LoseCameraTimeline",         "TagView/TagViewInTimeline",   "TagView/TagViewOutTimeline"};
constexpr const char* RaidRigTimelines[] = {"RaidBattleStartCameraParent/RaidBattleStartCameraTimeline",
                                            "RaidTurnStartCameraParent/RaidTurnStartCameraTimeline",
                                            "RaidWinCameraParent/RaidWinCameraTimeline"};

void SetActiveIfThere(const Ptr<GameObject>& object, bool isShown) {
  if (object) object->SetActive(isShown);
}

const TimelineClip* ShotAt(const TimelineTrack& track, std::size_t index) {
  return index < track.clips.size() && track.clips[index].As<ShotClipAsset>() ? &track.clips[index] : nullptr;
}

VirtualCamera* VirtualCameraOf(const GameObject* object) { return object ? object->Get<VirtualCamera>() : nullptr; }

}  // namespace

void BattleCameraRig::BindRig(GameObject& rig) {
  _rig = &rig;
  _mainCamera = rig.Find("MainCamera");
  _animatedCameraHolder = rig.Find("AnimationCameraParent");
  _animatedCamera = rig.Find("AnimationCameraParent/AnimationCamera");
  if (auto* resolver = _animatedCamera ? _animatedCamera->Get<CameraAspectResolver>() : nullptr)
    resolver->SetSensorSize(StagedAction::sensorSize);
  _tagViewCamera = rig.Find("TagView/SubCamera");
  _tagViewCanvas = rig.Find("Canvas");
  for (auto [name, type] : RigCameras) RegisterCamera(name, type, rig);
  for (int index = 0; const char* name : RigTimelines)
    _timelines[NthFrom(BATTLE_TIMELINE_TYPE::DEFAULT, index++)] = PrepareTimeline(rig, name);
  for (CameraTimeline& timeline : _timelines.all)  // its holder moves from tag to tag
    if (timeline.object) timeline.phase->SetBinding("AnimationCamera", _animatedCamera);
  _isTagViewShown = true;
  SetTagViewShown(false);
  FollowEcoMode();
}

void BattleCameraRig::BindRaidRig(GameObject& rig) {
  _raidRig = &rig;
  if (_rig) {  // the parties stand further apart than in other battles
    RegisterCamera("CM_RaidAllView", Cam::ALL_VIEW_CAMERA, *_rig);
    RegisterCamera("CM_RaidReactionPlayerView", Cam::REACTION_PLAYER, *_rig);
  }
  for (auto [name, type] : RaidRigCameras) RegisterCamera(name, type, rig);
  for (int index = 0; const char* name : RaidRigTimelines) {
    CameraTimeline& timeline = _timelines[NthFrom(BATTLE_TIMELINE_TYPE::RAID_BATTLE_START, index++)];
    timeline = PrepareTimeline(rig, name);
    BindToMainCamera(timeline);
  }
}

void BattleCameraRig::BindToMainCamera(const CameraTimeline& timeline) const {
  if (!timeline.object) return;
  const auto& tracks = timeline.timelinePlayer->asset()->tracks;
  auto shots = std::ranges::find_if(tracks, [](const TimelineTrack& track) { return ShotAt(track, 0); });
  if (shots != tracks.end()) timeline.timelinePlayer->Bind(*shots, _mainCamera);
}

void BattleCameraRig::RegisterCamera(std::string_view objectName, BATTLE_CAMERA_TYPE type, const GameObject& parent) {
  GameObject* camera = parent.Find(objectName);
  if (!camera) {
    Log::Debug("オブジェクトが見つかりませんでした:" + String(objectName));
    return;
  }
  _cameras[type] = camera;
  camera->SetActive(false);
}

CameraTimeline BattleCameraRig::PrepareTimeline(const GameObject& parentObject, std::string_view objectName) {
  GameObject* object = parentObject.Find(objectName);
  auto* player = object ? object->Get<TimelinePlayer>() : nullptr;
  if (!player || !player->asset()) {
    Log::Debug("オブジェクトが見つかりませんでした\n" + String(objectName));
    return {};
  }
  CameraTimeline timeline{.object = object, .timelinePlayer = player, .phase = object->GetOrAdd<TimelinePhase>()};
  if (const auto& tracks = player->asset()->tracks; !tracks.empty()) {
    timeline.shotFrom = ShotAt(tracks.front(), 0);
    timeline.shotTo = ShotAt(tracks.front(), 1);
  }
  timeline.phase->Init();
  timeline.phase->EndWithTimeline();
  object->SetActive(false);
  return timeline;
}

GameObject* BattleCameraRig::CameraFor(BATTLE_CAMERA_TYPE type) const {
  return type == Cam::MAX ? nullptr : _cameras[type].get();
}

const CameraTimeline* BattleCameraRig::TimelineFor(BATTLE_TIMELINE_TYPE type) const {
  return _timelines[type].object ? &_timelines[type] : nullptr;
}

void BattleCameraRig::SetAllCamerasActive(bool isActive) {
  for (const Ptr<GameObject>& camera : _cameras.all) SetActiveIfThere(camera, isActive);
  for (const CameraTimeline& timeline : _timelines.all) SetActiveIfThere(timeline.object, isActive);
}

void BattleCameraRig::SetCamerasRendering(bool isActive) {
  for (const Ptr<GameObject>& part : {_mainCamera, _tagViewCamera, _tagViewCanvas}) SetActiveIfThere(part, isActive);
}

void BattleCameraRig::EndCurrentShot() {
  SetCamerasRendering(true);
  SetActiveIfThere(std::exchange(_currentCamera, nullptr), false);
  SetActiveIfThere(std::exchange(_previousCamera, nullptr), false);
}

void BattleCameraRig::PutTimelineAway() {
  if (_currentTimeline) SetActiveIfThere(_currentTimeline->object, false);
  _currentTimeline = nullptr;
}

void BattleCameraRig::SetAnimatedCameraOn(bool isOn) {
  if (isOn && _animatedCameraHolder) _animatedCameraHolder->transform.scale = {1, 1, 1};
  SetActiveIfThere(_animatedCamera, isOn);
  SetActiveIfThere(_mainCamera, !isOn);
}

void BattleCameraRig::ChooseMainOrAnimated() {
  SetAnimatedCameraOn(!_currentTimeline->shotTo && !_currentTimeline->shotFrom);
}

bool BattleCameraRig::SetCamera(GameObject* newCamera) {
  if (!newCamera) {
    Log::Debug(NoCameraMessage);
    return false;
  }
  PutTimelineAway();
  FitCameraToMonster(*newCamera);
  KeepClear(*newCamera);
  PrepareFlight(/*overHeads=*/false);
  EndCurrentShot();
  SetAnimatedCameraOn(false);
  newCamera->SetActive(true);
  _currentCamera = newCamera;
  return true;
}

bool BattleCameraRig::BlendCameras(GameObject* oldCam, GameObject* newCam, const CameraTimeline* timeline) {
  PutTimelineAway();
  if (!newCam) {
    Log::Debug(Format("{0}\n{1}", NoCameraMessage, ShotName()));
    return false;
  }
  if (!oldCam || !timeline) return SetCamera(newCam);
  EndCurrentShot();
  newCam->SetActive(true);
  oldCam->SetActive(true);  // last, so that it is seen until the timeline starts
  _currentTimeline = timeline;
  ChooseMainOrAnimated();
  if (timeline->shotFrom) timeline->timelinePlayer->Bind(*timeline->shotFrom, oldCam);
  if (timeline->shotTo) timeline->timelinePlayer->Bind(*timeline->shotTo, newCam);
  FitCameraToMonster(*oldCam);
  FitCameraToMonster(*newCam);
  if (newCam != oldCam) KeepClear(*newCam);
  PrepareFlight(/*overHeads=*/true);
  _currentCamera = newCam;
  _previousCamera = oldCam;
  return true;
}

void BattleCameraRig::SetTimeline(const CameraTimeline* timeline) {
  PutTimelineAway();
  if (!timeline) return;
  EndCurrentShot();
  _currentTimeline = timeline;
  ChooseMainOrAnimated();
  if (timeline->shotTo) _currentCamera = timeline->timelinePlayer->BindingOf(*timeline->shotTo);
  if (timeline->shotFrom) _previousCamera = timeline->timelinePlayer->BindingOf(*timeline->shotFrom);
  SetActiveIfThere(_currentCamera, true);
  SetActiveIfThere(_previousCamera, true);
  PrepareFlight(/*overHeads=*/true);
  if (!_currentCamera) return;
  FitCameraToMonster(*_currentCamera);
  KeepClear(*_currentCamera);
}

void BattleCameraRig::StartTimeline() const {
  _currentTimeline->object->SetActive(true);
  _currentTimeline->phase->Restart();
  if (!_currentCamera || _currentCamera.get() != _previousCamera.get()) return;
  _currentTimeline->timelinePlayer->time = _currentTimeline->timelinePlayer->Duration();
  _currentTimeline->phase->HasReachedEnd = true;
}

bool BattleCameraRig::HasTimelineEnded() const { return _currentTimeline && _currentTimeline->phase->HasReachedEnd; }

void BattleCameraRig::SetTagViewShown(bool isActive) {
  if (std::exchange(_isTagViewShown, isActive) == isActive) return;
  const CameraTimeline *coming = TimelineFor(BATTLE_TIMELINE_TYPE::TAG_VIEW_IN),
                       *going = TimelineFor(BATTLE_TIMELINE_TYPE::TAG_VIEW_OUT);
  if (!isActive) std::swap(coming, going);
  if (going) going->object->SetActive(false);
  if (!coming) return;
  coming->object->SetActive(true);
  coming->phase->Restart();
}

void BattleCameraRig::SetTagViewHeight(EnumRiderHeight riderHeight) {
  auto index = static_cast<std::size_t>(riderHeight);
  if (riderHeight == EnumRiderHeight::NONE || index >= TagViewHeights.size()) return;
  for (Cam type : {Cam::TAG_VIEW, Cam::TAG_VIEW_BEGIN})
    if (VirtualCamera* camera = VirtualCameraOf(CameraFor(type))) camera->followOffset->y = TagViewHeights[index];
}

void BattleCameraRig::ScaleFinalBlowCameras(float monsterScale) {
  if (!_rig || !(monsterScale > 0)) return;
  float change = monsterScale / std::exchange(_finalBlowScale, monsterScale);
  for (const char* name : {"CM_WinBegin", "CM_WinEnd"})
    if (VirtualCamera* camera = VirtualCameraOf(_rig->Find(name)))
      camera->followOffset = camera->followOffset.value * change;
}

bool BattleCameraRig::FitCameraToMonster(const GameObject& cameraObject) const {
  auto* offset = cameraObject.Get<BattleVirtualCameraOffset>();
  GameObject* place = offset && cameraObject.parent() ? cameraObject.parent()->Find("TavrinPos") : nullptr;
  if (!place || place->ChildCount() == 0) return false;
  auto unit = std::ranges::find(_unitModels, place->Child(0), [](auto& slot) { return slot->monsterModel.get(); });
  if (unit == _unitModels.end()) return false;
  offset->FitTo(*unit, std::span(_unitModels).subspan<SlotsPerParty, SlotsPerParty>());
  return true;
}

}  // namespace velden
