#include <gtest/gtest.h>

#include "combat/testing/arena.h"
#include "combat/units/skill_status.h"
#include "master/battle/resistances.h"
#include "master/testing/fill_table.h"

namespace velden {
namespace {

struct Ailments : testing::Test {
  using enum EnumBattleAnomaly;

  // One turn of the unit, as the conductor leads it. Gives the ailment's damage.
  int TakeTurn() {
    unit.UpdateNotActionType(true);
    unit.BeforeActionEvent();
    if (std::exchange(unit.AnomalyResultInfo, std::nullopt)) state.Remove();
    unit.AnomalyDamageResultInfoList.clear();
    int damage = unit.RecordAnomalyDamage() ? unit.AnomalyDamageResultInfoList[0].damage : 0;
    unit.ActionEndEvent();
    return damage;
  }
  std::vector<int> DamageOfFourTurns() { return {TakeTurn(), TakeTurn(), TakeTurn(), TakeTurn()}; }

  Arena arena;
  UnitPlayer& unit = arena.AddPlayer({.hp = 999, .def = 100, .spd = 100});
  BattleUnitAnomalyState& state = unit.AnomalyState;
};

TEST_F(Ailments, PoisonHurtsForItsTurnsAndABlastAtItsLast) {
  state.Execution(POISON);
  EXPECT_EQ(state.GetDispCurrentAnomalyRemainingTurn(), 3);
  EXPECT_EQ(DamageOfFourTurns(), (std::vector{99, 99, 99, 0}));
  state.Execution(BLAST);
  EXPECT_EQ(state.GetDispCurrentAnomalyRemainingTurn(), -1);
  EXPECT_EQ(DamageOfFourTurns(), (std::vector{0, 0, 249, 0}));
  EXPECT_FALSE(state.IsAnomaly());
  EXPECT_EQ(arena.Shown<cue::AnomalyEffectEnded>().size(), 2u);
  EXPECT_EQ(arena.missions.AnomalyRecieveNum[SlotOf(AnomalyType::BLAST)], 1u);
}

TEST_F(Ailments, EachHasATypeOfItsOwnAndSomeAPicture) {
  int pictures = 0;
  for (AnomalyType type = AnomalyType::POISON; type < AnomalyType::MAX;
       type = static_cast<AnomalyType>(SlotOf(type) + 1)) {
    EnumBattleAnomaly ailment = BattleUnitAnomalyState::GetEnumBattleAnomaly(type);
    EXPECT_EQ(BattleUnitAnomalyState::GetAnomalyType(ailment), type);
    state.Execution(ailment);
    pictures += state.GetResourceId() != 0;
  }
  EXPECT_EQ(pictures, 6);
}

TEST_F(Ailments, OnlyAFullCutTakesTheLastPointOfDamage) {
  Arena::AddPassive(unit, {.effect = BaseBattleUnit::PassiveEffect::ANOMALY_DAMAGE_CUT, .selectType = 1000});
  EXPECT_EQ(unit.GetPassiveSkillList(BaseBattleUnit::PassiveEffect::ANOMALY_DAMAGE_CUT).size(), 1u);
  state.Execution(POISON);
  for (auto [more, damage] : {std::pair(5000, 49), {4999, 1}, {1, 0}}) {
    state.SetAnomalyMagni(AnomalyType::POISON, more);
    EXPECT_EQ(TakeTurn(), damage);
  }
  EXPECT_EQ(arena.Shown<cue::PassivePop>().size(), 3u);
  state.ResetAnomalyMagni();
  state.Execution(POISON);
  EXPECT_EQ(TakeTurn(), 99);
}

TEST_F(Ailments, TheChanceToShakeOffParalysisGrows) {
  state.Execution(PARALYSIS);
  for (float justTooHigh : {0.25f, 0.5f, 0.75f}) {
    arena.Draws({justTooHigh});
    TakeTurn();
    EXPECT_EQ(unit.NotActionType, NOT_ACTION_TYPE::PARALYSIS);
  }
  arena.Draws({0.99f});
  TakeTurn();
  EXPECT_TRUE(unit.CanAction());
  EXPECT_FALSE(state.IsAnomaly());
}

TEST_F(Ailments, EveryDamagingHitOnASleeperDraws) {
  state.Execution(SLEEP);
  BattleUnitAttackResultInfo hit{.skillTypeMain = EnumBattleSkillType::DAMAGE, .hitResult = HIT_RESULT::HIT};
  unit.ActiveSkillHitInfoList = {hit,
                                 {.skillTypeMain = EnumBattleSkillType::DAMAGE},
                                 {.skillTypeMain = EnumBattleSkillType::HEAL, .hitResult = HIT_RESULT::HIT},
                                 hit};
  arena.Draws({0.5f, 0.9f});
  unit.DrawWakeUp();
  EXPECT_FALSE(unit.UnitStatus.CheckStatusBit(UNIT_STATUS::DAMAGE_REMOVE_ANOMALY));
  arena.Draws({0.4f, 0.9f});
  unit.DrawWakeUp();
  EXPECT_TRUE(unit.UnitStatus.CheckStatusBit(UNIT_STATUS::DAMAGE_REMOVE_ANOMALY));
}

TEST_F(Ailments, ANewOneTakesBackWhatTheOldOneDid) {
  auto defenseAndSpeed = [&] { return std::pair(unit.ParamDef(), unit.ParamSpd()); };
  state.Execution(FROSTBITE);
  EXPECT_EQ(defenseAndSpeed(), std::pair(75, 75));
  state.Execution(SOAKING);
  EXPECT_EQ(defenseAndSpeed(), std::pair(100, 50));
  state.Execution(LACERATION);
  EXPECT_EQ(defenseAndSpeed(), std::pair(100, 100));
  EXPECT_FALSE(unit.AnomalyAddEffectInfo);
  unit.AttributeAttackRankUp(EnumAttribute::ICE, 1, 3);
  state.Execution(LACERATION);
  EXPECT_TRUE(unit.AnomalyAddEffectInfo);
}

TEST_F(Ailments, RequestsReplaceEachOtherUnlessRefused) {
  unit.SkillStatus.SetupForce(SKILL_STATUS::ANOMALY_INVALID_MARKING_GRANT, false, 0, 0, 0, 0, 0);
  for (auto anomaly : {BURN, POISON, MARKING}) state.SetAnomalyRequest(anomaly, {});
  state.RemoveAnomalyRequest(BURN, {});
  EXPECT_EQ(unit.AnomalyResultInfo->Anomaly, POISON);
  EXPECT_FALSE(state.CheckAnomalyInvalidAll());
  unit.SkillStatus.SetupForce(SKILL_STATUS::ANOMALY_INVALID_ALL_GRANT, false, 0, 0, 0, 0, 0);
  EXPECT_TRUE(state.CheckAnomalyInvalidAll());
}

TEST_F(Ailments, GuardsComeFromRowsAndGrowButNeverFallBelowThem) {
  FillTable<MasterBattleAnomalyResistance>("Id | Rank\nweak | 50\nstrong | 150");
  const String rows[] = {"weak", "strong", "missing", "strong"};
  state.SetupAnomalyCorrectGuard(rows);
  EXPECT_EQ(state.GetAnomalyGuardRate(POISON), 1.5f);
  EXPECT_EQ(state.GetAnomalyGuardRate(BLAST), 1.0f);
  state.SubAnomalyGuardRank(POISON, 30);
  EXPECT_EQ(state.GetAnomalyGuardDispValue(POISON), -50);

  state.AddActiveAnomalyAddGuardArray(BURN, 30);
  for (int shown : {80, 100}) {
    state.Execution(BURN);
    EXPECT_EQ(state.GetAnomalyGuardDispValue(BURN), shown);
  }
  state.SubAnomalyCorrectGrant(BURN, 500);
  EXPECT_EQ(state.GetAnomalyCorrectGrant(BURN), 0);
}

TEST_F(Ailments, OneWithoutARowEndsTheOldOneAndHoldsNothing) {
  state.Execution(FROSTBITE);
  FillTable<MasterBattleAnomalyEffectSet>("AnomalyId | Param1\n1000 | 1");
  state.Execution(BURN);
  EXPECT_FALSE(state.IsAnomaly());
  EXPECT_EQ(unit.ParamSpd(), 100);
  EXPECT_FALSE(arena.complaints.empty());
}

}  // namespace
}  // namespace velden
