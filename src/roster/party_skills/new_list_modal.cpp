#include "roster/party_skills/new_list_modal.h"

#include "engine/objects/templates.h"
#include "frame/screens/open_list.h"
#include "state/roster/party_skill.h"
#include "storage/local_record.h"
#include "storage/records/home_records.h"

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

void PartyCharacteristicNewListModalController::OpenForNews(const TemplateFile& modalTemplate) {
  if (modalTemplate.path.IsNullOrEmpty() && !modalTemplate.root) return;
  auto skills = PartySkill::CreateNewAppearSkillList(LoadLocal<PartySkillNewAppearData>()->LastDate,
                                                     PartySkill::LATEST_COUNT_SMALL);
  if (skills.Count()) Templates::Create<PartyCharacteristicNewListModalController>(modalTemplate)->Open(skills);
}

}  // namespace velden
