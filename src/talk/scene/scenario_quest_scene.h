// The scene "ScenarioQuest": plays the script that the kept QuestManager names, reports the quest as read, and leads to
// its first rewards or back to where the player came from.
#pragma once
#include <memory>

#include "engine/objects/templates.h"
#include "frame/screens/controller.h"

namespace velden {

class QuestManager;

class ScenarioQuestSceneController : public VeldenBaseController {
 public:
  // A step of the tutorial says what is played, and what follows.
  class TutorialClassBase {
   public:
    virtual ~TutorialClassBase() = default;
    virtual void SetTutorialData() = 0;  // may make the scene's `_questManager`
    virtual void FinishedTalkScript() = 0;
  };

  void Setup() override;
  void Kill() override;

  Task ShowResult();  // the result screen goes on from there
  void ToEnd();

  Ptr<QuestManager> _questManager;  // null: there is none

 private:
  std::unique_ptr<TutorialClassBase> CreateTutorialClass(std::uint32_t step);
  void TellThatTheTutorialIsMissing();

  void Play(Action<> finished, bool keepsStreams);
  void TellThatTheScriptFailed();
  void FinishedTalkScriptWithoutRequest();
  Task EndRequest();
  void AskToSendAgain();
  bool IsOfDisaster() const;

  std::unique_ptr<TutorialClassBase> _tutorialClass;
  bool _hasDisasterTables = false;
};

}  // namespace velden
