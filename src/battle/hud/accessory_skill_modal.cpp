#include "battle/hud/accessory_skill_modal.h"

#include "battle/flow/battle_controller.h"
#include "combat/skills/sp_bonuses.h"
#include "engine/objects/templates.h"
#include "state/roster/skill_lists.h"

namespace velden {

void UIBattlePotentialAndAccessorySkillModalController::Initialize() {
  OnClick(_buttonClose, [this] { CloseWithSound(); });
  if (BattleCommon::BattleController)
    BattleCommon::BattleController->BackKeyEventAdd(this, Guard(this, [this] { CloseWithSound(); }));
}

void UIBattlePotentialAndAccessorySkillModalController::Kill() {
  if (BattleCommon::BattleController) BattleCommon::BattleController->BackKeyEventDelete(this);
}

String UIBattlePotentialAndAccessorySkillModalController::GetSkillListText(const Ref<CommonPartyTag>& tagInfo,
                                                                           bool) const {
  String text;
  SpBonuses::GetPotentialAndAccessoryTotalSkillText(tagInfo, text);
  return text;
}

VELDEN_COMPONENT(UIBattlePotentialAndAccessorySkillModalController)

}  // namespace velden
