#include "roster/accessories/accessory_max_modal.h"

#include "engine/objects/templates.h"
#include "frame/scenes/ex_scene_manager.h"
#include "roster/accessories/accessory_common.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(AccessoryMaxModalController)

void AccessoryMaxModalController::Initialize() {
  OnClick(_expansionButton, &AccessoryMaxModalController::OnExpansionButtonClicked);
  OnClick(_moveToAccessoryButton, &AccessoryMaxModalController::OnMoveToAccessoryButtonClicked);
  SetUsualCloseAction();
}

void AccessoryMaxModalController::Set(std::int32_t order) {
  _canvas->sortingOrder = order + 1;
  _expansionButton->interactable =
      AccessoryCommon::GetAccessoryPoachCapacity() < AccessoryCommon::GetAccessoryPoachMaxCapacity();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

// TODO: open AccessoryExpansionModalController, with the shop's offers, above this one; a purchase closes both.
void AccessoryMaxModalController::OnExpansionButtonClicked() { PlaySe(Se::SND_SYSTEM_CURSOR); }

void AccessoryMaxModalController::OnMoveToAccessoryButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  ExSceneManager::state->IsNotFade = true;
  ExSceneManager::LoadScene(this, "Buildup", FadeInOut::FADE_TIME::SUPER_SHORT, true);
  ExSceneManager::state->ExtendParam = ExSceneManager::EX_PARAM::BUILDUP_ACCESSORY;
}

void AccessoryMaxModalController::OnModalCloseAction() {
  if (OnDestroyAction) OnDestroyAction();
  VeldenModalBaseController::OnModalCloseAction();
}

}  // namespace velden
