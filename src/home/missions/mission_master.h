// What the tables say about a mission of any type, and texts made from it.
#pragma once
#include "engine/values/string.h"
#include "master/missions/mission_kinds.h"

namespace velden {

struct MissionMaster {  // fields without a row or a column in the type's table are empty
  String DisplayName = "", Description = "", HintMessage = "";
  std::uint32_t SortNumber{};
  EnumGameMissionConditionType ConditionType{};
  String ConditionId = "";
  EnumGameMissionJumpSceneType JumpSceneType{};
  EnumGameMissionTrophy Trophy{};
  String TermId = "";
};
MissionMaster MissionMasterOf(EnumGameMissionType type, const String& id);

struct TermSpan {
  std::uint64_t start = 0, end = 0;
};
// The dates in a limited term's row. If the servers open it later or close it sooner, their dates count.
TermSpan SpanOfTerm(const String& termId);

String ShortMissionTitle(const String& name);  // more than 20 characters become 19 and "…"
String MissionTimeLeftText(std::int64_t seconds);
String TermSpanText(std::uint64_t start, std::uint64_t end);

// The next five o'clock on the device's clock, and the next on a Monday. All are Unix seconds.
std::int64_t NextDailyReset(std::uint64_t now);
std::int64_t NextWeeklyReset(std::uint64_t now);

}  // namespace velden
