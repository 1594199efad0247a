// What the quest asks of a battle's mission counters when it judges its missions.
#pragma once
#include "engine/values/enums.h"

namespace velden {

enum class EnumQuestCategory : std::int32_t;

// Formerly with SUCCES, FALUER.
VELDEN_ENUM(BattleMissionController_JUDGE_TYPE, DEFAULT, SUCCESS, FAILURE)  // DEFAULT: not decided yet

// BattleMissionController is one.
class MissionJudge {
 public:
  using JUDGE_TYPE = BattleMissionController_JUDGE_TYPE;
  // `openMissions`: so many are not met yet, with this one. One kind of mission asks for all the others.
  virtual JUDGE_TYPE JudgeMission(EnumQuestCategory category, const String& missionId, int openMissions) = 0;

 protected:
  ~MissionJudge() = default;
};

}  // namespace velden
