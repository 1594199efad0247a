#include "battle/hud/hud_panel.h"

#include "battle/flow/battle_conductor.h"
#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "frame/screens/open_list.h"
#include "sound/se.h"

namespace velden {

void HudPanel::SetShown(bool isShown) {
  if (std::exchange(_isShown, isShown) == isShown) return;
  isShown ? gameObject().SetActive(true) : OpenList::Remove(gameObject());
  Get<Animator>()->Play(isShown ? "In" : "Out");
  Get<CanvasGroup>()->blocksRaycasts = isShown;
}

void HudPanel::Update() {
  if (!_isShown && Get<Animator>()->IsIn("Wait")) gameObject().SetActive(false);
}

void CloseByBackKey(GameObject& panel, Action<> close) {
  OpenList::AddOnTop(panel).back = [close] {
    const BattleConductor& conductor = *BattleCommon::BattleConductor;
    conductor.IsPauseRefused() && !conductor.IsMenuOpen() ? PlaySe(Se::SND_SYSTEM_NG) : close();
  };
}

VELDEN_COMPONENT(HudPanel)

}  // namespace velden
