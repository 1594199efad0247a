#include "battle/hud/memory_stone_timelines.h"

#include "engine/draw/texture.h"
#include "engine/motion/camera.h"
#include "engine/objects/templates.h"
#include "engine/ui/image.h"
#include "frame/platform/eco_performance_manager.h"
#include "frame/resources/render_textures.h"
#include "models/character/bones.h"
#include "models/timeline/timeline_define.h"
#include "models/timeline/timeline_phase.h"

namespace velden {

void MemoryStoneBreaking::Init(GameObject& stoneModel, RawImage& image) {
  _stoneModel = &stoneModel;
  _image = &image;
  TimelinePhase& phase = *Get<TimelinePhase>();
  phase.Init();
  phase.CallAtEvent(TimelineDefine::MemoryStoneMessageEventName,
                    Guard(this, [this] { State = STATE::PLAY_BEHIND_MESSAGE; }));
  phase.SetBinding(0, _stoneModel);
  PutAtOriginOf(_memoryStonePos.get(), stoneModel);
  stoneModel.SetActive(false);

  constexpr int DepthBits = 24;
  auto eco = EcoPerformanceManager::Instance();
  _renderingCamera->targetTexture = RenderTextures::CreateRenderTexture(
      "MemoryStoneStart", eco->ScreenResolutionWidth(), eco->ScreenResolutionHeight(), DepthBits,
      RenderTextures::DefaultTextureOptions());
  image.texture = _renderingCamera->targetTexture;
  SetSceneShown(false);
}

void MemoryStoneBreaking::SetSceneShown(bool isShown) const {
  _renderingCamera->gameObject().SetActive(isShown);
  _image->gameObject().SetActive(isShown);
}

void MemoryStoneBreaking::Play() {
  SetSceneShown(true);
  Get<TimelinePhase>()->Restart();
  State = STATE::PLAY;
}

void MemoryStoneBreaking::Stop() {
  if (std::exchange(State, STATE::WAIT) == STATE::WAIT) return;
  Get<TimelinePhase>()->StopAtBeginning();
  _stoneModel->SetActive(false);
  SetSceneShown(false);
}

void MemoryStoneBreaking::Update() {
  if (IsPlaying() && Get<TimelinePhase>()->HasReachedEnd) State = STATE::END;
}

void MemoryStoneGlow::Init(GameObject& effect) {
  _effect = &effect;
  Get<TimelinePhase>()->Init();
  Get<TimelinePhase>()->SetBinding(0, _effect);
  Stop();
}

void MemoryStoneGlow::PlayOn(GameObject& parent) {
  PutAtOriginOf(&parent, *_effect);
  Get<TimelinePhase>()->Restart();
  _isPlaying = true;
}

// Moves the effect back here, because the unit's place may disappear with its wave.
void MemoryStoneGlow::Stop() {
  _isPlaying = false;
  Get<TimelinePhase>()->StopAtBeginning();
  _effect->SetActive(false);
  PutAtOriginOf(&gameObject(), *_effect);
}

void MemoryStoneGlow::Update() {
  if (Get<TimelinePhase>()->HasReachedEnd) _isPlaying = false;
}

VELDEN_COMPONENT(MemoryStoneBreaking)
VELDEN_COMPONENT(MemoryStoneGlow)

}  // namespace velden
