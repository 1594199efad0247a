// What the raid, the tower and the battle arena keep on the device.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/dictionary.h"
#include "storage/records/date_time_codec.h"

namespace velden {

struct RaidLocalData {
  static constexpr auto SAVE_DATA_NAME = "raidLocal.dat";
  Dictionary<String, std::uint32_t> BestPointsByTower;    // by the tower's id
  Dictionary<String, std::uint32_t> BestClassByRanking;   // by RankingOf: the best class so far; 0 is the highest
  Dictionary<String, std::uint32_t> StaminaBonusByTower;  // by the tower's id: the last choice of a bonus, from 1

  static String RankingOf(const String& towerId);  // a new one each month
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
  DateTime openingShownAt;
  List<String> SeenMissionQuests;  // quests whose missions were shown; never null after Load
  String tournamentId;             // the tournament that the marks belong to; null: none
  bool hasSeenRanking{};
  bool hasSeenTopRanking{};

  void Load();
  void Save() const;
  bool WasOpeningShownToday();  // reads openingShownAt from the file; true: it is in the present game day
  bool WasMissionSeen(const String& questNodeId) const;
  void MarkMissionSeen(const String& questNodeId);
  bool IsRankingSeen(const String& tournament) const { return BelongsTo(tournament) && hasSeenRanking; }
  bool IsTopRankingSeen(const String& tournament) const { return BelongsTo(tournament) && hasSeenTopRanking; }
  bool BelongsTo(const String& tournament) const { return !tournamentId.IsNull() && tournamentId == tournament; }

  // True: the record has changed and must be saved.
  bool SetTournament(const String& tournament);  // another tournament begins without marks
  bool SetRankingSeen(bool isSeen);
  bool SetTopRankingSeen(bool isSeen);
};

}  // namespace velden
