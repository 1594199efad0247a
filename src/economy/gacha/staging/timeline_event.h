// A clip that calls the presentation back from inside its timelines:
//
//   {"name": "skip1", "start": 0, "duration": 2, "gachaEvent": {}}
//
//   GachaTimelineEvent::Of(player, clip).prepareAction = [this] { ... };
#pragma once
#include "engine/motion/timeline.h"
#include "engine/values/callback.h"

namespace velden {

class TimelinePlayer;

// Each may be absent, and may be replaced while the timeline plays. A callback may set the timeline's time.
struct GachaTimelineEvent {
  Action<> startAction, stopAction;  // of the whole timeline
  Action<> playAction, pauseAction;  // the clip is entered and left; setting the time back inside it is neither
  Action<> prepareAction;            // in each frame of the clip

  // Timelines are shared and never change, so the event lies with the player. It outlasts the player's stops.
  static GachaTimelineEvent& Of(const TimelinePlayer& player, const TimelineClip& clip);
};

struct GachaTimelineEventPlayableAsset : ClipAsset {
  std::unique_ptr<ClipBehaviour> CreateBehaviour() const override;
};

}  // namespace velden
