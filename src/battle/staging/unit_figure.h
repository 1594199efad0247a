// A unit on the screen: up to six models, and the timelines of its skills. It lies on its own object.
#pragma once
#include "battle/staging/unit_motions.h"
#include "combat/core/action_cues.h"
#include "engine/objects/game_object.h"
#include "engine/objects/task.h"

namespace velden {

class StagedAction;
enum class EnumSkillAttributeChange : std::int32_t;

struct UnitFigure : Component {
  static constexpr double TagCutinFramesCut = 16;  // sixtieths of a second

  static UnitFigure& Create(const BaseBattleUnit& unit);  // still without models
  // Ends when everything has loaded or failed. The battle goes on without what is missing.
  Task LoadModels();
  void DestroyObject();

  const BaseBattleUnit* Owner = nullptr;
  // On the field, in the tag view, and in staged scenes. Enemies have none for the tag view.
  Ptr<GameObject> Monster, MonsterInTagView, MonsterInScene;
  Ptr<GameObject> Rider, RiderInTagView, RiderInScene;
  UnitMotions Motions{*this};
  Ptr<GameObject> AnomalyEffect, QuasiAnomalyEffect;  // they hang on its bones, and hide with it
  float Height = 0, ReachAhead = 0;  // at rest; the second is how far its monster reaches ahead of its place

  bool IsShown() const { return Monster && Monster->activeInHierarchy(); }
  bool IsHidden() const { return Monster && !Monster->activeSelf(); }  // itself, not just its place
  Vector3 Ground() const;                                              // between rider and tavrin
  void Measure();
  void SetVisible(bool isVisible);
  void SetForm(int stateIndex) const;  // only of models off the field; on it, the motion changes the form
  void FollowState();                  // takes the form and the pose of the unit's state, and hides if it has run away
  void LateUpdate() override { Motions.Update(); }

  // unit_timelines.cpp. Null: there is none.
  Ptr<StagedAction> GetSkillTimeline(const BattleActiveSkillBase* skill) const;
  Ptr<StagedAction> GetSceneTimeline(PLAY_TIMELINE_TYPE type) const { return _sceneTimelines[SlotOf(type)]; }
  void Dismount();

 private:
  Task LoadMonster(String commonSounds);
  Task LoadRider(String commonSounds);
  void PrepareModel(const Ptr<GameObject>& model, bool isForTagView);
  void ParkSceneModel(GameObject& model);
  template <class Player>
  Until LoadMotions(const Ptr<GameObject>& model) const;

  void LoadTimelines();
  void LoadDefeatTimelines();
  void LoadTimeline(const String& timelinePath, Ptr<StagedAction>& target, EnumSkillAttributeChange attribute,
                    int level = 0);

  int _timelineLoads = 0;  // under way
  Vector3 _riderScale{1, 1, 1};
  std::vector<Ptr<StagedAction>> _skillTimelines;  // by the skills' Index
  std::array<Ptr<StagedAction>, SlotOf(PLAY_TIMELINE_TYPE::DRAGON_DEFEAT_IN_CHANGED_FORM) + 1> _sceneTimelines;
};

}  // namespace velden
