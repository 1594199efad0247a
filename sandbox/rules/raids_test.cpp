#include "api/box/tavrins.h"
#include "api/party/party.h"
#include "api/quest/battle_rewards.h"
#include "api/shared/item.h"
#include "api/shared/other_player.h"
#include "api/tower/raid.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "api/tower/raid_logs.h"
#include "api/tower/raid_request.h"
#include "api/tower/tower.h"
#include "api/tower/tower_calls.h"
#include "api/tower/tower_request.h"
#include "master/raid/raid_rewards.h"
#include "master/testing/fill_table.h"
#include "master/tower/tower_lotteries.h"
#include "sandbox/player/raid_run.h"
#include "sandbox/player/stored_player.h"
#include "sandbox/rule.h"
#include "sandbox/server_side.h"
#include "sandbox/testing/sandbox_test.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_end_info.h"
#include "state/modes/tower_floors.h"
#include "state/modes/tower_rankings.h"
#include "state/modes/tower_schedule.h"
#include "state/modes/tower_stamina_clock.h"
#include "state/quest/quest_manager.h"

namespace velden {
namespace {

using sandbox::Number;

class RaidRules : public SandboxTest {
 protected:
  static constexpr auto RAID_BATTLE = EnumRaidBattleType::RAID_BATTLE,
                        SOLO_RAID_BATTLE = EnumRaidBattleType::SOLO_RAID_BATTLE;

  void Enter(std::uint32_t floor = 20, std::uint32_t progress = 0) {
    SandboxPlayer climber = PlayerInTower(floor, progress);
    {
      sandbox::ServerSide side;
      MeetGroupBoss(climber, *climber.towers[0]);
    }
    LogIn(climber);
    ASSERT_TRUE(Send({TowerRequest::Towers(), PartyRequest::Parties(EnumPartyType::TOWER)}));
    ASSERT_TRUE(Refresh());
    QuestManager::Create();
  }
  bool Refresh() {
    return Send({TowerRequest::TowerResources({"hoshimi", true, true, true, true}),
                 RaidRequest::RaidResources({"hoshimi", true, true, true, true}), TowerRequest::StartClimb("hoshimi")});
  }
  int RefusalOfStart(EnumRaidBattleType type = RAID_BATTLE, const char* bonus = "1倍", std::uint32_t blessings = 0,
                     const String& lender = "", const char* blessing = "bless_torch") {
    auto spent = Array<Ref<CommonAllItem>>::Empty();
    if (blessings) spent = {New<CommonAllItem>(Number(EnumItemType::TOWER_BLESS), blessing, blessings)};
    return RefusalOf(RaidRequest::StartBattle("hoshimi", type, lender, bonus, spent));
  }
  Ref<OutputRaidBattleEnd> End(std::uint32_t damage, std::uint32_t turns = 8) {
    return Answer<OutputRaidBattleEnd>(InputRaidBattleEnd{
        .MasterTowerId = "hoshimi", .Damage = damage, .ClearTurn = turns, .AliveTavrinListArray = {Standing()}});
  }
  int RefusalOfEnd() {
    return RefusalOfInput(InputRaidBattleEnd{.MasterTowerId = "hoshimi", .AliveTavrinListArray = {}});
  }
  String Standing() const {
    auto* party = player.parties.Find([](auto& party) { return party->type == Number(EnumPartyType::TOWER); });
    return (*party)->tags[0]->tavrin;
  }
  void WeakenTo(std::uint32_t hp) {
    server.game.Change([&](SandboxPlayer& me) {
      auto& run = *me.towers[0];
      (run.floorBoss ? run.floorBoss : run.groupBoss)->CurrentHp = hp;
    });
  }
  EnumRaidProgressState Progress() {
    auto raid = RaidRequest::PendingBattle();
    EXPECT_TRUE(Send({raid}));
    return static_cast<EnumRaidProgressState>(raid.Answer()->QuestState);
  }
  bool Close() { return Send({RaidRequest::MarkResultAsSeen()}); }
  std::uint32_t Blessings() const { return player.AmountOf(EnumItemType::TOWER_BLESS, "bless_torch"); }
  std::uint32_t Kurel() const { return player.AmountOf(EnumItemType::CURRENCY, "クレル"); }
  const CommonRaidBossInfo& Dragon() const { return *tower.CurrentRaidBoss; }

  TowerState& tower = *TowerCommon::state;
};

TEST_F(RaidRules, TheGroupFightsItsDragonAllDay) {
  Enter();
  std::uint32_t hp = Dragon().CurrentHp;
  EXPECT_LT(hp, Dragon().MaxHp);
  auto& attacks = Dragon().DamageLogsArray;
  ASSERT_GE(attacks.Count(), 10);
  EXPECT_GT(attacks[0]->CreatedAt, attacks[1]->CreatedAt) << "the latest first";
  ASSERT_TRUE(Refresh());
  EXPECT_EQ(Dragon().CurrentHp, hp) << "only time counts";

  auto first = tower.RaidGroups[0];
  auto& group = *first;
  std::uint32_t dealt = 0, ranks = 0;
  for (auto& member : group.MembersArray) {
    dealt += member->Damage;
    ranks |= 1 << member->Rank;
    if (member->Rank == 1)
      for (auto& other : group.MembersArray) EXPECT_LE(other->Damage, member->Damage);
  }
  EXPECT_EQ(dealt, Dragon().MaxHp - hp);
  EXPECT_EQ(ranks, 0b11111111110u) << "each place once";

  auto ofPlayer = [&] {
    auto* attack = Dragon().DamageLogsArray.Find([&](auto& attack) { return attack->UserId == player.id; });
    return attack ? (*attack)->PlayerName : String();
  };
  ASSERT_EQ(RefusalOfStart(), 0);
  End(1);
  server.game.Change([](SandboxPlayer& me) { me.name = "アラシ"; });
  ASSERT_TRUE(Close() && Refresh());
  EXPECT_EQ(ofPlayer(), "アラシ") << "as in the list of members";

  LetPass(3 * 3600);
  ASSERT_TRUE(Refresh());
  EXPECT_LT(Dragon().CurrentHp, hp);
  EXPECT_GT(Dragon().CurrentHp, 0u);
  LetPass(sandbox::Day);
  ASSERT_TRUE(Refresh());
  EXPECT_FALSE(TowerSchedule::HasGroupExpired()) << "the next group, with a dragon of its own";
  EXPECT_NE(tower.RaidGroups[0]->GroupId, group.GroupId);
}

TEST_F(RaidRules, AStartIsPaidByWhatItAsksFor) {
  Enter();
  std::uint32_t blessings = Blessings();
  ASSERT_GE(blessings, 7u);
  String lender = tower.SupportPartyList[0]->UserId;
  EXPECT_EQ(RefusalOfStart(RAID_BATTLE, "なし"), 400) << "the row that costs nothing";
  EXPECT_NE(RefusalOfStart(RAID_BATTLE, "9倍"), 0);
  EXPECT_EQ(RefusalOfStart(RAID_BATTLE, "1倍", 4), 400) << "one more than fits";
  EXPECT_EQ(RefusalOfStart(RAID_BATTLE, "3倍", 10), 400);
  EXPECT_EQ(RefusalOfStart(RAID_BATTLE, "1倍", 1, "", "bless_compass"), 400) << "which is for the climb";
  EXPECT_EQ(RefusalOfStart(RAID_BATTLE, "1倍", 0, sandbox::UserIdOf(29'000)), 400) << "who lends nothing";
  EXPECT_EQ(RefusalOfStart(SOLO_RAID_BATTLE), 400) << "no floor's boss has been met";
  EXPECT_EQ(RefusalOfStart(EnumRaidBattleType::NONE), 400);
  ASSERT_TRUE(Refresh());
  EXPECT_EQ(TowerStaminaClock::RaidStaminaNow(), 100u) << "a refusal takes nothing";
  EXPECT_EQ(Blessings(), blessings);
  EXPECT_EQ(Progress(), EnumRaidProgressState::NONE);

  ASSERT_EQ(RefusalOfStart(RAID_BATTLE, "2倍", 6, lender), 0);
  auto expectPaidOnce = [&] {
    const OutputRaidBattleStart& start = *QuestManager::Current()->RaidBattleInfo;
    EXPECT_EQ(start.CurrentHp, Dragon().CurrentHp);
    EXPECT_EQ(start.DamageBonusRate, 10000u);
    EXPECT_EQ(start.ActiveBlessListArray[0]->Amount, 6u);
    EXPECT_EQ(start.RentalPartyInfo->UserId, lender);
    ASSERT_TRUE(Refresh());
    EXPECT_EQ(TowerStaminaClock::RaidStaminaNow(), 60u);
    EXPECT_EQ(Blessings(), blessings - 6);
  };
  expectPaidOnce();

  // The answer was lost, and the player chooses anew; then he starts the app again.
  ASSERT_EQ(RefusalOfStart(RAID_BATTLE, "1倍"), 0);
  expectPaidOnce();
  ASSERT_TRUE(Send({RaidRequest::RetireFromBattle(RetireReason::MISSING_DATA, {})}));
  EXPECT_EQ(Progress(), EnumRaidProgressState::NONE);
  ASSERT_TRUE(Refresh());
  EXPECT_EQ(TowerStaminaClock::RaidStaminaNow(), 100u);
  EXPECT_EQ(Blessings(), blessings);
  ASSERT_EQ(RefusalOfStart(RAID_BATTLE, "2倍", 6, lender), 0);
  expectPaidOnce();

  ASSERT_EQ(RefusalOfInput(InputRaidBattleRetire{}), 0);
  ASSERT_EQ(RefusalOfStart(RAID_BATTLE, "3倍"), 0) << "exactly what is left";
  ASSERT_EQ(RefusalOfInput(InputRaidBattleRetire{}), 0);
  EXPECT_NE(RefusalOfStart(), 0) << "without stamina";
}

TEST_F(RaidRules, OnlyWholeMultiplesCount) {
  Enter();
  {
    sandbox::ServerSide side;
    FillTable<MasterRaidGuardianDragonStaminaBonus>("Id | StaminaConsumeRate | MaxTowerBless\n2.9倍 | 29000 | 29000");
  }
  EXPECT_EQ(RefusalOfStart(RAID_BATTLE, "2.9倍", 7), 400);
  ASSERT_EQ(RefusalOfStart(RAID_BATTLE, "2.9倍", 6), 0);
  ASSERT_TRUE(Refresh());
  EXPECT_EQ(TowerStaminaClock::RaidStaminaNow(), 60u);
}

TEST_F(RaidRules, ABattleLowersTheDragonAndIsToldAgain) {
  Enter();
  std::uint32_t hp = Dragon().CurrentHp;
  EXPECT_EQ(RefusalOfEnd(), 40001) << "none has begun";
  EXPECT_EQ(RefusalOfInput(InputRaidBattleRetire{}), 40001);
  ASSERT_EQ(RefusalOfStart(), 0);
  EXPECT_EQ(Progress(), EnumRaidProgressState::IN_PROGRESS);
  auto end = End(5000);
  EXPECT_EQ(end->BeforeHp, hp);
  EXPECT_EQ(end->CurrentHp, hp - 5000);
  EXPECT_EQ(end->Damage, 5000u);
  EXPECT_EQ(end->TotalDamage, end->MaxHp - end->CurrentHp);
  EXPECT_EQ(end->DefeatRewardListArray.Count() + end->DefeatPoint, 0u);
  ASSERT_GT(end->TavrinProficiencyInfoArray.Count(), 0);
  EXPECT_GT(end->TavrinProficiencyInfoArray[0]->AfterExp, end->TavrinProficiencyInfoArray[0]->BeforeExp);
  EXPECT_EQ(RefusalOfEnd(), 40001) << "once";

  EXPECT_EQ(Progress(), EnumRaidProgressState::IN_RESULT);
  ASSERT_TRUE(Send({RaidRequest::BattleResult()}));
  EXPECT_EQ(tower.LastRaidBattleEnd->Damage, 5000u);
  ASSERT_TRUE(Close());
  EXPECT_EQ(Progress(), EnumRaidProgressState::NONE);
  EXPECT_EQ(RefusalOf(RaidRequest::BattleResult()), 400);
  ASSERT_TRUE(Refresh());
  EXPECT_EQ(Dragon().CurrentHp, hp - 5000);
  EXPECT_EQ(TowerRankings::OwnEntry(false)->Damage, 5000u);

  ASSERT_EQ(RefusalOfStart(), 0);
  ASSERT_EQ(RefusalOfInput(InputRaidBattleRetire{}), 0);
  ASSERT_TRUE(Refresh());
  EXPECT_EQ(Dragon().CurrentHp, hp - 5000) << "who gives up has done nothing";
}

TEST_F(RaidRules, TheLastBlowPaysOnceAndTheNextDragonComes) {
  Enter(70);
  ASSERT_EQ(RefusalOfStart(), 0);
  WeakenTo(1);
  std::uint32_t kurel = Kurel(), honey = player.AmountOf(EnumItemType::RAID_STAMINA, "battle_honey");
  auto end = End(UINT32_MAX, 3);
  EXPECT_EQ(end->Damage, 1u) << "no more than it had";
  EXPECT_EQ(end->CurrentHp, 0u);
  EXPECT_EQ(end->DefeatNum, 1u);
  EXPECT_EQ(end->DefeatMissionBonusRate, 200u);
  EXPECT_EQ(end->BaseDefeatPoint, 4000u);
  EXPECT_EQ(end->DefeatPoint, end->TotalDefeatPoint);
  EXPECT_GE(end->DefeatPoint, 4000u * 104 / 100) << "the last place of ten has 2%, the mission too";
  EXPECT_EQ(end->DefeatPointMissionRewardListArray.Count(), 4) << "for 500 to 3500";
  EXPECT_EQ(player.AmountOf(EnumItemType::RAID_STAMINA, "battle_honey"), honey + 1);
  std::uint32_t paid = 0;
  for (auto& list :
       {end->DefeatRewardListArray, end->DamageRankingRewardListArray, end->DefeatPointMissionRewardListArray})
    for (auto& item : list)
      if (item->ItemId == "クレル") paid += item->Amount;
  EXPECT_EQ(Kurel(), kurel + paid);

  auto again = Answer<OutputRaidRewardDefeatReceive>(InputRaidRewardDefeatReceive{"hoshimi"});  // after a crash
  EXPECT_EQ(again->DefeatPoint, end->DefeatPoint);
  EXPECT_EQ(Kurel(), kurel + paid);
  ASSERT_TRUE(Refresh());
  EXPECT_TRUE(TowerFloors::IsDefeatUnseen());
  ASSERT_EQ(RefusalOfStart(), 0);
  EXPECT_EQ(QuestManager::Current()->RaidBattleInfo->CurrentHp, 0u);
  ASSERT_TRUE(Close());
  ASSERT_TRUE(Refresh());
  EXPECT_FALSE(TowerFloors::IsDefeatUnseen());
  EXPECT_EQ(Dragon().CurrentHp, Dragon().MaxHp);
  EXPECT_EQ(tower.RaidGroups[0]->DefeatNum, 1u);
  EXPECT_EQ(RefusalOf(RaidRequest::ReceiveDefeatReward("hoshimi")), 400) << "it lives";

  ASSERT_EQ(RefusalOfStart(), 0);
  WeakenTo(1);
  EXPECT_EQ(End(UINT32_MAX, 3)->DefeatStaminaBackListArray.Count(), 0) << "once a day, or battles would pay for others";
}

TEST_F(RaidRules, AMissionIsPaidOnceItsPointsAreReached) {
  auto defeat = [this](std::uint32_t pointsBefore) {
    Enter(70);
    player.towers[0]->defeatPoints = pointsBefore;
    EXPECT_EQ(RefusalOfStart(), 0);
    WeakenTo(1);
    return End(UINT32_MAX, 3);
  };
  std::uint32_t won = defeat(0)->DefeatPoint;
  for (auto [missing, missions] : {std::pair{1u, 0}, {0u, 1}})
    EXPECT_EQ(defeat(15'000 - missing - won)->DefeatPointMissionRewardListArray.Count(), missions);
}

TEST_F(RaidRules, WhatWasPaidForADragonThatOthersBeatComesBack) {
  Enter();
  ASSERT_EQ(RefusalOfStart(RAID_BATTLE, "2倍"), 0);  // whose answer is lost
  WeakenTo(1);
  LetPass(3600);
  ASSERT_EQ(RefusalOfStart(), 0);
  EXPECT_EQ(QuestManager::Current()->RaidBattleInfo->CurrentHp, 0u);
  EXPECT_EQ(Progress(), EnumRaidProgressState::NONE);
  ASSERT_TRUE(Refresh());
  EXPECT_GE(TowerStaminaClock::RaidStaminaNow(), 100u);
}

TEST_F(RaidRules, WhatWasPaidForADragonThatAnUpdateOrTheTowersEndTakesAwayComesBack) {
  Enter();
  std::uint32_t blessings = Blessings();
  auto begin = [&] {
    ASSERT_EQ(RefusalOfStart(RAID_BATTLE, "2倍", 6), 0);
    ASSERT_EQ(Blessings(), blessings - 6);
    ASSERT_EQ(player.towers[0]->raids->amount, 60u);
  };
  auto expectAllBack = [&] {
    EXPECT_EQ(Progress(), EnumRaidProgressState::NONE);
    EXPECT_FALSE(player.raid);
    EXPECT_EQ(Blessings(), blessings);
    EXPECT_EQ(player.towers[0]->raids->amount, 100u);
  };
  begin();
  player.raid->start->MasterRaidBossId = "last_years";
  expectAllBack();
  begin();
  player.towers[0]->groupBoss->DamageRankingId = "last_years";
  expectAllBack();
  server.game.Change([](SandboxPlayer& me) { MeetGroupBoss(me, *me.towers[0]); });  // the next one
  begin();
  {
    sandbox::ServerSide side;
    auto row = MasterTower::Instance().Get("hoshimi");
    row->End = row->Delay = 1;
  }
  expectAllBack();
}

TEST_F(RaidRules, ADragonsLessonGrowsWithEachOfItsLevels) {
  std::uint32_t before = 0;
  for (std::uint32_t level : {30, 45, 59, 60}) {
    Enter(level);
    ASSERT_EQ(RefusalOfStart(), 0);
    auto lesson = End(1)->TavrinProficiencyInfoArray[0];
    std::uint32_t exp = lesson->AfterExp - lesson->BeforeExp;
    EXPECT_GT(exp, before) << level;
    before = exp;
  }
}

TEST_F(RaidRules, WhoTurnsToAFloorsDragonGetsBackWhatTheGroupsHasCost) {
  Enter(30, 10000);
  ASSERT_TRUE(Send({TowerRequest::EndClimb("hoshimi", 1)}));  // the player meets it
  std::uint32_t blessings = Blessings();
  ASSERT_EQ(RefusalOfStart(RAID_BATTLE, "2倍", 6), 0);  // whose answer is lost
  ASSERT_EQ(RefusalOfStart(SOLO_RAID_BATTLE, "3倍"), 0);
  EXPECT_EQ(QuestManager::Current()->RaidBattleInfo->DamageBonusRate, 0u) << "that is paid with stamina";
  ASSERT_TRUE(Refresh());
  EXPECT_EQ(TowerStaminaClock::RaidStaminaNow(), 100u);
  EXPECT_EQ(Blessings(), blessings);
}

TEST_F(RaidRules, ADefeatIsPaidByTheRankingOfItsOwnGroup) {
  Enter();
  ASSERT_EQ(RefusalOfStart(), 0);
  End(1);
  ASSERT_TRUE(Close());
  WeakenTo(1);
  LetPass(3600);
  ASSERT_TRUE(Refresh());
  auto points = [&] {
    SandboxPlayer copy = sandbox::CopyOf(player);
    sandbox::ServerSide side;
    return SettleDefeat(copy, *copy.towers[0])->DefeatPoint;
  };
  std::uint32_t today = points(), place = TowerRankings::OwnEntry(false)->Rank;
  LetPass(sandbox::Day);
  EXPECT_EQ(points(), today) << "the next group has dealt no damage";
  ASSERT_TRUE(Refresh());
  EXPECT_EQ(TowerRankings::OwnEntry(false)->Rank, place) << "the result is still that of his own group";
}

TEST_F(RaidRules, WhatOthersDefeatPaysThoseWhoHelped) {
  Enter();
  for (std::uint32_t damage : {0u, 3000u}) {
    if (damage) {
      ASSERT_EQ(RefusalOfStart(), 0);
      End(damage);
      ASSERT_TRUE(Close());
    }
    WeakenTo(1);
    LetPass(3600);
    std::uint32_t kurel = Kurel(), stamina = player.towers[0]->raids->amount;
    ASSERT_EQ(RefusalOfStart(RAID_BATTLE, "3倍", 1), 0);
    EXPECT_EQ(QuestManager::Current()->RaidBattleInfo->CurrentHp, 0u) << "somebody was quicker";
    EXPECT_EQ(player.towers[0]->raids->amount, stamina);
    EXPECT_EQ(Progress(), EnumRaidProgressState::NONE);
    for (int times = 0; times < 2; ++times) {
      auto reward = Answer<OutputRaidRewardDefeatReceive>(InputRaidRewardDefeatReceive{"hoshimi"});
      EXPECT_EQ(reward->DefeatPoint > 0, damage > 0);
      EXPECT_EQ(reward->DefeatRewardListArray.Count() > 0, damage > 0);
      if (!times) EXPECT_EQ(Kurel() > kurel, damage > 0);
      if (times) EXPECT_EQ(Kurel(), kurel) << "once";
      kurel = Kurel();
    }
    LetPass(sandbox::Day);
    ASSERT_TRUE(Refresh());
    EXPECT_TRUE(TowerFloors::IsDefeatUnseen()) << "until the result has been seen";
    ASSERT_TRUE(Close());
    ASSERT_TRUE(Refresh());
    EXPECT_FALSE(TowerFloors::IsDefeatUnseen());
  }
}

TEST_F(RaidRules, AFightWithAFloorsBossLeavesTheGroupsResultToBeSeen) {
  Enter(30, 10000);
  WeakenTo(0);
  ASSERT_EQ(RefusalOf(RaidRequest::ReceiveDefeatReward("hoshimi")), 0);  // and the app is killed
  ASSERT_TRUE(Send({TowerRequest::EndClimb("hoshimi", 1)}));             // the player meets the floor's
  ASSERT_EQ(RefusalOfStart(SOLO_RAID_BATTLE), 0);
  End(1);
  for (bool isUnseen : {true, false}) {
    ASSERT_TRUE(Close() && Refresh());
    EXPECT_EQ(TowerFloors::IsDefeatUnseen(), isUnseen);
  }
}

TEST_F(RaidRules, AFloorsBossKeepsItsWoundsAndClearsTheFloorOnce) {
  Enter(30, 10000);
  ASSERT_TRUE(Send({TowerRequest::EndClimb("hoshimi", 1)}));  // the player meets it
  ASSERT_TRUE(Refresh());
  std::uint32_t most = TowerFloors::GetRaidBossInfo(true)->MaxHp;
  ASSERT_EQ(RefusalOfStart(SOLO_RAID_BATTLE, "1倍", 4), 400) << "one more than fits";
  ASSERT_EQ(RefusalOfStart(SOLO_RAID_BATTLE, "1倍", 3), 0);
  auto lost = End(most - 1);
  EXPECT_EQ(lost->CurrentHp, 1u);
  EXPECT_EQ(lost->BeforeFloorInfo->Floor, lost->AfterFloorInfo->Floor);
  ASSERT_TRUE(Close());
  ASSERT_TRUE(Refresh());
  EXPECT_EQ(TowerStaminaClock::RaidStaminaNow(), 100u) << "it costs no stamina";
  EXPECT_EQ(tower.FloorProgress, 9500u);
  EXPECT_EQ(tower.SoloRaidBosses.Count(), 0) << "out of sight";
  EXPECT_EQ(tower.TowerFloorEventList[0]->EventType, Number(EnumTowerFloorEventType::FALL_DOWN));

  ASSERT_TRUE(Send({TowerRequest::EndClimb("hoshimi", static_cast<std::uint32_t>(tower.TowerFloorEventList.Count()))}));
  ASSERT_TRUE(Refresh());
  EXPECT_EQ(TowerFloors::GetRaidBossInfo(true)->CurrentHp, 1u);
  ASSERT_EQ(RefusalOfStart(SOLO_RAID_BATTLE), 0);
  auto won = End(1);
  EXPECT_EQ(won->AfterFloorInfo->Floor, 31u);
  EXPECT_GT(won->FloorClearRewardInfo->RewardListArray.Count(), 0);
  EXPECT_EQ(won->DefeatPoint, 0u);
  ASSERT_TRUE(Send({RaidRequest::BattleResult()}));
  EXPECT_EQ(tower.LastRaidBattleEnd->AfterFloorInfo->Floor, 31u);
  ASSERT_TRUE(Close());
  ASSERT_TRUE(Refresh());
  EXPECT_EQ(tower.Floor, 31u);
}

TEST_F(RaidRules, AfterTheTowersEndABattleIsStillSettled) {
  Enter();
  ASSERT_EQ(RefusalOfStart(), 0);
  auto endTower = [&](std::int64_t agoInSeconds) {
    sandbox::ServerSide side;
    auto row = MasterTower::Instance().Get("hoshimi");
    row->End = sandbox::Now() - agoInSeconds;
    row->Delay = row->End + 3600;
  };
  endTower(60);
  EXPECT_GT(End(100)->Damage, 0u);
  ASSERT_TRUE(Close());
  EXPECT_EQ(RefusalOfStart(), 400);
}

}  // namespace
}  // namespace velden
