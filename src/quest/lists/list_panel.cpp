#include "quest/lists/list_panel.h"

#include "frame/input/input_locks.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "sound/se.h"

namespace velden {

TaskOf<int> QuestListPanel::Visit(Entrance entrance) {
  constexpr const char* States[] = {"In", "BackIn", "Stay"};
  gameObject().SetActive(true);
  _mainCanvasGroup->blocksRaycasts = false;
  if (entrance == Entrance::IN) PlayOpeningSounds();
  if (entrance == Entrance::BACK) {
    PlaySe(Se::SND_SYSTEM_INFOMENU);
    Refresh();
  }
  co_await Play(States[static_cast<int>(entrance)], "Stay");

  _mainCanvasGroup->blocksRaycasts = true;
  _leftBy.reset();
  if (entrance != Entrance::BACK) StartTask(Welcome());
  while (!_leftBy) co_await NextFrame();

  int banner = *_leftBy;
  _mainCanvasGroup->blocksRaycasts = false;
  co_await Play(banner == Back ? "Out" : "Next", "Wait");
  gameObject().SetActive(false);
  co_return banner;
}

Task QuestListPanel::Play(String state, String end) {
  TouchBlock block;
  _mainAnimator->Play(state);
  do co_await NextFrame();
  while (!_mainAnimator->IsIn(end.view()));
}

void QuestListPanel::PlayOpeningSounds() { PlaySe(Se::SND_SYSTEM_INFOMENU); }

SceneOpening QuestListPanel::OpeningOnReturn() const { return {.quest = Place(), .isDetour = _isDetour}; }

void QuestListPanel::SetWayBack(bool isDetour) {
  _isDetour = isDetour;
  if (isDetour) {
    OpenList::Open(gameObject()).back = [this] { return GoToPreviousScene(this); };
    return;
  }
  OpenList::Open(gameObject()).back = [this] {
    PlaySe(Se::SND_SYSTEM_CANCEL);
    GoBack();
  };
}

}  // namespace velden
