#include "home/tutorial_manager.h"

#include "engine/objects/templates.h"
#include "frame/velden_manager.h"
#include "home/tutorial_controller.h"

namespace velden {

VELDEN_COMPONENT(TutorialManager)
VELDEN_COMPONENT(TutorialController)

std::uint32_t TutorialManager::GetTutorialStep() const { return VeldenManager::state->TutorialStep; }

void TutorialManager::SetTutorialCtrl(Ptr<TutorialController> ctrl) {
  _tutorialController = ctrl;
  ctrl->gameObject().SetActive(false);
}

void TutorialManager::DeleteTutorialObj() {
  if (!_tutorialController) return;
  _tutorialController->gameObject().Destroy();
  Log::Debug("DeleteTutorialObj");
}

}  // namespace velden
