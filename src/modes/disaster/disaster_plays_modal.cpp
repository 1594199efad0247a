#include "modes/disaster/disaster_plays_modal.h"

#include "engine/objects/templates.h"
#include "master/enums/items.h"
#include "sound/se.h"
#include "state/holdings.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"

namespace velden {

VELDEN_COMPONENT(DisasterPlaysModal, "RecoveryDodevoDidivaDisasterController")

void DisasterPlaysModal::Choose(Choice choice) {
  *result = choice;
  ModalClose();
}

void DisasterPlaysModal::Open(const Ref<QuestNodeInfo>& questNodeInfo) {
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  String itemId = QuestManager::ItemThatAddsPlays(questNodeInfo);
  const auto& plays = *questNodeInfo->NodeInfo;
  bool hasRequests = plays.MaxPlays > 0;  // else there is nothing to add plays to
  bool mayAdd = hasRequests && plays.AdditionsLeftToday() > 0;
  bool hasItem = mayAdd && Holdings::GetItemAmount(EnumItemType::BUILDUP_ADD_ITEM, itemId) > 0;
  _addPlaysByItemButton->gameObject().SetActive(hasItem);
  _otherQuestsButton->gameObject().SetActive(!hasItem);
  OnClick(_addPlaysByItemButton, [this] { Choose(Choice::ADD_PLAYS); });
  OnClick(_otherQuestsButton, [this] { Choose(Choice::OTHER_QUESTS); });
  if (!hasRequests)
    _messageText->text = HowToGetRequests;
  else
    _messageText->text = hasItem ? "本日の受注可能回数を使い切りました。\nアイテムで追加できます。"
                                 : "本日の受注可能回数を使い切りました。\nほかのクエストでも認定証を集められます。";
  OpenWithTitle(/*isArena=*/false);
}

}  // namespace velden
