#include "modes/disaster/event_select_screen.h"

#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(DisasterEventSelectScreen, "DodevoDidivaDisasterEventSelectController")

void DisasterEventSelectScreen::PlayOpeningSounds() {
  PlaySe(Se::SND_SYSTEM_LB_BINDER_OPEN);
  _awaitsBinderSound = true;
  _awaitsBannerSound = !IsEveryBannerNew();  // new ones sound when their turn comes
}

void DisasterEventSelectScreen::Update() {
  constexpr float BinderOpensAt = 0.2f, BannersFollowAt = 0.6f;
  float entryProgress = _mainAnimator->IsIn("In") ? _mainAnimator->CurrentState().normalizedTime : 1;
  if (_awaitsBinderSound && entryProgress > BinderOpensAt) {
    _awaitsBinderSound = false;
    PlaySe(Se::SND_SYSTEM_INFOMENU);
  }
  if (_awaitsBannerSound && entryProgress > BannersFollowAt) {
    _awaitsBannerSound = false;
    PlaySe(Se::SND_SYSTEM_INFOMENU_HIGH);
  }
  QuestCategorySelectScreen::Update();
}

}  // namespace velden
