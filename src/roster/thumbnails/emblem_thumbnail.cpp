#include "roster/thumbnails/emblem_thumbnail.h"

#include "engine/objects/templates.h"
#include "master/items/emblems.h"

namespace velden {

VELDEN_COMPONENT(EmblemThumbnailController)

void EmblemThumbnailController::Set(const String& id, bool isCloseDetail) {
  if (id == "") return;
  _emblemId = id;
  SetIsCloseDetail(isCloseDetail);
  SetIsClickDetail(true);
  auto emblem = MasterItemEmblem::Instance().Get(id);
  _emblemText->text = emblem ? emblem->DisplayName : String("");
  RequestLook();
}

EmblemThumbnailController::Look EmblemThumbnailController::FindLook() const {
  auto emblem = MasterItemEmblem::Instance().Get(_emblemId);
  if (!emblem) return {};
  return {{{_iconImg, emblem->EmblemResourcePath}}, emblem->MasterItemRarityId};
}

}  // namespace velden
