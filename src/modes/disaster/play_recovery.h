// Today's plays of a disaster are used up: its item gives more, or other quests give points meanwhile.
#pragma once
#include "economy/recovery/recovery_modal.h"

namespace velden {

class RecoveryDodevoDidivaDisasterController : public RecoveryModal {
 public:
  static constexpr auto PREFAB = "UI/Common/Prefab/RecoveryDodevoDidivaDisaster";

  enum class Way { NONE, ADD_PLAYS, OTHER_QUESTS };
  Ref<Way> result = New<Way>(Way::NONE);

  void Open(const Ref<QuestNodeInfo>& questNodeInfo);  // offers one of them: the item where it can be used

 private:
  void Choose(Way way);

  Layout<Button> _btnOpen{this, "_btnOpen"}, _btnCertification{this, "_btnCertification"};
  Layout<TextElement> _messageText{this, "_messageText"};
};

}  // namespace velden
