#include "battle/hud/accessory_skill_modal.h"

#include "combat/skills/sp_bonuses.h"
#include "engine/objects/templates.h"
#include "state/roster/skill_lists.h"

namespace velden {

String BattleAccessorySkillModal::GetSkillListText(const Ref<CommonPartyTag>& tagInfo, bool) const {
  return SpBonuses::TotalsText(tagInfo);
}

VELDEN_COMPONENT(BattleAccessorySkillModal, "UIBattlePotentialAndAccessorySkillModalController")

}  // namespace velden
