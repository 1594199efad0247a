#include "frame/screens/tutorial_overlay.h"

#include "basics/define.h"
#include "engine/objects/templates.h"
#include "frame/tutorial/tutorial_guide.h"
#include "frame/tutorial/tutorial_manager.h"
#include "state/velden_manager.h"
#include "storage/assets/life_span.h"
#include "storage/assets/resource_loading.h"

namespace velden {

namespace {
struct TutorialOverlayState {
  bool isLoaded = false;
};
constinit Global<TutorialOverlayState> tutorialOverlay;

// If loading is cut off, it can begin again.
struct OverlayLoad {
  OverlayLoad() { tutorialOverlay->isLoaded = true; }
  ~OverlayLoad() { tutorialOverlay->isLoaded = isDone; }
  bool isDone = false;
};
}  // namespace

bool TutorialOverlay::IsLoaded() { return tutorialOverlay->isLoaded; }

Task TutorialOverlay::Load(bool alsoAfterTutorial) {
  if (IsLoaded() || (!alsoAfterTutorial && !IsInTutorial())) co_return;
  OverlayLoad load;
  auto file = co_await ResourceLoading::Load<TemplateFile>("UI/Tutorial/Prefab/Tutorial", LifeSpan::FOREVER);
  if (file) {
    auto* overlay = Templates::Create<TutorialGuide>(*file);
    overlay->gameObject().KeepAcrossScenes();
    TutorialManager::Instance()->SetOverlay(overlay);
    load.isDone = true;
  }
}

void TutorialOverlay::ChooseDataByStep(bool isMoviePlaying) {
  constexpr std::uint32_t MovieStep = 1100;  // the last step that uses the shipped set
  bool isShippedSet = VeldenManager::state->tutorialStep < (isMoviePlaying ? MovieStep : MovieStep + 1);
  auto root = isShippedSet ? ContentSource::SHIPPED : ContentSource::DOWNLOADED;
  if (ResourceLoading::SwitchSource(root)) Destroy();
}

void TutorialOverlay::Destroy() {
  tutorialOverlay->isLoaded = false;
  TutorialManager::Instance()->DestroyOverlay();
}

}  // namespace velden
