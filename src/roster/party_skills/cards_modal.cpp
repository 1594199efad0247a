#include "roster/party_skills/cards_modal.h"

#include "engine/ui/canvas.h"
#include "sound/se.h"

namespace velden {

void PartySkillCardsModal::OpenWith(const String& header, GameObject& list) {
  _opening.emplace();
  _titleText->text = header;
  _list = &list;
  _list->GetOrAdd<CanvasGroup>()->alpha = 0;
  SetUsualCloseAction();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

void PartySkillCardsModal::OnModalOpenAction() {
  _list->Get<CanvasGroup>()->alpha = 1;
  _opening.reset();
}

}  // namespace velden
