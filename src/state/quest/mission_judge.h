// How a quest asks a battle's counters whether its missions are met.
#pragma once
#include "engine/values/enums.h"

namespace velden {

enum class EnumQuestCategory : std::int32_t;

// BattleMissions implements it.
class MissionJudge {
 public:
  VELDEN_ENUM_IN(VERDICT, OPEN, SUCCESS, FAILURE)
  // `openMissionCount`: how many aren't met yet, including this one. One kind of mission requires all the others.
  virtual VERDICT JudgeMission(EnumQuestCategory category, const String& missionId, int openMissionCount) = 0;

 protected:
  ~MissionJudge() = default;
};

}  // namespace velden
