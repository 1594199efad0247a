// Lets the platform ask the player to review the game, once the home screen is up. Put it on an object of its own,
// which is destroyed when the player is done.
#pragma once
#include "engine/objects/component.h"

namespace velden {

class InAppReview : public Component {
 public:
  bool IsFinished = false;
  void Finish(bool destroysObject);

  void FirstFrame() override;
  void Destroyed() override { Finish(/*destroysObject=*/false); }

 private:
  Task Review();
  StartedTask _review;
};

}  // namespace velden
