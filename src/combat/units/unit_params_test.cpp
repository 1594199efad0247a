#include <gtest/gtest.h>

#include "api/quest/battle_start.h"
#include "combat/testing/arena.h"
#include "combat/units/individual_status.h"
#include "engine/ui/player_text.h"
#include "master/battle/resistances.h"
#include "master/quests/event_effects.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/fill_table.h"

namespace velden {
namespace {

TEST(UnitIdentity, NamesComeFromTheTablesAndLongOnesBreak) {
  Arena arena;
  FillTable<MasterRiderCategory>(
      "Id | DisplayName | Epithet | MasterRiderResourceId | RoleType\naoi | アオイアオイアオ | 改二 | r | 3");
  FillTable<MasterRiderResource>("Id | ResourceId\nr | 001_001");
  FillTable<MasterTavrinCategory>("Id | DisplayName | Epithet | ResourceId\nhomura | ホムラホムラ | なし | 0001");
  auto nameOf = [](const char* rider, const char* nickname) {
    UnitPlayer unit;
    unit.LoadBase(rider, "homura", nickname);
    return unit.UnitName.str();
  };
  EXPECT_EQ(nameOf("aoi", ""), "アオイアオイアオ改二&ホムラホムラ");
  EXPECT_EQ(nameOf("aoi", "ななもじのなまえ"), "アオイアオイアオ改二&\nななもじのなまえ");
  EXPECT_EQ(nameOf("aoi", "<3ホムラホ"), "アオイアオイアオ改二&" + PlainText("<3ホムラホ").str());
  EXPECT_EQ(nameOf("なし", nullptr), "ホムラホムラ");
  EXPECT_TRUE(arena.complaints.empty());
}

TEST(UnitParams, HpFallsWithItsMaximum) {
  Arena arena;
  UnitPlayer& unit = arena.AddPlayer({.hp = 1000});
  unit.AddBaseParamRateAmount(EnumParameterType::HP, 5000);
  unit.FillHp();
  unit.SubtractBaseParamRateAmount(EnumParameterType::HP, 2500);
  EXPECT_EQ(unit.Hp, 1250);
  unit.ResetBaseParam();
  EXPECT_EQ(unit.Hp, 1000);
}

TEST(UnitParams, SharesRateEventAndRankAreAppliedInTurn) {
  Arena arena;
  UnitPlayer& unit = arena.AddPlayer({.hp = 1001, .attack = 101, .defense = 2, .intelligence = 3, .speed = 4});
  unit.AddBaseParam(EnumParameterType::ATTACK, 10);
  unit.AddLastingParam(BASE_PARAM_TYPE::ATTACK, 20);
  unit.AddAccessoryParam(EnumParameterType::ATTACK, 30);
  unit.AddBaseParamRateAmount(EnumParameterType::ATTACK, 5000);
  unit.EventBonus.ParameterUpRate = 1.5f;
  unit.RaiseParamRank(EnumParameterType::ATTACK, 1, 1);
  EXPECT_EQ(unit.AttackBeforeRank(), 241);  // 161 × 1.5
  EXPECT_EQ(unit.Attack(), 451);            // 241 × 1.5 × 1.25
  EXPECT_EQ(unit.SumOfParams(), 1501 + 451 + 3 + 4 + 6);

  unit.ResetBaseParam();
  EXPECT_EQ(unit.AttackBeforeRank(), 151);
  unit.SubtractBaseParamRateAmount(EnumParameterType::ATTACK, 20000);
  EXPECT_EQ(unit.AttackBeforeRank(), 1);

  UnitSavedState before = unit.SavedState();
  unit.AddBaseParam(EnumParameterType::HIT, 5);
  EXPECT_TRUE(unit.SavedState() == before);
  EXPECT_EQ(arena.complaints.size(), 1u);
}

TEST(UnitParams, WhatIsTakenAwayLeavesTheBase) {
  Arena arena;
  UnitPlayer& unit = arena.AddPlayer({.attack = 100, .defense = 90, .intelligence = 80, .speed = 70});
  UnitSavedState before = unit.SavedState();
  unit.SubtractBaseParam(EnumParameterType::ATTACK, 30);
  unit.SubtractLastingParam(EnumParameterType::DEFENSE, 20);
  unit.AddBaseParamRateAmount(EnumParameterType::INTELLIGENCE, 5000);
  unit.SubtractBaseParamRateAmount(EnumParameterType::SPEED, 5000);
  EXPECT_EQ((std::array{unit.Attack(), unit.Defense(), unit.Intelligence(), unit.Speed()}),
            (std::array{70, 70, 120, 35}));
  EXPECT_EQ((std::array{unit.BaseAttack(), unit.BaseDefense(), unit.BaseIntelligence(), unit.BaseSpeed()}),
            (std::array{100, 90, 80, 70}));
  EXPECT_EQ((std::pair{unit.IntelligenceRate(), unit.SpeedRate()}), (std::pair{1.5f, 0.5f}));
  unit.ResetBaseParam();
  EXPECT_EQ(unit.Attack(), 100);
  EXPECT_EQ(unit.Defense(), 70) << "that was for the whole battle";
  unit.AddLastingParam(EnumParameterType::DEFENSE, 20);
  EXPECT_TRUE(unit.SavedState() == before);

  BattleUnitParam param;
  param.SetupParam(100);
  param.SubtractSkillParam(10);
  param.SubtractLastingParam(20);
  EXPECT_EQ(param.GetParam(), 70);
  param.ResetParam();
  EXPECT_EQ(param.GetParam(), 80);

  using Kind = COMBAT_RATE;
  BattleUnitCombatRates rates;
  rates.AddRate(Kind::HIT_CHANCE, 1000);
  rates.SubtractTempRate(Kind::HIT_CHANCE, 6000);
  EXPECT_EQ(rates.GetRate(Kind::HIT_CHANCE), -0.5f);
  rates.ResetTempAmountAll();
  EXPECT_EQ(rates.GetRate(Kind::HIT_CHANCE), 0.1f);

  BattleUnitSkillParams values;
  values.AddValue(SKILL_PARAM::USE_SP_DOWN, 100, 0, "any", 0);
  values.AddValueAbout(SKILL_PARAM::USE_SP_DOWN, 2, 30, 0, "fire", 0);
  values.AddAccessoryValueAbout(SKILL_PARAM::USE_SP_DOWN, 2, 4);
  EXPECT_EQ(values.ValueAbout(SKILL_PARAM::USE_SP_DOWN, 2), 34);
  EXPECT_EQ(values.ValueOf(SKILL_PARAM::USE_SP_DOWN), 134);
}

TEST(UnitParams, OnlyMaximumHpIsMultipliedInDouble) {
  Arena arena;
  UnitPlayer& unit = arena.AddPlayer({.hp = 1000, .attack = 1000});
  unit.SubtractBaseParamRateAmount(EnumParameterType::HP, 3000);
  unit.SubtractBaseParamRateAmount(EnumParameterType::ATTACK, 3000);
  EXPECT_EQ(unit.MaxHp(), 699);  // the float 0.7 is a little less than 0.7
  EXPECT_EQ(unit.Attack(), 700);
  EXPECT_EQ(arena.AddEnemy({.hp = 100'000'001}).MaxHp(), 100'000'001);
}

TEST(UnitParams, AnEventsEffectsAddUp) {
  Arena arena;
  FillTable<MasterEventSpecialEffectDamageUp>("Id | DisplayName\nfestival | 祭り");
  using enum EnumEventTargetTypeRiderOrTavrin;
  auto effect = [](EnumEventTargetTypeRiderOrTavrin bringer, std::uint32_t type, std::uint32_t value) {
    return New<CommonQuestEventEffect>(CommonQuestEventEffect{.TargetCategory = static_cast<std::uint32_t>(bringer),
                                                              .EffectType = type,
                                                              .EffectId = "festival",
                                                              .Value = value});
  };
  BattleUnitEventBonus special;
  special.Setup({.EffectListArray = {effect(TAVRIN_EGG, 3, 1000), effect(CITY, 3, 500), effect(RIDER, 4, 2000)}});
  EXPECT_EQ(special.DamageUpRate, 1.15f);
  EXPECT_EQ(special.ParameterUpRate, 1.2f);
  EXPECT_EQ(special.EffectList[0].DisplayName.str(), "祭り");
  EXPECT_EQ(special.EffectList[0].IconType, PASSIVE_ICON_TYPE::MONSTER);
  EXPECT_EQ(special.EffectList[1].IconType, PASSIVE_ICON_TYPE::RIDER);
  EXPECT_EQ(special.EffectList[2].DisplayName.str(), "");
}

TEST(UnitRanks, AddUpWithinTwoAndOnlyARiseAboveZeroIsExtended) {
  using enum EnumParameterType;
  Arena arena;
  UnitParamRanks ranks;
  ranks.ExtendRankUps(ATTACK, 1);
  auto state = [&] { return std::pair(ranks.GetRank(ATTACK), ranks.TurnsLeftOf(ATTACK)); };
  ranks.RaiseRank(ATTACK, 3, 2);
  EXPECT_EQ(state(), std::pair(2, 3));
  ranks.LowerRank(ATTACK, 9, 5);
  EXPECT_EQ(state(), std::pair(-2, 5));
  ranks.RaiseRank(ATTACK, 2, 2);
  EXPECT_EQ(state(), std::pair(0, 2));
  ranks.ExtendRankUps(ATTACK, -4);
  ranks.RaiseRank(ATTACK, 1, 2);
  EXPECT_EQ(state(), std::pair(1, 2));

  ranks.LowerRank(SPEED, 1, 2);
  ranks.SetTurnsLeft(SPEED, 1);
  ranks.ResetRankUps();
  EXPECT_EQ(ranks.GetRank(ATTACK), 0);
  EXPECT_EQ(ranks.GetRank(SPEED), -1);
  ranks.CountDown();
  ranks.EndExpired();
  EXPECT_EQ(ranks.GetRank(SPEED), 0) << "its one turn is over";
  ranks.RaiseRank(HP, 1, 1);
  EXPECT_EQ(arena.complaints.size(), 1u);
}

TEST(UnitRanks, EachBattleReadsItsOwnRates) {
  {
    Arena arena;
    UnitPlayer& unit = arena.AddPlayer();
    unit.RaiseParamRank(EnumParameterType::ATTACK, 2, 1);
    unit.RaiseAttributeAttackRank(EnumAttribute::FIRE, 2, 1);
    EXPECT_EQ(unit.RankRateOf(EnumParameterType::ATTACK, EnumAttribute::FIRE), 2.0f);
    EXPECT_EQ(unit.RankRateOf(EnumParameterType::ATTACK, EnumAttribute::ICE), 1.5f);
    EXPECT_EQ(unit.ResistanceRankRateOf(EnumAttribute::FIRE), 0) << "the rank of attacks is another";
  }
  Arena arena;
  FillTable<MasterBattleParamRank>("Id | ParameterTypeId | RankDistance | Coef\na | 1 | 102 | 30000\nb | 1 | 102 | 1");
  EXPECT_EQ(ParamRankRates::GetRankRate(EnumParameterType::ATTACK, 2), 3.0f);
  EXPECT_EQ(ParamRankRates::GetRankRate(EnumParameterType::ATTACK, 1), 1.0f);
  EXPECT_EQ(arena.complaints.size(), 1u);
}

TEST(UnitResistance, PointsAndRanksLowerWhatTheRowGives) {
  using enum EnumAttribute;
  Arena arena;
  FillTable<MasterBattleAttributeResistance>("Id | Rate\nweak | 15000\nslight | 11000");
  BattleUnitAttributeResistance resistance;
  resistance.SetupResistance({"weak", "slight", "missing", "weak", "weak"});
  resistance.AddAccessoryAmount(FIRE, 20);
  EXPECT_EQ(resistance.DamageFactor(FIRE), 1.3f);
  EXPECT_EQ(resistance.ResistancePercent(FIRE, 0), -30);
  EXPECT_EQ(resistance.ResistancePercent(FIRE, -1), -40);
  EXPECT_EQ(resistance.GetAttributeWeakType(WATER, 0), ATTRIBUTE_WEAK_TYPE::WEAK);
  EXPECT_EQ(resistance.GetAttributeWeakType(WATER, 1), ATTRIBUTE_WEAK_TYPE::DEFAULT);
  EXPECT_EQ(resistance.GetAttributeWeakType(WATER, 2), ATTRIBUTE_WEAK_TYPE::RESIST);
  EXPECT_EQ(resistance.GetAttributeWeakType(NORMAL, 2), ATTRIBUTE_WEAK_TYPE::DEFAULT);
  EXPECT_EQ(resistance.DamageFactor(ICE), 1.0f);  // the missing row ended the set-up
}

TEST(UnitHp, StaysWithinItsBoundsAndGutsLeaveOne) {
  Arena arena;
  UnitPlayer& unit = arena.AddPlayer({.hp = 1000});
  unit.TakeDamage(999);
  EXPECT_EQ(unit.HpPercent(), 1);
  unit.Heal(INT32_MAX);
  EXPECT_EQ(unit.Hp, 1000);

  auto& spent = Arena::AddPassive(unit, {.kind = BaseBattleUnit::PassiveKind::GUTS_GRANT, .count = 1});
  auto& fresh = Arena::AddPassive(unit, {.kind = BaseBattleUnit::PassiveKind::GUTS_GRANT, .count = 3});
  spent.UsesLeft = 0;
  unit.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::GUTS);
  unit.TakeDamage(999);
  EXPECT_EQ(fresh.UsesLeft, 3u);
  unit.TakeDamage(5000);
  EXPECT_EQ(unit.Hp, 1);
  EXPECT_EQ(fresh.UsesLeft, 2u);
  EXPECT_EQ(arena.Shown<cue::PassivePop>().size(), 1u);

  unit.SkillIndividualStatus.RemoveStatus(INDIVIDUAL_STATUS::GUTS);
  unit.TakeDamage(5000);
  EXPECT_TRUE(unit.IsFalling());
  unit.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::ZOMBIE);
  EXPECT_FALSE(unit.IsFalling());
}

TEST(UnitSp, WhatBreaksTheLimitIsReplacedAndSpentFirst) {
  Arena arena;
  UnitPlayer& unit = arena.AddPlayer({.sp = 90});
  auto sp = [&] { return std::pair(unit.Sp, unit.SpAboveMax); };
  unit.AddSp(60, true);
  EXPECT_EQ(sp(), std::pair(100, 50));
  unit.AddSp(30, true);
  unit.AddSp(99, false);
  EXPECT_EQ(sp(), std::pair(100, 30));
  unit.SpendSp(10);
  EXPECT_EQ(sp(), std::pair(100, 20));
  unit.SpendSp(30);
  EXPECT_EQ(sp(), std::pair(90, 0));
  unit.SpendSp(200);
  EXPECT_EQ(sp(), std::pair(0, 0));
  EXPECT_EQ(BaseBattleUnit::ScaledSp(7, 0.1f), 8);
  EXPECT_EQ(BaseBattleUnit::ScaledSp(10, -1.5f), 0);
}

}  // namespace
}  // namespace velden
