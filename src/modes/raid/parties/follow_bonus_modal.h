// Tells what following the owner of a support party brings.
#pragma once
#include "frame/screens/modal.h"

namespace velden {

class FollowBonusModalController : public VeldenModalBaseController {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/FollowBonusModal";
  void Set() { ModalOpen(); }
  void Initialize() override { SetUsualCloseAction(); }
};

}  // namespace velden
