#include "models/assembly/stage_model_create.h"

#include "models/assembly/model_create_base.h"
#include "models/assembly/stage_settings.h"

namespace velden {

static Task BuildStage(Ptr<ModelCreateController> controller, Ref<ModelHandle> handle,
                       StageModelCreate::StageModelSetupParameter setup) {
  auto files = co_await ModelCreateBase::CreateModelBase(
      controller, StageModelCreate::GetStageAssetPath(setup.stageName), setup.resLifeSpanFlag);
  handle->SetCompleteInformation(files->Assemble([&](GameObject& stage) {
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
  FogSetting(stageModel);
  LightSetting(stageModel, modelType);
}

void StageModelCreate::FogSetting(const GameObject& componentTarget) {
  if (auto* fog = componentTarget.Get<StageFogSetting>()) fog->RenderSetting();
}

void StageModelCreate::LightSetting(const GameObject& componentTarget, STAGE_MODEL_TYPE type) {
  if (auto* light = componentTarget.Get<StageLightSetting>()) light->LightCreate(type);
}

}  // namespace velden
