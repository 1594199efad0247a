// Keeps an effect or sound timeline in step with the motion timeline that carries it.
#pragma once
#include "engine/objects/component.h"

namespace velden {

class TimelinePlayer;

class TimelineFollower : public Component {
 public:
  Ptr<TimelinePlayer> followedTimeline;

  void Init();  // from the start of the clip that carries this object
  void FollowWithoutDelay(Ptr<TimelinePlayer> leader);
  void Update() override;

 private:
  Ptr<TimelinePlayer> _timelinePlayer;
  double _delay = 0;
  bool _isInitialized = false;
};

}  // namespace velden
