#include "roster/party/editor/paste_modal.h"

#include "engine/objects/templates.h"
#include "engine/ui/player_text.h"
#include "frame/screens/open_list.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(PartyPasteModal, "PartyPasteModalController")

void PartyPasteModal::Open(const String& copyFromPartyName, const String& copyToPartyName) {
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  _copyFromPartyNameText->text = PlainText(copyFromPartyName);
  _copyToPartyNameText->text = PlainText(copyToPartyName);
  OnClick(_pasteButton, &PartyPasteModal::OnPasteButtonClicked);
  SetUsualCloseAction();
  ModalOpen();
}

void PartyPasteModal::OnPasteButtonClicked() {
  if (std::exchange(*result, true)) return;
  PlaySe(Se::SND_SYSTEM_DECIDE);
  OpenList::Leave(gameObject());
}

void PartyPasteModal::CloseByButton() {
  if (!*result) PlaySe(Se::SND_SYSTEM_CANCEL);
  ModalClose();
}

}  // namespace velden
