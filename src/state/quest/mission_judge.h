// What the quest asks of a battle's mission counters when it judges its missions.
#pragma once
#include "engine/values/enums.h"

namespace velden {

enum class EnumQuestCategory : std::int32_t;

// BattleMissions is one.
class MissionJudge {
 public:
  VELDEN_ENUM_IN(VERDICT, OPEN, SUCCESS, FAILURE)
  // `openMissionCount`: so many are not met yet, with this one. One kind of mission asks for all the others.
  virtual VERDICT JudgeMission(EnumQuestCategory category, const String& missionId, int openMissionCount) = 0;

 protected:
  ~MissionJudge() = default;
};

}  // namespace velden
