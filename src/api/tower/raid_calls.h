// The raids' calls. The progress and the answer of a start, which a battle keeps, are in raid.h.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllItem;
struct CommonProficiencyCapRise;
struct CommonQuestTavrinProficiencyInfo;
struct CommonRaidBattleEndLogData;
struct CommonRaidBattleRetireLogData;
struct CommonRaidBattleStartLogData;
struct CommonRaidBossInfo;
struct CommonRaidGroupMember;
struct CommonRaidGroupInfo;
struct CommonRaidStamina;
struct CommonTowerFloorClearRewardInfo;
struct CommonTowerFloorInfo;
struct CommonTowerPlayerProgress;

struct InputRaidResource {  // which parts are asked for
  static constexpr auto Endpoint = "raid/resource";
  String MasterTowerId;
  bool Stamina{};
  bool RaidBoss{};
  bool SoloRaidBoss{};
  bool Group{};
};
// Each part is the first element of its array. The array is empty if the part wasn't asked for.
struct OutputRaidResource {
  Array<Ref<CommonRaidStamina>> StaminaArray;
  Array<Array<Ref<CommonRaidBossInfo>>> RaidBossArray;
  Array<Array<Ref<CommonRaidBossInfo>>> SoloRaidBossArray;
  Array<Array<Ref<CommonRaidGroupInfo>>> GroupArray;
};

struct InputRaidBattleStart {
  static constexpr auto Endpoint = "raid/battle/start";
  String MasterTowerId;
  std::uint32_t RaidBattleType{};  // EnumRaidBattleType
  String SupportPartyUserId;       // empty: no support
  String StaminaBonusId;
  Array<Ref<CommonAllItem>> BlessArray;
  Ref<CommonRaidBattleStartLogData> LogData;
};

struct InputRaidBattleEnd {
  static constexpr auto Endpoint = "raid/battle/end";
  String MasterTowerId;
  std::uint32_t RaidBattleType{};
  std::uint32_t Damage{};
  std::uint32_t ClearTurn{};
  Array<String> AliveTavrinListArray;
  Ref<CommonRaidBattleEndLogData> LogData;
};
struct OutputRaidBattleEnd {
  std::uint32_t RaidBattleType{};
  String MasterRaidBossId;
  std::uint32_t RaidBossLevel{};
  Array<Ref<CommonAllItem>> DefeatRewardListArray;  // this and the next three may be null
  Array<Ref<CommonAllItem>> DamageRankingRewardListArray;
  Array<Ref<CommonAllItem>> DefeatStaminaBackListArray;
  Array<Ref<CommonAllItem>> DefeatPointMissionRewardListArray;
  Array<Ref<CommonRaidGroupMember>> RankingArray;
  std::uint32_t MaxHp{};
  std::uint32_t CurrentHp{};  // 0: defeated
  std::uint32_t BeforeHp{};
  std::uint32_t Damage{};
  std::uint32_t TotalDamage{};
  bool IsEnableTowerDefeatPoint{};
  std::uint32_t BaseDefeatPoint{};
  std::uint32_t DefeatPoint{};
  std::uint32_t DefeatMissionBonusRate{};
  std::uint32_t DefeatNum{};
  std::uint32_t TotalDefeatPoint{};
  Array<Ref<CommonQuestTavrinProficiencyInfo>> TavrinProficiencyInfoArray;
  Ref<CommonProficiencyCapRise> TavrinProficiencyLimitLevel;
  Ref<CommonTowerFloorInfo> BeforeFloorInfo;  // this and the rest: the floor's result, if its boss was defeated
  Ref<CommonTowerFloorInfo> AfterFloorInfo;
  Ref<CommonTowerFloorClearRewardInfo> FloorClearRewardInfo;
  Array<Ref<CommonTowerPlayerProgress>> TowerSummaryListArray;
};

struct InputRaidBattleResult {
  static constexpr auto Endpoint = "raid/battle/result";
};
using OutputRaidBattleResult = OutputRaidBattleEnd;

struct InputRaidBattleResultEnd {
  static constexpr auto Endpoint = "raid/battle/result_end";
};
struct OutputRaidBattleResultEnd {};

struct InputRaidBattleRetire {
  static constexpr auto Endpoint = "raid/battle/retire";
  Ref<CommonRaidBattleRetireLogData> LogData;
};
struct OutputRaidBattleRetire {};

struct InputRaidRewardDefeatReceive {  // when other members have defeated the dragon
  static constexpr auto Endpoint = "raid/reward/defeat/receive";
  String MasterTowerId;
};
struct OutputRaidRewardDefeatReceive {
  bool IsEnableTowerDefeatPoint{};
  std::uint32_t BaseDefeatPoint{};
  std::uint32_t DefeatPoint{};
  std::uint32_t TotalDefeatPoint{};
  std::uint32_t DefeatMissionBonusRate{};
  std::uint32_t DefeatNum{};
  Array<Ref<CommonAllItem>> DefeatRewardListArray;  // this and the next two may be null
  Array<Ref<CommonAllItem>> DamageRankingRewardListArray;
  Array<Ref<CommonAllItem>> DefeatPointMissionRewardListArray;
};

struct InputRaidStaminaBuy {  // with orbs
  static constexpr auto Endpoint = "raid/stamina/buy";
  String MasterTowerId;
  std::uint32_t Amount{};
};
struct OutputRaidStaminaBuy {
  std::uint32_t RecoveredStamina{};
  std::uint64_t StaminaLastRecoverTime{};
};

struct InputRaidStaminaUse {  // with items
  static constexpr auto Endpoint = "raid/stamina/use";
  String MasterTowerId;
  String MasterStaminaId;
  std::uint32_t Amount{};
};
using OutputRaidStaminaUse = OutputRaidStaminaBuy;

}  // namespace velden
