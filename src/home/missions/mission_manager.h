// What the mission screen is told by whoever opens it, and what it shares with its rows. It lies on the object
// "GameMission", which an opener registers with DontDestroyObjectManager for the scene of that name.
#pragma once
#include "engine/objects/component.h"
#include "engine/values/containers.h"
#include "master/missions/mission_kinds.h"

namespace velden {

class GameMissionManager : public Component {
 public:
  static Ptr<GameMissionManager> Keep();  // the one there is, or a new one

  EnumGameMissionType DefaultMissionType = EnumGameMissionType::NONE;  // the tab to open first
  String DefaultLimitedId = "";                                        // and its term

  static void OpenNextOn(const String& limitedId);  // the screen's next visit: that term's missions

  std::int64_t DailyEndTime = 0;
  std::int64_t WeeklyEndTime = 0;
};

}  // namespace velden
