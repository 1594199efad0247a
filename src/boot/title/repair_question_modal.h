// Asks whether to repair the game's data: everything but the account is deleted and downloaded again.
#pragma once
#include "frame/screens/confirm_modal.h"

namespace velden {

class RepairQuestionModal : public ConfirmModal {
 public:
  static constexpr auto PREFAB = "UI/Title/Prefab/RedownloadModal";
  void Init() { Open(); }
};

}  // namespace velden
