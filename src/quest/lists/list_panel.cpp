#include "quest/lists/list_panel.h"

#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "sound/se.h"

namespace velden {

void QuestListPanel::Request(Motion motion) {
  constexpr const char* States[] = {"In", "BackIn", "Out", "Next", "Stay", "Wait"};
  gameObject().SetActive(true);
  _mainAnimator->ResetTriggers();
  _mainAnimator->Play(States[static_cast<int>(motion)]);
  _isRequestNow = true;
  _mainCanvasGroup->blocksRaycasts = motion == Motion::STAY;
  if (motion < Motion::STAY && !_touchBlock) _touchBlock.emplace();
  if (motion != Motion::OUT && motion != Motion::NEXT) IsOpen = true;
  IsNext = motion == Motion::NEXT || motion == Motion::WAIT;
  if (motion == Motion::WAIT) gameObject().SetActive(false);
}

void QuestListPanel::Update() {
  if (std::exchange(_isRequestNow, false)) return;
  if (IsStay()) {
    _mainCanvasGroup->blocksRaycasts = true;
    _touchBlock.reset();
    OnStay();
  } else if (IsOpen && IsClosed()) {
    gameObject().SetActive(false);
    _touchBlock.reset();
    if (IsNext) return OnNext();
    IsOpen = false;
    OnClosed();
  }
}

SceneOpening QuestListPanel::OpeningOnReturn() const {
  if (!IsOpen) return {};
  return {.quest = Place(), .isDetour = _isDetour};
}

void QuestListPanel::SetWayBack(bool isDetour) {
  _isDetour = isDetour;
  if (isDetour) {
    OpenList::Open(gameObject()).way = [this] { return GoToSceneBefore(this); };
    return;
  }
  OpenList::Open(gameObject()).way = [this] {
    PlaySe(Se::SND_SYSTEM_CANCEL);
    RequestClose();
  };
}

}  // namespace velden
