#include "roster/items/emblem_detail_modal.h"

#include "engine/objects/templates.h"
#include "master/items/emblems.h"

namespace velden {

VELDEN_COMPONENT(EmblemDetailModal, "EmblemDetailModalController")

void EmblemDetailModal::Open(const String& emblemId) {
  _emblemPicture->Set(emblemId, /*hasNoDetails=*/true);
  if (auto emblem = MasterItemEmblem::Instance().Find(emblemId)) {
    _emblemNameText->text = emblem->DisplayName;
    _emblemExplainText->text = emblem->Description;
  }
  ModalOpen();
}

}  // namespace velden
