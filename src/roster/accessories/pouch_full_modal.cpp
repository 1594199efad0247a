#include "roster/accessories/pouch_full_modal.h"

#include "engine/objects/templates.h"
#include "frame/scenes/scene_opening.h"
#include "roster/accessories/accessory_common.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(PouchFullModal, "AccessoryMaxModalController")

void PouchFullModal::Initialize() {
  OnClick(_expansionButton, &PouchFullModal::OnExpansionButtonClicked);
  OnClick(_moveToAccessoryButton, &PouchFullModal::OnMoveToAccessoryButtonClicked);
  SetUsualCloseAction();
}

void PouchFullModal::Open() {
  _expansionButton->interactable =
      AccessoryCommon::GetAccessoryPouchCapacity() < AccessoryCommon::GetAccessoryPouchMaxCapacity();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

Task PouchFullModal::OnExpansionButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  if (co_await OpenPouchOffers(&gameObject())) gameObject().Destroy();
}

void PouchFullModal::OnMoveToAccessoryButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  LoadScene(this, SceneName::Buildup, {.page = ScenePage::BUILDUP_ACCESSORY, .fades = false, .isInHistory = true});
}

}  // namespace velden
