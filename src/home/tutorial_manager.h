// Where the player stands in the tutorial. The server knows the steps; the client reports them.
#pragma once
#include "frame/singleton.h"

namespace velden {

class TutorialManager : public SingletonSceneComponent<TutorialManager> {
 public:
  static constexpr std::uint32_t TUTORIAL_COMPLETE = 100000;
  std::uint32_t GetTutorialStep() const;
  bool IsEndTutorial() const { return GetTutorialStep() == TUTORIAL_COMPLETE; }

  bool IsEndForceOperation = false;  // true: one is running
  bool CheckEndForceOperation() const { return IsEndForceOperation; }
};

}  // namespace velden
