// The modal that lists the passive skills of a tag and of its party.
#pragma once
#include "api/party/party.h"
#include "frame/screens/modal.h"

namespace velden {

class PartyCharacteristicListModalController : public VeldenModalBaseController {
 public:
  static constexpr auto PREFAB = "UI/Party/Prefab/PartyCharacteristicListModal";
  Action<bool> OnDestroyAction;

  // TODO: the list of skills, and OnDestroyAction with true when it has closed.
  void Set(const Ref<CommonPartyTag>&, const String& /*partySkillTreeId*/) {
    SetUsualCloseAction();
    ModalOpen();
  }
};

}  // namespace velden
