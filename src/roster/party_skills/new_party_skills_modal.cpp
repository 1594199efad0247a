#include "roster/party_skills/new_party_skills_modal.h"

#include "engine/objects/templates.h"
#include "frame/screens/open_list.h"
#include "state/roster/party_skill.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(NewPartySkillsModal, "PartyCharacteristicNewListModalController")

void NewPartySkillsModal::OpenForNews() {
  if (auto skills = PartySkill::NewlyStartedSkills(); skills.Count())
    if (auto modal = ResourceLoading::LoadNow<TemplateFile>(PREFAB))
      Templates::Create<NewPartySkillsModal>(*modal)->Open(skills);
}

void NewPartySkillsModal::Open(const List<Ref<PartySkillInfo>>& skills) {
  OpenWith("新パーティ特性解放", _cardList->gameObject());
  _cardList->Set(skills);
}

void NewPartySkillsModal::Setup() { OpenList::EntryOf(gameObject()).footer = false; }

void NewPartySkillsModal::OnModalCloseAction() {
  PartySkill::MarkNewAsSeen();
  ModalWindow::OnModalCloseAction();
}

}  // namespace velden
