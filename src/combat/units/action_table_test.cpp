#include <gtest/gtest.h>

#include "combat/testing/arena.h"
#include "master/battle/active_skills.h"
#include "master/battle/enemy_actions.h"
#include "master/testing/fill_table.h"

namespace velden {
namespace {

class ActionTableTest : public testing::Test, protected Arena {
 protected:
  UnitPlayer& hero = AddPlayer();
  UnitEnemy& wolf = AddEnemy();

  ActionTableTest() {
    FillTable<MasterBattleActiveSkillTavrin>(
        "Id | SkillTypeMain | SkillTarget | HitCount\nbite | 1 | 2 | 1\nhowl | 2 | 1 | 1");
    FillTable<MasterBattleActionWeight>(
        "Id | Type1 | Skill1 | Weight1 | Type2 | Skill2 | Weight2\n"
        "bite | 2 | bite | 1 | 0 | | 0\nhowl | 3 | howl | 1 | 0 | | 0\n"
        "both | 2 | bite | 60 | 2 | howl | 40\nbroken | 2 | unknown | 99 | 2 | howl | 1");
    FillConditions("always | 1 | SUCCESS | 0\nnever | 1 | FAIL | 0");
  }
  static void FillConditions(const std::string& rows) {
    FillTable<MasterBattleActionCondition>(
        "Id | Number | IdConditionType:EnumBattleConditionActionTableType | Amount\n" + rows);
  }
  void Load(const std::string& rows) {
    FillTable<MasterBattleActionTable>(
        "Id | Number | Count | IdCondition | Priority | IdWeight | NextEntryNumber | JumpNeedsConditions\n" + rows);
    wolf.ActionTable.Init("wolf");
    complaints.clear();
  }
  std::string Choices(int count) {
    std::string ids;
    for (int i = 0; i < count; ++i) ids += (i ? " " : "") + wolf.ActionTable.DrawSkill()->Id.str();
    return ids;
  }
};

TEST_F(ActionTableTest, EntriesGoByPriorityWhileTheyHaveUses) {
  Load("wolf | 1 | 0 | always | 20 | bite | 0 | 0\nwolf | 2 | 2 | always | 10 | howl | 0 | 0");
  EXPECT_EQ(Choices(4), "howl howl bite bite");
}

TEST_F(ActionTableTest, AJumpIgnoresUsesAndAsksForConditionsOnlyIfToldTo) {
  Load(
      "wolf | 1 | 1 | always | 10 | howl | 2 | 0\nwolf | 2 | 0 | never | 20 | bite | 3 | 0\n"
      "wolf | 3 | 0 | never | 30 | bite | 0 | 1\nwolf | 4 | 1 | always | 40 | howl | 9 | 0");
  EXPECT_EQ(Choices(4), "howl bite howl たたかう");
  EXPECT_EQ(complaints.size(), 2u);  // there is no entry 9, and none is left
  wolf.ActionTable.NextEntryNumber = 1;
  EXPECT_EQ(Choices(1), "howl");
}

TEST_F(ActionTableTest, OnlyUsableSkillsHaveWeight) {
  Load("wolf | 1 | 0 | always | 10 | both | 0 | 0\nwolf | 2 | 0 | never | 20 | howl | 0 | 0");
  ASSERT_EQ(wolf.TavrinSkills.size(), 2u);
  DictateDraws({59, 60, 0});
  EXPECT_EQ(Choices(2), "bite howl");
  hero.UnitStatus.SetStatusBit(UNIT_STATUS::DEAD);
  EXPECT_EQ(Choices(1), "howl");
  wolf.TavrinSkills[1]->IsSealed = true;
  EXPECT_EQ(Choices(1), "たたかう");
}

TEST_F(ActionTableTest, AnEnemyWhoseSkillsNeverFindATargetMakesItsPlainAttack) {
  Load("wolf | 1 | 0 | always | 10 | bite | 0 | 0");
  wolf.TavrinSkills[0]->SkillTypeMain = EnumBattleSkillType::FIXED_DAMAGE;
  EXPECT_EQ(wolf.DrawAction(AUTO_TYPE::NONE), &hero);
  EXPECT_EQ(wolf.ChosenSkill, wolf.PlainAttack);
}

TEST_F(ActionTableTest, ASkillWithoutARowKeepsItsPlaceAndIsNeverDrawn) {
  Load("wolf | 1 | 0 | always | 10 | broken | 0 | 0");
  EXPECT_EQ(Choices(3), "howl howl howl");
}

TEST_F(ActionTableTest, Conditions) {
  wolf.Hp = 500;
  turns.TurnOfWave = 3;
  AddEnemy().UnitStatus.SetStatusBit(UNIT_STATUS::VANISH);
  wolf.AnomalyState.Begin(EnumBattleAnomaly::MARKING);
  auto holds = [&](const std::string& rows) {
    FillConditions("c | 1 | " + rows);
    return BattleActionConditionSet("c").DrawConditions(wolf);
  };
  DictateDraws({0.29f, 0.3f});
  for (const char* rows : {"RATE | 3000", "SELF_OVER_HP | 5000", "SELF_LESS_HP | 5000", "SELF_MORE_THAN_HP | 4999",
                           "SELF_LESS_THAN_HP | 5001", "BATTLE_TURN_ODD | 0", "BATTLE_TURN_WITHIN | 3",
                           "BATTLE_TURN_AFTER | 2", "BATTLE_TURN | 3", "UNIT_DOWN | 1", "SELF_ALL_ANOMALY | 0",
                           "SELF_NOT_ALL_ANOMALY_OTHER_MARKING | 0", "SUCCESS | 0\nc | 2 | NONE | 0"})
    EXPECT_TRUE(holds(rows)) << rows;
  for (const char* rows : {"RATE | 3000", "SELF_MORE_THAN_HP | 5000", "SELF_LESS_THAN_HP | 5000", "SELF_OVER_SP | 0",
                           "BATTLE_TURN_EVEN | 0", "BATTLE_TURN_WITHIN | 2", "BATTLE_TURN_AFTER | 3", "UNIT_DOWN | 0",
                           "SELF_ALL_ANOMALY_OTHER_MARKING | 0", "SELF_ANOMALY | 0", "SELF_PASSIVE_EFFECT | 0",
                           "99 | 0", "NONE | 0\nc | 2 | SUCCESS | 0", "FAIL | 0\nc | 2 | RATE | 10000"})
    EXPECT_FALSE(holds(rows)) << rows;
}

}  // namespace
}  // namespace velden
