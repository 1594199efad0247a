#include "models/assembly/stage_model_factory.h"

#include "models/assembly/model_building.h"
#include "models/assembly/stage_settings.h"

namespace velden {

namespace {

String PathOf(const String& stageName) {  // "st_001_001" has the files of "st_001_001_D"
  return Format("Stage/{0}/Res/{1}", String(stageName.view().substr(0, 10)), stageName);
}

Task BuildStage(Ptr<ModelTaskOwner> builder, Ref<ModelHandle> handle,
                StageModelFactory::StageModelSetupParameter setup) {
  auto files = co_await ModelBuilding::LoadFiles(builder, PathOf(setup.stageName), setup.lifeSpan);
  handle->Complete(files->Assemble([&](GameObject& stage) {
    stage.name = setup.stageName;
    StageModelFactory::ApplyFog(stage);
    if (auto* light = stage.Get<StageLightSetting>()) light->MakeLights(setup.modelType);
  }));
}

}  // namespace

Ref<ModelHandle> StageModelFactory::CreateModel(const StageModelSetupParameter& setupParam) {
  auto handle = New<ModelHandle>(ModelNames::StageModelHandleName);
  auto& builder = ModelTaskOwner::Named("StageModelBuilder");
  builder.StartTask(BuildStage(&builder, handle, setupParam));
  return handle;
}

void StageModelFactory::ApplyFog(const GameObject& stage) {
  if (auto* fog = stage.Get<StageFogSetting>()) fog->Apply();
}

}  // namespace velden
