#include "boot/account/data_migrate_controller.h"

#include "engine/objects/templates.h"
#include "sound/audio.h"

namespace velden {

VELDEN_COMPONENT(DataMigrateController)

void DataMigrateController::Initialize() {
  _buttonClose->onClick.Add([this] {
    AudioCommonSystem::GetSeSystemRequest()->Request(AudioRequestDef::SndSystem::SND_SYSTEM_CANCEL);
    ModalClose();
  });
  ModalOpen();
}

void DataMigrateController::ModalDestroy(bool isParentClose) {
  if (_destroyAction) _destroyAction(isParentClose);
  gameObject().Destroy();
}

}  // namespace velden
