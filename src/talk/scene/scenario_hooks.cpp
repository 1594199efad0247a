// Where the tutorial takes part in the scene "ScenarioQuest".
#include "frame/popups/loading_disp.h"
#include "frame/popups/popup.h"
#include "frame/scenes/ex_scene_manager.h"
#include "sound/se.h"
#include "talk/scene/scenario_quest_scene.h"

namespace velden {

// TODO: the hooks of the steps 100, 500, 900, 10000 and 10400, which play a fixed scenario and report the step, and of
// 200, 600 and 1000, which leave it to the result screen.
auto ScenarioQuestSceneController::CreateTutorialClass(std::uint32_t) -> std::unique_ptr<TutorialClassBase> {
  return nullptr;
}

// TODO: this popup goes once every step has its hook.
void ScenarioQuestSceneController::TellThatTheTutorialIsMissing() {
  LoadingDisp::HideTipsLoading();
  auto toTitle = [this] {
    PlaySe(Se::SND_SYSTEM_KETTEI);
    Popup::DestroyPopup();
    ExSceneManager::LoadScene(this, "MaintenanceCheck", FadeInOut::FADE_TIME::SUPER_SHORT);
  };
  Popup::GeneratePopupOk("準備中", "チュートリアルはまだ準備中です。\nタイトルに戻ります。", Guard(this, toTitle),
                         {.okText = "タイトル"});
}

}  // namespace velden
