// The scene "ScenarioQuest": plays the script that its opening or the tutorial names, reports the quest as read, and
// leads to its first rewards or back to where the player came from.
#pragma once
#include "engine/objects/templates.h"
#include "frame/screens/screen_controller.h"

namespace velden {

class QuestManager;
struct TalkEnd;

class ScenarioQuestScene : public ScreenController {
 public:
  void Setup() override;
  void CleanUp() override;

 private:
  struct TutorialScenario;

  Task Begin();
  Task PlayStory();
  Task TellThatTheScriptFailed();
  Task ReportAsRead(TalkEnd talk);
  Task AskToSendAgain(TalkEnd talk);
  Task ShowRewardsOrEnd();
  Task ShowResult();  // the result screen goes on from there
  void LeaveScene();
  bool IsOfDisaster() const;
  static void DestroyTalkPlayer();

  // ---- the tutorial (scenario_tutorial.cpp)
  void FindTutorialScenario();
  Task FinishTutorialScript(TalkEnd talk);
  Task ReportTutorialScenario(TalkEnd talk);
  void LogReading(TalkEnd talk) const;

  Ptr<QuestManager> _questManager;  // null: there is none
  String _script = "";
  const TutorialScenario* _tutorialScenario = nullptr;
  bool _hasDisasterTables = false;
};

}  // namespace velden
