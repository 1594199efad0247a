#include "models/assembly/stage_model_create.h"

#include "models/assembly/model_create_base.h"
#include "models/assembly/stage_settings.h"

namespace velden {

static Task BuildStage(Ptr<ModelCreateController> controller, Ref<ModelHandle> handle,
                       StageModelCreate::StageModelSetupParameter setup) {
  auto files = co_await ModelCreateBase::LoadFiles(controller, StageModelCreate::GetStageAssetPath(setup.stageName),
                                                   setup.resLifeSpanFlag);
  handle->Complete(files->Assemble([&](GameObject& stage) {
    stage.name = setup.stageName;
    StageModelCreate::StageFbxSetting(stage, setup.modelType);
  }));
}

String StageModelCreate::GetStageAssetPath(const String& name) {
  return Format("Stage/{0}/Res/{1}", GetStageBaseName(name), name);
}

Ref<ModelHandle> StageModelCreate::CreateModel(const StageModelSetupParameter& setupParam) {
  auto handle = New<ModelHandle>(ModelDefine::StageModelHandleName);
  auto& controller = ModelCreateController::Named("StageModelCreateController");
  controller.StartTask(BuildStage(&controller, handle, setupParam));
  return handle;
}

void StageModelCreate::StageFbxSetting(GameObject& stageModel, STAGE_MODEL_TYPE modelType) {
  ApplyFog(stageModel);
  MakeLights(stageModel, modelType);
}

void StageModelCreate::ApplyFog(const GameObject& stage) {
  if (auto* fog = stage.Get<StageFogSetting>()) fog->Apply();
}

void StageModelCreate::MakeLights(const GameObject& stage, STAGE_MODEL_TYPE type) {
  if (auto* light = stage.Get<StageLightSetting>()) light->MakeLights(type);
}

}  // namespace velden
