// What the result screens of a quest and of an arena's battle share: the ways out, and the auto laps. A screen shows
// its pages in a `Staging`, and calls `GoOnWithLaps` when a page's buttons have become active.
#pragma once
#include "engine/ui/canvas.h"
#include "engine/ui/input/button.h"
#include "engine/ui/input/toggle.h"
#include "frame/scenes/scene_opening.h"
#include "frame/tutorial/content_release_popups.h"

namespace velden {

class QuestManager;
class RestartButton;

class ResultScreenBase : public AnnouncingScreen {
 public:
  ResultScreenBase();
  ~ResultScreenBase() override;
  void UpdateFrame() override;

 protected:
  virtual Task OnOKButtonClicked() = 0;  // leads to the next page
  virtual Task OnClickedRestartButton();

  // ---- the ways out (result_ways_out.cpp)
  TaskOf<bool> ReportResultSeen();  // false: the player is on the way to the title
  bool RefuseReplayIfShort();       // true: the quest can't be played again now
  Task LeaveClosedQuest();
  Task PlayAgain();  // leaves for "Battle" once the servers have accepted the start
  void Leave(const char* scene, SceneOpening opening = {});
  void LeaveForTheList(const char* scene);  // and opens the list at this quest
  static void SwitchControl(Selectable& control, bool isShown, bool isOn);

  // ---- auto laps (result_laps.cpp)
  void SetUpLaps();
  Task GoOnWithLaps();
  void StopAutoLap();
  static bool IsLapOverlayShown();

  Part<CanvasGroup> _canvasGroup{this, "_canvasGroup"};
  Part<Button> _okButton{this, "_okButton"};
  Part<RestartButton> _restartButton{this, "_restartButton"};
  Part<Toggle> _singleRunToggle{this, "_autoQuestRestartToggle"};  // on: a single play

  Ptr<QuestManager> _questManager;
  bool _isResultReported = false;  // the servers know that the result has been seen

 private:
  Task ChooseLaps();
  Task SwitchBackAfterLaps();  // switches the toggle back, however the laps end
  static void CountAutoLap(const QuestManager& quest);
};

}  // namespace velden
