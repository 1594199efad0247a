#include "roster/party/party_screen.h"

#include "engine/ui/canvas.h"
#include "frame/screens/open_list.h"
#include "frame/tutorial/tutorial_manager.h"
#include "sound/se.h"

namespace velden {

void PartyScreen::BeginSetup() {
  Get<CanvasGroup>()->alpha = 0;
  Get<CanvasGroup>()->blocksRaycasts = false;
}

void PartyScreen::EndSetup() {
  IsSetup = true;
  Get<CanvasGroup>()->alpha = 1;
  Get<CanvasGroup>()->blocksRaycasts = true;
}

void PartyScreen::SetWayBack(Action<> back) {
  OpenList::EntryOf(gameObject()).back = [back] {
    PlaySe(Se::SND_SYSTEM_CANCEL);
    back();
  };
}

void PartyScreen::Close(bool isUpdated) {
  if (gameObject().IsDoomed()) return;
  *result = isUpdated;
  gameObject().Destroy();
}

bool PartyScreen::IsAtTutorialStep(EnumTutorialStep step) { return TutorialManager::Instance()->Step() == step; }

void PartyScreen::StartTutorial(int guide, std::initializer_list<Action<>> actions) {
  std::vector<Action<>> guarded;
  for (const Action<>& action : actions) guarded.push_back(Guard(this, action));
  TutorialManager::Instance()->StartGuide(guide, guarded);
}

}  // namespace velden
