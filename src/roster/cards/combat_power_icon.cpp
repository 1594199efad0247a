#include "roster/cards/combat_power_icon.h"

#include "state/roster/skill_lists.h"

namespace velden {

VELDEN_COMPONENT(CombatPowerIcon)

void CombatPowerIcon::SetupTagData(const Ref<CommonPartyTag>& partyTag) {
  _isUsableCombatPowerSkill = partyTag && (SkillLists::UsableRiderPowerPassives(partyTag).Count() > 0 ||
                                           SkillLists::UsableTavrinPowerPassives(partyTag).Count() > 0);
}

void CombatPowerIcon::ShowWhetherActive(bool isStrongEnough) const {
  if (!_isUsableCombatPowerSkill)
    DisableIcon();
  else if (isStrongEnough)
    DispSkillActiveIcon();
  else
    DispSkillInactiveIcon();
}

void CombatPowerIcon::DispSkillActiveIcon() const {
  _combatPowerSkillOn->SetActive(true);
  _combatPowerSkillOff->SetActive(false);
}

void CombatPowerIcon::DispSkillInactiveIcon() const {
  _combatPowerSkillOn->SetActive(false);
  _combatPowerSkillOff->SetActive(true);
}

void CombatPowerIcon::DisableIcon() const {
  _combatPowerSkillOn->SetActive(false);
  _combatPowerSkillOff->SetActive(false);
}

}  // namespace velden
