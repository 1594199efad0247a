// A unit as the screen shows it: up to six models, and the timelines of its skills. It lies on the unit's parent
// object.
#pragma once
#include "battle/staging/unit_motions.h"
#include "combat/core/action_cues.h"
#include "engine/objects/game_object.h"
#include "engine/objects/task.h"

namespace velden {

class StagedAction;
enum class EnumSkillAttributeChange : std::int32_t;

struct UnitFigure : Component {
  static constexpr double MonsterRideTimelineEndOffset = 16;  // sixtieths of a second

  static UnitFigure& Create(const BaseBattleUnit& unit);  // still without models
  // Ends when all has come or failed. The battle goes on without what is missing.
  Task LoadModels();
  void DestroyObject();

  const BaseBattleUnit* Owner = nullptr;
  // On the field, in the view of a command, and in staged scenes. Enemies have none for commands.
  Ptr<GameObject> MonsterModelObj, MonsterCommandModelObj, MonsterSceneModelObj;
  Ptr<GameObject> RiderModelObj, RiderCommandModelObj, RiderSceneModelObj;
  UnitMotions Motions{*this};
  Ptr<GameObject> AnomalyStateEffectObj, QuasiAnomalyStateEffectObj;  // they hang on its bones, and hide with it
  float Height = 0, Front = 0;  // at rest; how far its monster reaches ahead of its place

  bool IsShown() const { return MonsterModelObj && MonsterModelObj->activeInHierarchy(); }
  bool IsHidden() const { return MonsterModelObj && !MonsterModelObj->activeSelf(); }  // itself, not just its place
  Vector3 Ground() const;                                                              // between rider and tavrin
  void Measure();
  void SetVisible(bool isVisible);
  void SetForm(int stateIndex) const;  // those off the field; on it, the motion changes the form
  void FollowState();                  // form, pose and presence, as the unit has them now
  void LateUpdate() override { Motions.Update(); }

  // unit_timelines.cpp. Null: there is none.
  Ptr<StagedAction> GetSkillTimeline(const BattleActiveSkillBase* skill) const;
  Ptr<StagedAction> GetSceneTimeline(PLAY_TIMELINE_TYPE type) const { return _sceneTimelines[SlotOf(type)]; }
  void Dismount();

 private:
  Task LoadMonster(String commonSounds);
  Task LoadRider(String commonSounds);
  void Adopt(const Ptr<GameObject>& model, bool isForCommand);
  void ParkSceneModel(GameObject& model);
  template <class Player>
  Until LoadMotions(const Ptr<GameObject>& model) const;

  void LoadTimelines();
  void LoadDefeatTimelines();
  void LoadTimeline(const String& timelinePath, Ptr<StagedAction>& target, EnumSkillAttributeChange attribute,
                    int lv = 0);

  int _loads = 0;  // of timelines, under way
  Vector3 _riderScale{1, 1, 1};
  std::vector<Ptr<StagedAction>> _skillTimelines;  // by the skills' Index
  std::array<Ptr<StagedAction>, SlotOf(PLAY_TIMELINE_TYPE::DRAGON_HEAVEN_DEFEAT_STATE_CHANGE) + 1> _sceneTimelines;
};

}  // namespace velden
