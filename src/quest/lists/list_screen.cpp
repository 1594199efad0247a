#include "quest/lists/list_screen.h"

#include "frame/input/input_locks.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "sound/se.h"

namespace velden {

TaskOf<int> QuestListScreen::ShowUntilLeft(Entrance entrance) {
  constexpr const char* States[] = {"In", "BackIn", "Stay"};
  gameObject().SetActive(true);
  _mainCanvasGroup->blocksRaycasts = false;
  if (entrance == Entrance::OPENING) PlayOpeningSounds();
  if (entrance == Entrance::RETURNING) {
    PlaySe(Se::SND_SYSTEM_INFOMENU);
    Refresh();
  }
  co_await PlayUntil(States[static_cast<int>(entrance)], "Stay");

  _mainCanvasGroup->blocksRaycasts = true;
  _leftBy.reset();
  if (entrance != Entrance::RETURNING) StartTask(OnOpened());
  while (!_leftBy) co_await NextFrame();

  int banner = *_leftBy;
  _mainCanvasGroup->blocksRaycasts = false;
  co_await PlayUntil(banner == WentBack ? "Out" : "Next", "Wait");
  gameObject().SetActive(false);
  co_return banner;
}

Task QuestListScreen::PlayUntil(String state, String endState) {
  TouchBlock block;
  _mainAnimator->Play(state);
  do co_await NextFrame();
  while (!_mainAnimator->IsIn(endState.view()));
}

void QuestListScreen::PlayOpeningSounds() { PlaySe(Se::SND_SYSTEM_INFOMENU); }

SceneOpening QuestListScreen::OpeningOnReturn() const { return {.quest = CurrentPlace(), .isDetour = _isDetour}; }

void QuestListScreen::SetWayBack(bool isDetour) {
  _isDetour = isDetour;
  if (isDetour) {
    OpenList::AddOnTop(gameObject()).back = [this] { return GoToPreviousScene(this); };
    return;
  }
  OpenList::AddOnTop(gameObject()).back = [this] {
    PlaySe(Se::SND_SYSTEM_CANCEL);
    GoBack();
  };
}

}  // namespace velden
