#include "models/home_stage_scene.h"

#include "frame/menu/global_menu.h"
#include "frame/menu/header.h"
#include "frame/popups/loading_disp.h"
#include "frame/resources/resource_loading.h"
#include "frame/scenes/fade.h"
#include "models/assembly/stage_model_create.h"
#include "state/home_stage.h"
#include "state/velden_manager.h"
#include "storage/assets/res_life_span_setting.h"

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
  Started stage = StartTask(GenerateStageModel());
  Ref<TemplateFile> file;
  co_await ResourceLoading::ResourceLoadCoroutine<TemplateFile>(path,
                                                                [&file](Ref<TemplateFile> loaded) { file = loaded; });
  co_await stage;
  co_return file;
}

Task GenerateStageModel() {
  auto stage = StageModelCreate::CreateModel(
      {StageModelCreate::STAGE_MODEL_TYPE::HOME, HomeStage::GetHomeBGName(), ResLifeSpanSetting::RESIDENT});
  co_await Until([stage] { return stage->IsCompleted(); });
  VeldenManager::state->StageObject = stage->ModelObj();
}

}  // namespace velden
