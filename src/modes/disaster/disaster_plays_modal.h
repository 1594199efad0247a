// For a player who has used up today's plays of a disaster: an item gives more, or other quests give points meanwhile.
#pragma once
#include "economy/recovery/plays_modal.h"

namespace velden {

class DisasterPlaysModal : public PlaysModal {
 public:
  static constexpr auto PREFAB = "UI/Common/Prefab/RecoveryDodevoDidivaDisaster";

  enum class Choice { NONE, ADD_PLAYS, OTHER_QUESTS };
  Ref<Choice> result = New<Choice>(Choice::NONE);

  void Open(const Ref<QuestNodeInfo>& questNodeInfo);  // offers one of them: the item where it can be used

 private:
  void Choose(Choice choice);

  Part<Button> _addPlaysByItemButton{this, "_btnOpen"}, _otherQuestsButton{this, "_btnCertification"};
  Part<TextElement> _messageText{this, "_messageText"};
};

}  // namespace velden
