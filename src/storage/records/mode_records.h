// What the raid, the tower and the battle arena keep on the device.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/dictionary.h"
#include "storage/records/date_time_codec.h"

namespace velden {

struct RaidLocalData {
  static constexpr auto SAVE_DATA_NAME = "raidLocal.dat";
  Dictionary<String, std::uint32_t> BestDefeatPointDict;
  Dictionary<String, std::uint32_t> BestRankDict;
  Dictionary<String, std::uint32_t> StaminaMagnificationDict;
};

struct TowerLocalData {
  static constexpr auto SAVE_DATA_NAME = "towerLocal.dat";
  String TowerTalkScriptId;
  String ToworDemoId;
  String CurrentGroupId;
  bool IsDispTowerloopInfo{};
  bool IsCheckedEndRanking{};
  std::uint32_t MaxRegularTagNum{};
  std::uint64_t SupportRewardCheckTime{};
  String TopClimberRankModalId;
};

struct BattleArenaLocalData {
  static constexpr auto SAVE_DATA_NAME = "battleArenaLocal.dat";
  DateTime dateTime;
  List<String> MissionChecked;
  String currentGroupId;
  bool isCheckedRanking{};
  bool isCheckedTopRanking{};
};

}  // namespace velden
