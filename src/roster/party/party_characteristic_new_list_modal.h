// The notice of party skills that have newly become available.
#pragma once
#include "engine/values/containers.h"
#include "frame/screens/modal.h"
#include "roster/party/party_skill.h"

namespace velden {

class PartyCharacteristicNewListModalController : public VeldenModalBaseController {
 public:
  // TODO: the header, the rows of party skill cards at this sorting order and the global menu's part.
  void Open(std::int32_t /*order*/, const List<Ref<PartySkillInfo>>& /*skills*/) {
    SetUsualCloseAction();
    ModalOpen();
  }

  void OnModalCloseAction() override {
    PartySkill::ClosedCheckNewAppear();
    VeldenModalBaseController::OnModalCloseAction();
  }
};

}  // namespace velden
