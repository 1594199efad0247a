#include "modes/disaster/event_select.h"

#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(DodevoDidivaDisasterEventSelectController)

void DodevoDidivaDisasterEventSelectController::PlayOpeningSounds() {
  PlaySe(Se::SND_SYSTEM_LB_BINDER_OPEN);
  _isBinderInOnceSe = true;
  _isBannerInOnceSe = !IsEveryBannerNew();  // new ones sound when their turn comes
}

void DodevoDidivaDisasterEventSelectController::Update() {
  constexpr float BinderOpens = 0.2f, BannersFollow = 0.6f;
  float entered = _mainAnimator->IsIn("In") ? _mainAnimator->CurrentState().normalizedTime : 1;
  if (_isBinderInOnceSe && entered > BinderOpens) {
    _isBinderInOnceSe = false;
    PlaySe(Se::SND_SYSTEM_INFOMENU);
  }
  if (_isBannerInOnceSe && entered > BannersFollow) {
    _isBannerInOnceSe = false;
    PlaySe(Se::SND_SYSTEM_INFOMENU_HEIGHE);
  }
  QuestEventSelectController::Update();
}

}  // namespace velden
