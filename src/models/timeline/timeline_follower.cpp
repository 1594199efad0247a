#include "models/timeline/timeline_follower.h"

#include <algorithm>

#include "engine/motion/timeline_player.h"
#include "engine/objects/log.h"
#include "models/timeline/timeline_phase.h"

namespace velden {

void TimelineFollower::Init() {
  if (!followedTimeline) {
    Log::Debug("followedTimelineをセットしてください");
    return;
  }
  _timelinePlayer = Get<TimelinePlayer>();
  auto* phase = followedTimeline->Get<TimelinePhase>();
  auto bindings = phase ? phase->GetBindingList() : std::nullopt;
  if (!bindings || !_timelinePlayer) return;
  auto own = std::ranges::find_if(*bindings, [this](const Ptr<GameObject>& bound) { return bound == &gameObject(); });
  if (own == bindings->end()) return;

  const TimelineTrack& carrier = followedTimeline->asset()->tracks[own - bindings->begin()];
  if (!carrier.clips.empty()) _delay = followedTimeline->StartOf(carrier.clips.back());
  _timelinePlayer->wrap = followedTimeline->wrap;
  if (followedTimeline->time > _delay) {
    _timelinePlayer->Play();
    _timelinePlayer->time = followedTimeline->time - _delay;
  }
  _isInitialized = true;
}

void TimelineFollower::FollowWithoutDelay(Ptr<TimelinePlayer> leader) {
  if (!leader) {
    Log::Error("trackingDirector is null");
    return;
  }
  followedTimeline = std::move(leader);
  _timelinePlayer = Get<TimelinePlayer>();
  _delay = 0;
  _isInitialized = true;
}

void TimelineFollower::Update() {
  if (_isInitialized && _timelinePlayer && followedTimeline && followedTimeline->time >= _delay)
    _timelinePlayer->time = followedTimeline->time - _delay;
}

}  // namespace velden
