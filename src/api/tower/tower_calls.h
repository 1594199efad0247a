// The tower's calls.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllItem;
struct CommonOtherSummary;
struct CommonRaidBossInfo;
struct CommonRaidSupportParty;
struct CommonTowerEncounterCounts;
struct CommonTowerFloorClearRewardInfo;
struct CommonTowerFloorEvent;
struct CommonTowerFloorInfo;
struct CommonTowerRegularTag;
struct CommonTowerStamina;
struct CommonTowerPlayerProgress;
struct CommonTowerTopClimber;
struct CommonTowerUserLog;

struct InputTowerList {
  static constexpr auto Endpoint = "tower/list";
};
struct OutputTowerList {
  Array<String> MasterTowerIdListArray;  // the first is the current one
};

struct InputTowerStart {
  static constexpr auto Endpoint = "tower/start";
  String MasterTowerId;
  Array<Ref<CommonAllItem>> BlessArray;
};
struct OutputTowerStart {
  Array<Ref<CommonTowerFloorEvent>> EventListArray;
  std::uint32_t ProgressPerStep{};  // per 10,000 of the floor
};

struct InputTowerProgress {
  static constexpr auto Endpoint = "tower/progress";
  String MasterTowerId;
};
using OutputTowerProgress = OutputTowerStart;

struct InputTowerEnd {
  static constexpr auto Endpoint = "tower/end";
  String MasterTowerId;
  std::uint32_t Step{};  // how many events have been played since the start
};
struct OutputTowerEnd {
  Ref<CommonTowerFloorInfo> BeforeFloorInfo;
  Ref<CommonTowerFloorInfo> AfterFloorInfo;
  Ref<CommonTowerEncounterCounts> EncounterCounts;
  Ref<CommonTowerFloorClearRewardInfo> FloorClearRewardInfo;
  Array<Ref<CommonAllItem>> ProgressRewardListArray;
  Array<Ref<CommonRaidSupportParty>> MetPartyListArray;
  Array<Ref<CommonAllItem>> TowerBlessListArray;
  Array<Ref<CommonRaidBossInfo>> RaidBossListArray;
  Array<Ref<CommonRaidBossInfo>> SoloRaidBossListArray;
  Array<Ref<CommonTowerPlayerProgress>> TowerSummaryListArray;
};

struct InputTowerResource {  // which parts are asked for
  static constexpr auto Endpoint = "tower/resource";
  String MasterTowerId;
  bool Stamina{};
  bool Floor{};
  bool SupportParties{};
  bool RegularTag{};  // the exploration team's
};
// Each part is the first element of its array. The array is empty if the part wasn't asked for.
struct OutputTowerResource {
  Array<Ref<CommonTowerStamina>> StaminaArray;
  Array<Ref<CommonTowerFloorInfo>> FloorInfoArray;
  Array<Array<Ref<CommonRaidSupportParty>>> SupportPartiesArray;
  Array<Array<Ref<CommonTowerRegularTag>>> RegularTagArray;
  Array<Array<Ref<CommonTowerRegularTag>>> SpecialRegularTagArray;
  bool HasClimbBegun{};
};

struct InputTowerRentalPartyDelete {
  static constexpr auto Endpoint = "tower/rental_party/delete";
  String MasterTowerId;
  String TargetUserId;
};
struct OutputTowerRentalPartyDelete {
  Array<Ref<CommonRaidSupportParty>> RemainingPartiesArray;
};

struct InputTowerRentalPartyReward {
  static constexpr auto Endpoint = "tower/rental_party/reward";
  String MasterTowerId;
};
struct OutputTowerRentalPartyReward {
  std::int32_t TimesLentYesterday{};  // how often others borrowed the player's party
  Array<Ref<CommonAllItem>> RewardListArray;
};

struct InputTowerUserLogList {
  static constexpr auto Endpoint = "tower/user_log/list";
  String MasterTowerId;
};
struct OutputTowerUserLogList {
  Array<Ref<CommonTowerUserLog>> UserLogsArray;
};

struct InputTowerStaminaBuy {  // with orbs
  static constexpr auto Endpoint = "tower/stamina/buy";
  String MasterTowerId;
  std::uint32_t Amount{};
};
struct OutputTowerStaminaBuy {
  std::uint32_t RecoveredStamina{};
  std::uint64_t StaminaLastRecoverTime{};
};

struct InputTowerStaminaUse {  // with items
  static constexpr auto Endpoint = "tower/stamina/use";
  String MasterTowerId;
  String MasterStaminaId;
  std::uint32_t Amount{};
};
using OutputTowerStaminaUse = OutputTowerStaminaBuy;

struct InputTowerSupportList {  // the likes that others gave today
  static constexpr auto Endpoint = "tower/support/list";
  String MasterTowerId;
};
struct OutputTowerSupportList {
  std::uint32_t LikesToday{};
  std::uint32_t UsableLikes{};  // those that can still be spent on stamina
  Array<Ref<CommonOtherSummary>> LikedUsersArray;
};

struct InputTowerSupportExecute {  // spends likes on stamina
  static constexpr auto Endpoint = "tower/support/execute";
  String MasterTowerId;
};
struct OutputTowerSupportExecute {
  std::uint32_t SpentLikes{};
  std::uint64_t TowerStaminaLastRecoverTime{};
  std::uint64_t RaidStaminaLastRecoverTime{};
};

struct InputTowerTopClimber {
  static constexpr auto Endpoint = "tower/top_climber";
  String MasterTowerId;
};
struct OutputTowerTopClimber {
  Array<Ref<CommonTowerTopClimber>> RankingListArray;
  Array<Ref<CommonTowerTopClimber>> OwnEntryArray;  // the player's own entry, or empty
};

struct InputTowerFriendProgress {
  static constexpr auto Endpoint = "tower/friend/progress";
  String MasterTowerId;
};
struct OutputTowerFriendProgress {
  Array<Ref<CommonTowerPlayerProgress>> ProgressesArray;
};

struct InputTowerRankingDefeatMyRank {
  static constexpr auto Endpoint = "tower/ranking/defeat/my_rank";
  String MasterTowerId;
};
struct OutputTowerRankingDefeatMyRank {
  std::uint32_t RankingMax{};  // how many are ranked
  std::uint32_t Rank{};
  std::uint32_t Score{};
  std::uint32_t NextRankScore{};
};

}  // namespace velden
