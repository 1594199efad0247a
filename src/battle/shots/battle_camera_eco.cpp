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
  SetBloom(!EcoPerformanceManager::IsEcoMode(eco->Resolution));  // as the last battle's mode has left it
  auto follow = [this](Common::Define::ScreenResolution type) { ApplyEcoMode(type); };
  eco->WhenResolutionChanges({.onResolution = Guard(this, follow), .endsWithScene = true});
}

void BattleCameraRig::ApplyEcoMode(Common::Define::ScreenResolution resolutionType) {
  FitTagViewResolution();
  ShowScreenEffects(!EcoPerformanceManager::IsEcoMode(resolutionType));
}

void BattleCameraRig::FitTagViewResolution() {
  constexpr int HighestSide = 1440, DepthBits = 24;
  if (!tagViewCam) return;
  int side = HighestSide * EcoPerformanceManager::Instance()->ScreenResolutionHeight() /
             EcoPerformanceManager::HeightAt(Common::Define::ScreenResolution::HIGH);
  auto texture = RenderTextures::CreateRenderTexture("CommandSelectChara", side, side, DepthBits,
                                                     RenderTextures::DefaultTextureOption());
  auto* outlines = tagViewCam->Get<StencilOutlineFilter>();  // it makes its own textures anew, in the target's size
  if (outlines) outlines->SetEnabled(false);
  if (auto* camera = tagViewCam->Get<Camera>()) camera->targetTexture = texture;
  if (outlines) outlines->SetEnabled(true);
  GameObject* picture = _rig->Find("Canvas/RawImage");
  if (auto* image = picture ? picture->Get<RawImage>() : nullptr) image->texture = texture;
  if (tagViewTexture) RenderTextures::DestroyRenderTexture(tagViewTexture);
  tagViewTexture = std::move(texture);
}

// All battles share the profile.
void BattleCameraRig::SetBloom(bool isEnabled) const {
  if (auto* filters = mainCam ? mainCam->Get<PostProcessingBehaviour>() : nullptr; filters && filters->profile)
    filters->profile->bloom.enabled = isEnabled;
}

// The stage is asked each time, for a wave may have brought another.
void BattleCameraRig::ShowScreenEffects(bool isEnabled) {
  SetBloom(isEnabled);
  const auto* scenery = BattleScenery::Current();
  if (scenery && scenery->StageObj()) StageDarkness::ShowParticles(*scenery->StageObj(), isEnabled);
}

}  // namespace velden
