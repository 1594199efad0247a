#include "talk/view/talk_stage_utility.h"

#include "models/assembly/rider_model.h"
#include "models/chain/tiny_chain.h"
#include "models/character/monster_blinking.h"
#include "talk/view/talk_script_view.h"

namespace velden {

void TalkStageUtility::FitPicture(Image& img, Vector2 screen) {
  if (img.sprite && img.sprite->height > 0)
    img.transform().SetSize({img.sprite->width * screen.y / img.sprite->height, screen.y});
}

void TalkStageUtility::FitPictureToScreen(Image& img, const Canvas& canvas) {
  FitPicture(img, {0, Interface::ScreenSize().y / canvas.Root().PixelsPerUnit()});
}

// The chains keep their attributes, and swing on from where they have settled.
void TalkStageUtility::SettleChains(Ptr<GameObject> modelObject, std::int32_t steps) {
  if (!modelObject) return;
  for (TinyChain* chain : modelObject->GetInChildren<TinyChain>(true)) {
    chain->Chains().restart();
    chain->Chains().setSubStepsAtOnce(steps);
    chain->Chains().warpChain();
    chain->UpdateAlone();
  }
}

void TalkStageUtility::PutAside(const std::vector<Ptr<GameObject>>& targetList, GameObject* parent) {
  for (const Ptr<GameObject>& model : targetList) {
    if (!model) continue;
    if (auto* rider = model->Get<RiderModel>())
      rider->SetVisible(false);
    else
      model->SetActive(false);
    model->SetParent(parent);
  }
}

void TalkStageUtility::ChangeMonsterBlinkType(const TalkScriptView& view, TalkPosition targetPosition,
                                              TalkScriptUtility::BLINK_TYPE blinkType) {
  using enum TalkScriptUtility::BLINK_TYPE;
  auto* stand = view.StandAt(targetPosition);
  if (!stand) return;
  auto eyes = stand->anchor->GetInChildren<MonsterBlinking>();
  if (eyes.empty()) return;
  if (blinkType == ACTIVE_BLINK) eyes.front()->StartBlinking();
  if (blinkType == FIXED_OPEN_EYE || blinkType == FIXED_CLOSE_EYE) eyes.front()->HoldLids(blinkType == FIXED_CLOSE_EYE);
}

}  // namespace velden
