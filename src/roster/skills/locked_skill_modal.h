// Tells that a free skill slot is still locked, and offers the way to the rider's potential.
#pragma once
#include "frame/screens/modal.h"

namespace velden {

class LockedSkillModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/LockedSkillModal";
  Ref<bool> result = New<bool>(false);  // true if the player wants to go there
  void Open(bool canGoToPotential);     // false grays out its button, and shows why

 private:
  Part<GameObject> _warningText{this, "_warningText"};
  Part<Button> _moveBuildupButton{this, "_moveBuildupButton"};
};

}  // namespace velden
