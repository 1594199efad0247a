// Where the player stands in the tutorial. The server knows the steps; the client reports them, and plays their
// explanations on the overlay. Afterwards the overlay serves the forced operations that introduce a feature.
#pragma once
#include <optional>
#include <vector>

#include "api/tutorial/tutorial_request.h"
#include "api/tutorial/tutorial_steps.h"
#include "basics/singleton.h"
#include "frame/input/input_locks.h"

namespace velden {

class QuestManager;
class TutorialController;

struct NextScene {
  const char* name;
  bool fades = true;
};

class TutorialManager : public SingletonSceneComponent<TutorialManager> {
 public:
  std::uint32_t GetTutorialStep() const;
  EnumTutorialStep Step() const { return static_cast<EnumTutorialStep>(GetTutorialStep()); }
  bool IsLeadingPlayer() const;                       // also through a forced operation: the back key does nothing
  NextScene SceneOfStep() const;                      // that the player is at
  static bool LocksMenusIn(const String& sceneName);  // header and footer take no touch while the ten draws are due
  static Ptr<QuestManager> PrologueQuest();  // the one context of the prologue's scenes; made where there is none

  // Reports the current step as done; then, unless `NoChangeScene`, the scene of the next one is loaded. `errorAction`
  // follows a failure that doesn't lead to the title.
  void GoNextStepRequest(bool NoChangeScene, Action<> action = {}, Action<> errorAction = {});
  // `action` follows a failure too, unless that leads to the title.
  void EndForcedOperationRequest(std::uint32_t id, Action<> action);
  // For scenes that have no control left: reports the current step, and after a failure offers to do so again.
  void FinishStep(Action<> action);
  TaskOf<bool> AskToSendAgain();  // false: the player is on the way to the title

  // Play a group of explanations, which count from 1: of the current step, or of a forced operation. The callback also
  // follows where there is nothing to show. Each explanation that asks for a touch on its target takes the first of
  // `actions`, which a touch anywhere then runs. With `closesAtOnce` the overlay goes without its closing animation.
  void StartGuide(int group, Action<> finishCallBack = {}, std::vector<Action<>> actions = {},
                  bool closesAtOnce = false);
  void StartOperationGuide(std::uint32_t id, int group, Action<> finishCallBack = {},
                           std::vector<Action<>> actions = {});

  TutorialRequest Request;

  // The overlay, which lies switched off until a step needs it.
  void SetTutorialCtrl(Ptr<TutorialController> ctrl);
  bool ExistsTutorialController() const;
  void DeleteTutorialObj();
  void FadeBgOff();

  void Init() override;
  void LateUpdate() override;

 private:
  Task GoNextStep(bool NoChangeScene, Action<> action, Action<> errorAction);
  Task EndForcedOperation(std::uint32_t id, Action<> action);
  Task PlayOnceReady(String progressId, int group, Action<> finishCallBack, std::vector<Action<>> actions,
                     bool closesAtOnce);
  Task WaitForOverlay();
  bool IsOverlayBusy() const;
  Task OfferToFinishStep(Action<> action);
  bool IsUnguided() const;
  Task ReplayStep();

  Ptr<TutorialController> _tutorialController;
  std::optional<TouchBlock> _unguidedBlock;
  float _unguidedSeconds = 0;
};

}  // namespace velden
