#include "state/home/mission_info.h"

#include "api/mission/missions.h"
#include "api/user/resource.h"
#include "basics/utility.h"
#include "master/missions/missions.h"
#include "state/missions_state.h"
#include "state/velden_manager.h"

namespace velden {

namespace {

int CountReceivable(const Sequence<Ref<CommonGameMissionRecord>>& missions) {
  return static_cast<int>(
      std::count_if(missions.data(), missions.dataEnd(), [](auto& mission) { return IsRewardWaiting(*mission); }));
}

Ref<CommonGameMissionTerm> OpenTermAt(const LimitedMissionInfo& info, int idx, std::uint64_t now) {
  auto term = info.TermAt(idx);
  return term && LimitedMissionInfo::IsStillOpen(now, term->End) ? term : nullptr;
}

}  // namespace

bool IsRewardWaiting(const CommonGameMissionRecord& mission) { return mission.IsClear && !mission.IsReceived; }

Ref<CommonGameMissionRecord> CurrentBeginnerMission() {
  auto& open = VeldenManager::state->missions->summary->OpenBeginnerMissionsArray;
  return open.IsNullOrEmpty() ? nullptr : open[0];
}

bool HaveOrdersOpened() {
  auto current = CurrentBeginnerMission();
  if (!current) return true;
  auto& missions = MasterGameMissionBeginner::Instance();
  auto row = missions.Find(current->Id), opener = missions.Find(missions.BeginnerMissionIdOrderOpen);
  return row && opener && opener->SortNumber < row->SortNumber;
}

int GameMissionInfo::ReceivableCount() const { return CountReceivable(MissionInfoList); }

int LimitedMissionInfo::OpenTermCount() const {
  std::uint64_t now = Utility::GetServerTimeNow();
  int count = 0;
  for (auto& term : LimitedMissionInfoList)
    if (IsStillOpen(now, term->End)) ++count;
  return count;
}

Ref<CommonGameMissionTerm> LimitedMissionInfo::TermAt(int idx) const {
  return idx >= 0 && idx < LimitedMissionInfoList.Count() ? LimitedMissionInfoList[idx] : nullptr;
}

String LimitedMissionInfo::OpenTermId(int idx) const {
  auto term = OpenTermAt(*this, idx, Utility::GetServerTimeNow());
  return term ? term->Id : "";
}

int LimitedMissionInfo::IndexOf(const String& termId) const {
  return LimitedMissionInfoList.FindIndex([&](auto& term) { return term->Id == termId; });
}

int LimitedMissionInfo::MissionCountAt(int idx) const {
  auto term = OpenTermAt(*this, idx, Utility::GetServerTimeNow());
  return term ? term->GameMissionListArray.Count() : 0;
}

int LimitedMissionInfo::MissionCount() const {
  if (OpenTermCount() < LimitedMissionInfoList.Count()) return 0;
  int count = 0;
  for (auto& term : LimitedMissionInfoList) count += term->GameMissionListArray.Count();
  return count;
}

int LimitedMissionInfo::ReceivableCount() const {
  return CountReceivableBetween(0, LimitedMissionInfoList.Count() - 1);
}

int LimitedMissionInfo::CountReceivableBetween(int firstIndex, int lastIndex) const {
  if (firstIndex < 0) return 0;
  std::uint64_t now = Utility::GetServerTimeNow();
  int count = 0;
  for (int idx = firstIndex; idx <= lastIndex && idx < LimitedMissionInfoList.Count(); ++idx)
    if (auto term = OpenTermAt(*this, idx, now)) count += CountReceivable(term->GameMissionListArray);
  return count;
}

}  // namespace velden
