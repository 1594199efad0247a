// Today's plays of a disaster are used up: its item gives more, or other quests give points meanwhile.
#pragma once
#include "economy/recovery/recovery_modal.h"

namespace velden {

class RecoveryDodevoDidivaDisasterController : public RecoveryModal {
 public:
  static constexpr auto PREFAB = "UI/Common/Prefab/RecoveryDodevoDidivaDisaster";

  // One of the two is offered: the item where the player holds it.
  void Open(const Ref<QuestNodeInfo>& questNodeInfo, Action<> openBtnCallback, Action<> certificationBtnCallback,
            Action<> modalCloseCallback = {});

 private:
  Layout<Button> _btnOpen{this, "_btnOpen"}, _btnCertification{this, "_btnCertification"};
  Layout<TextElement> _messageText{this, "_messageText"};
};

}  // namespace velden
