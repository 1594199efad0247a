// What the result screens of a quest and of an arena's battle share: the ways out, and the auto laps that go on through
// them. A screen shows its pages in a `Staging`, and calls `GoOnWithLaps` when a page's buttons have come on.
#pragma once
#include "engine/ui/canvas.h"
#include "engine/ui/input/button.h"
#include "engine/ui/input/toggle.h"
#include "frame/scenes/scene_opening.h"
#include "frame/tutorial/content_release_popups.h"
#include "quest/result/replay_cost.h"

namespace velden {

class ResultScreenBase : public ContentReleaseBase {
 public:
  ResultScreenBase();
  ~ResultScreenBase() override;
  void UpdateFrame() override;

 protected:
  virtual Task OnOKButtonClicked() = 0;  // on to the next page
  virtual Task OnClickedRestartButton();

  // ---- the ways out (result_ways_out.cpp)
  TaskOf<bool> ReportResultSeen();  // false: the player is on the way to the title
  bool OfferWhatIsShort();          // true: something is, or it has closed, so the quest can't be played again
  Task LeaveClosedQuest();
  Task PlayAgain();  // "Battle" comes only after a start that the servers took
  void Leave(const char* scene, SceneOpening opening = {});
  void LeaveForTheList(const char* scene);  // where the quest is
  static void SwitchControl(Selectable& control, bool isShown, bool isOn);

  // ---- auto laps (result_laps.cpp)
  void TakeUpLaps();
  Task GoOnWithLaps();
  void StopAutoLap();
  static bool IsLapOverlayShown();

  Layout<CanvasGroup> _canvasGroup{this, "_canvasGroup"};
  Layout<Button> _okButton{this, "_okButton"};
  Layout<RestartButton> _restartButton{this, "_restartButton"};
  Layout<Toggle> _singleRunToggle{this, "_singleRunToggle"};  // on: a single play

  Ptr<QuestManager> _questManager;
  ReplayCost _cost;
  bool _isResultReported = false;  // the servers know that the result has been seen

 private:
  Task ChooseLaps();
  Task SwitchBackAfterLaps();  // however they end
  static void CountAutoLap(const QuestManager& quest);
};

}  // namespace velden
