#include "home/missions/mission_master.h"

#include "api/mission/missions.h"
#include "basics/game_day.h"
#include "basics/utility.h"
#include "master/missions/campaign_missions.h"
#include "master/missions/missions.h"
#include "state/home/mission_info.h"
#include "state/missions_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

template <class Missions>
MissionMaster MissionMasterIn(const String& id) {
  auto row = Missions::Instance().Find(id);
  if (!row) return {};
  MissionMaster master{.DisplayName = row->DisplayName,
                       .Description = row->Description,
                       .SortNumber = row->SortNumber,
                       .ConditionType = static_cast<EnumGameMissionConditionType>(row->ConditionType),
                       .ConditionId = row->ConditionId};
  if constexpr (requires { row->JumpSceneType; })
    master.JumpSceneType = static_cast<EnumGameMissionJumpSceneType>(row->JumpSceneType);
  if constexpr (requires { row->Trophy; }) master.Trophy = static_cast<EnumGameMissionTrophy>(row->Trophy);
  if constexpr (requires { row->HintMessage; }) master.HintMessage = row->HintMessage;
  if constexpr (requires { row->MasterGameMissionLimitedTermId; }) master.TermId = row->MasterGameMissionLimitedTermId;
  return master;
}

}  // namespace

MissionMaster MissionMasterOf(EnumGameMissionType type, const String& id) {
  using enum EnumGameMissionType;
  if (type == DAILY) return MissionMasterIn<MasterGameMissionDaily>(id);
  if (type == WEEKLY) return MissionMasterIn<MasterGameMissionWeekly>(id);
  if (type == REGULAR) return MissionMasterIn<MasterGameMissionRegular>(id);
  if (type == LIMITED) return MissionMasterIn<MasterGameMissionLimited>(id);
  if (type == BEGINNER) return MissionMasterIn<MasterGameMissionBeginner>(id);
  return {};
}

TermSpan SpanOfTerm(const String& termId) {
  auto row = MasterGameMissionLimitedTerm::Instance().Find(termId);
  if (!row) return {};
  TermSpan span{row->Start, row->End};
  for (auto& term : VeldenManager::state->missions->limitedMissions->LimitedMissionInfoList)
    if (term->Id == termId) span = {std::max(span.start, term->Start), std::min(span.end, term->End)};
  return span;
}

String ShortMissionTitle(const String& name) {
  constexpr int MostCharacters = 20;
  return name.Length() > MostCharacters ? name.Substring(0, MostCharacters - 1) + "…" : name;
}

String MissionTimeLeftText(std::int64_t seconds) {
  if (seconds > SecondsOfADay) return Format("あと{0}日", seconds / SecondsOfADay);
  seconds = std::max<std::int64_t>(seconds, 0);
  return Format("あと{0:00}:{1:00}:{2:00}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

String TermSpanText(std::uint64_t start, std::uint64_t end) {
  DateTime from = Utility::ToDateTime(start), to = Utility::ToDateTime(end);
  bool isSameYear = from.Local().year == to.Local().year;
  return Format("{0} ～ {1} まで", from.ToString(Utility::DateTimeFormat),
                to.ToString(isSameYear ? "MM/dd HH:mm" : Utility::DateTimeFormat));
}

std::int64_t NextDailyReset(std::uint64_t now) { return static_cast<std::int64_t>(GameDay::Of(now).NextDawn()); }

std::int64_t NextWeeklyReset(std::uint64_t now) { return static_cast<std::int64_t>(GameDay::Of(now).Week().end + 1); }

}  // namespace velden
