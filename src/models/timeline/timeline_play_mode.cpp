#include "models/timeline/timeline_play_mode.h"

#include <algorithm>

#include "engine/motion/timeline_player.h"
#include "engine/objects/log.h"
#include "models/timeline/phase_controller.h"

namespace velden {

void TimelinePlayMode::Init() {
  if (!copyPlayableDirector) {
    Log::Debug("CopyPlayableをセットしてください");
    return;
  }
  _playableDirector = Get<TimelinePlayer>();
  auto* phase = copyPlayableDirector->Get<PhaseController>();
  auto bindings = phase ? phase->GetBindingList() : std::nullopt;
  if (!bindings || !_playableDirector) return;
  auto own = std::ranges::find_if(*bindings, [this](const Ptr<GameObject>& bound) { return bound == &gameObject(); });
  if (own == bindings->end()) return;

  const TimelineTrack& carrier = copyPlayableDirector->asset()->tracks[own - bindings->begin()];
  if (!carrier.clips.empty()) delayTime = copyPlayableDirector->StartOf(carrier.clips.back());
  _playableDirector->wrap = copyPlayableDirector->wrap;
  if (copyPlayableDirector->time > delayTime) {
    _playableDirector->Play();
    _playableDirector->time = copyPlayableDirector->time - delayTime;
  }
  _isInit = true;
}

void TimelinePlayMode::FollowWithoutDelay(Ptr<TimelinePlayer> trackingDirector) {
  if (!trackingDirector) {
    Log::Error("trackingDirector is null");
    return;
  }
  copyPlayableDirector = std::move(trackingDirector);
  _playableDirector = Get<TimelinePlayer>();
  delayTime = 0;
  _isInit = true;
}

void TimelinePlayMode::Update() {
  if (_isInit && _playableDirector && copyPlayableDirector && copyPlayableDirector->time >= delayTime)
    _playableDirector->time = copyPlayableDirector->time - delayTime;
}

}  // namespace velden
