#include "roster/party_skills/new_list_modal.h"

#include "frame/screens/open_list.h"

namespace velden {

VELDEN_COMPONENT(PartyCharacteristicNewListModalController)

void PartyCharacteristicNewListModalController::Open(const List<Ref<PartySkillInfo>>& skills) {
  OpenWith("新パーティ特性解放", _verticalController->gameObject());
  _verticalController->Set(skills);
}

void PartyCharacteristicNewListModalController::Setup() { OpenList::Of(gameObject()).footer = false; }

void PartyCharacteristicNewListModalController::OnModalCloseAction() {
  PartySkill::ClosedCheckNewAppear();
  VeldenModalBaseController::OnModalCloseAction();
}

}  // namespace velden
