#include "battle/hud/memory_stone_timelines.h"

#include "engine/draw/texture.h"
#include "engine/motion/camera.h"
#include "engine/objects/templates.h"
#include "engine/ui/image.h"
#include "frame/platform/eco_performance_manager.h"
#include "frame/resources/render_textures.h"
#include "models/timeline/phase_controller.h"
#include "models/timeline/timeline_define.h"

namespace velden {
namespace {

void PutOn(GameObject& effect, GameObject& parent) {
  effect.SetParent(&parent);
  effect.transform.SetPosition({});
  effect.transform.rotation = {};
}

}  // namespace

void MemoryStoneBreaking::Init(GameObject& stoneModel, RawImage& image) {
  effectObj = &stoneModel;
  rawImage = &image;
  PhaseController& phase = *Get<PhaseController>();
  phase.Init();
  phase.SetTimelineEvent(TimelineDefine::MemoryStoneMessageEventName,
                         Guard(this, [this] { State = STATE::MESSAGE_PLAY; }));
  phase.SetBinding(0, effectObj);
  PutOn(stoneModel, *MemoryStonePos);
  stoneModel.SetActive(false);

  constexpr int DepthBits = 24;
  auto eco = EcoPerformanceManager::Instance();
  renderingCamera->targetTexture = RenderTextures::CreateRenderTexture("MemoryStoneStart", eco->ScreenResolutionWidth(),
                                                                       eco->ScreenResolutionHeight(), DepthBits,
                                                                       RenderTextures::DefaultTextureOption());
  image.texture = renderingCamera->targetTexture;
  ShowScene(false);
}

void MemoryStoneBreaking::ShowScene(bool isShown) const {
  renderingCamera->gameObject().SetActive(isShown);
  rawImage->gameObject().SetActive(isShown);
}

void MemoryStoneBreaking::Play() {
  ShowScene(true);
  Get<PhaseController>()->Restart();
  State = STATE::PLAY;
}

void MemoryStoneBreaking::Stop() {
  if (std::exchange(State, STATE::WAIT) == STATE::WAIT) return;
  Get<PhaseController>()->ResetTimeline();
  effectObj->SetActive(false);
  ShowScene(false);
}

void MemoryStoneBreaking::Update() {
  if (IsPlaying() && Get<PhaseController>()->HasReachedEnd) State = STATE::END;
}

void MemoryStoneGlow::Init(GameObject& effect) {
  effectObj = &effect;
  Get<PhaseController>()->Init();
  Get<PhaseController>()->SetBinding(0, effectObj);
  Stop();
}

void MemoryStoneGlow::PlayOn(GameObject& parent) {
  PutOn(*effectObj, parent);
  Get<PhaseController>()->Restart();
  _isPlaying = true;
}

// The effect comes back here: the unit's place may go with its wave.
void MemoryStoneGlow::Stop() {
  _isPlaying = false;
  Get<PhaseController>()->ResetTimeline();
  effectObj->SetActive(false);
  PutOn(*effectObj, gameObject());
}

void MemoryStoneGlow::Update() {
  if (Get<PhaseController>()->HasReachedEnd) _isPlaying = false;
}

VELDEN_COMPONENT(MemoryStoneBreaking)
VELDEN_COMPONENT(MemoryStoneGlow)

}  // namespace velden
