#include "models/home_stage_scene.h"

#include "frame/resources/resource_loading.h"
#include "state/home_stage.h"
#include "state/velden_manager.h"

namespace velden {

void HomeStageScene::Kill() { VeldenManager::state->StageObject = nullptr; }

TaskOf<Ref<TemplateFile>> HomeStageScene::LoadWithStage(String path) {
  Started stage = StartTask(HomeStage::GenerateStageModel());
  Ref<TemplateFile> file;
  co_await ResourceLoading::ResourceLoadCoroutine<TemplateFile>(path,
                                                                [&file](Ref<TemplateFile> loaded) { file = loaded; });
  co_await stage;
  co_return file;
}

}  // namespace velden
