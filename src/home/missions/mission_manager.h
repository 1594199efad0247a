// What the mission screen shares with its rows, as long as its scene is shown.
#pragma once
#include "engine/objects/component.h"
#include "engine/values/containers.h"
#include "master/missions/mission_kinds.h"

namespace velden {

class GameMissionManager : public Component {
 public:
  static Ptr<GameMissionManager> Keep();  // the one there is, or a new one

  std::int64_t DailyEndTime = 0;
  std::int64_t WeeklyEndTime = 0;
};

}  // namespace velden
