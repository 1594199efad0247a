#include <gtest/gtest.h>

#include "combat/testing/arena.h"
#include "master/riders/riders.h"

namespace velden {
namespace {

class BattleMissionsTest : public testing::Test, protected Arena {
 protected:
  // The verdicts before the clear and after it: "?" open, "+" succeeded, "-" failed.
  std::string Verdicts(EnumQuestMissionType type, std::uint32_t value, const char* select) {
    std::string marks;
    for (bool isClear : {false, true}) {
      missions.IsCleared = isClear;
      marks += "?+-"[SlotOf(missions.JudgeCondition(type, value, select, /*openMissionCount=*/1))];
    }
    return marks;
  }
};

TEST_F(BattleMissionsTest, MissionsAreJudgedByWhatWasCounted) {
  UnitPlayer& hero = AddPlayer();
  UnitEnemy &wolf = AddEnemy(), &slime = AddEnemy();
  hero.CombatPower = 4000;
  hero.RiderRecord = New<MasterRiderRecord>();
  hero.RiderRecord->Id = "rider_aoi";
  hero.RiderRecord->MasterRiderCategoryId = "aoi";
  auto& blaze = AddSkill(hero, {.attribute = EnumAttribute::FIRE});
  missions.Turn = 5;
  missions.SetRiderRole(0, EnumRoleType::HEAL);
  for (int unitNo : {0, 1, 6}) missions.SetTavrinRole(unitNo, EnumRoleType::HEAL);
  missions.CountHit(wolf, {.skillAttribute = EnumAttribute::FIRE, .weakType = ATTRIBUTE_WEAK_TYPE::WEAK});
  missions.CountHit(hero, {.attackerNo = 3, .skillAttribute = EnumAttribute::FIRE});
  missions.CountHpDamage(wolf, 700);
  calc.CountDamage(hero, wolf, 700);
  for (const BaseBattleUnit* fallen : UnitList{&wolf, &slime, &hero}) missions.CountDefeat(*fallen, &blaze);
  missions.NoteDefeatsInAction();
  missions.CountHealActions(hero, AddSkill(hero, {.type = EnumBattleSkillType::HEAL}));
  missions.NoteRankUp(EnumParameterType::ATTACK, 1);
  missions.NoteRankDown(EnumParameterType::DEFENSE, 2);
  missions.NoteRankDown(EnumParameterType::DEFENSE, 1);
  hero.AnomalyState.Begin(EnumBattleAnomaly::POISON);
  wolf.AnomalyState.Begin(EnumBattleAnomaly::BURN);
  missions.PlayerSideFalls = 1;

  using enum EnumQuestMissionType;
  const struct {
    EnumQuestMissionType type;
    std::uint32_t value;
    const char *select, *verdicts;
  } cases[] = {
      {DESTROY_ALL, 0, "", "?+"},
      {TURN_LIMIT, 5, "", "?+"},
      {TURN_LIMIT, 4, "", "--"},
      {NO_ALL_ANOMALY, 0, "", "--"},
      {NO_DAMAGE, 0, "", "?+"},
      {NO_DOWN, 9, "", "--"},
      {NO_DOWN_NUM, 1, "", "?+"},
      {WEAKPOINT_ATTRIBUTE, 9, "", "++"},
      {NO_ASSIGN_ANOMALY, 0, "1000", "--"},
      {NO_ASSIGN_ANOMALY, 0, "1010", "?+"},
      {NO_ASSIGN_ANOMALY, 0, "", "--"},
      {ENEMY_ASSIGN_ANOMALY_NUM, 1, "1010", "++"},
      {ONE_DAMAGE_OVER, 700, "", "++"},
      {ONE_DAMAGE_OVER, 701, "", "?-"},
      {DEFEAT_AT_ONCE, 3, "", "?-"},
      {DEFEAT_BY_RIDER_SKILL, 2, "", "++"},
      {DEFEAT_BY_TAG_SKILL, 1, "", "?-"},
      {ELEMENT_DAMAGE_NUM, 2, "2", "?-"},
      {ELEMENT_DAMAGE_NUM, 0, "7", "--"},
      {ELEMENT_LAST_ATTACK, 2, "2", "++"},
      {RIDER_CATEGORY, 0, "aoi", "++"},
      {RIDER, 0, "aoi", "--"},
      {TAVRIN_CATEGORY, 0, "homura", "--"},
      {QUEST_ACTION_COUNT_GTE, 1, "1", "++"},
      {QUEST_ACTION_COUNT_GTE, 0, "0", "--"},
      {QUEST_ACTION_COUNT_LTE, 1, "1", "?+"},
      {QUEST_ACTION_COUNT_LTE, 1, "heal", "--"},
      {MISSION_TOGETHER_CLEAR, 0, "", "++"},
      {QUEST_DEBUFF_COUNT, 2, "2", "++"},
      {QUEST_BUFF_COUNT_LIMIT, 2, "1", "?+"},
      {QUEST_DEBUFF_COUNT_LIMIT, 2, "2", "--"},
      {QUEST_COMBAT_POWER, 4000, "", "?+"},
      {QUEST_RIDER_TYPE_COUNT, 2, "3", "--"},
      {QUEST_TAVRIN_TYPE_COUNT, 2, "3", "?+"},
      {QUEST_RIDER_OR_TAVRIN_TYPE_COUNT, 2, "3", "?+"},
      {QUEST_RIDER_OR_TAVRIN_TYPE_COUNT, 3, "3", "--"},
      {MAX, 0, "", "--"},
  };
  for (auto& [type, value, select, verdicts] : cases)
    EXPECT_EQ(Verdicts(type, value, select), verdicts) << NameOf(type).view() << " " << value << " " << select;
}

TEST_F(BattleMissionsTest, ABattleOfMixedPlayIsSemiAutomatic) {
  using enum PLAY_STYLE;
  const PLAY_STYLE cases[][3] = {
      // before, with auto switched on, with auto switched off
      {NONE, NONE, NONE},
      {MANUAL, SEMI_AUTO, MANUAL},
      {SEMI_AUTO, SEMI_AUTO, SEMI_AUTO},
      {FULL_AUTO, FULL_AUTO, SEMI_AUTO},
      {AUTO_LAP, FULL_AUTO, SEMI_AUTO},
      {LIMITED_AUTO_LAP, FULL_AUTO, SEMI_AUTO},
  };
  auto after = [&](PLAY_STYLE before, AUTO_TYPE switched) {
    missions.PlayStyle = before;
    missions.UpdatePlayStyle(switched);
    return missions.PlayStyle;
  };
  for (auto& [before, on, off] : cases) {
    EXPECT_EQ(after(before, AUTO_TYPE::AUTO_SKILL), on);
    EXPECT_EQ(after(before, AUTO_TYPE::NONE), off);
  }
}

}  // namespace
}  // namespace velden
