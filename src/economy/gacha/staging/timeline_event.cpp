#include "economy/gacha/staging/timeline_event.h"

#include <map>

#include "engine/motion/clip_behaviour.h"
#include "engine/motion/timeline_player.h"

namespace velden {

VELDEN_TIMELINE_CLIP("gachaEvent", GachaTimelineEventPlayableAsset)

namespace {

struct GachaTimelineEvents : Component {  // beside a player
  std::map<const TimelineClip*, GachaTimelineEvent> byClip;
};

class GachaTimelineEventPlayableBehaviour : public ClipBehaviour {
  void Start() override { Call(&GachaTimelineEvent::startAction); }
  void Enter() override {
    if (!std::exchange(_isPlaying, true)) Call(&GachaTimelineEvent::playAction);
  }
  void Frame(double, float) override { Call(&GachaTimelineEvent::prepareAction); }
  // A player leaves all clips when its time goes back, as it does while it is held.
  void Leave() override {
    if (!player().Covers(clip(), player().time)) Pause();
  }
  void Stop() override {
    Pause();
    Call(&GachaTimelineEvent::stopAction);
  }

  void Pause() {
    if (std::exchange(_isPlaying, false)) Call(&GachaTimelineEvent::pauseAction);
  }
  void Call(Action<> GachaTimelineEvent::* callback) const {
    auto* events = player().Get<GachaTimelineEvents>();
    if (!events) return;
    if (Action<> action = events->byClip[&clip()].*callback) action();
  }

  bool _isPlaying = false;
};

}  // namespace

GachaTimelineEvent& GachaTimelineEvent::Of(const TimelinePlayer& player, const TimelineClip& clip) {
  return player.gameObject().GetOrAdd<GachaTimelineEvents>()->byClip[&clip];
}

std::unique_ptr<ClipBehaviour> GachaTimelineEventPlayableAsset::CreateBehaviour() const {
  return std::make_unique<GachaTimelineEventPlayableBehaviour>();
}

}  // namespace velden
