#include "economy/gacha/modals/detail_modal.h"

#include "basics/id.h"
#include "engine/objects/templates.h"
#include "master/gacha/gacha_banners.h"

namespace velden {

VELDEN_COMPONENT(GachaDetailModal, "GachaDetailModalController")

void GachaDetailModal::Open(const MasterGachaDetailRecord& record) {
  _detailText->text = record.TextResource;
  bool hasPicture = IsId(record.ImageResourceId);
  _bannerBlock->SetActive(hasPicture);
  if (hasPicture) _banner.Load(_bannerImage, record.ImageResourceId);
  ModalOpen();
}

}  // namespace velden
