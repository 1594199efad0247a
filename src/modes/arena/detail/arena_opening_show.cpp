#include "modes/arena/detail/arena_opening_show.h"

#include "engine/objects/templates.h"
#include "frame/screens/ui_utility.h"

namespace velden {

VELDEN_COMPONENT(ArenaOpeningShow, "BattleArenaOpeningController")

Task ArenaOpeningShow::Play() {
  _spriteTimeline->Play();
  _soundTimeline->Play();
  bool isStartHeard = false;
  while (_spriteTimeline->time < _spriteTimeline->Duration()) {
    if (_spriteTimeline->time >= StartSoundAt && !std::exchange(isStartHeard, true)) UiUtility::PlayQuestStartSe();
    co_await NextFrame();
  }
}

void ArenaOpeningShow::Hide() {
  _spriteTimeline->Stop();
  _soundTimeline->Stop();
  _canvasGroup->alpha = 0;
}

}  // namespace velden
