#include "roster/thumbnails/emblem_thumbnail.h"

#include "engine/objects/templates.h"
#include "frame/menu/emblem_plate.h"
#include "master/items/emblems.h"
#include "roster/items/emblem_detail_modal.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(EmblemThumbnail, "EmblemThumbnailController")

void EmblemThumbnail::Set(const String& id, bool hasNoDetails) {
  if (id == "") return;
  _emblemId = id;
  SetHasNoDetails(hasNoDetails);
  // Adds the name, as the ribbon shows only the rarity. The window of details has it beside the picture already.
  auto emblem = hasNoDetails ? nullptr : MasterItemEmblem::Instance().Find(id);
  SetMainInfo(bool(emblem), emblem ? emblem->DisplayName : String(""));
  RequestLook();
}

EmblemThumbnail::Look EmblemThumbnail::FindLook() const {
  auto emblem = MasterItemEmblem::Instance().Find(_emblemId);
  if (!emblem) return {};
  return {{{_icon, EmblemPlate::EmblemImagePath(*emblem)}}, emblem->MasterItemRarityId};
}

void EmblemThumbnail::CompleteLook(const Look& look) {
  SetFocus(false, false);
  SetMayOpenByTap(true);  // even in a list whose other rewards take no taps
  SetRarityBg(look.rarity);
  HideRarityIcon();
  OfferOnlyDetails();
  if (!_hasNoDetails || !_longPressButton) return;
  _longPressButton->onClickEvent.Clear();
  if (OnThumbnailClicked) _longPressButton->onClickEvent.Add(OnThumbnailClicked);
}

void EmblemThumbnail::OpenDetailModal() {
  if (GameObject* view = CreateDetailView("UI/Common/Prefab/MenuHonorificDetailModal", Se::SND_SYSTEM_INFOMENU))
    view->Get<EmblemDetailModal>()->Open(_emblemId);
}

}  // namespace velden
