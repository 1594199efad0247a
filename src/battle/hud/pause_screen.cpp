#include "battle/hud/pause_screen.h"

#include "battle/flow/battle_controller.h"
#include "battle/hud/hud_panel.h"
#include "engine/objects/templates.h"
#include "sound/se.h"

namespace velden {

void UIBattlePauseController::OpenPause() {
  if (gameObject().activeSelf()) return;
  gameObject().SetActive(true);
  BattleCommon::BattleController->BeginPause();
  CloseByBackKey(gameObject(), [this] { OnClosePause(); });
}

void UIBattlePauseController::ClosePause() {
  if (!gameObject().activeSelf()) return;
  gameObject().SetActive(false);
  BattleCommon::BattleController->EndPause();
}

void UIBattlePauseController::OnClosePause() {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  ClosePause();
}

VELDEN_COMPONENT(UIBattlePauseController)

}  // namespace velden
