#include "models/stage_model_create.h"

#include "engine/objects/templates.h"

namespace velden {

String StageModelCreate::GetStageAssetPath(const String& name) {
  return Format("Stage/{0}/Res/{1}", GetStageBaseName(name), name);
}

Ref<ModelHandle> StageModelCreate::CreateModel(const StageModelSetupParameter& setupParam) {
  auto handle = New<ModelHandle>(ModelDefine::StageModelHandleName);
  TemplateFile file = Templates::Find(GetStageAssetPath(setupParam.stageName));
  GameObject* stage = file.root ? Templates::Create(file) : nullptr;
  if (stage) stage->name = setupParam.stageName;
  handle->SetCompleteInfomation(stage);
  return handle;
}

}  // namespace velden
