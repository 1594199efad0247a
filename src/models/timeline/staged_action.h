// One playable instance of a staged action: its timelines, camera, object models and effects, bound to a rider and a
// monster.
//
//   StagedAction* action = StagedActions::CreateAction(asset, {.monster = model, .attribute = FIRE});
//   action->Play();
#pragma once
#include <array>

#include "basics/define.h"
#include "engine/motion/timeline_player.h"
#include "models/timeline/timeline_define.h"

namespace velden {

class TimelinePhase;
class RiderHeightFix;
class RiderWeapons;
class TimelineFollower;
struct LightHandle;
struct TimelineEffect;
struct StagedActionAsset;
enum class EnumAttribute : std::int32_t;
enum class EnumSkillAttributeChange : std::int32_t;
enum class LightSide : std::int32_t;

// Who plays an action, and how.
struct TimelineCast {
  Ptr<GameObject> rider, monster;
  PartySide side = PartySide::PLAYER;     // chooses camera, effects and light
  EnumSkillAttributeChange attribute{1};  // NORMAL
  std::int32_t level = 0;
  bool isMute = false;
  TimelineWrap wrapMode = TimelineWrap::HOLD;
};

// One of an action's timelines; all null if it was not built.
struct ActionTimeline {
  Ptr<GameObject> object;
  Ptr<TimelinePlayer> timelinePlayer;
  Ptr<TimelinePhase> phase;
  explicit operator bool() const { return bool(object); }
};

// Owns what it creates, but not the rider and the monster.
class StagedAction : public Component {
 public:
  using TIMELINE_TYPE = TimelineDefine::TIMELINE_TYPE;
  static constexpr Vector2 sensorSize{4.196f, 7.439f};

  Ref<StagedActionAsset> actionAsset;
  Ptr<GameObject> riderModel, monsterModel;
  std::vector<Ptr<GameObject>> objectModels, effects;
  Ptr<GameObject> cameraObject;  // null: the action has no camera for its side
  PartySide side = PartySide::NONE;

  void CreateTimeline(const Ref<StagedActionAsset>& asset, const TimelineCast& cast);  // leaves the action switched off
  void Play();                                                                         // from the beginning
  void Stop() { gameObject().SetActive(false); }

  const ActionTimeline& TimelineOf(TIMELINE_TYPE type) const;
  static const ActionTimeline* MotionOf(const StagedAction* action);
  bool IsTagAction() const;     // rider and monster act together
  bool IsSharedAction() const;  // one that riders share

  void ShowWeapons() const;
  void PrepareRider() const;
  void SetEffectsActive(bool isActive) const;
  void RecreateEffects(EnumSkillAttributeChange attribute, std::int32_t level);
  const Ref<LightHandle>& GetOrMakeLight();  // made on first use
  LightSide GetLightSide() const;

  void ForgetFigures();
  void DestroyCreated();  // the effects and object models
  void DestroyTimeline(bool destroysModels);

  void Update() override;
  void Destroyed() override { DestroyCreated(); }

 private:
  enum class TimelineState : std::int8_t { IDLE = -1, ALONE, TOGETHER };
  TimelinePhase& Motion() const { return *TimelineOf(TIMELINE_TYPE::MOTION).phase; }
  bool HasTrack(std::string_view name) const;
  const ActionTimeline& CreateTimelineObject(TIMELINE_TYPE type, const String& name,
                                             const Ref<const TimelineAsset>& asset);
  void CreateCamera();
  TimelineState BindRider();
  TimelineState BindMonster();
  void CreateFollowers(const TimelineCast& cast);
  void AddFollower(const ActionTimeline& entry, std::string_view carrierTrack);
  void AddDataTracks();

  // staged_action_objects.cpp
  void CreateObjectModels();
  void AttachObjectModel(GameObject& model, const String& trackName) const;
  void CreateEffects(EnumSkillAttributeChange attribute, std::int32_t level, TIMELINE_TYPE type);
  GameObject* FindEffectSkeleton(const TimelineEffect& setting) const;
  void AttachEffect(GameObject& effect, const TimelineEffect& setting) const;
  void DestroyEffects();

  std::array<ActionTimeline, static_cast<std::size_t>(TIMELINE_TYPE::COUNT)> _timelines;
  TimelineState _requestedState = TimelineState::IDLE, _currentState = TimelineState::IDLE;
  std::vector<Ptr<TimelineFollower>> _followers;
  Quaternion _facing;
  Ptr<RiderWeapons> _riderWeapons;
  Ptr<RiderHeightFix> _riderHeightFix;
  bool _isMainWeaponVisible = false, _isSubWeaponVisible = false, _isShared = false;
  Ref<LightHandle> _light;
};

struct StagedActions {
  static StagedAction* CreateAction(const Ref<StagedActionAsset>& asset, const TimelineCast& cast);
  // For a cast; NORMAL if the attribute has no change of its own.
  static EnumSkillAttributeChange AttributeChangeOf(EnumAttribute attribute);
};

}  // namespace velden
