#include "roster/build_up/buildup_sprite.h"

#include "engine/objects/log.h"
#include "engine/objects/templates.h"
#include "frame/sprites/render_atlas.h"
#include "models/timeline/phase_controller.h"
#include "sound/audio.h"

namespace velden {

VELDEN_COMPONENT(UIBuildupSpriteBaseController)

void UIBuildupSpriteBaseController::SetType(BuildupBreedType type, BuildupLevelUpType levelUpType) {
  _type = type;
  _levelUpType = levelUpType;
}

void UIBuildupSpriteBaseController::SetSprite(const Ref<Sprite>& sprite) {
  _renderAtlas->SetSprite(sprite);
  SetSpriteFromType(sprite);
}

void UIBuildupSpriteBaseController::SetSpriteFromType(const Ref<Sprite>& sprite) {
  if (_type != BuildupBreedType::LEVELUP || _levelUpType != BuildupLevelUpType::SHAKE) return;
  GameObject* second = _renderAtlas->gameObject().Find("monAd");
  if (auto* atlas = second ? second->Get<RenderAtlas>() : nullptr) atlas->SetSprite(sprite);
}

void UIBuildupSpriteBaseController::Init() {
  GameObject* timeline = gameObject().Find("SpriteTimeline");
  if (!timeline) return Log::Error(gameObject().name + " has no SpriteTimeline");
  _phaseController = timeline->GetOrAdd<PhaseController>();
  for (PhaseController* phase : {_phaseController.get(), _phaseControllerSound.get()}) {
    phase->Init();
    phase->ResetEndTime();
    phase->Restart();
    phase->SetTimeUpdateMode(true);
  }
}

bool UIBuildupSpriteBaseController::IsOver() const { return !_phaseController || _phaseController->IsNextPhase; }

void UIBuildupSpriteBaseController::Close() {
  if (auto* voices = _phaseControllerSound->Get<AudioStreamRequest>()) voices->AllAudioStop();
  if (_phaseController) _phaseController->ResetTimeline();
  _phaseControllerSound->ResetTimeline();
  gameObject().Destroy();
}

}  // namespace velden
