#include "storage/records/mode_records.h"

#include <utility>

#include "basics/game_day.h"
#include "master/system/constants.h"
#include "storage/local_record.h"

namespace velden {

RaidLocalData RaidLocalData::Load() {
  RaidLocalData stored = *LoadLocal<RaidLocalData>();
  bool isComplete = !stored.BestDefeatPointDict.IsNull() && !stored.BestRankDict.IsNull() &&
                    !stored.StaminaMagnificationDict.IsNull();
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

// Of a record without its list only the date counts.
void BattleArenaLocalData::Load() {
  if (MissionChecked.IsNull()) MissionChecked = List<String>::Empty();
  BattleArenaLocalData stored = *this;
  LoadLocal(stored);
  dateTime = stored.dateTime;
  if (!stored.MissionChecked.IsNull()) *this = stored;
}

void BattleArenaLocalData::Save() const {
  BattleArenaLocalData stored = *this;
  if (stored.MissionChecked.IsNull()) stored.MissionChecked = List<String>::Empty();
  SaveLocal(stored);
}

bool BattleArenaLocalData::WasShownToday() {
  DateTime shown = LoadLocal<BattleArenaLocalData>()->dateTime, now = DateTime::Now();
  if (shown.unixSeconds <= 0) return false;
  dateTime = shown;
  return shown <= now && GameDay::Of(now.unixSeconds).Contains(shown.unixSeconds);
}

bool BattleArenaLocalData::WasMissionSeen(const String& questNodeId) const {
  return !MissionChecked.IsNull() && MissionChecked.Contains(questNodeId);
}

void BattleArenaLocalData::MarkMissionSeen(const String& questNodeId) {
  if (MissionChecked.IsNull()) MissionChecked = List<String>::Empty();
  MissionChecked.Add(questNodeId);
}

bool BattleArenaLocalData::SetCurrentGroupId(const String& groupId) {
  if (BelongsTo(groupId)) return false;
  *this = {.dateTime = dateTime, .MissionChecked = List<String>::Empty(), .currentGroupId = groupId};
  return true;
}

bool BattleArenaLocalData::SetRankingSeen(bool isSeen) { return std::exchange(isCheckedRanking, isSeen) != isSeen; }

bool BattleArenaLocalData::SetTopRankingSeen(bool isSeen) {
  return std::exchange(isCheckedTopRanking, isSeen) != isSeen;
}

}  // namespace velden
