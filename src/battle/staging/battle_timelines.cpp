#include "battle/staging/battle_timelines.h"

#include "battle/shots/shot_director.h"
#include "battle/staging/battle_scenery.h"
#include "battle/staging/unit_figure.h"
#include "battle/staging/unit_sound_players.h"
#include "combat/battle.h"
#include "combat/skills/active_skill.h"
#include "combat/units/battle_units.h"
#include "engine/objects/log.h"
#include "engine/objects/world.h"
#include "models/assembly/rider_model.h"
#include "models/timeline/staged_action.h"
#include "models/timeline/timeline_phase.h"
#include "sound/audio_access.h"

namespace velden {

void BattleTimelines::On(const cue::Moment& moment) {
  using enum cue::Moment::Kind;
  if (moment.kind == BOSS_DEFEAT)
    StageScene(*moment.unit, moment.unit->HasChangedForm() ? PLAY_TIMELINE_TYPE::DRAGON_DEFEAT_IN_CHANGED_FORM
                                                           : PLAY_TIMELINE_TYPE::DRAGON_DEFEAT);
  if (moment.kind != PARTY_WINS && moment.kind != PERFORMANCE_STOP && moment.kind != ENEMIES_GO) return;
  if (_scene) StopSoundsOf(*_scene);
  EndScene();
  SetStageDark(false);
}

void BattleTimelines::On(const cue::ActionMoment& moment) {
  using enum cue::ActionMoment::Kind;
  if (moment.kind == TIMELINE_END) EndScene();
  if (moment.kind == FIELD_RESTORED && IsStaged()) _endFrame = World::Current().frame;
}

void BattleTimelines::Update() {
  if (_endFrame != World::Current().frame) ReturnToField();
}

void BattleTimelines::ReturnToField() {
  if (!std::exchange(_endFrame, std::nullopt)) return;
  EndScene();
  SetStageDark(false);
  BattleCommon::Battle->units.ShowUnits(true);
}

Ptr<StagedAction> BattleTimelines::PrepareUnit(const BaseBattleUnit& unit, PLAY_TIMELINE_TYPE type) {
  UnitFigure& figure = *unit.Figure;
  if (type == PLAY_TIMELINE_TYPE::RIDER_RIDE_CUTIN) figure.Motions.MountRider(RiderMotionId::RIDE_START);
  if (type == PLAY_TIMELINE_TYPE::MONSTER_TAG_CUTIN) figure.Motions.MountRider(RiderMotionId::RIDE_WAIT);
  if (type != PLAY_TIMELINE_TYPE::SKILL) return figure.GetSceneTimeline(type);

  Ptr<StagedAction> timeline = figure.GetSkillTimeline(unit.ChosenSkill);
  bool isTagSkill = timeline && unit.ChosenSkill->ActiveSkillType == ACTIVE_SKILL_TYPE::TAG;
  if (isTagSkill) SetStageDark(true);
  if (isTagSkill && !timeline->IsTagAction())
    figure.Motions.MountRider(RiderMotionId::RIDE_WAIT);
  else
    figure.Dismount();
  return timeline;
}

void BattleTimelines::StageScene(const BaseBattleUnit& unit, PLAY_TIMELINE_TYPE type) {
  EndScene();
  _scene = PrepareUnit(unit, type);
  if (!_scene) {
    Log::Debug("指定のタイムラインが見つかりません。");
    return;
  }
  BattleCommon::Battle->units.ShowUnits(false);
  SetSceneShown(true);
  if (auto* rider = _scene->riderModel ? _scene->riderModel->Get<RiderModel>() : nullptr) rider->ResetChains();
  _scene->ShowWeapons();
  _scene->PrepareRider();
  _scene->Play();
  _scenePhase = _scene->TimelineOf(TimelineDefine::TIMELINE_TYPE::MOTION).phase;
}

void BattleTimelines::SetSceneShown(bool isShown) const {
  const StagedAction& scene = *_scene;
  for (const Ptr<GameObject>& model : {scene.monsterModel, scene.riderModel})
    if (model) model->SetActive(isShown);
  for (const Ptr<GameObject>& model : scene.objectModels) model->SetActive(isShown);
  scene.SetEffectsActive(isShown);
  const Ptr<GameObject>& fieldCamera = Get<ShotDirector>()->MainCamera();
  if (fieldCamera && scene.cameraObject) fieldCamera->SetActive(!isShown);
}

bool BattleTimelines::HasSceneEnded() const { return !_scenePhase || _scenePhase->HasReachedEnd; }

void BattleTimelines::EndScene() {
  if (!_scene) return;
  _scene->Stop();
  SetSceneShown(false);
  _scene = nullptr;
  _scenePhase = nullptr;
}

void BattleTimelines::SkipSkillScene() {
  if (!_scenePhase) return;
  _scenePhase->HasReachedEnd = true;
  if (_scene) StopSoundsOf(*_scene);
}

void BattleTimelines::SetStageDark(bool isDark) {
  if (std::exchange(_isStageDark, isDark) != isDark)
    StageDarkness::SetDarkened(Get<BattleScenery>()->StageModel(), isDark);
}

}  // namespace velden
