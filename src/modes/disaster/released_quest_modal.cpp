#include "modes/disaster/released_quest_modal.h"

#include "basics/find_object.h"
#include "engine/objects/templates.h"
#include "master/quests/disaster_quests.h"
#include "sound/players/audio_stream_request.h"

namespace velden {

VELDEN_COMPONENT(OpenDodevoDidivaDisasterModalController)

void OpenDodevoDidivaDisasterModalController::Set(const String& questId) {
  constexpr std::int32_t Jingle = 60;
  if (auto quest = MasterQuestDodevoDidivaDisasterQuest::Instance().Get(questId)) {
    GameObject* scene = FindActiveObject("DodevoDidivaDisasterJingleObject");
    if (auto* player = scene ? scene->Get<AudioStreamRequest>() : nullptr) player->Request(Jingle);
    _modalText->text = quest->DisplayName + "\nが解禁されました。";
  }
  SetUsualCloseAction();
  ModalOpen();
}

}  // namespace velden
