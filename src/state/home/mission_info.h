// The player's missions, as the game-wide state keeps them.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonGameMissionRecord;
struct CommonGameMissionTerm;

bool IsRewardWaiting(const CommonGameMissionRecord& mission);  // cleared, with its reward still to collect
Ref<CommonGameMissionRecord> CurrentBeginnerMission();         // null before the first and after the last
bool HaveOrdersOpened();                                       // true once the beginner mission that opens them is done

struct GameMissionInfo {  // the daily, the weekly or the regular ones
  List<Ref<CommonGameMissionRecord>> MissionInfoList = List<Ref<CommonGameMissionRecord>>::Empty();

  int ReceivableCount() const;
};

// One term for each tab. An ended term keeps its index, but gives 0 or "" like an index outside the list.
struct LimitedMissionInfo {
  List<Ref<CommonGameMissionTerm>> LimitedMissionInfoList = List<Ref<CommonGameMissionTerm>>::Empty();

  static bool IsStillOpen(std::uint64_t now, std::uint64_t end) { return now <= end; }
  int OpenTermCount() const;
  Ref<CommonGameMissionTerm> TermAt(int idx) const;  // even if it has ended; null: outside the list
  String OpenTermId(int idx) const;
  int IndexOf(const String& termId) const;  // -1: none
  int MissionCountAt(int idx) const;
  int MissionCount() const;  // 0 as soon as one term has ended
  int ReceivableCount() const;
  int ReceivableAt(int idx) const { return CountReceivableBetween(idx, idx); }
  int CountReceivableBetween(int firstIndex, int lastIndex) const;  // both included
};

struct GameMissionZuvePointRecord {
  String Id;
  std::uint32_t ValueNow{};
  std::uint32_t ValueMax{};
  bool IsClear{};
  bool IsReceived{};
  std::uint32_t RewardValue{};  // the bonus it gives, per 10,000
};

struct GameMissionZuvePointInfo {
  String Id;
  std::uint64_t Start{};
  std::uint64_t End{};
  List<Ref<GameMissionZuvePointRecord>> GameMissionListArray = List<Ref<GameMissionZuvePointRecord>>::Empty();
};

}  // namespace velden
