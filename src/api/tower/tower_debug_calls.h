// The servers' debug calls for the tower and its raids. The client sends none of them.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct InputTowerDebugAddDummyUsersToGroup {
  static constexpr auto Endpoint = "tower/debug/add_dummy_users_to_group";
  String MasterTowerId;
  std::uint32_t Number{};
  std::uint32_t Floor{};
  std::uint32_t Progress{};
};
struct OutputTowerDebugAddDummyUsersToGroup {};

struct InputTowerDebugAddTopClimber {
  static constexpr auto Endpoint = "tower/debug/add_top_climber";
  String MasterTowerId;
  std::uint32_t Number{};
};
struct OutputTowerDebugAddTopClimber {};

struct InputTowerDebugChangeTowerBlessActiveTime {
  static constexpr auto Endpoint = "tower/debug/change_tower_bless_active_time";
  String MasterTowerId;
  std::uint64_t ChangeTime{};
};
struct OutputTowerDebugChangeTowerBlessActiveTime {};

struct InputTowerDebugDefeatRankingAddUser {
  static constexpr auto Endpoint = "tower/debug/defeat_ranking_add_user";
  String MasterTowerId;
  std::uint32_t Number{};
  bool IsRandomScore{};
  std::uint32_t Score{};
};
struct OutputTowerDebugDefeatRankingAddUser {};

struct InputTowerDebugDefeatRankingDelete {
  static constexpr auto Endpoint = "tower/debug/defeat_ranking_delete";
  String MasterTowerId;
};
struct OutputTowerDebugDefeatRankingDelete {
  bool Remain{};
};

struct InputTowerDebugDefeatRankingRank {
  static constexpr auto Endpoint = "tower/debug/defeat_ranking_rank";
  String MasterTowerId;
  std::uint32_t Rank{};
};
struct OutputTowerDebugDefeatRankingRank {};

struct InputTowerDebugDefeatRankingScore {
  static constexpr auto Endpoint = "tower/debug/defeat_ranking_score";
  String MasterTowerId;
  std::uint32_t Score{};
};
struct OutputTowerDebugDefeatRankingScore {};

struct InputTowerDebugDefeatRankingShow {
  static constexpr auto Endpoint = "tower/debug/defeat_ranking_show";
  String MasterTowerId;
};
struct CommonDebugDefeatRank {
  String UserId;
  std::uint32_t Score{};
  std::uint32_t Rank{};
  std::uint32_t RankPercentage{};
  String RankName;
};
struct OutputTowerDebugDefeatRankingShow {
  Array<Ref<CommonDebugDefeatRank>> RankingListArray;
};

struct InputTowerDebugDeleteRentalParty {
  static constexpr auto Endpoint = "tower/debug/delete_rental_party";
  String MasterTowerId;
};
struct OutputTowerDebugDeleteRentalParty {};

struct InputTowerDebugDeleteTopClimber {
  static constexpr auto Endpoint = "tower/debug/delete_top_climber";
  String MasterTowerId;
};
struct OutputTowerDebugDeleteTopClimber {};

struct InputTowerDebugEncounterBless {
  static constexpr auto Endpoint = "tower/debug/encounter_bless";
  String MasterTowerId;
};
struct OutputTowerDebugEncounterBless {};

struct InputTowerDebugEncounterFriend {
  static constexpr auto Endpoint = "tower/debug/encounter_friend";
  String MasterTowerId;
};
struct OutputTowerDebugEncounterFriend {};

struct InputTowerDebugEncounterRaidBoss {
  static constexpr auto Endpoint = "tower/debug/encounter_raid_boss";
  String MasterTowerId;
};
struct OutputTowerDebugEncounterRaidBoss {};

struct InputTowerDebugEncounterTreasure {
  static constexpr auto Endpoint = "tower/debug/encounter_treasure";
  String MasterTowerId;
};
struct OutputTowerDebugEncounterTreasure {};

// It has no wire form here.
struct InputTowerDebugEventLotterySimulator {
  static constexpr auto Endpoint = "tower/debug/event_lottery_simulator";
  String MasterTowerId;
  std::uint32_t LotteryCount{};
  String GameId;
};
struct CommonDebugDrawCount {
  String Id;
  std::uint32_t LotteryCount{};
};
struct CommonDebugEventDraws {
  String EventType;
  std::uint32_t LotteryCount{};
  Array<Ref<CommonDebugDrawCount>> LotteryArray;
};
struct OutputTowerDebugEventLotterySimulator {
  Array<Ref<CommonDebugEventDraws>> EventListArray;
};

struct InputTowerDebugFloorSet {
  static constexpr auto Endpoint = "tower/debug/floor_set";
  String MasterTowerId;
  std::uint32_t Floor{};
  std::uint32_t Progress{};
};
struct OutputTowerDebugFloorSet {};

struct InputTowerDebugRentedPartyNum {
  static constexpr auto Endpoint = "tower/debug/rented_party_num";
  String MasterTowerId;
  std::uint32_t Count{};
};
struct OutputTowerDebugRentedPartyNum {};

struct InputTowerDebugSetRentalParty {
  static constexpr auto Endpoint = "tower/debug/set_rental_party";
  String MasterTowerId;
  std::uint32_t PartyCount{};
};
struct OutputTowerDebugSetRentalParty {};

struct InputTowerDebugShowProgress {
  static constexpr auto Endpoint = "tower/debug/show_progress";
  String MasterTowerId;
};
struct OutputTowerDebugShowProgress {
  std::uint32_t ProgressPerStepBase{};
  std::uint32_t ProgressSpecialEffect{};
};

struct InputTowerDebugStaminaSet {
  static constexpr auto Endpoint = "tower/debug/stamina_set";
  String MasterTowerId;
  std::uint32_t SetValue{};
};
struct OutputTowerDebugStaminaSet {
  std::uint32_t Stamina{};
  std::uint32_t StaminaMax{};
  std::uint64_t StaminaLastRecoverTime{};
};

struct InputTowerDebugTowerRankingDelete {
  static constexpr auto Endpoint = "tower/debug/tower_ranking_delete";
  String MasterTowerId;
};
struct OutputTowerDebugTowerRankingDelete {};

struct InputTowerDebugTowerRankingShow {
  static constexpr auto Endpoint = "tower/debug/tower_ranking_show";
  String MasterTowerId;
};
struct CommonDebugTowerRank {
  String UserId;
  std::uint32_t Rank{};
  std::uint32_t Floor{};
  std::uint32_t Progress{};
};
struct OutputTowerDebugTowerRankingShow {
  Array<Ref<CommonDebugTowerRank>> RankingListArray;
};

struct InputRaidDebugCreateRaidBoss {
  static constexpr auto Endpoint = "raid/debug/create_raid_boss";
  String MasterTowerId;
  bool IsRandom{};
  String GuardianDragonId;
  std::uint32_t Level{};
};
struct OutputRaidDebugCreateRaidBoss {};

struct InputRaidDebugCreateSoloRaidBoss {
  static constexpr auto Endpoint = "raid/debug/create_solo_raid_boss";
  String MasterTowerId;
};
struct OutputRaidDebugCreateSoloRaidBoss {};

struct InputRaidDebugClearReceptionTime {
  static constexpr auto Endpoint = "raid/debug/clear_reception_time";
  String MasterTowerId;
};
struct OutputRaidDebugClearReceptionTime {};

struct InputRaidDebugSetGroupDefeatNum {
  static constexpr auto Endpoint = "raid/debug/set_group_defeat_num";
  String MasterTowerId;
  std::uint32_t DefeatNum{};
};
struct OutputRaidDebugSetGroupDefeatNum {};

struct InputRaidDebugSetGroupExpiredTime {
  static constexpr auto Endpoint = "raid/debug/set_group_expired_time";
  String MasterTowerId;
  std::uint64_t Time{};
};
struct OutputRaidDebugSetGroupExpiredTime {};

struct InputRaidDebugStaminaSet {
  static constexpr auto Endpoint = "raid/debug/stamina_set";
  String MasterTowerId;
  std::uint32_t SetValue{};
};
struct OutputRaidDebugStaminaSet {
  std::uint32_t Stamina{};
  std::uint32_t StaminaMax{};
  std::uint64_t StaminaLastRecoverTime{};
};

}  // namespace velden
