#include "models/home_stage_scene.h"

#include "models/assembly/stage_model_factory.h"
#include "state/home_stage.h"
#include "state/home_state.h"
#include "state/velden_manager.h"
#include "storage/assets/life_span.h"
#include "storage/assets/resource_loading.h"

namespace velden {

TaskOf<Ref<TemplateFile>> HomeStageScene::LoadWithStage(String path) {
  StartedTask stage = StartTask(LoadHomeStage());
  auto file = co_await ResourceLoading::Load<TemplateFile>(path);
  co_await stage;
  co_return file;
}

Task LoadHomeStage() {
  auto stage = StageModelFactory::CreateModel({StageModelKind::HOME, HomeStage::BackgroundPath(), LifeSpan::FOREVER});
  while (!stage->IsCompleted()) co_await NextFrame();
  VeldenManager::state->home->stageObject = stage->Model();
}

}  // namespace velden
