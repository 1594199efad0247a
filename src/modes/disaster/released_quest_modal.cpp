#include "modes/disaster/released_quest_modal.h"

#include "basics/find_object.h"
#include "engine/objects/templates.h"
#include "master/quests/disaster_quests.h"
#include "sound/players/stream_player.h"

namespace velden {

VELDEN_COMPONENT(ReleasedQuestModal, "OpenDodevoDidivaDisasterModalController")

void ReleasedQuestModal::Open(const List<String>& questIds) {
  constexpr std::int32_t Jingle = 60;
  GameObject* scene = FindActiveObject("DodevoDidivaDisasterJingleObject");
  if (auto* player = scene ? scene->Get<StreamPlayer>() : nullptr) player->Request(Jingle);
  String names = "";
  for (auto& id : questIds)
    if (auto quest = MasterQuestDragonHeavenDisasterQuest::Instance().Get(id))
      names = names + "\n" + quest->DisplayName;
  _modalText->text = "次のクエストが解禁されました。\n" + names;
  SetUsualCloseAction();
  ModalOpen();
}

}  // namespace velden
