#include "roster/skills/locked_skill_modal.h"

#include "engine/objects/templates.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(LockedSkillModal, "LockedSkillModalController")

void LockedSkillModal::Open(bool canGoToPotential) {
  _warningText->SetActive(!canGoToPotential);
  _moveBuildupButton->interactable = canGoToPotential;
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  OnClick(_moveBuildupButton, [this] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    *result = true;
    gameObject().Destroy();
  });
  SetUsualCloseAction();
  ModalOpen();
}

}  // namespace velden
