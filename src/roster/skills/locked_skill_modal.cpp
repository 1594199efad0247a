#include "roster/skills/locked_skill_modal.h"

#include "engine/objects/templates.h"
#include "frame/menu/global_menu.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(LockedSkillModalController)

void LockedSkillModalController::Set(DispType type, Action<> moveAction) {
  bool canMove = type == DispType::NORMAL && moveAction;
  _warningText->SetActive(!canMove);
  _moveBuildupButton->interactable = canMove;
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  _moveAction = std::move(moveAction);
  OnClick(_moveBuildupButton, &LockedSkillModalController::OnOkButtonClicked);
  SetUsualCloseAction();
  ModalOpen();
}

void LockedSkillModalController::OnOkButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  gameObject().Destroy();
  _moveAction();
}

}  // namespace velden
