#include "roster/accessories/accessory_max_modal.h"

#include "engine/objects/templates.h"
#include "frame/scenes/scene_opening.h"
#include "roster/accessories/accessory_common.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(AccessoryMaxModalController)

void AccessoryMaxModalController::Initialize() {
  OnClick(_expansionButton, &AccessoryMaxModalController::OnExpansionButtonClicked);
  OnClick(_moveToAccessoryButton, &AccessoryMaxModalController::OnMoveToAccessoryButtonClicked);
  SetUsualCloseAction();
}

void AccessoryMaxModalController::Open() {
  _expansionButton->interactable =
      AccessoryCommon::GetAccessoryPouchCapacity() < AccessoryCommon::GetAccessoryPouchMaxCapacity();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

Task AccessoryMaxModalController::OnExpansionButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  if (co_await OpenPouchOffers(&gameObject())) gameObject().Destroy();
}

void AccessoryMaxModalController::OnMoveToAccessoryButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  LoadScene(this, SceneName::Buildup, {.page = ScenePage::BUILDUP_ACCESSORY, .fades = false, .isInHistory = true});
}

}  // namespace velden
