// Tells that a free skill slot is still locked, and offers the way to the rider's potential.
#pragma once
#include "frame/screens/modal.h"

namespace velden {

class LockedSkillModalController : public VeldenModalBaseController {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/LockedSkillModal";
  enum class DispType { NORMAL, ITEM_SHORTAGE };

  // Opens it. Without an action, or short of items, it warns and its button is gray.
  void Set(DispType type, Action<> moveAction);

 private:
  void OnOkButtonClicked();

  Layout<GameObject> _warningText{this, "_warningText"};
  Layout<Button> _moveBuildupButton{this, "_moveBuildupButton"};
  Action<> _moveAction;
};

}  // namespace velden
