// The player's missions, as the game-wide state keeps them.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonGameMissionRecord;
struct CommonGameMissionTerm;

struct GameMissionInfo {  // the daily, the weekly or the regular ones
  List<Ref<CommonGameMissionRecord>> MissionInfoList = List<Ref<CommonGameMissionRecord>>::Empty();
};

struct LimitedMissionInfo {  // a term for each tab
  List<Ref<CommonGameMissionTerm>> LimitedMissionInfoList = List<Ref<CommonGameMissionTerm>>::Empty();
};

struct GameMissionZuvePointRecord {
  String Id;
  std::uint32_t ValueNow{};
  std::uint32_t ValueMax{};
  bool IsClear{};
  bool IsReceive{};
  std::uint32_t RewardValue{};  // the bonus it gives, per 10,000
};

struct GameMissionZuvePointInfo {
  String Id;
  std::uint64_t Start{};
  std::uint64_t End{};
  List<Ref<GameMissionZuvePointRecord>> GameMissionListArray = List<Ref<GameMissionZuvePointRecord>>::Empty();
};

}  // namespace velden
