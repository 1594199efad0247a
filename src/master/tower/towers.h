// Towers, which players climb for a limited time, and their floors. Of the rows that cover a range of floors, the first
// one that contains a floor counts. A range includes both its ends.
#pragma once
#include "engine/values/enums.h"
#include "master/quests/quest_rows.h"

namespace velden {

struct MasterItemTowerRegularTagUp;
struct MasterRaidGuardianDragon;
struct MasterRaidGuardianDragonAppearance;
struct MasterTowerAbilityRate;
struct MasterTowerBlessSet;
struct MasterTowerDefeatMission;
struct MasterTowerDefeatPointMission;
struct MasterTowerDefeatRanking;
struct MasterTowerEventLottery;
struct MasterTowerFloor;
struct MasterTowerFloorBand;
struct MasterTowerFloorClearReward;
struct MasterTowerRewardSet;
struct MasterTowerTopClimber;

struct MasterTowerRecord {
  String Id;
  String DisplayName;
  VELDEN_LINK(MasterTowerFloorId, MasterTowerFloor)
  VELDEN_LINK(MasterTowerAbilityRateId, MasterTowerAbilityRate)
  VELDEN_LINK(MasterRaidGuardianDragonAppearanceId, MasterRaidGuardianDragonAppearance)  // the tower's own id
  VELDEN_LINK(MasterTowerFloorClearRewardId, MasterTowerFloorClearReward)
  VELDEN_LINK(MasterTowerFloorBandId, MasterTowerFloorBand)
  VELDEN_LINK(TowerBlessSet, MasterTowerBlessSet)
  VELDEN_LINK(TowerRegularTagUpItem, MasterItemTowerRegularTagUp)
  VELDEN_LINK(MasterDefeatPointMissionId, MasterTowerDefeatPointMission)
  std::uint32_t ShopCategoryId{};  // EnumShopCategory
  String ShopId;
  VELDEN_LINK(GachaId, MasterGacha)
  VELDEN_LINK(DestinationMissionLimitedTermId, MasterGameMissionLimitedTerm)
  VELDEN_LINK(MasterQuestCommonReleaseConditionId, MasterQuestCommonReleaseCondition)
  VELDEN_LINK(MasterTowerDefeatRankingId, MasterTowerDefeatRanking)
  VELDEN_LINK(MasterTowerDefeatMissionId, MasterTowerDefeatMission)
  VELDEN_LINK(MasterTowerTopClimberId, MasterTowerTopClimber)
  VELDEN_LINK(MasterRentedRewardId, MasterTowerRewardSet)
  std::uint32_t Start{};         // Unix seconds, like the next three
  std::uint32_t RankingStart{};  // the climb goes on until End
  std::uint32_t End{};
  std::uint32_t Delay{};  // until then players can still look at what they have reached
  String ResourcePath;
  VELDEN_LINK(MasterQuestScenarioId, MasterQuestScenario)  // played on the first visit
  VELDEN_QUEST_HELP_PAGES
  std::uint32_t RecordSerialNo{};  // names the help pages
};
struct MasterTower : Table<MasterTower, &MasterTowerRecord::Id> {};

struct MasterTowerFloorRecord {
  String Id;
  std::uint32_t UnderFloor{};
  std::uint32_t UpperFloor{};
  std::uint32_t UnderRecomCombatPower{};
  std::uint32_t UpperRecomCombatPower{};
  VELDEN_LINK(MasterTowerEventLotteryId, MasterTowerEventLottery)
  std::uint32_t LoopFlag{};  // not 0: above the top floor, climbed again and again
};
struct MasterTowerFloor : Table<MasterTowerFloor, &MasterTowerFloorRecord::Id, &MasterTowerFloorRecord::UnderFloor> {};

VELDEN_ENUM(EnumTowerBackgroundColor, NONE, BLUE, GREEN, RED, PURPLE, YELLOW)

struct MasterTowerFloorBandRecord {  // how a stretch of floors looks and sounds
  String Id;
  String Difficulty;
  std::uint32_t UnderFloor{};
  std::uint32_t UpperFloor{};
  String ImagePath;
  std::uint32_t Background{};  // EnumTowerBackgroundColor
  std::uint32_t Bgm{};
};
struct MasterTowerFloorBand
    : Table<MasterTowerFloorBand, &MasterTowerFloorBandRecord::Id, &MasterTowerFloorBandRecord::Difficulty> {};

struct MasterTowerFloorClearRewardRecord {
  String Id;
  std::uint32_t UnderFloor{};
  std::uint32_t UpperFloor{};
  VELDEN_LINK(MasterTowerRewardSetId, MasterTowerRewardSet)  // players see the id: it is the reward's title
  std::uint32_t Flag{};                                      // not 0: a special one
  std::uint32_t LoopFlag{};
};
struct MasterTowerFloorClearReward : Table<MasterTowerFloorClearReward, &MasterTowerFloorClearRewardRecord::Id,
                                           &MasterTowerFloorClearRewardRecord::UnderFloor> {};

struct MasterTowerFloorGuardianDragonRecord {
  VELDEN_LINK(MasterTowerId, MasterTower)
  std::uint32_t Floor{};
  VELDEN_LINK(GuardianDragonId, MasterRaidGuardianDragon)
  std::uint32_t GuardianDragonLevel{};
};
struct MasterTowerFloorGuardianDragon
    : Table<MasterTowerFloorGuardianDragon, &MasterTowerFloorGuardianDragonRecord::MasterTowerId,
            &MasterTowerFloorGuardianDragonRecord::Floor> {};

// Who is stronger in a tower: units with a certain attribute, and units with a certain role. Rates are per 10,000.
struct MasterTowerAbilityRateRecord {
  String Id;
  std::uint32_t AttributeId{};  // EnumAttribute
  std::uint32_t AttributeRate{};
  std::uint32_t RoleType{};  // EnumRoleType
  std::uint32_t RoleRate{};
};
struct MasterTowerAbilityRate : Table<MasterTowerAbilityRate, &MasterTowerAbilityRateRecord::Id> {};

}  // namespace velden
