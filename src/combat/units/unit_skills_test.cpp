#include <gtest/gtest.h>

#include "combat/testing/arena.h"
#include "combat/units/skill_status.h"
#include "master/battle/passive_skills.h"
#include "master/riders/riders.h"
#include "master/testing/fill_table.h"

namespace velden {
namespace {

std::string ChoicesOf(const BaseBattleUnit& unit) {
  std::string ids;
  BaseBattleUnit::SkillChoices choices;
  unit.CollectSkillChoices(choices);
  for (const BattleActiveSkillBase* skill : choices) ids += skill->Id.str() + " ";
  return ids;
}

TEST(UnitSkills, ChoicesAreSortedByCostThenPowerThenKind) {
  using enum ACTIVE_SKILL_TYPE;
  Arena arena;
  UnitPlayer& unit = arena.AddPlayer({.sp = 100});
  Arena::AddSkill(unit, {.id = "tavrin", .kind = MONSTER1, .sp = 20});
  Arena::AddSkill(unit, {.id = "tag1", .kind = TAG, .sp = 20});
  Arena::AddSkill(unit, {.id = "tag2", .kind = TAG, .sp = 20});
  Arena::AddSkill(unit, {.id = "grown", .kind = MONSTER2, .sp = 20}).AddedPower = 1;
  Arena::AddSkill(unit, {.id = "dear", .sp = 110, .power = 1});
  EXPECT_EQ(ChoicesOf(unit), "grown tag1 tag2 tavrin たたかう ");
  unit.SpAboveMax = 10;
  EXPECT_EQ(ChoicesOf(unit), "dear grown tag1 tag2 tavrin たたかう ");
}

TEST(UnitSkills, TheLotteryFindsTheBestOfAnyNumberOfSkills) {
  Arena arena;
  UnitPlayer& unit = arena.AddPlayer({.sp = 100});
  UnitEnemy& enemy = arena.AddEnemy();
  for (std::uint32_t sp = 1; sp <= 40; ++sp) Arena::AddSkill(unit, {.sp = sp});
  EXPECT_EQ(unit.DrawAction(AUTO_TYPE::AUTO_SKILL), &enemy);
  EXPECT_EQ(unit.ChosenSkill->BaseSpCost, 40u);
}

TEST(UnitSkills, SealsUsesAndCooldownsLeaveAllButThePlainAttackOut) {
  using enum EnumBattleSkillRange;
  Arena arena;
  UnitPlayer& unit = arena.AddPlayer();
  Arena::AddSkill(unit, {.id = "slash", .range = SHORT});
  Arena::AddSkill(unit, {.id = "song", .type = EnumBattleSkillType::SP_HEAL, .range = NONE});
  Arena::AddSkill(unit, {.id = "spent", .range = LONG}).UsesLeft = 0;
  Arena::AddSkill(unit, {.id = "cooling", .range = LONG}).CooldownLeft = 1;
  for (auto seal :
       {SKILL_STATUS::CAN_NOT_USE_SKILL_SHORT_GRANT, SKILL_STATUS::CAN_NOT_USE_SKILL_HEAL_GRANT, SKILL_STATUS::NONE})
    unit.SkillStatus.Grant(seal, false, 0, 0, 0, 0, 1);
  unit.BeginAction();
  EXPECT_EQ(ChoicesOf(unit), "たたかう ");
  unit.CoolDownSkills();
  EXPECT_EQ(ChoicesOf(unit), "cooling たたかう ");
  unit.EndAction();
  unit.BeginAction();
  EXPECT_EQ(ChoicesOf(unit), "slash song cooling たたかう ");
}

TEST(UnitSkills, ThePlainAttackReachesAsFarAsTheWeapon) {
  using enum EnumBattleSkillRange;
  Arena arena;
  for (auto [weapon, range] : {std::pair("bow001", LONG), {"lbg012", LONG}, {"two001", SHORT}, {"x", SHORT}}) {
    UnitPlayer unit;
    unit.RiderRecord = New<MasterRiderRecord>();
    unit.RiderRecord->WeaponId = weapon;
    unit.AddPlainAttack();
    EXPECT_EQ(unit.PlainAttack->SkillRange, range) << weapon;
  }
}

TEST(UnitSkills, MissingRowsAreSkipped) {
  Arena arena;
  FillTable<MasterBattlePassiveSkillParty>("Id | DisplayName\nfirst | its own\nthird | its own");
  FillTable<MasterBattlePassiveSkillPartySet>(
      "Id | Number | DisplayName | PassiveSkillParty\nset | 1 | 結束 | first\nset | 2 | x | second\nset | 3 | x | "
      "third");
  UnitPlayer unit;
  unit.LoadTagActiveSkill("none", EnumBattleSkillLabel::SILVER_DEFAULT, 0);
  unit.AddRiderPassive("none");
  unit.AddPartyPassives("none", PASSIVE_ICON_TYPE::PARTY, 1);
  unit.AddPartyPassives("set", PASSIVE_ICON_TYPE::PARTY, 4);
  EXPECT_TRUE(unit.ActiveSkills.empty());
  ASSERT_EQ(unit.PassiveSkillList.size(), 1u);
  EXPECT_EQ(unit.PassiveSkillList[0]->DisplayName.str(), "結束");
  EXPECT_EQ(unit.PassiveSkillList[0]->PartySkillLevel, 4u);
}

TEST(UnitSkills, AnEnemyWithoutAnyTargetEndsAtItsPlainAttack) {
  Arena arena;
  UnitEnemy& enemy = arena.AddEnemy();
  EXPECT_EQ(enemy.DrawAction(AUTO_TYPE::NONE), nullptr);
  EXPECT_EQ(enemy.ChosenSkill, enemy.PlainAttack);
}

}  // namespace
}  // namespace velden
