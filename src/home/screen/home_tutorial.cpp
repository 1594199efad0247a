// What the tutorial does on the home screen.
#include "api/tutorial/tutorial_steps.h"
#include "frame/menu/game_header.h"
#include "frame/scenes/scene_opening.h"
#include "frame/tutorial/tutorial_manager.h"
#include "home/screen/home_screen.h"

namespace velden {

Task HomeScreen::PlayTutorialStep() {
  using enum EnumTutorialStep;
  auto tutorial = TutorialManager::Instance();
  auto step = tutorial->Step();
  co_await NextFrame();
  while (FadeInOut::Instance()->IsFadingOrCovered()) co_await NextFrame();

  if (step == INPUT_NAME_COMPLETE) {
    co_await tutorial->StartGuide(1);
    LoadScene(this, SceneName::QuestStorySelect);
  } else if (step == LEVEL_UP_TAVRIN || step == PARTY_EDIT_COMPLETE_2) {
    auto report = [tutorial] { tutorial->StartTask(tutorial->ReportStep(/*staysInScene=*/false).IgnoringResult()); };
    tutorial->StartGuide(2, {report});
  } else if (step == BACK_TO_HOME) {
    co_await tutorial->StartGuide(1);
    if (!co_await tutorial->ReportStep(/*staysInScene=*/true)) co_return;
    LoadScene(this, SceneName::Loading, {.isInHistory = true});
    GameHeader::Instance()->Hide();
  }
}

}  // namespace velden
