#include "battle/hud/accessory_skill_modal.h"

#include "battle/flow/battle_controller.h"
#include "engine/objects/templates.h"
#include "state/roster/skill_lists.h"

namespace velden {

void UIBattlePotentialAndAceessorySkillModalController::Initialize() {
  OnClick(_buttonClose, [this] { CloseWithSound(); });
  if (BattleCommon::BattleController)
    BattleCommon::BattleController->BackKeyEventAdd(this, Guard(this, [this] { CloseWithSound(); }));
}

void UIBattlePotentialAndAceessorySkillModalController::Kill() {
  if (BattleCommon::BattleController) BattleCommon::BattleController->BackKeyEventDelete(this);
}

String UIBattlePotentialAndAceessorySkillModalController::GetSkillListText(const Ref<CommonPartyTag>& tagInfo,
                                                                           bool) const {
  String text;
  SkillLists::GetPotentialAndAccessoryTotalSkillText(tagInfo, text);
  return text;
}

VELDEN_COMPONENT(UIBattlePotentialAndAceessorySkillModalController)

}  // namespace velden
