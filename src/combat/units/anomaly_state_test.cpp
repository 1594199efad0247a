#include <gtest/gtest.h>

#include "combat/testing/arena.h"
#include "combat/units/skill_status.h"
#include "master/battle/resistances.h"
#include "master/testing/fill_table.h"

namespace velden {
namespace {

struct Ailments : testing::Test {
  using enum EnumBattleAnomaly;

  // Plays one turn of the unit as the conductor does. Returns the ailment's damage.
  int TakeTurn() {
    unit.DrawHindrance(true);
    unit.BeginAction();
    if (std::exchange(unit.AnomalyRequest, std::nullopt)) state.Remove();
    unit.AnomalyDamages.clear();
    int damage = unit.RecordAnomalyDamage() ? unit.AnomalyDamages[0].damage : 0;
    unit.EndAction();
    return damage;
  }
  std::vector<int> DamageOfFourTurns() { return {TakeTurn(), TakeTurn(), TakeTurn(), TakeTurn()}; }

  Arena arena;
  UnitPlayer& unit = arena.AddPlayer({.hp = 999, .defense = 100, .speed = 100});
  BattleUnitAnomalyState& state = unit.AnomalyState;
};

TEST_F(Ailments, PoisonHurtsForItsTurnsAndABlastAtItsLast) {
  state.Begin(POISON);
  EXPECT_EQ(state.TurnsLeftToShow(), 3);
  EXPECT_EQ(DamageOfFourTurns(), (std::vector{99, 99, 99, 0}));
  state.Begin(BLAST);
  EXPECT_EQ(state.TurnsLeftToShow(), -1);
  EXPECT_EQ(DamageOfFourTurns(), (std::vector{0, 0, 249, 0}));
  EXPECT_FALSE(state.HasAnomaly());
  EXPECT_EQ(arena.Shown<cue::AnomalyEffectEnded>().size(), 2u);
  EXPECT_EQ(arena.missions.AnomaliesSuffered[SlotOf(AnomalyType::BLAST)], 1u);
}

TEST_F(Ailments, EachHasATypeOfItsOwnAndSomeAPicture) {
  int pictures = 0;
  for (AnomalyType type = AnomalyType::POISON; type < AnomalyType::MAX;
       type = static_cast<AnomalyType>(SlotOf(type) + 1)) {
    EnumBattleAnomaly ailment = BattleUnitAnomalyState::GetEnumBattleAnomaly(type);
    EXPECT_EQ(BattleUnitAnomalyState::GetAnomalyType(ailment), type);
    state.Begin(ailment);
    pictures += state.EffectResourceId() != 0;
  }
  EXPECT_EQ(pictures, 6);
}

TEST_F(Ailments, OnlyAFullCutTakesTheLastPointOfDamage) {
  Arena::AddPassive(unit, {.kind = BaseBattleUnit::PassiveKind::ANOMALY_DAMAGE_CUT, .subject = 1000});
  EXPECT_EQ(unit.GetPassiveSkillList(BaseBattleUnit::PassiveKind::ANOMALY_DAMAGE_CUT).size(), 1u);
  state.Begin(POISON);
  for (auto [more, damage] : {std::pair(5000, 49), {4999, 1}, {1, 0}}) {
    state.AddDamageCut(AnomalyType::POISON, more);
    EXPECT_EQ(TakeTurn(), damage);
  }
  EXPECT_EQ(arena.Shown<cue::PassivePop>().size(), 3u);
  state.ResetDamageCuts();
  state.Begin(POISON);
  EXPECT_EQ(TakeTurn(), 99);
}

TEST_F(Ailments, TheChanceToShakeOffParalysisGrows) {
  state.Begin(PARALYSIS);
  for (float justTooHigh : {0.25f, 0.5f, 0.75f}) {
    arena.DictateDraws({justTooHigh});
    TakeTurn();
    EXPECT_EQ(unit.Hindrance, HINDRANCE::PARALYSIS);
  }
  arena.DictateDraws({0.99f});
  TakeTurn();
  EXPECT_TRUE(unit.IsUnhindered());
  EXPECT_FALSE(state.HasAnomaly());
}

TEST_F(Ailments, EveryDamagingHitOnASleeperDraws) {
  state.Begin(SLEEP);
  ReceivedHit hit{.skillTypeMain = EnumBattleSkillType::DAMAGE, .hitResult = HIT_RESULT::HIT};
  unit.ReceivedHits = {hit,
                       {.skillTypeMain = EnumBattleSkillType::DAMAGE},
                       {.skillTypeMain = EnumBattleSkillType::HEAL, .hitResult = HIT_RESULT::HIT},
                       hit};
  arena.DictateDraws({0.5f, 0.9f});
  unit.DrawWakeUp();
  EXPECT_FALSE(unit.UnitStatus.HasStatusBit(UNIT_STATUS::WOKEN_BY_HIT));
  arena.DictateDraws({0.4f, 0.9f});
  unit.DrawWakeUp();
  EXPECT_TRUE(unit.UnitStatus.HasStatusBit(UNIT_STATUS::WOKEN_BY_HIT));
}

TEST_F(Ailments, ANewOneTakesBackWhatTheOldOneDid) {
  auto defenseAndSpeed = [&] { return std::pair(unit.Defense(), unit.Speed()); };
  state.Begin(FROSTBITE);
  EXPECT_EQ(defenseAndSpeed(), std::pair(75, 75));
  state.Begin(SOAKING);
  EXPECT_EQ(defenseAndSpeed(), std::pair(100, 50));
  state.Begin(LACERATION);
  EXPECT_EQ(defenseAndSpeed(), std::pair(100, 100));
  EXPECT_FALSE(unit.SideEffect);
  unit.RaiseAttributeAttackRank(EnumAttribute::ICE, 1, 3);
  unit.PassiveRankChanges = {
      {PassiveRankChange::TYPE::RANK_UP, EnumParameterType::DEFENSE, 1, 3, /*IsLateEffect=*/true},
      {PassiveRankChange::TYPE::RANK_DOWN, EnumParameterType::ATTACK, 1, 3}};
  state.Begin(LACERATION);
  EXPECT_TRUE(unit.SideEffect);
  EXPECT_EQ(unit.PassiveRankChanges.size(), 1u);
}

TEST_F(Ailments, RequestsReplaceEachOtherUnlessRefused) {
  unit.SkillStatus.Grant(SKILL_STATUS::ANOMALY_INVALID_MARKING_GRANT, false, 0, 0, 0, 0, 0);
  for (auto anomaly : {BURN, POISON, MARKING}) state.RequestAnomaly(anomaly, {});
  state.RequestRecoveryFrom(BURN, {});
  EXPECT_EQ(unit.AnomalyRequest->Anomaly, POISON);
  EXPECT_FALSE(state.IsImmuneToAll());
  unit.SkillStatus.Grant(SKILL_STATUS::ANOMALY_INVALID_ALL_GRANT, false, 0, 0, 0, 0, 0);
  EXPECT_TRUE(state.IsImmuneToAll());
}

TEST_F(Ailments, GuardsComeFromRowsAndGrowButNeverFallBelowThem) {
  FillTable<MasterBattleAnomalyResistance>("Id | Rank\nweak | 50\nstrong | 150");
  const String rows[] = {"weak", "strong", "missing", "strong"};
  state.SetUpGuard(rows);
  EXPECT_EQ(state.VulnerabilityTo(POISON), 1.5f);
  EXPECT_EQ(state.VulnerabilityTo(BLAST), 1.0f);
  state.SubtractGuardRank(POISON, 30);
  EXPECT_EQ(state.GuardPercent(POISON), -50);

  state.AddGuardGrowth(BURN, 30);
  for (int shown : {80, 100}) {
    state.Begin(BURN);
    EXPECT_EQ(state.GuardPercent(BURN), shown);
  }
  state.SubtractInflictChance(BURN, 500);
  EXPECT_EQ(state.AddedInflictChance(BURN), 0);
}

TEST_F(Ailments, OneWithoutARowEndsTheOldOneAndHoldsNothing) {
  state.Begin(FROSTBITE);
  FillTable<MasterBattleAnomalyEffectSet>("AnomalyId | Param1\n1000 | 1");
  state.Begin(BURN);
  EXPECT_FALSE(state.HasAnomaly());
  EXPECT_EQ(unit.Speed(), 100);
  EXPECT_FALSE(arena.complaints.empty());
}

}  // namespace
}  // namespace velden
