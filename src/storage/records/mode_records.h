// What the raid, the tower and the battle arena keep on the device.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/dictionary.h"
#include "storage/records/date_time_codec.h"

namespace velden {

struct RaidLocalData {
  static constexpr auto SAVE_DATA_NAME = "raidLocal.dat";
  Dictionary<String, std::uint32_t> BestDefeatPointDict;       // by the tower's id
  Dictionary<String, std::uint32_t> BestRankDict;              // by RankingOf: a class's place, the best is the lowest
  Dictionary<String, std::uint32_t> StaminaMagnificationDict;  // by the tower's id: the last choice of a bonus, from 1

  static String RankingOf(const String& towerId);  // it begins anew each month
  static RaidLocalData Load();                     // without a readable and complete file: empty ones
  void Save() const;
};

struct TowerLocalData {
  static constexpr auto SAVE_DATA_NAME = "towerLocal.dat";
  String EnteredTowerId;
  String OpeningSeenTowerId;
  String CurrentGroupId;
  bool HasSeenLoopInfo{};
  bool HasSeenEndRanking{};                // of EnteredTowerId
  std::uint32_t MaxRegularTagNum{};        // as last announced
  std::uint64_t SupportRewardCheckTime{};  // on the server's clock; 0: never
  String ClimberRankingSeenTowerId;

  static TowerLocalData Load();  // without a readable file: nothing has been shown, and the ids are null
  void Save() const;
  void Init();  // for a new tower; doesn't save
};

struct BattleArenaLocalData {
  static constexpr auto SAVE_DATA_NAME = "battleArenaLocal.dat";
  DateTime dateTime;            // when the opening was last shown
  List<String> MissionChecked;  // quests whose missions were shown; there from Load on
  String currentGroupId;        // the tournament that the marks belong to; null: none
  bool isCheckedRanking{};
  bool isCheckedTopRanking{};

  void Load();
  void Save() const;
  bool WasShownToday();  // reads dateTime from the file; true: it lies in the present game day
  bool WasMissionSeen(const String& questNodeId) const;
  void MarkMissionSeen(const String& questNodeId);
  bool IsRankingSeen(const String& groupId) const { return BelongsTo(groupId) && isCheckedRanking; }
  bool IsTopRankingSeen(const String& groupId) const { return BelongsTo(groupId) && isCheckedTopRanking; }
  bool BelongsTo(const String& groupId) const { return !currentGroupId.IsNull() && currentGroupId == groupId; }

  // True: the record has changed, and wants saving.
  bool SetCurrentGroupId(const String& groupId);  // another tournament begins without marks
  bool SetRankingSeen(bool isSeen);
  bool SetTopRankingSeen(bool isSeen);
};

}  // namespace velden
