#include "models/timeline/staged_action.h"

#include <algorithm>

#include "engine/motion/animator.h"
#include "engine/motion/camera.h"
#include "engine/objects/world.h"
#include "engine/space/post_processing.h"
#include "master/battle/motions.h"
#include "master/enums/characters.h"
#include "models/assembly/rider_model.h"
#include "models/character/rider_height_fix.h"
#include "models/character/rider_weapons.h"
#include "models/render/camera_aspect_resolver.h"
#include "models/render/light_manager.h"
#include "models/render/stencil_outline_filter.h"
#include "models/sound/audio_timeline_player.h"
#include "models/timeline/chain_switch.h"
#include "models/timeline/data_tracks.h"
#include "models/timeline/staged_action_asset.h"
#include "models/timeline/state_change_track.h"
#include "models/timeline/timeline_follower.h"
#include "models/timeline/timeline_phase.h"
#include "storage/assets/resource_loading.h"

namespace velden {

// The profile may arrive in a later frame, when the camera may be gone.
template <class Profile, class Filter>
static void LoadCameraProfile(Filter* filter, const char* path, const char* missing) {
  ResourceLoading::LoadLater<Profile>(path, Guard(filter, [filter, missing](Ref<Profile> profile) {
                                        if (!profile) Log::Debug(missing);
                                        filter->profile = std::move(profile);
                                      }));
}

StagedAction* StagedActions::CreateAction(const Ref<StagedActionAsset>& asset, const TimelineCast& cast) {
  auto* action = World::Current().Create<StagedAction>(asset->name);
  action->CreateTimeline(asset, cast);
  return action;
}

EnumSkillAttributeChange StagedActions::AttributeChangeOf(EnumAttribute attribute) {
  bool isElement = attribute >= EnumAttribute::FIRE && attribute <= EnumAttribute::DRAGON;
  return isElement ? static_cast<EnumSkillAttributeChange>(attribute) : EnumSkillAttributeChange::NORMAL;
}

void StagedAction::CreateTimeline(const Ref<StagedActionAsset>& asset, const TimelineCast& cast) {
  actionAsset = asset;
  riderModel = cast.rider;
  monsterModel = cast.monster;
  side = cast.side;
  const auto& motion =
      CreateTimelineObject(TIMELINE_TYPE::MOTION, TimelineDefine::MotionTimelineName, asset->motionTimeline);
  motion.timelinePlayer->wrap = cast.wrapMode;
  motion.phase->Init();

  bool isTurned = side == PartySide::ENEMY && HasTrack(TimelineDefine::EnemyCameraTrackName);
  _facing = Quaternion::FromEuler({0, isTurned ? 180.0f : 0, 0});
  CreateCamera();
  transform().rotation = _facing;

  TimelineState rider = BindRider(), monster = BindMonster();
  _requestedState = rider != TimelineState::IDLE ? rider : monster;
  if (_requestedState == TimelineState::IDLE) return;

  CreateObjectModels();
  CreateFollowers(cast);
  AddDataTracks();
  Stop();
}

bool StagedAction::HasTrack(std::string_view name) const { return Motion().HasTrack(name); }

const ActionTimeline& StagedAction::CreateTimelineObject(TIMELINE_TYPE type, const String& name,
                                                         const Ref<const TimelineAsset>& asset) {
  GameObject* object = gameObject().NewChild(name);
  auto* timelinePlayer = object->Add<TimelinePlayer>();
  timelinePlayer->playsWhenEnabled = false;
  timelinePlayer->Stop();
  timelinePlayer->wrap = TimelineWrap::HOLD;
  timelinePlayer->SetAsset(asset);
  return _timelines.at(static_cast<std::size_t>(type)) = {object, timelinePlayer, object->Add<TimelinePhase>()};
}

void StagedAction::CreateCamera() {
  using enum PartySide;
  const char* track = side == PLAYER  ? TimelineDefine::PlayerCameraTrackName
                      : side == ENEMY ? TimelineDefine::EnemyCameraTrackName
                                      : nullptr;
  if (side == NONE || (track && !HasTrack(track))) return;

  GameObject* root = gameObject().NewChild("Camera_root");
  // The camera's track is made for a figure of size 1. If the timeline is of neither kind, the root keeps its size.
  const String& name = gameObject().name;
  bool isOfMonster = name.Contains("_mo_"), isOfRider = !isOfMonster && name.Contains("_pl_");
  if (isOfRider && !riderModel) Log::Debug("ERROR!" + name);
  if (isOfMonster && monsterModel) root->transform.scale = monsterModel->transform.WorldScale();
  if (isOfRider && riderModel) root->transform.scale = riderModel->transform.WorldScale();

  cameraObject = root->NewChild(TimelineDefine::TimelineCameraName);
  cameraObject->Add<Animator>();
  auto* camera = cameraObject->Add<Camera>();
  camera->nearPlane = TimelineDefine::NearClip;
  camera->farPlane = TimelineDefine::FarClip;
  camera->usePhysicalProperties = true;
  camera->sensorSize = sensorSize;
  camera->cullingMask = camera->cullingMask & ~MaskOf(Layer::TouchEffect);
  auto* outline = cameraObject->Add<StencilOutlineFilter>();
  cameraObject->Add<CameraAspectResolver>()->SetSensorSize(sensorSize);
  LoadCameraProfile<StencilOutlineProfile>(outline, "PostProcessingProfile/VeldenStencilOutlineProfile",
                                           "ステンシルアウトラインが見つかりません");
  LoadCameraProfile<PostProcessingProfile>(cameraObject->Add<PostProcessingBehaviour>(),
                                           "PostProcessingProfile/VeldenStandard", "ポストプロセスが見つかりません");
  if (track) Motion().SetBinding(track, cameraObject);
}

StagedAction::TimelineState StagedAction::BindRider() {
  if (!riderModel || !HasTrack(TimelineDefine::RiderTrackName)) return TimelineState::IDLE;
  Motion().SetBinding(TimelineDefine::RiderTrackName, riderModel);
  _riderWeapons = riderModel->Get<RiderWeapons>();
  _riderHeightFix = riderModel->Get<RiderHeightFix>();
  _isMainWeaponVisible = HasTrack(TimelineDefine::MainWeaponTrackName);
  _isSubWeaponVisible = HasTrack(TimelineDefine::SubWeaponTrackName);
  _isShared = IsSharedAction();
  ShowWeapons();
  PrepareRider();
  if (_riderWeapons) {
    Motion().SetBinding(TimelineDefine::MainWeaponTrackName, _riderWeapons->mainWeaponModel);
    Motion().SetBinding(TimelineDefine::SubWeaponTrackName, _riderWeapons->subWeaponModel);
  }
  riderModel->transform.rotation = _facing;
  return monsterModel ? TimelineState::TOGETHER : TimelineState::ALONE;
}

StagedAction::TimelineState StagedAction::BindMonster() {
  if (!monsterModel) return TimelineState::IDLE;
  Motion().SetBinding(TimelineDefine::MonsterTrackName, monsterModel);
  monsterModel->transform.rotation = _facing;
  return TimelineState::ALONE;
}

void StagedAction::CreateFollowers(const TimelineCast& cast) {
  auto addEffects = [&](TIMELINE_TYPE type, const String& name, const Ref<const TimelineAsset>& asset,
                        const char* track) {
    AddFollower(CreateTimelineObject(type, name, asset), track);
    CreateEffects(cast.attribute, cast.level, type);
  };
  auto addSounds = [&](TIMELINE_TYPE type, const String& name, const Ref<const TimelineAsset>& asset,
                       const char* track) {
    const auto& entry = CreateTimelineObject(type, name, asset);
    auto* sounds = entry.object->Add<AudioTimelinePlayer>();
    sounds->Owner = riderModel && (type == TIMELINE_TYPE::SOUND_TAG || !monsterModel) ? riderModel : monsterModel;
    sounds->Init(cast.isMute, cast.attribute, cast.level);
    sounds->LoadAttributeSounds(riderModel, monsterModel);
    AddFollower(entry, track);
  };
  const StagedActionAsset& asset = *actionAsset;
  String effect = TimelineDefine::EffectTimelineName, sound = TimelineDefine::SoundTimelineName;
  addEffects(TIMELINE_TYPE::EFFECT, effect, asset.effectTimeline, TimelineDefine::EffectTrackName);
  addSounds(TIMELINE_TYPE::SOUND, sound, asset.soundTimeline, TimelineDefine::SoundTrackName);
  if (IsTagAction()) {
    addEffects(TIMELINE_TYPE::EFFECT_TAG, effect + "Tag", asset.tagEffectTimeline, TimelineDefine::TagEffectTrackName);
    addSounds(TIMELINE_TYPE::SOUND_TAG, sound + "Tag", asset.tagSoundTimeline, TimelineDefine::TagSoundTrackName);
  }
  for (const Ptr<TimelineFollower>& follower : _followers) follower->Init();
}

void StagedAction::AddFollower(const ActionTimeline& entry, std::string_view carrierTrack) {
  entry.phase->Init();
  Motion().SetBinding(carrierTrack, entry.object);
  auto* follower = entry.object->Add<TimelineFollower>();
  follower->followedTimeline = TimelineOf(TIMELINE_TYPE::MOTION).timelinePlayer;
  _followers.emplace_back(follower);
}

void StagedAction::AddDataTracks() {
  GameObject& object = gameObject();
  if (HasTrack(TimelineDefine::StateChangeTrackName))
    object.GetOrAdd<StateChangeFollower>()->Init(riderModel, monsterModel);
  if (riderModel && HasTrack(TimelineDefine::HeightFixTrackName))
    object.GetOrAdd<HeightFixFollower>()->Setup(riderModel);
  if (riderModel && HasTrack(TimelineDefine::ChainSwitchTrackName)) {
    object.GetOrAdd<ChainSwitchFollower>()->Setup(riderModel);
    if (auto* model = riderModel->Get<RiderModel>()) model->SetSwingsOnlyWhenSeen(false);
  }
  if (HasTrack(TimelineDefine::ModelTransparentTrackName))
    object.GetOrAdd<TransparencyFollower>()->Setup({riderModel, monsterModel});
  if (riderModel && HasTrack(TimelineDefine::JointFixTrackName)) object.GetOrAdd<JointFixFollower>()->Setup(riderModel);
}

void StagedAction::Play() {
  gameObject().SetActive(true);
  for (const ActionTimeline& entry : _timelines)
    if (entry) entry.phase->Restart();
  _currentState = std::exchange(_requestedState, TimelineState::IDLE);
}

void StagedAction::Update() {
  auto isPlaying = [](const ActionTimeline& entry) { return !entry || entry.timelinePlayer->IsPlaying(); };
  if (_currentState != TimelineState::IDLE && std::ranges::all_of(_timelines, isPlaying))
    _currentState = TimelineState::IDLE;
}

const ActionTimeline& StagedAction::TimelineOf(TIMELINE_TYPE type) const {
  return _timelines.at(static_cast<std::size_t>(type));
}

const ActionTimeline* StagedAction::MotionOf(const StagedAction* action) {
  return action ? &action->TimelineOf(TIMELINE_TYPE::MOTION) : nullptr;
}

bool StagedAction::IsTagAction() const {
  return _requestedState == TimelineState::TOGETHER || _currentState == TimelineState::TOGETHER ||
         (actionAsset && actionAsset->tagEffectTimeline);
}

bool StagedAction::IsSharedAction() const {
  String owner = gameObject().name.Replace("tl_pl_", "").Split("_")[0];
  return owner == "com" || owner == "f" || owner == "m";
}

void StagedAction::ShowWeapons() const {
  if (_riderWeapons) _riderWeapons->SetVisible(_isMainWeaponVisible, _isSubWeaponVisible);
}

void StagedAction::PrepareRider() const {
  if (_riderHeightFix) {
    _riderHeightFix->leadingMotion = &gameObject();
    _riderHeightFix->fitsHeight = _isShared;
    _riderHeightFix->scalesSteps = true;
  }
  if (!_riderWeapons) return;
  if (_isShared)
    _riderWeapons->PutWeaponsInHands();
  else
    _riderWeapons->PutWeaponsOnRoot();
}

const Ref<LightHandle>& StagedAction::GetOrMakeLight() {
  if (Ptr<LightManager> lights = _light ? nullptr : LightManager::Instance())
    _light = lights->Create(GetLightSide(), LightOrigin::TIMELINE, Color(), &gameObject());
  return _light;
}

LightSide StagedAction::GetLightSide() const { return side == PartySide::ENEMY ? LightSide::ENEMY : LightSide::PLAYER; }

void StagedAction::ForgetFigures() { riderModel = monsterModel = nullptr; }

void StagedAction::DestroyTimeline(bool destroysModels) {
  DestroyCreated();
  _followers.clear();
  for (const Ptr<GameObject>& model : {riderModel, monsterModel})
    if (destroysModels && model) model->Destroy();
  gameObject().Destroy();
}

}  // namespace velden
