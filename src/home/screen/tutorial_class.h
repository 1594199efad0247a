// What the tutorial does on the home screen, at its steps 1300, 11600, 11800 and 12100.
#pragma once
#include "engine/objects/component.h"

namespace velden {

class TutorialClassBase : public Component {
 public:
  // Beside the home screen; null at the other steps.
  // TODO: the four steps, which point at the footer's and the screen's buttons.
  static Ptr<TutorialClassBase> CreateOfStep(GameObject& /*home*/, std::uint32_t /*tutorialStep*/) { return nullptr; }
  virtual void SetTutorialData() = 0;
};

}  // namespace velden
