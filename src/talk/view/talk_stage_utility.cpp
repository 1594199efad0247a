#include "talk/view/talk_stage_utility.h"

#include "models/assembly/rider_model.h"
#include "models/chain/swinging_chain.h"
#include "models/character/monster_blinking.h"
#include "talk/view/talk_script_view.h"

namespace velden {

void TalkStageUtility::FitPicture(Image& image, Vector2 screen) {
  if (image.sprite && image.sprite->height > 0)
    image.transform().SetSize({image.sprite->width * screen.y / image.sprite->height, screen.y});
}

void TalkStageUtility::FitPictureToScreen(Image& image, const Canvas& canvas) {
  FitPicture(image, {0, Interface::ScreenSize().y / canvas.Root().PixelsPerUnit()});
}

// Lets hair and cloth settle at once. They keep their settings, and swing on from there.
void TalkStageUtility::SettleChains(Ptr<GameObject> modelObject, std::int32_t steps) {
  if (!modelObject) return;
  for (SwingingChain* chain : modelObject->GetInChildren<SwingingChain>(/*inactiveToo=*/true)) {
    chain->Solver().Restart();
    chain->Solver().RunSubStepsAtOnce(steps);
    chain->Solver().FollowJump();
    chain->UpdateAlone();
  }
}

void TalkStageUtility::PutAside(const std::vector<Ptr<GameObject>>& models, GameObject* parent) {
  for (const Ptr<GameObject>& model : models) {
    if (!model) continue;
    if (auto* rider = model->Get<RiderModel>())
      rider->SetVisible(false);
    else
      model->SetActive(false);
    model->SetParent(parent);
  }
}

void TalkStageUtility::ChangeMonsterBlinkType(const TalkScriptView& view, TalkPosition position,
                                              TalkScriptUtility::BLINK_TYPE blinkType) {
  using enum TalkScriptUtility::BLINK_TYPE;
  auto* stand = view.StandAt(position);
  if (!stand) return;
  auto eyes = stand->anchor->GetInChildren<MonsterBlinking>();
  if (eyes.empty()) return;
  if (blinkType == ACTIVE_BLINK) eyes.front()->StartBlinking();
  if (blinkType == FIXED_OPEN_EYE || blinkType == FIXED_CLOSE_EYE) eyes.front()->HoldLids(blinkType == FIXED_CLOSE_EYE);
}

}  // namespace velden
