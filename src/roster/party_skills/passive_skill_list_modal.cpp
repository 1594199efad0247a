#include "roster/party_skills/passive_skill_list_modal.h"

#include "roster/skills/party_skill_card.h"
#include "sound/se.h"
#include "state/quest/event_effects.h"
#include "state/roster/party_skill.h"
#include "state/roster/skill_lists.h"

namespace velden {

VELDEN_COMPONENT(PassiveSkillListModal, "PartyCharacteristicListModalController")

void PassiveSkillListModal::Open(const Ref<CommonPartyTag>& tag, const String& partySkillTreeId) {
  CreatePassiveSkillList(tag, partySkillTreeId);
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

void PassiveSkillListModal::CreatePassiveSkillList(const Ref<CommonPartyTag>& tag, const String& partySkillTreeId) {
  for (auto& panel : std::exchange(_panels, {})) panel->Destroy();

  std::uint32_t level = PartySkill::GetPartySkillLevel(partySkillTreeId);
  if (auto info = PartySkill::SkillAtLevel(partySkillTreeId, level, /*withConditions=*/false))
    ShowPartySkill(AddPanel(), *info);
  for (auto& skill : EventEffects::OfRider(tag->Rider->RiderId))
    AddPanel().SetEventEffect(skill, /*showsWholeText=*/false);
  for (auto& skill : EventEffects::OfTavrin(tag->Tavrin->TavrinId))
    AddPanel().SetEventEffect(skill, /*showsWholeText=*/false);
  for (auto& id : SkillLists::UsableRiderPowerPassives(tag))
    AddPanel().SetPassiveSkillRiderCombatPower(id, /*showsWholeText=*/false);
  for (auto& id : SkillLists::UsableTavrinPowerPassives(tag))
    AddPanel().SetPassiveSkillTavrinCombatPower(id, /*showsWholeText=*/false);
  for (auto& id : SkillLists::UsableTagPassives(tag))
    AddPanel().SetPassiveSkillTag(TagPassiveKind::IN_FORCE, id, /*showsWholeText=*/false);
  for (auto& id : SkillLists::UsableRiderPassives(tag)) AddPanel().SetPassiveSkillRider(id, /*showsWholeText=*/false);
  for (auto& id : SkillLists::UsableTavrinPassives(tag)) AddPanel().SetPassiveSkillTavrin(id, /*showsWholeText=*/false);
  _emptyNotice->SetActive(_panels.empty());
}

PassiveSkillPanel& PassiveSkillListModal::AddPanel() {
  auto* panel = Templates::Create<PassiveSkillPanel>(PassiveSkillPanel::PREFAB, _passiveSkillListContent.get());
  panel->ShowOverrideMark(false);
  _panels.emplace_back(&panel->gameObject());
  return *panel;
}

}  // namespace velden
