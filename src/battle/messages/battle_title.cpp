#include "battle/messages/battle_title.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(UIBattleTitleController)

Animator* UIBattleTitleController::TitleOf(PERFORMANCE_TYPE type) const {
  if (type == PERFORMANCE_TYPE::START) return _UISpriteQuestStart.get();
  return type == PERFORMANCE_TYPE::CLEAR ? _UISpriteQuestClear.get() : _UISpriteQuestFailed.get();
}

void UIBattleTitleController::Init() const {
  for (auto type : {PERFORMANCE_TYPE::START, PERFORMANCE_TYPE::CLEAR, PERFORMANCE_TYPE::FAILED})
    if (Animator* title = TitleOf(type)) title->gameObject().SetActive(false);
}

void UIBattleTitleController::Play(PERFORMANCE_TYPE type) const {
  Animator* title = TitleOf(type);
  if (!title) return;
  title->gameObject().SetActive(true);
  title->Play("In");
}

bool UIBattleTitleController::IsEnd(PERFORMANCE_TYPE type) const {
  Animator* title = TitleOf(type);
  return !title || title->IsIn("Stay");
}

}  // namespace velden
