#include "roster/views/parts/emblem_cell.h"

#include "engine/objects/templates.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(EmblemCell)

void EmblemCell::Set(const String& emblemId, std::int32_t index, const Options& options) {
  _index = index;
  _emblemId = emblemId;
  _onClicked = options.onClicked;
  _emblemPicture->Set(emblemId, options.leadsToMenu, options.lifeSpan);
  SetNewIcon(false);
  _wornMark->SetActive(options.isWorn);
  _emblemButton->SetEnabled(bool(_onClicked));
  _emblemButton->interactable = !options.isWorn;
}

void EmblemCell::OnClickedEmblem() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  // Copies everything first, as the call may refill this cell.
  if (CallBack onClicked = _onClicked) onClicked(_index, String(_emblemId));
}

}  // namespace velden
