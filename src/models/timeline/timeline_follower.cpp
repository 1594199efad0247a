#include "models/timeline/timeline_follower.h"

#include <algorithm>

#include "engine/motion/timeline_player.h"
#include "engine/objects/log.h"
#include "models/timeline/phase_controller.h"

namespace velden {

void TimelineFollower::Init() {
  if (!followedTimeline) {
    Log::Debug("followedTimelineをセットしてください");
    return;
  }
  _timelinePlayer = Get<TimelinePlayer>();
  auto* phase = followedTimeline->Get<PhaseController>();
  auto bindings = phase ? phase->GetBindingList() : std::nullopt;
  if (!bindings || !_timelinePlayer) return;
  auto own = std::ranges::find_if(*bindings, [this](const Ptr<GameObject>& bound) { return bound == &gameObject(); });
  if (own == bindings->end()) return;

  const TimelineTrack& carrier = followedTimeline->asset()->tracks[own - bindings->begin()];
  if (!carrier.clips.empty()) delayTime = followedTimeline->StartOf(carrier.clips.back());
  _timelinePlayer->wrap = followedTimeline->wrap;
  if (followedTimeline->time > delayTime) {
    _timelinePlayer->Play();
    _timelinePlayer->time = followedTimeline->time - delayTime;
  }
  _isInit = true;
}

void TimelineFollower::FollowWithoutDelay(Ptr<TimelinePlayer> leader) {
  if (!leader) {
    Log::Error("trackingDirector is null");
    return;
  }
  followedTimeline = std::move(leader);
  _timelinePlayer = Get<TimelinePlayer>();
  delayTime = 0;
  _isInit = true;
}

void TimelineFollower::Update() {
  if (_isInit && _timelinePlayer && followedTimeline && followedTimeline->time >= delayTime)
    _timelinePlayer->time = followedTimeline->time - delayTime;
}

}  // namespace velden
