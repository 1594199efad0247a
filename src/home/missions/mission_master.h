// What the tables say of a mission of any type, and the texts made of that.
#pragma once
#include "engine/values/string.h"
#include "master/missions/mission_kinds.h"

namespace velden {

struct MissionMaster {  // without a row, or a column in its type's table, a field stays empty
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
// The dates of a limited term's row. Where the servers open it later or close it sooner, theirs hold.
TermSpan SpanOfTerm(const String& termId);

String ShortMissionTitle(const String& name);  // more than 20 characters become 19 and "…"
String MissionTimeLeftText(std::int64_t seconds);
String TermSpanText(std::uint64_t start, std::uint64_t end);

// The next five o'clock on the device's clock, and the next on a Monday. All are Unix seconds.
std::int64_t NextDailyReset(std::uint64_t now);
std::int64_t NextWeeklyReset(std::uint64_t now);

}  // namespace velden
