#include "roster/cards/combat_power_icon.h"

#include "state/roster/skill_lists.h"

namespace velden {

VELDEN_COMPONENT(CombatPowerIcon)

void CombatPowerIcon::SetTag(const Ref<CommonPartyTag>& partyTag) {
  _hasPowerSkills = partyTag && (SkillLists::UsableRiderPowerPassives(partyTag).Count() > 0 ||
                                 SkillLists::UsableTavrinPowerPassives(partyTag).Count() > 0);
}

void CombatPowerIcon::ShowWhetherActive(bool isStrongEnough) const {
  if (!_hasPowerSkills)
    HideBoth();
  else if (isStrongEnough)
    ShowActive();
  else
    ShowInactive();
}

void CombatPowerIcon::ShowActive() const {
  _combatPowerSkillOn->SetActive(true);
  _combatPowerSkillOff->SetActive(false);
}

void CombatPowerIcon::ShowInactive() const {
  _combatPowerSkillOn->SetActive(false);
  _combatPowerSkillOff->SetActive(true);
}

void CombatPowerIcon::HideBoth() const {
  _combatPowerSkillOn->SetActive(false);
  _combatPowerSkillOff->SetActive(false);
}

}  // namespace velden
