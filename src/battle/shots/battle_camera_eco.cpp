// How the battle's cameras follow the resolution that the player chose, and the eco mode.
#include "battle/shots/battle_camera_rig.h"
#include "battle/staging/battle_scenery.h"
#include "engine/draw/texture.h"
#include "engine/motion/camera.h"
#include "engine/space/post_processing.h"
#include "engine/ui/image.h"
#include "frame/platform/eco_performance_manager.h"
#include "frame/resources/render_textures.h"
#include "models/render/stencil_outline_filter.h"

namespace velden {

void BattleCameraRig::FollowEcoMode() {
  auto eco = EcoPerformanceManager::Instance();
  FitTagViewResolution();
  SetBloom(!EcoPerformanceManager::IsEcoMode(eco->Resolution));  // the last battle may have left it different
  auto follow = [this](ScreenResolution type) { ApplyEcoMode(type); };
  eco->WhenResolutionChanges({.onResolution = Guard(this, follow), .endsWithScene = true});
}

void BattleCameraRig::ApplyEcoMode(ScreenResolution resolutionType) {
  FitTagViewResolution();
  SetScreenEffectsOn(!EcoPerformanceManager::IsEcoMode(resolutionType));
}

void BattleCameraRig::FitTagViewResolution() {
  constexpr int LongestSide = 1440, DepthBits = 24;
  if (!_tagViewCamera) return;
  int side = LongestSide * EcoPerformanceManager::Instance()->ScreenResolutionHeight() /
             EcoPerformanceManager::HeightAt(ScreenResolution::HIGH);
  auto texture = RenderTextures::CreateRenderTexture("CommandSelectChara", side, side, DepthBits,
                                                     RenderTextures::DefaultTextureOptions());
  auto* outlines = _tagViewCamera->Get<StencilOutlineFilter>();  // recreates its own textures in the target's size
  if (outlines) outlines->SetEnabled(false);
  if (auto* camera = _tagViewCamera->Get<Camera>()) camera->targetTexture = texture;
  if (outlines) outlines->SetEnabled(true);
  GameObject* picture = _rig->Find("Canvas/RawImage");
  if (auto* image = picture ? picture->Get<RawImage>() : nullptr) image->texture = texture;
  if (_tagViewTexture) RenderTextures::DestroyRenderTexture(_tagViewTexture);
  _tagViewTexture = std::move(texture);
}

// All battles share the camera's profile.
void BattleCameraRig::SetBloom(bool isEnabled) const {
  if (auto* filters = _mainCamera ? _mainCamera->Get<PostProcessingBehaviour>() : nullptr; filters && filters->profile)
    filters->profile->bloom.enabled = isEnabled;
}

// Asks for the stage each time, because a wave may have changed it.
void BattleCameraRig::SetScreenEffectsOn(bool isEnabled) {
  SetBloom(isEnabled);
  const auto* scenery = BattleScenery::Current();
  if (scenery && scenery->StageModel()) StageDarkness::SetParticlesShown(*scenery->StageModel(), isEnabled);
}

}  // namespace velden
