// The order of a turn, the SP services, and what the controller knows of death and return.
#include <gmock/gmock.h>

#include "combat/rules/wave_counter.h"
#include "combat/testing/arena.h"
#include "combat/units/skill_status.h"

namespace velden {
namespace {

using testing::ElementsAre;

class UnitControllerTest : public testing::Test, protected Arena {
 protected:
  using PassiveKind = EnumBattleEffectPassiveSkillEffect;
  using Return = BattleUnits::REVIVAL_TYPE;

  std::vector<int> Order() const { return {units.StillToAct.begin(), units.StillToAct.end()}; }
  static void Give(BaseBattleUnit& unit, SKILL_STATUS status) {
    unit.SkillStatus.Grant(status, /*outlastsClearing=*/false, 0, 0, 0, 0, 0);
  }
  static void Fell(BaseBattleUnit& unit) { unit.UnitStatus.SetStatusBit(UNIT_STATUS::DEAD); }
};

TEST_F(UnitControllerTest, TheOrderGoesByPriorityThenSpeedThenTotalsThenLists) {
  UnitPlayer &plain = AddPlayer(), &sturdy = AddPlayer({.hp = 1001});
  UnitEnemy &equal = AddEnemy(), &fast = AddEnemy({.speed = 101});
  AddEnemy({.speed = 999}).SetRockKind("火薬岩");
  AddFriend();
  units.OrderActions();
  EXPECT_THAT(Order(), ElementsAre(4, 1, 0, 3, 6));

  Give(plain, SKILL_STATUS::FIRST_ACTION);
  Give(fast, SKILL_STATUS::FIRST_ACTION);
  Give(sturdy, SKILL_STATUS::LAST_ACTION);
  Give(equal, SKILL_STATUS::LAST_ACTION);
  units.OrderActions();
  EXPECT_THAT(Order(), ElementsAre(0, 4, 6, 3, 1));
}

TEST_F(UnitControllerTest, KnowsTheLeaderTheTurnsLastUnitAndABoss) {
  UnitEnemy &minion = AddEnemy(), &boss = AddEnemy();
  EXPECT_EQ(units.GetLeaderPlayerUnit(), nullptr);
  UnitPlayer& leader = AddPlayer();
  AddPlayer({.speed = 999});
  EXPECT_EQ(units.GetLeaderPlayerUnit(), &leader);

  EXPECT_EQ(units.GetBossUnit(), nullptr);
  boss.IsBoss = true;
  EXPECT_EQ(units.GetBossUnit(), &boss);

  Fell(minion);
  Fell(leader);
  units.OrderActions();
  EXPECT_EQ(Order().size(), 2u);
  EXPECT_FALSE(units.IsLastOfTurn());
  units.DropActingUnit();
  EXPECT_TRUE(units.IsLastOfTurn());
  units.DropActingUnit();
  EXPECT_FALSE(units.IsLastOfTurn()) << "nobody is left";
}

TEST_F(UnitControllerTest, TheDeadLeaveTheOrderButForTheActingUnitAndZombies) {
  UnitPlayer &acting = AddPlayer(), &revived = AddPlayer();
  UnitEnemy& zombie = AddEnemy();
  UnitPlayer& helper = AddFriend();
  AddPassive(revived, {PassiveKind::RESURRECTION_ONLY_ONCE});
  AddPassive(zombie, {PassiveKind::ZOMBIE});
  units.OrderActions();
  for (BaseBattleUnit* unit : UnitList{&acting, &revived, &zombie, &helper}) Fell(*unit);
  units.DropFallenFromOrder(acting);
  EXPECT_THAT(Order(), ElementsAre(0, 3));
  units.DropActingUnit();
  EXPECT_EQ(units.ActingUnit(), &zombie);
  EXPECT_EQ(units.LastUnitNoInOrder(), 6);
}

TEST_F(UnitControllerTest, AStoredOrderThatIsEmptyOrNamesNobodyIsRefused) {
  AddPlayer();
  AddEnemy();
  units.OrderActions();
  units.RestoreActionOrder(Array<std::int32_t>::Empty(), {3, 0});
  units.RestoreActionOrder({5, 0}, {3, 0});
  EXPECT_THAT(Order(), ElementsAre(0, 3));
  EXPECT_EQ(complaints.size(), 2u);
  units.RestoreActionOrder({3, 0}, {3, 0});
  EXPECT_THAT(Order(), ElementsAre(3, 0));
}

TEST_F(UnitControllerTest, SpComesAtTheStartAndFromTheSecondTurnOn) {
  UnitPlayer &eager = AddPlayer(), &exhausted = AddPlayer();
  UnitEnemy& wolf = AddEnemy();
  eager.SkillParams.AddLastingValue(SKILL_PARAM::SP_INIT_UP, 10);
  eager.TurnResetParams.AddParam(BattleUnitTurnResetParams::PARAM_TYPE::TURN_SP_RECOVER, 5000);
  AddPassive(eager, {PassiveKind::TURN_START_SP_RECOVER_UP});
  exhausted.UnitStatus.SetStatusBit(UNIT_STATUS::ST_EXHAUSTION);
  units.InitSp();
  for (int turn : {1, 2}) {
    turns.Turn = turn;
    units.RecordTurnSp();
  }
  auto gives = [](int sp) { return testing::Field(&HpSpChange::Value, sp); };
  EXPECT_EQ(eager.HeldSp(), 30);
  EXPECT_THAT(eager.HpSpChanges, ElementsAre(gives(10), gives(45)));
  EXPECT_EQ(Shown<cue::PassivePop>().size(), 1u);
  EXPECT_TRUE(exhausted.HpSpChanges.empty());
  EXPECT_TRUE(wolf.HpSpChanges.empty());
  EXPECT_EQ(wolf.HeldSp(), 0);
}

TEST_F(UnitControllerTest, MotionsOfAllButTheFirstUnitDrawTheirDelay) {
  AddPlayer();
  Fell(AddPlayer());
  AddPlayer();
  AddEnemy();
  DictateDraws({0.25f});
  units.EnterNextWave();
  auto motions = Shown<cue::UnitMotion>();
  ASSERT_EQ(motions.size(), 2u);
  EXPECT_EQ(motions[1].unit->UnitNo, 2);
  EXPECT_EQ(motions[1].delay, 0.25f);
}

TEST_F(UnitControllerTest, TheLastPassiveThatFiredDecidesHowAUnitReturns) {
  UnitPlayer& hero = AddPlayer();
  BattlePassiveSkill& undead = AddPassive(hero, {PassiveKind::ZOMBIE});
  BattlePassiveSkill& reborn = AddPassive(hero, {PassiveKind::RESURRECTION_ONLY_ONCE});
  undead.IsActive = reborn.IsActive = false;
  EXPECT_EQ(units.RevivalOf(hero), Return::NONE);
  hero.FiredPassives = {{.PassiveSkill = &undead}, {.PassiveSkill = &reborn}};
  EXPECT_EQ(units.RevivalOf(hero), Return::RESURRECTION);
  hero.FiredPassives = {{.PassiveSkill = &reborn}, {.PassiveSkill = &undead}};
  EXPECT_EQ(units.RevivalOf(hero), Return::ZOMBIE);
}

TEST_F(UnitControllerTest, TheLastEnemyIsABossOrTheNewestThatIsNoRock) {
  UnitEnemy &first = AddEnemy(), &second = AddEnemy(), &rock = AddEnemy();
  rock.SetRockKind("鉱石岩");
  for (UnitEnemy* enemy : units.EnemyList) {
    Fell(*enemy);
    units.AddDeadUnit(*enemy);
  }
  EXPECT_EQ(units.GetLastDeadEnemy(), &second);
  first.IsBoss = true;
  EXPECT_EQ(units.GetLastDeadEnemy(), &first);

  EXPECT_TRUE(units.IsLastOfSide(first));
  second.WillRise = true;
  EXPECT_FALSE(units.IsLastOfSide(first));
  battle.waves.WaveCount = 2;
  EXPECT_FALSE(units.IsLastOfSide(second));
}

}  // namespace
}  // namespace velden
