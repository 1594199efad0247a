// Builds the 3D background of a screen.
#pragma once
#include "engine/values/enums.h"
#include "models/assembly/model_handle.h"

namespace velden {

VELDEN_ENUM(StageModelCreate_STAGE_MODEL_TYPE, HOME, BATTLE, GACHA)

struct StageModelCreate_StageModelSetupParameter {
  StageModelCreate_STAGE_MODEL_TYPE modelType{};
  String stageName;  // "st_001_001_D"
  std::uint64_t lifeSpan = 1;
};

struct StageModelCreate {
  using STAGE_MODEL_TYPE = StageModelCreate_STAGE_MODEL_TYPE;
  using StageModelSetupParameter = StageModelCreate_StageModelSetupParameter;

  // The handle completes in a later frame, with the stage's fog applied and its lights made.
  static Ref<ModelHandle> CreateModel(const StageModelSetupParameter& setupParam);
  static void ApplyFog(const GameObject& stage);
};

}  // namespace velden
