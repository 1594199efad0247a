#include "roster/skills/tag_skill_panel.h"

#include "api/party/party.h"
#include "api/tower/raid.h"
#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(TagSkillPanel)

void TagSkillPanel::Set(const Ref<CommonPartyTag>& tagInfo) const {
  _tagImage->Set(tagInfo->Rider->RiderId, tagInfo->Tavrin->CategoryId);
  _tagImage->SetRarityBg(tagInfo->Rider->RarityId);
  _tagImage->ShowEventMarks(tagInfo->Rider->RiderId, tagInfo->Tavrin->TavrinId);
  _tagProfile->Set(tagInfo);
  _skillSlots.Fill(*tagInfo);
}

void TagSkillPanel::Set(const Ref<CommonRaidPartyTag>& tagInfo) const {
  _tagImage->SetUnits(tagInfo->Rider->RiderId, tagInfo->Tavrin->TavrinId);
  _tagProfile->Set(tagInfo);
  _skillSlots.Fill(*tagInfo);
}

void TagSkillPanel::SetSkill(ActiveSkillSlot slotType, EnumBattleActiveSkillType skillType, const String& skillId,
                             bool isLocked) const {
  _skillSlots[static_cast<int>(slotType)]->Set(slotType, skillType, skillId, isLocked);
}

void TagSkillPanel::SetFocus(ActiveSkillSlot slotType) const {
  for (int slot = 0; slot < _skillSlots.Count(); ++slot) _skillSlots[slot]->SetFocus(ActiveSkillSlot{slot} == slotType);
}

void TagSkillPanel::SetSlotButtonsEnabled(bool isEnabled) const {
  for (auto& row : _skillSlots) row->SetSelectButtonEnabled(isEnabled);
}

void TagSkillPanel::SetSlotClickedAction(const Action<ActiveSkillSlot>& action) const {
  for (int slot = 0; slot < _skillSlots.Count(); ++slot) {
    Action<> forSlot;
    if (action) forSlot = [action, slot] { action(ActiveSkillSlot{slot}); };
    _skillSlots[slot]->SetSelectButtonClickedAction(forSlot);
  }
}

}  // namespace velden
