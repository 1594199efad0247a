#include "home/tutorial_manager.h"

#include <algorithm>

#include "engine/objects/templates.h"
#include "frame/popups/loading_disp.h"
#include "frame/scenes/ex_scene_manager.h"
#include "frame/state/velden_manager.h"
#include "home/tutorial_controller.h"
#include "net/web_request_manager.h"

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

void TutorialManager::GoNextStepRequest(std::uint32_t tutorialStep, bool NoChangeScene, Action<> action,
                                        Action<> errorAction) {
  StartTask(GoNextStep(tutorialStep, NoChangeScene, std::move(action), std::move(errorAction)));
}

Task TutorialManager::GoNextStep(std::uint32_t tutorialStep, bool NoChangeScene, Action<> action,
                                 Action<> errorAction) {
  LoadingHold loading;
  if (!co_await WebRequestManager::OrderExecute(this, {Request.TutorialStepRequest(tutorialStep)})) {
    if (errorAction) errorAction();
    co_return;
  }
  loading.Release();
  StepProgress = 1;
  if (!NoChangeScene) ExSceneManager::LoadScene(this, NextSceneName(), ExSceneManager::FADE_TIME::SUPER_SHORT);
  if (action) action();
}

String TutorialManager::NextSceneName() const {
  static constexpr struct {
    std::uint32_t step;
    const char* scene;
  } Scenes[] = {
      {100, "ScenarioQuest"},
      {200, "ScenarioQuest"},
      {300, "Battle"},
      {400, "QuestResult"},
      {500, "ScenarioQuest"},
      {600, "ScenarioQuest"},
      {700, "Battle"},
      {800, "QuestResult"},
      {900, "ScenarioQuest"},
      {1000, "ScenarioQuest"},
      {1100, "MovieDataLoad"},
      {1200, "NameInput"},
      {10000, "ScenarioQuest"},
      {10100, "QuestStorySelect"},
      {10200, "Battle"},
      {10300, "QuestStorySelect"},
      {10400, "ScenarioQuest"},
      {10500, "QuestStorySelect"},
      {10600, "Gacha"},
      {10700, "Gacha"},
      {10800, "Party"},
      {10900, "Party"},
      {11000, "QuestStorySelect"},
      {11100, "Battle"},
      {11200, "QuestStorySelect"},
      {11300, "Buildup"},
      {11400, "Buildup"},
      {11500, "Buildup"},
      {11600, "Buildup"},
      {11700, "Party"},
      {11800, "Party"},
      {11900, "Gacha"},
      {11901, "GachaResult"},
      {12000, "Gacha"},
  };
  std::uint32_t step = GetTutorialStep();
  if (step == 400 || step == 800) ExSceneManager::state->IsNotFade = true;
  auto* found = std::ranges::find(Scenes, step, [](auto& entry) { return entry.step; });
  return found == std::end(Scenes) ? "Home" : found->scene;
}

}  // namespace velden
