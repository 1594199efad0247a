#include "roster/party_skills/new_list_modal.h"

#include "frame/screens/open_list.h"

namespace velden {

VELDEN_COMPONENT(PartyCharacteristicNewListModalController)

void PartyCharacteristicNewListModalController::Open(std::int32_t order, const List<Ref<PartySkillInfo>>& skills) {
  OpenWith(order, "新パーティ特性解放", _verticalController->gameObject());
  _verticalController->Set(skills, _sortingOrder);
}

void PartyCharacteristicNewListModalController::Setup() { OpenList::Of(gameObject()).footer = false; }

void PartyCharacteristicNewListModalController::OnModalCloseAction() {
  PartySkill::ClosedCheckNewAppear();
  VeldenModalBaseController::OnModalCloseAction();
}

}  // namespace velden
