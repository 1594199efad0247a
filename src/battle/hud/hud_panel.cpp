#include "battle/hud/hud_panel.h"

#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"

namespace velden {

void HudPanel::SetDisp(bool isDisp) {
  if (std::exchange(_isDisp, isDisp) == isDisp) return;
  if (isDisp) gameObject().SetActive(true);
  Get<Animator>()->Play(isDisp ? "In" : "Out");
  Get<CanvasGroup>()->blocksRaycasts = isDisp;
}

void HudPanel::Update() {
  if (!_isDisp && Get<Animator>()->IsIn("Wait")) gameObject().SetActive(false);
}

VELDEN_COMPONENT(HudPanel)

}  // namespace velden
