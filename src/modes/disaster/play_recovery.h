// Today's plays of a disaster are used up: its item gives more, or other quests give points meanwhile.
#pragma once
#include "economy/recovery/plays_modal.h"

namespace velden {

class DisasterPlayRecovery : public PlaysModal {
 public:
  static constexpr auto PREFAB = "UI/Common/Prefab/RecoveryDodevoDidivaDisaster";

  enum class Way { NONE, ADD_PLAYS, OTHER_QUESTS };
  Ref<Way> result = New<Way>(Way::NONE);

  void Open(const Ref<QuestNodeInfo>& questNodeInfo);  // offers one of them: the item where the player holds it

 private:
  void Choose(Way way);

  Layout<Button> _addPlaysByItemButton{this, "_addPlaysByItemButton"}, _otherQuestsButton{this, "_otherQuestsButton"};
  Layout<TextElement> _messageText{this, "_messageText"};
};

}  // namespace velden
