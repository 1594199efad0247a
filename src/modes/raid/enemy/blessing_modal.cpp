#include "modes/raid/enemy/blessing_modal.h"

#include "engine/objects/templates.h"
#include "frame/helpers/utility.h"
#include "sound/se.h"
#include "state/modes/tower_common.h"

namespace velden {

VELDEN_COMPONENT(RaidProtectionListModalController)

void RaidProtectionListModalController::Set() {
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  _amountText->text = ToText(TowerCommon::GetBlessNum());
  _explanationText->text = TowerCommon::GetBlessDescription();
  Utility::GetSprite(_iconImage, TowerCommon::GetBlessResourcePath());
  ModalOpen();
}

}  // namespace velden
