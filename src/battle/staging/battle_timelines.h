// The staged scenes that take the field's place: skills, a tag's two cut-ins, and the defeat of a disaster's boss.
#pragma once
#include <optional>

#include "battle/staging/screen_part.h"

namespace velden {

class TimelinePhase;
class StagedAction;

class BattleTimelines : public ScreenPart<BattleTimelines> {
 public:
  void On(const cue::Timeline& timeline) { StageScene(*timeline.unit, timeline.type); }
  void On(const cue::Shot&) { ReturnToField(); }
  void On(const cue::DamageShot&) { ReturnToField(); }
  void On(const cue::Moment& moment);
  void On(const cue::ActionMoment& moment);
  bool IsBusy(Lane lane) const override { return lane == Lane::TIMELINE && !HasSceneEnded(); }
  void Update() override;

  bool IsStaged() const { return bool(_scene); }
  void SkipSkillScene();  // for the button on the skill's label: the battle goes on, and the scene falls silent

 private:
  void StageScene(const BaseBattleUnit& unit, PLAY_TIMELINE_TYPE type);
  Ptr<StagedAction> PrepareUnit(const BaseBattleUnit& unit, PLAY_TIMELINE_TYPE type);
  bool HasSceneEnded() const;  // or been skipped
  void EndScene();             // and goes back to the field's camera
  void ReturnToField();        // if the scene is still on the screen
  void SetSceneShown(bool isShown) const;
  void SetStageDark(bool isDark);

  Ptr<StagedAction> _scene;
  Ptr<TimelinePhase> _scenePhase;
  bool _isStageDark = false;
  // A skill's scene stays on the screen for one frame after its end. Otherwise the shot before it would flash up before
  // the shot of its hits.
  std::optional<int> _endFrame;
};

}  // namespace velden
