// The screens that tell how a raid and one of its battles have gone.
// TODO: their pages, and when the back key may close them.
#pragma once
#include "frame/screens/controller.h"

namespace velden {

class UICanvasRaidResultAttackController : public VeldenBaseController {
 public:
  bool IsBackKeyAction() const { return false; }
};

class UICanvasRaidBattleResultController : public VeldenBaseController {
 public:
  bool IsBackKeyAction() const { return false; }
};

}  // namespace velden
