// A clip in a timeline that calls the presentation back:
//
//   {"name": "skip1", "start": 0, "duration": 2, "gachaEvent": {}}
//
//   GachaTimelineEvent::Of(player, clip).prepareAction = [this] { ... };
#pragma once
#include "engine/motion/timeline.h"
#include "engine/values/callback.h"

namespace velden {

class TimelinePlayer;

// All callbacks are optional, and may be replaced while the timeline plays. They may set the timeline's time.
struct GachaTimelineEvent {
  Action<> startAction, stopAction;  // when the whole timeline starts and stops
  Action<> playAction, pauseAction;  // when the clip begins and ends; not when the time is set back within it
  Action<> prepareAction;            // in each frame of the clip

  // Timelines are shared and never change, so the player keeps the event. It stays when the player stops.
  static GachaTimelineEvent& Of(const TimelinePlayer& player, const TimelineClip& clip);
};

struct GachaTimelineEventPlayableAsset : ClipAsset {
  std::unique_ptr<ClipBehaviour> CreateBehaviour() const override;
};

}  // namespace velden
