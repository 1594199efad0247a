#include "roster/items/emblem_detail_modal.h"

#include "engine/objects/templates.h"
#include "master/items/emblems.h"

namespace velden {

VELDEN_COMPONENT(EmblemDetailModalController)

void EmblemDetailModalController::Set(const String& emblemId, Action<> action) {
  _closeAction = std::move(action);
  _emblemCtrl->Set(emblemId, /*isCloseDetail=*/true);
  if (auto emblem = MasterItemEmblem::Instance().Find(emblemId)) {
    _emblemNameTxt->text = emblem->DisplayName;
    _emblemExplainTxt->text = emblem->Description;
  }
  ModalOpen();
}

void EmblemDetailModalController::OnModalCloseAction() {
  VeldenModalBaseController::OnModalCloseAction();
  if (_closeAction) _closeAction();
}

}  // namespace velden
