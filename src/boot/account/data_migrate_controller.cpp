#include "boot/account/data_migrate_controller.h"

#include "engine/objects/templates.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(DataMigrateController)

void DataMigrateController::Initialize() {
  OnClick(_buttonClose, [this] {
    PlaySe(Se::SND_SYSTEM_CANCEL);
    ModalClose();
  });
  ModalOpen();
}

void DataMigrateController::ModalDestroy(bool isParentClose) {
  if (_destroyAction) _destroyAction(isParentClose);
  gameObject().Destroy();
}

}  // namespace velden
