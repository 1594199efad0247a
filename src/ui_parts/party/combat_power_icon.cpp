/*
 * Shows a party tag's combat power skill icon as on, off or not at all. SetupTagData stores
 * whether the tag has such a skill and DispIcon reads only that stored answer, so a changed tag
 * needs SetupTagData again first.
 */
#include "ui_parts/party/combat_power_icon.h"

#include "roster/party/party_common.h"

namespace velden {

VELDEN_COMPONENT(UiParts104Controller)

void UiParts104Controller::SetupTagData(const Ref<CommonPartyTag>& partyTag) {
  // A null tag counts as having none and never reaches the lookups. One skill, the rider's or the
  // tavrin's, is enough.
  _isUsableCombatPowerSkill =
      partyTag && (PartyCommon::GetUsableRiderCombatPowerPassiveSkillList(partyTag).Count() > 0 ||
                   PartyCommon::GetUsableTavrinCombatPowerPassiveSkillList(partyTag).Count() > 0);
}

void UiParts104Controller::DispIcon(bool isOverCombatPower) const {
  if (!_isUsableCombatPowerSkill)
    DisableIcon();
  else if (isOverCombatPower)
    DispSkillActiveIcon();
  else
    DispSkillInactiveIcon();
}

void UiParts104Controller::DispSkillActiveIcon() const {
  _combatPowerSkillOn->SetActive(true);
  _combatPowerSkillOff->SetActive(false);
}

void UiParts104Controller::DispSkillInactiveIcon() const {
  _combatPowerSkillOn->SetActive(false);
  _combatPowerSkillOff->SetActive(true);
}

void UiParts104Controller::DisableIcon() const {
  _combatPowerSkillOn->SetActive(false);
  _combatPowerSkillOff->SetActive(false);
}

}  // namespace velden
