#include "api/shared/item.h"
#include "api/shared/stats.h"
#include "api/testing/tower_game.h"
#include "api/tower/raid_calls.h"
#include "api/tutorial/tutorial_steps.h"
#include "combat/skills/sp_bonuses.h"
#include "engine/platform/platform.h"
#include "master/accessories/accessories.h"
#include "master/accessories/accessory_growth.h"
#include "master/battle/blocks.h"
#include "master/enums/items.h"
#include "master/items/tower_items.h"
#include "master/riders/rider_trust.h"
#include "master/tower/tower_lotteries.h"
#include "master/tower/tower_rewards.h"
#include "modes/tower/climber_place.h"
#include "state/home/likes_of_today.h"
#include "state/items_state.h"
#include "state/modes/raid_parties.h"
#include "state/modes/tower_end_info.h"
#include "state/modes/tower_floors.h"
#include "state/modes/tower_pyramid_content.h"
#include "state/modes/tower_rankings.h"
#include "state/modes/tower_schedule.h"
#include "state/modes/tower_stamina_clock.h"
#include "state/modes/tower_stats.h"
#include "state/roster_state.h"
#include "storage/records/mode_records.h"

namespace velden {
namespace {

class TowerTest : public testing::Test, protected TowerGame {
 protected:
  TowerTest() { state.tutorialStep = TutorialComplete; }
  static void Favor(const char* rates) {
    FillTable<MasterTower>("Id | MasterTowerAbilityRateId\nspire | rate");
    FillTable<MasterTowerAbilityRate>(std::string("Id | AttributeId | AttributeRate | RoleType | RoleRate\nrate | ") +
                                      rates);
  }
};

TEST_F(TowerTest, TheClockAloneMovesTheEvent) {
  using enum TowerSchedule::EventState;
  for (auto [now, expected] : {std::pair(9999, NO_EVENT),
                               {10000, OPEN},
                               {20000, OPEN},
                               {30000, OPEN_WITH_RANKING},
                               {31800, COUNTING},
                               {40000, FINAL_RANKING},
                               {40001, NO_EVENT}}) {
    SetServerTime(now);
    EXPECT_EQ(TowerSchedule::CurrentTowerEventState(), expected) << now;
    EXPECT_EQ(TowerSchedule::IsTowerOpen(/*alsoForResults=*/true), expected != NO_EVENT) << now;
    EXPECT_EQ(TowerSchedule::TowerTimeLeftText() == "終了", expected >= COUNTING) << now;
  }
  SetServerTime(20000);
  Platform::Current().appVersion = "2.99.99";
  EXPECT_FALSE(TowerSchedule::IsTowerOpen(/*alsoForResults=*/true) || TowerSchedule::IsTowerOpeningUnseen());
}

TEST_F(TowerTest, TheButtonCallsForANewTowerAFullStaminaAndTheLastRanking) {
  SetServerTime(15000);
  TowerCommon::SetTowerStamina({1, 100, 15000});
  TowerCommon::SetRaidStamina({1, 60, 15000});
  EXPECT_FALSE(TowerSchedule::HasNews());
  state.contentRelease["vude"] = 1;
  EXPECT_TRUE(TowerSchedule::HasNews());
  TowerLocalData shown{.EnteredTowerId = "spire", .OpeningSeenTowerId = "spire"};
  shown.Save();
  EXPECT_FALSE(TowerSchedule::HasNews());
  TowerCommon::RecoverRaidStamina(59, 15000);
  EXPECT_FALSE(TowerSchedule::HasNews()) << "no dragon is there to spend it on";
  tower.CurrentRaidBoss = New<CommonRaidBossInfo>();
  EXPECT_TRUE(TowerSchedule::HasNews());
  SetServerTime(30001);
  EXPECT_FALSE(TowerSchedule::HasNews());
  SetServerTime(35000);
  EXPECT_TRUE(TowerSchedule::HasNews());
  shown.HasSeenEndRanking = true;
  shown.Save();
  EXPECT_FALSE(TowerSchedule::HasNews());

  Configure({{EnumConfig::TOWER_INITIAL_REGULAR_TAG_NUM, 3}});
  shown.Init();
  EXPECT_EQ(std::tuple(shown.OpeningSeenTowerId, shown.HasSeenEndRanking, shown.MaxRegularTagNum),
            std::tuple("", false, 3u));
}

TEST_F(TowerTest, DailyChecksAreDueFromFive) {
  auto at = [](int day, int hour) { return Utility::ToUnixTime(DateTime::At(2030, 5, day, hour)); };
  for (auto [last, now, isDue] : {std::tuple(at(9, 4), at(9, 5), true),
                                  {at(9, 5), at(9, 23), false},
                                  {at(9, 23), at(10, 4), false},
                                  {at(9, 23), at(10, 5), true},
                                  {0, at(9, 1), true}}) {
    SetServerTime(now);
    EXPECT_EQ(TowerSchedule::AreLikesDue({.LikersFetchedAt = last}), isDue) << last << " " << now;
  }
}

TEST_F(TowerTest, TheGroupsTimeIsToldInTwoForms) {
  EXPECT_FALSE(TowerSchedule::HasGroupExpired());
  tower.RaidGroups.Add(New<CommonRaidGroupInfo>(500'000u));
  for (auto [left, words, digits] : {std::tuple(360005, "100時間0分5秒", "100:00:05"),
                                     {65, "1分5秒", "00:01:05"},
                                     {5, "5秒", "00:00:05"},
                                     {0, "期限切れ", "期限切れ"},
                                     {-9, "期限切れ", "期限切れ"}}) {
    SetServerTime(500'000 - left);
    EXPECT_EQ(TowerSchedule::GroupTimeLeftText(), words);
    EXPECT_EQ(TowerSchedule::GroupCountdown(), digits);
    EXPECT_EQ(TowerSchedule::HasGroupExpired(), left <= 0);
  }
}

TEST_F(TowerTest, StaminaComesBackMoreSlowlyAboveItsMaximum) {
  Configure({{EnumConfig::STAMINA_RECOVER_TIME_UNIT, 300}, {EnumConfig::STAMINA_RECOVER_OVER_TIME_UNIT, 600}});
  auto* clock = world.Create<TowerStaminaClock>("TowerRaidManager");
  clock->ReadTowerPace();
  TowerCommon::SetTowerStamina({95, 100, 5000});
  for (auto [elapsed, value, countdown] : {std::tuple(-50, "95/100", "5:00"),
                                           {1000, "98/100", "3:20"},
                                           {1499, "99/100", "0:01"},
                                           {1500, "100/100", "10:00"},
                                           {2099, "100/100", "0:01"},
                                           {2100, "<color=raised>101</color>/100", "10:00"}}) {
    SetServerTime(5000 + elapsed);
    clock->UpdateTowerStamina();
    EXPECT_EQ(clock->TowerStaminaText(), value) << elapsed;
    EXPECT_EQ(clock->TowerStaminaCountdown(), countdown) << elapsed;
  }
  EXPECT_EQ(TowerStaminaClock::RaidStaminaNow(), 0u);
  // Bought a second before the next point comes, and told a second after: that point counts once.
  TowerCommon::SetRaidStamina({50, 100, 5000});
  SetServerTime(5300);
  TowerCommon::RecoverRaidStamina(3, 5000);
  EXPECT_EQ(TowerStaminaClock::RaidStaminaNow(), 54u);
  SetServerTime(7100);
  TowerCommon::SetRaidStamina({120, 100, 5000});
  EXPECT_EQ(TowerStaminaClock::RaidStaminaNow(), 123u);
  EXPECT_EQ(TowerStaminaClock::ShownRaidStamina(1000, 100, /*isColored=*/false), "999+");

  Configure({{EnumConfig::STAMINA_RECOVER_TIME_UNIT, 0}, {EnumConfig::STAMINA_RECOVER_OVER_TIME_UNIT, 0}});
  EXPECT_EQ(TowerStaminaClock::TowerStaminaNow() + TowerStaminaClock::RaidStaminaNow(), 95u + 120);
}

TEST_F(TowerTest, EachSceneRunsTheStaminasThatItShows) {
  Configure({{EnumConfig::STAMINA_RECOVER_TIME_UNIT, 300}, {EnumConfig::STAMINA_RECOVER_OVER_TIME_UNIT, 600}});
  world.buildScene = nullptr;
  for (auto [scene, towerStamina, raidStamina] :
       {std::tuple("TowerLog", "3/100", "3/60"), {"Raid", "", "3/60"}, {"Home", "", ""}}) {
    world.LoadScene(scene);
    world.Frame(0);
    auto* clock = world.Create<TowerStaminaClock>("TowerRaidManager");
    clock->ReadTowerPace();
    clock->ReadRaidPace();
    SetServerTime(5600);
    TowerCommon::SetTowerStamina({1, 100, 5000});
    TowerCommon::SetRaidStamina({1, 60, 5000});
    world.Frame(0);
    EXPECT_EQ(clock->TowerStaminaText(), towerStamina) << scene;
    EXPECT_EQ(clock->RaidStaminaText(), raidStamina) << scene;
  }
}

TEST_F(TowerTest, TheFirstOfItsSetIsTheTowersBlessing) {
  FillTable<MasterTower>("Id | TowerBlessSet\nspire | set");
  FillTable<MasterTowerBlessSet>("Id | Idx | ItemId\nset | 1 | wind\nset | 2 | rain");
  FillTable<MasterItemTowerBless>("Id | MaxAmount\nrain | 3\nwind | 9");
  state.items->amountsByType[EnumItemType::TOWER_BLESS] = {{"rain", 1}, {"wind", 4}};
  EXPECT_EQ(std::pair(TowerFloors::HeldBlessings(), TowerFloors::BlessingLimit()), std::pair(4u, 9u));
}

TEST_F(TowerTest, TheLoopFloorsBeginAboveTheLastOne) {
  using enum TowerFloors::TowerFloor;
  for (auto [floor, expected] :
       {std::pair(120u, NORMAL_FLOOR), {100u, NORMAL_FLOOR}, {150u, LAST_FLOOR}, {151u, FIRST_LOOP_FLOOR}}) {
    tower.Floor = floor;
    EXPECT_EQ(TowerFloors::FloorReached(New<TowerEndInfo>(nullptr, New<CommonTowerFloorInfo>(floor))), expected)
        << floor;
    EXPECT_EQ(TowerFloors::IsLoopNext("spire"), floor == 150) << floor;
  }
  EXPECT_EQ(TowerFloors::FloorReached(New<TowerEndInfo>()), NORMAL_FLOOR);
}

TEST_F(TowerTest, AFloorBeyondItsRowsTakesTheLastOrNone) {
  FillTable<MasterBattleBackground>("Id | Resource\nroof | st_roof\nhall | st_hall");
  FillTable<MasterTowerFloorBand>(
      "Id | Difficulty | UnderFloor | UpperFloor | Bgm\nspire | a | 1 | 9 | 7\nspire | b | 10 | 19 | 8");
  FillTable<MasterTowerFloorClearReward>(
      "Id | UnderFloor | UpperFloor | MasterTowerRewardSetId\nspire | 1 | 9 | low\nspire | 10 | 19 | high");
  FillTable<MasterTowerRewardSet>("Id | Idx | Amount\nlow | 1 | 5\nhigh | 1 | 50");
  for (auto [floor, stage, bgm, amount] :
       {std::tuple(4u, "st_009_001_B", 7, 5u), {10u, "st_roof", 8, 50u}, {99u, "st_roof", -1, 50u}}) {
    tower.Floor = floor;
    EXPECT_EQ(TowerFloors::StageOfDragon("spire", /*isRaid=*/true), stage);
    EXPECT_EQ(TowerFloors::MusicAt("spire", floor), bgm);
    EXPECT_EQ(TowerFloors::RewardsAt("spire", floor)[0]->Amount, amount);
  }
  EXPECT_EQ(TowerFloors::DragonAtLevel("ember", 19)->Level, 5u);
  EXPECT_FALSE(TowerFloors::DragonAtLevel("ember", 4));
  EXPECT_EQ(TowerFloors::RewardsAt("", 1).Count() + TowerFloors::BlessingLimit(), 0u);
}

TEST_F(TowerTest, ATowerFavorsAnAttributeAndARole) {
  for (auto [rates, attack] : {std::pair("2 | 12000 | 3 | 11000", 1302u),
                               {"2 | 12000 | 9 | 11000", 1202u},
                               {"9 | 12000 | 3 | 9000", 901u},
                               {"9 | 12000 | 9 | 11000", 1001u},
                               {"2 | 100 | 3 | 100", 0u}}) {
    Favor(rates);
    EXPECT_EQ(TowerStats::RiderStats("spire", "rider_aoi", 2, 0, 0)->Attack, attack) << rates;
  }
  Favor("1 | 20000 | 9 | 0");
  EXPECT_EQ(TowerStats::SupportTagStats("spire", LentTag())->Attack, 1700u) << "the tavrin's 35 % are doubled";
}

TEST_F(TowerTest, TheExplorationTeamStrengthensBothParties) {
  auto own = OwnTag();
  own->Rider->Level = 101;  // the roster's counts
  auto owned = New<CommonTowerRegularTag>("rider_aoi", "★3_homura", 10),
       sold = New<CommonTowerRegularTag>("rider_aoi", "gone", 1);
  tower.SpecialRegularTagList = {owned};
  tower.RegularTagList = {sold, owned, owned};
  tower.MaxTagNum = 2;
  EXPECT_EQ(TowerStats::ExplorationPower(), 21);
  EXPECT_EQ(TowerStats::TagPower("spire", own), 1350u + 27);
  EXPECT_EQ(TowerStats::SupportTagPower("spire", LentTag()), 1350u + 27);
  EXPECT_EQ(TowerStats::TagPower("", own), 1350u);
  state.roster->tavrinProficiencyList.Clear();
  EXPECT_EQ(TowerStats::TagPower("spire", own), 0u);
}

TEST_F(TowerTest, ALentAccessoryCountsFromItsSlotsLevel) {
  FillTable<MasterAccessorySlotFrame>("SlotNo | Level\n1 | 1\n2 | 20\n3 | 40");
  FillTable<MasterAccessory>("Id | ParameterTable\nring | ring");
  FillTable<MasterAccessoryParameterTable>("Id | Lv | Attack\nring | 1 | 4\nring | 2 | 8");
  auto tag = LentTag(30);
  using Slot = CommonRaidPartyAccessory;
  tag->AccessoryArray = {New<Slot>("なし", 0u, "", 1u), New<Slot>("ring", 1u, "glow", 2u),
                         New<Slot>("ring", 2u, "hum", 3u)};
  EXPECT_EQ(RaidParties::SupportAccessorySlots(tag), 2u);
  EXPECT_EQ(RaidParties::CountSupportAccessories(tag), 2);
  EXPECT_EQ(RaidParties::CountSupportAccessoriesInUse(tag), 1);
  EXPECT_EQ(TowerStats::SupportTagStats("spire", tag)->Attack, 1390u + 4);
  EXPECT_EQ(RaidParties::SupportAccessorySkills(tag).Count(), 1);
}

TEST_F(TowerTest, ALentTagsSpComesFromItsOwnPotential) {
  constexpr auto InitialSp = static_cast<std::uint32_t>(EnumRiderPotentialSkillType::INITIAL_SP_ADD);
  FillTable<MasterRiderPotentialTable>("Level | Effect\n1 | sp\n2 | sp\n3 | sp");
  FillTable<MasterRiderPotentialEffect>("Id | EffectType | Value\nsp | 2 | 5");
  OwnTag();  // the player has the same rider, without potential
  auto tag = LentTag();
  tag->Rider->PotentialLevel = 2;
  EXPECT_EQ(SpBonuses::SpTotalsOfSupportTag(tag).At(InitialSp), 10u);
  tag->Tavrin->TavrinId = "なし";
  EXPECT_EQ(SpBonuses::SpTotalsOfSupportTag(tag).At(InitialSp), 0u);
}

TEST_F(TowerTest, TheTopClimbersFillAHundredPlaces) {
  using Cell = ClimberPlace;
  auto first = New<CommonTowerTopClimber>(1u, 0u, "me");
  OutputTowerTopClimber answer{.RankingListArray = {first}, .OwnEntryArray = {first}};
  auto cells = Cell::CreateList(answer);
  ASSERT_EQ(cells.Count(), 100);
  EXPECT_TRUE(cells[0]->IsTaken && !cells[1]->IsTaken);
  EXPECT_EQ(cells[99]->Rank, 100u);
  EXPECT_TRUE(Cell::CreateOwn(answer, "me") && !Cell::CreateOwn(answer, "late"));
}

TEST_F(TowerTest, ThePyramidKnowsThePlayersClassAndTheNextOne) {
  FillTable<MasterTower>("Id | MasterTowerDefeatRankingId\nspire | ranks");
  FillTable<MasterTowerDefeatRanking>(
      "Id | RankUpper | RankLower | RankingClassName\nranks | 0 | 100 | gold\nranks | 100 | 1000 | silver\n"
      "ranks | 1000 | 5000 | bronze\nranks | 5000 | 10000 | wood");
  struct Case {
    std::uint32_t rank, rankedPlayers;
    const char* className;
    std::uint32_t target;
  };
  for (const Case& each : {Case{15, 100, "bronze", 1000}, Case{5, 1000, "gold", 0}, Case{100, 100, "wood", 5000},
                           Case{0, 100, "", 0}, Case{1, 0, "gold", 0}}) {
    TowerPyramidContent info = TowerRankings::PyramidContentOf({each.rankedPlayers, each.rank, 70u, 80u});
    EXPECT_EQ(info.RankClassName, each.className) << each.rank;
    EXPECT_EQ(info.TargetTopShare, each.target) << each.rank;
    EXPECT_EQ(info.ClassTopShares.Count(), 4);
  }
}

TEST_F(TowerTest, ThePlayerIsFoundAmongMembers) {
  state.userId = "me";
  auto member = [](const char* id, std::uint32_t damage) {
    return New<CommonRaidGroupMember>(CommonRaidGroupMember{.UserId = id, .Damage = damage});
  };
  EXPECT_FALSE(TowerRankings::OwnEntry(/*ofLastBattle=*/true));
  tower.RaidGroups.Add(
      New<CommonRaidGroupInfo>(CommonRaidGroupInfo{.MembersArray = {member("you", 9), member("me", 1)}}));
  EXPECT_EQ(TowerRankings::OwnEntry(/*ofLastBattle=*/true)->Damage, 1u);  // the battle has ranked nobody
  tower.LastRaidBattleEnd->RankingArray = {member("me", 5)};
  EXPECT_EQ(TowerRankings::OwnEntry(/*ofLastBattle=*/true)->Damage, 5u);
  EXPECT_EQ(TowerRankings::OwnEntry(/*ofLastBattle=*/false)->Damage, 1u);
}

}  // namespace
}  // namespace velden
