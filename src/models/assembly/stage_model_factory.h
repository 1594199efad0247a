// Builds the 3D background of a screen.
#pragma once
#include "engine/values/enums.h"
#include "models/assembly/model_handle.h"
#include "storage/assets/life_span.h"

namespace velden {

VELDEN_ENUM(StageModelKind, HOME, BATTLE, GACHA)

struct StageModelFactory_StageModelSetupParameter {
  StageModelKind modelType{};
  String stageName;  // "st_001_001_D"
  std::uint64_t lifeSpan = LifeSpan::UNTIL_FOLDER_CHANGES;
};

struct StageModelFactory {
  using StageModelSetupParameter = StageModelFactory_StageModelSetupParameter;

  // The handle completes in a later frame, with the stage's fog applied and its lights made.
  static Ref<ModelHandle> CreateModel(const StageModelSetupParameter& setupParam);
  static void ApplyFog(const GameObject& stage);
};

}  // namespace velden
