#include "roster/party_skills/new_list_modal.h"

#include "home/menu/global_menu.h"

namespace velden {

VELDEN_COMPONENT(PartyCharacteristicNewListModalController)

void PartyCharacteristicNewListModalController::Open(const List<Ref<PartySkillInfo>>& skills) {
  OpenWith("新パーティ特性解放", _verticalController->gameObject());
  _verticalController->Set(skills);
}

void PartyCharacteristicNewListModalController::Setup() { GlobalMenuController::Instance()->Wait(); }

void PartyCharacteristicNewListModalController::OnModalCloseAction() {
  GlobalMenuController::Instance()->Close();
  PartySkill::ClosedCheckNewAppear();
  VeldenModalBaseController::OnModalCloseAction();
}

}  // namespace velden
