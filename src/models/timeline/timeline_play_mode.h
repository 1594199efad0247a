// Keeps an effect or sound timeline in step with the motion timeline that carries it.
#pragma once
#include "engine/objects/component.h"

namespace velden {

class TimelinePlayer;

class TimelinePlayMode : public Component {
 public:
  Ptr<TimelinePlayer> copyPlayableDirector;  // the one that is followed

  void Init();  // from the start of the clip that carries this object
  void FollowWithoutDelay(Ptr<TimelinePlayer> trackingDirector);
  void Update() override;

 private:
  Ptr<TimelinePlayer> _playableDirector;
  double delayTime = 0;
  bool _isInit = false;
};

}  // namespace velden
