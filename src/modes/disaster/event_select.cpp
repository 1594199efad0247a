#include "modes/disaster/event_select.h"

#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(DodevoDidivaDisasterEventSelectController)

void DodevoDidivaDisasterEventSelectController::PlayOpeningSounds() {
  PlaySe(Se::SND_SYSTEM_LB_BINDER_OPEN);
  _awaitsBinderSound = true;
  _awaitsBannerSound = !IsEveryBannerNew();  // new ones sound when their turn comes
}

void DodevoDidivaDisasterEventSelectController::Update() {
  constexpr float BinderOpens = 0.2f, BannersFollow = 0.6f;
  float entered = _mainAnimator->IsIn("In") ? _mainAnimator->CurrentState().normalizedTime : 1;
  if (_awaitsBinderSound && entered > BinderOpens) {
    _awaitsBinderSound = false;
    PlaySe(Se::SND_SYSTEM_INFOMENU);
  }
  if (_awaitsBannerSound && entered > BannersFollow) {
    _awaitsBannerSound = false;
    PlaySe(Se::SND_SYSTEM_INFOMENU_HIGH);
  }
  QuestCategorySelect::Update();
}

}  // namespace velden
