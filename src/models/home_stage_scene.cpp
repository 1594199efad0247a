#include "models/home_stage_scene.h"

#include "models/assembly/stage_model_create.h"
#include "state/home_stage.h"
#include "state/velden_manager.h"
#include "storage/assets/res_life_span_setting.h"
#include "storage/assets/resource_loading.h"

namespace velden {

void HomeStageScene::Kill() { VeldenManager::state->StageObject = nullptr; }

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
  while (!stage->IsCompleted()) co_await NextFrame();
  VeldenManager::state->StageObject = stage->ModelObj();
}

}  // namespace velden
