// Congratulates on the last beginner mission.
#pragma once
#include "frame/screens/modal.h"

namespace velden {

class BeginnerMissionClearModalController : public VeldenModalBaseController {
 public:
  void Open(Action<> /*modalCloseCallback*/) {}  // TODO: the modal itself.
};

}  // namespace velden
