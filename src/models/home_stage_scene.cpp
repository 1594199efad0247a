#include "models/home_stage_scene.h"

#include "frame/menu/global_menu.h"
#include "frame/menu/header.h"
#include "frame/popups/loading_disp.h"
#include "frame/resources/resource_loading.h"
#include "frame/scenes/fade.h"
#include "state/home_stage.h"
#include "state/velden_manager.h"

namespace velden {

void HomeStageScene::Setup() {
  HeaderController::Instance()->On();
  GlobalMenuController::Instance()->Close();
  FadeInOut::Instance()->ForceOut(0, 0, 0);
  StartTask(LoadAndFadeIn());
}

void HomeStageScene::Kill() { VeldenManager::state->StageObject = nullptr; }

Task HomeStageScene::LoadAndFadeIn() {
  LoadingHold loading;
  co_await Load();
  FadeInOut::Instance()->FadeInStart(0, 0, 0, FadeInOut::FADE_TIME::ULTRA_SHORT);
  State = CONTROLLER_STATE::IDLE;
}

TaskOf<Ref<TemplateFile>> HomeStageScene::LoadWithStage(String path) {
  Started stage = StartTask(HomeStage::GenerateStageModel());
  Ref<TemplateFile> file;
  co_await ResourceLoading::ResourceLoadCoroutine<TemplateFile>(path,
                                                                [&file](Ref<TemplateFile> loaded) { file = loaded; });
  co_await stage;
  co_return file;
}

}  // namespace velden
