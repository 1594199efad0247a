// For tests: a game in the tower "spire", whose tables know one rider, one tavrin and one dragon. The rider's attack is
// 1000 at level 1, and one more each level; the tavrin adds 35 %. Combat power is the attack.
#pragma once
#include "api/party/party.h"
#include "api/testing/answers.h"
#include "api/tower/raid.h"
#include "api/tower/raid_groups.h"
#include "api/tower/tower.h"
#include "api/tower/tower_calls.h"
#include "master/raid/guardian_dragons.h"
#include "master/ranking/combat_power.h"
#include "master/riders/rider_growth.h"
#include "master/riders/riders.h"
#include "master/system/constants.h"
#include "master/tavrins/tavrin_growth.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/fill_table.h"
#include "master/tower/towers.h"
#include "state/modes/tower_common.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/testing/game.h"

namespace velden {

class TowerGame : public Game {
 public:
  TowerGame() {
    FillTable<MasterTower>(
        "Id | MasterTowerFloorId | MasterRaidGuardianDragonAppearanceId | MasterTowerFloorBandId | "
        "MasterTowerFloorClearRewardId | Start | RankingStart | End | Delay\n"
        "spire | spire | spire | spire | spire | 10000 | 20000 | 30000 | 40000");
    FillTable<MasterTowerFloor>(
        "Id | UnderFloor | UpperFloor | LoopFlag\nspire | 1 | 100 | 0\nspire | 101 | 150 | 0\nspire | 151 | 151 | 1");
    FillTable<MasterRaidGuardianDragon>("Id | Level\nember | 5\nember | 20");
    FillTable<MasterRaidGuardianDragonCommon>("GuardianDragonId\nember");
    FillTable<MasterRaidGuardianDragonAppearance>(
        "TowerId | AppearanceFloorLower | AppearanceFloorUpper | RaidBackground | SoloRaidBackground\n"
        "spire | 5 | 50 | roof | hall");
    FillTable<MasterRider>("Id | MasterRiderCategoryId | MasterRiderLevelEffectId\nrider_aoi | aoi | curve");
    FillTable<MasterRiderCategory>("Id | Attribute | RoleType\naoi | 2 | 3");
    FillTable<MasterRiderLevelEffect>("Id | Level | Attack\ncurve | 1 | 1000\ncurve | 101 | 1100");
    FillTable<MasterTavrin>("Id | MasterTavrinCategoryId | MasterTavrinLevelEffectId\n★3_homura | homura | curve");
    FillTable<MasterTavrinCategory>("Id | Attribute | RoleType\nhomura | 1 | 1");
    FillTable<MasterTavrinLevelEffect>("Id | Level | Attack\ncurve | 1 | 35");
    FillTable<MasterCombatPower>("ParameterTypeId | Coef\n6 | 0\n1 | 10000\n2 | 0\n3 | 0\n4 | 0");
    Configure({{EnumConfig::TOWER_REGULAR_TAG_BONUS_ADJUST_COEFFICIENT, 10000}});
    tower.TowerIds.Add("spire");
  }

  TowerState& tower = *TowerCommon::state;

  static void Configure(std::initializer_list<std::pair<EnumConfig, std::uint32_t>> values) {
    auto rows = List<Ref<void>>::Empty();
    for (auto [name, value] : values) rows.Add(New<MasterConfigRecord>(static_cast<std::uint32_t>(name), value));
    FillTable(MasterConfig::Instance(), rows.ToArray());
  }

  // Gives the player the rider, the tavrin and their tag.
  Ref<CommonPartyTag> OwnTag() {
    state.roster->riderList.Add(
        New<RiderInfo>(RiderInfo{.MasterRiderCategoryId = "aoi", .Rider = "rider_aoi", .Level = 1, .Trust = 7}));
    state.roster->tavrinsByPerson["aoi"] = {
        New<TavrinInfo>(TavrinInfo{.MasterTavrinCategoryId = "homura", .Tavrin = "★3_homura", .Level = 1})};
    state.roster->tavrinProficiencyList.Add(New<TavrinProficiencyInfo>("homura", 0u, 2u));
    return Filled(CommonPartyTag{.Rider = New<CommonPartyRider>("aoi", 3u, "rider_aoi", 1u),
                                 .Tavrin = New<CommonPartyTavrin>("", "homura", 3u, "★3_homura", 1u),
                                 .CityBless = "なし"});
  }

  static Ref<CommonRaidPartyTag> LentTag(std::uint32_t level = 1) {
    return Filled(CommonRaidPartyTag{.Rider = New<CommonRaidPartyRider>("rider_aoi", level, 4u),
                                     .Tavrin = New<CommonRaidPartyTavrin>("★3_homura", 1u, 9u)});
  }
  static Ref<CommonRaidSupportParty> LentParty(const String& userId, std::uint32_t level = 1) {
    return New<CommonRaidSupportParty>(Array<Ref<CommonRaidPartyTag>>{LentTag(level)}, "", userId);
  }
};

}  // namespace velden
