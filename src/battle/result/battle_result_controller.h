// The screen that tells what a quest has brought.
// TODO: its steps, from the missions to the rewards and the way on.
#pragma once
#include "frame/screens/controller.h"

namespace velden {

class BattleResultController : public VeldenBaseController {
 public:
  bool IsBackKeyAction() const { return false; }  // TODO: true in the steps that the back key may end.
};

}  // namespace velden
