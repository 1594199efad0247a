// What the servers' answers have told about the tower and its raids. Lists are refilled in place; times are Unix
// seconds.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/lazy.h"
#include "engine/values/string.h"
#include "state/modes/tower_rankings.h"

namespace velden {

struct CommonRaidBossInfo;
struct CommonRaidGroupInfo;
struct CommonRaidSupportParty;
struct CommonTowerFloorEvent;
struct CommonTowerRegularTag;
struct CommonTowerUserLog;
struct OutputRaidBattleEnd;
struct OutputTowerRankingDefeatMyRank;

struct TowerState {
  template <class T>
  using Refs = List<Ref<T>>;

  // the climb
  List<String> TowerIds = List<String>::Empty();  // the first is the current tower
  std::uint32_t _towerTopFloor = 0;               // read through TowerCommon::TopFloor
  std::uint32_t Floor = 0;
  std::uint32_t FloorProgress = 0;  // within the floor, per 10,000
  std::uint32_t ProgressPerStep = 1000;
  std::uint32_t RecomCombatPower = 0;
  Refs<CommonTowerFloorEvent> TowerFloorEventList = Refs<CommonTowerFloorEvent>::Empty();  // one for each step

  // the exploration team: all special tags count, and the first MaxTagNum of the others
  Refs<CommonTowerRegularTag> RegularTagList = Refs<CommonTowerRegularTag>::Empty();
  Refs<CommonTowerRegularTag> SpecialRegularTagList = Refs<CommonTowerRegularTag>::Empty();
  std::uint32_t MaxTagNum = 0;

  // the two staminas, as the servers told them last; TowerStaminaClock counts on from there
  std::uint32_t TowerStaminaMax = 0;
  std::uint32_t TowerStaminaAtLastRecovery = 0;
  std::uint64_t TowerStaminaLastRecoverTime = 0;  // 0: none has come yet
  std::uint32_t RaidStaminaMax = 0;
  std::uint32_t RaidStaminaAtLastRecovery = 0;
  std::uint64_t RaidStaminaLastRecoverTime = 0;

  // other players' parties
  Refs<CommonRaidSupportParty> SupportPartyList = Refs<CommonRaidSupportParty>::Empty();  // the strongest first
  Ref<CommonRaidSupportParty> ChosenSupportParty;  // goes into the next raid; null: none
  bool IsSupportPartyChosen = false;               // by the player himself

  // raids
  Refs<CommonRaidGroupInfo> RaidGroups = Refs<CommonRaidGroupInfo>::Empty();  // the first is the player's
  Refs<CommonRaidBossInfo> RaidBosses = Refs<CommonRaidBossInfo>::Empty();    // alive, or with a result to see
  Ref<CommonRaidBossInfo> CurrentRaidBoss;                                    // the last of them
  Refs<CommonRaidBossInfo> SoloRaidBosses = Refs<CommonRaidBossInfo>::Empty();
  bool ShowsRaidButton = false;
  Lazy<OutputRaidBattleEnd> LastRaidBattleEnd;

  // rankings and logs
  Lazy<OutputTowerRankingDefeatMyRank> OwnDefeatRanking;
  Refs<CommonTowerUserLog> UserLogList = Refs<CommonTowerUserLog>::Empty();
  std::uint32_t ChosenMemberSort = 0;  // a TowerRankings::MemberSortType
};

}  // namespace velden
