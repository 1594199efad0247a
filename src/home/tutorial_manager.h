// Where the player stands in the tutorial. The server knows the steps; the client reports them.
// TODO: play each step's explanations, the forced operations, and the explanations of a screen's first view.
#pragma once
#include "api/tutorial/tutorial_request.h"
#include "frame/scenes/singleton.h"

namespace velden {

class TutorialController;

class TutorialManager : public SingletonSceneComponent<TutorialManager> {
 public:
  static constexpr std::uint32_t TUTORIAL_COMPLETE = 100000;
  std::uint32_t GetTutorialStep() const;
  bool IsEndTutorial() const { return GetTutorialStep() == TUTORIAL_COMPLETE; }

  // Reports the step as done; then, unless `NoChangeScene`, the scene of the next one is loaded.
  void GoNextStepRequest(std::uint32_t tutorialStep, bool NoChangeScene, Action<> action, Action<> errorAction);
  String NextSceneName() const;  // of the step that the player is at

  TutorialRequest Request;
  std::int32_t StepProgress = 1;  // which group of explanations the step shows next

  // The overlay, which lies switched off until a step needs it.
  void SetTutorialCtrl(Ptr<TutorialController> ctrl);
  void DeleteTutorialObj();

  bool IsEndForceOperation = false;  // true: one is running
  bool CheckEndForceOperation() const { return IsEndForceOperation; }

 private:
  Task GoNextStep(std::uint32_t tutorialStep, bool NoChangeScene, Action<> action, Action<> errorAction);
  Ptr<TutorialController> _tutorialController;
};

}  // namespace velden
