#include "quest/parts/book_background.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(BookBackground, "CanvasQuestEventSelectBgController")

void BookBackground::Play(const String& state) const {
  gameObject().SetActive(true);
  _mainAnimator->ResetTriggers();
  _mainAnimator->Play(state);
}

}  // namespace velden
