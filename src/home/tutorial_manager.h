// Where the player stands in the tutorial. The server knows the steps; the client reports them.
#pragma once
#include "frame/singleton.h"

namespace velden {

class TutorialController;

class TutorialManager : public SingletonSceneComponent<TutorialManager> {
 public:
  static constexpr std::uint32_t TUTORIAL_COMPLETE = 100000;
  std::uint32_t GetTutorialStep() const;
  bool IsEndTutorial() const { return GetTutorialStep() == TUTORIAL_COMPLETE; }

  std::int32_t StepProgress = 1;  // which group of explanations the step shows next

  // The overlay, which lies switched off until a step needs it.
  void SetTutorialCtrl(Ptr<TutorialController> ctrl);
  void DeleteTutorialObj();

  bool IsEndForceOperation = false;  // true: one is running
  bool CheckEndForceOperation() const { return IsEndForceOperation; }

 private:
  Ptr<TutorialController> _tutorialController;
};

}  // namespace velden
