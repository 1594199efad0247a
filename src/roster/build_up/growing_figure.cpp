#include "roster/build_up/growing_figure.h"

#include "engine/objects/log.h"
#include "engine/objects/templates.h"
#include "frame/sprites/render_atlas.h"
#include "models/timeline/timeline_phase.h"
#include "sound/audio.h"

namespace velden {

VELDEN_COMPONENT(GrowingFigure, "UIBuildupSpriteBaseController")

void GrowingFigure::Play(const Ref<Sprite>& sprite, LevelUpMotion motion) {
  _renderAtlas->SetSprite(sprite);
  if (motion == LevelUpMotion::SHAKE)
    if (GameObject* second = _renderAtlas->gameObject().Find("monAd")) second->Get<RenderAtlas>()->SetSprite(sprite);

  GameObject* timeline = gameObject().Find("SpriteTimeline");
  if (!timeline) return Log::Error(gameObject().name + " has no SpriteTimeline");
  _phase = timeline->GetOrAdd<TimelinePhase>();
  for (TimelinePhase* phase : {_phase.get(), _phaseControllerSound.get()}) {
    phase->Init();
    phase->EndWithTimeline();
    phase->Restart();
    phase->SetUnscaledTime(true);
  }
}

bool GrowingFigure::IsOver() const { return !_phase || _phase->HasReachedEnd; }

void GrowingFigure::Close() {
  if (auto* voices = _phaseControllerSound->Get<StreamPlayer>()) voices->StopAll();
  if (_phase) _phase->StopAtBeginning();
  _phaseControllerSound->StopAtBeginning();
  gameObject().Destroy();
}

}  // namespace velden
