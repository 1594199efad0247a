#include "modes/raid/enemy/blessing_modal.h"

#include "engine/objects/templates.h"
#include "sound/se.h"
#include "state/modes/tower_floors.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(RaidProtectionListModalController)

void RaidProtectionListModalController::Set() {
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  _amountText->text = ToText(TowerFloors::GetBlessNum());
  _explanationText->text = TowerFloors::GetBlessDescription();
  ResourceLoading::GetSprite(_iconImage, TowerFloors::GetBlessResourcePath());
  ModalOpen();
}

}  // namespace velden
