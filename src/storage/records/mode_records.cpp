#include "storage/records/mode_records.h"

#include <utility>

#include "basics/game_day.h"
#include "master/system/constants.h"
#include "storage/local_record.h"

namespace velden {

RaidLocalData RaidLocalData::Load() {
  RaidLocalData stored = *LoadLocal<RaidLocalData>();
  bool isComplete =
      !stored.BestPointsByTower.IsNull() && !stored.BestClassByRanking.IsNull() && !stored.StaminaBonusByTower.IsNull();
  using Dict = Dictionary<String, std::uint32_t>;
  return isComplete ? stored : RaidLocalData{Dict::Empty(), Dict::Empty(), Dict::Empty()};
}

void RaidLocalData::Save() const { SaveLocal(*this); }

String RaidLocalData::RankingOf(const String& towerId) {
  DateTime month{static_cast<std::int64_t>(GameDay::Today().Month().start)};
  return Format("{0}@{1}", towerId, month.ToString("yyyy/M"));
}

TowerLocalData TowerLocalData::Load() { return *LoadLocal<TowerLocalData>(); }

void TowerLocalData::Save() const { SaveLocal(*this); }

void TowerLocalData::Init() {
  *this = {.EnteredTowerId = "",
           .OpeningSeenTowerId = "",
           .CurrentGroupId = "",
           .MaxRegularTagNum = ConstantOf(EnumConfig::TOWER_INITIAL_REGULAR_TAG_NUM),
           .ClimberRankingSeenTowerId = ""};
}

// If a record lacks its list, only its date counts.
void BattleArenaLocalData::Load() {
  if (SeenMissionQuests.IsNull()) SeenMissionQuests = List<String>::Empty();
  BattleArenaLocalData stored = *this;
  LoadLocal(stored);
  openingShownAt = stored.openingShownAt;
  if (!stored.SeenMissionQuests.IsNull()) *this = stored;
}

void BattleArenaLocalData::Save() const {
  BattleArenaLocalData stored = *this;
  if (stored.SeenMissionQuests.IsNull()) stored.SeenMissionQuests = List<String>::Empty();
  SaveLocal(stored);
}

bool BattleArenaLocalData::WasOpeningShownToday() {
  DateTime shown = LoadLocal<BattleArenaLocalData>()->openingShownAt, now = DateTime::Now();
  if (shown.unixSeconds <= 0) return false;
  openingShownAt = shown;
  return shown <= now && GameDay::Of(now.unixSeconds).Contains(shown.unixSeconds);
}

bool BattleArenaLocalData::WasMissionSeen(const String& questNodeId) const {
  return !SeenMissionQuests.IsNull() && SeenMissionQuests.Contains(questNodeId);
}

void BattleArenaLocalData::MarkMissionSeen(const String& questNodeId) {
  if (SeenMissionQuests.IsNull()) SeenMissionQuests = List<String>::Empty();
  SeenMissionQuests.Add(questNodeId);
}

bool BattleArenaLocalData::SetTournament(const String& tournament) {
  if (BelongsTo(tournament)) return false;
  *this = {.openingShownAt = openingShownAt, .SeenMissionQuests = List<String>::Empty(), .tournamentId = tournament};
  return true;
}

bool BattleArenaLocalData::SetRankingSeen(bool isSeen) { return std::exchange(hasSeenRanking, isSeen) != isSeen; }

bool BattleArenaLocalData::SetTopRankingSeen(bool isSeen) { return std::exchange(hasSeenTopRanking, isSeen) != isSeen; }

}  // namespace velden
