// The guides that the tutorial plays on the build-up screen.
#include "api/tutorial/tutorial_steps.h"
#include "frame/screens/tutorial_overlay.h"
#include "frame/tutorial/tutorial_manager.h"
#include "master/system/tutorial.h"
#include "roster/build_up/select/step_screen.h"

namespace velden {

void BuildupStepScreen::StartTutorial() {
  using enum EnumTutorialStep;
  auto tutorial = TutorialManager::Instance();
  auto step = tutorial->Step();
  bool isAboutRider = step == LEVEL_UP_SCENE || step == LEVEL_UP_RIDER;
  if (!isAboutRider && step != TAVRIN_EGG_HATCH && step != LEVEL_UP_TAVRIN) return;
  tutorial->StartGuide(4);
  if (isAboutRider) _stepTable->SetScrollEnabled(false);
}

void BuildupStepScreen::ContinueTutorial() {
  auto awaited = _tavrinInfo ? EnumTutorialStep::LEVEL_UP_TAVRIN : EnumTutorialStep::LEVEL_UP_RIDER;
  if (TutorialManager::Instance()->Step() == awaited) StartTutorial();
}

void BuildupStepScreen::StartGuideAfterFirstGift() {
  auto tutorial = TutorialManager::Instance();
  if (!tutorial->HasOverlay()) StartTask(TutorialOverlay::Load(/*alsoAfterTutorial=*/true));
  _stepTable->SetScrollEnabled(true);
  tutorial->StartOperationGuide(static_cast<std::uint32_t>(EnumTutorialForcedOperation::TRUST_LEVEL_UP), 2);
}

}  // namespace velden
