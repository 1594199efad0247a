#include "battle/hud/pause_screen.h"

#include "battle/flow/battle_conductor.h"
#include "battle/hud/hud_panel.h"
#include "engine/objects/templates.h"
#include "sound/se.h"

namespace velden {

void PauseScreen::OpenPause() {
  if (gameObject().activeSelf()) return;
  gameObject().SetActive(true);
  BattleCommon::BattleConductor->BeginPause();
  CloseByBackKey(gameObject(), [this] { OnClosePause(); });
}

void PauseScreen::ClosePause() {
  if (!gameObject().activeSelf()) return;
  gameObject().SetActive(false);
  BattleCommon::BattleConductor->EndPause();
}

void PauseScreen::OnClosePause() {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  ClosePause();
}

VELDEN_COMPONENT(PauseScreen, "UIBattlePauseController")

}  // namespace velden
