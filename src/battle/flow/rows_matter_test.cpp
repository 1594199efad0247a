// Whether the content's effects and conditions can matter: disables each row in turn, and expects that some drawn
// battle then goes differently. It takes minutes, so it runs only when asked:
//
//   ./test --quick battle_test --gtest_also_run_disabled_tests --gtest_filter='*RowsMatter*'
#include <gmock/gmock.h>

#include "battle/testing/drawn_battle.h"
#include "battle/testing/duel.h"
#include "combat/skills/active_skill.h"
#include "combat/units/skill_status.h"
#include "master/accessories/accessory_effects.h"
#include "master/accessories/accessory_passives.h"
#include "master/battle/active_effect_kinds.h"
#include "master/battle/active_effects.h"
#include "master/battle/conditions.h"
#include "master/battle/passive_effects.h"

namespace velden {
namespace {

using testing::IsEmpty;

// Texts and changes of form are only for show. Guards are needed too rarely, and have their own test.
constexpr std::string_view Exempt[] = {"curse_text", "gale_text",   "thousand_blows_text", "reverse_scale",
                                       "rooted_1",   "wince_guard", "charm_guard",         "rank_down_guard"};

class DISABLED_RowsMatterTest : public testing::Test, public ContentGame {
 protected:
  // The ids of the rows whose `kind` can become `harmless` without changing any battle.
  template <class Table, class Row = typename Table::Record>
  std::vector<std::string> IdleRows(std::uint32_t Row::* kind, auto harmless, String Row::* id = &Row::Id) {
    std::vector<std::string> idle;
    for (const Row& row : Table::Instance().Records()) {
      auto& cell = const_cast<Row&>(row).*kind;
      if (cell == static_cast<std::uint32_t>(harmless) || std::ranges::count(Exempt, (row.*id).view()) > 0) continue;
      if (!Matters(cell, static_cast<std::uint32_t>(harmless))) idle.push_back((row.*id).str());
    }
    return idle;
  }

 private:
  bool Matters(std::uint32_t& cell, std::uint32_t other) {
    for (std::size_t i = 0; i < _seeds.size(); ++i) {
      if (i == _usualCourses.size()) _usualCourses.push_back(CourseOf(_seeds[i]));
      std::swap(cell, other);
      bool differs = CourseOf(_seeds[i]) != _usualCourses[i];
      std::swap(cell, other);
      if (differs) return true;
    }
    return false;
  }

  // Everybody's HP and the player's side's SP, action by action.
  std::vector<int> CourseOf(int seed) {
    QuestPlay play(*this, DrawnBattle(seed).options);
    std::vector<int> course;
    while (!play.conductor.Ending()) {
      int actionCount = play.actionCount;
      play.Advance();
      if (play.actionCount == actionCount && !play.conductor.Ending()) continue;
      for (const BaseBattleUnit* unit : QuestPlay::Units().AllUnitList) {
        course.push_back(unit->Hp);
        if (unit->IsPlayerOrFriend()) course.push_back(unit->HeldSp());
      }
    }
    return course;
  }

  std::vector<int> _seeds = DrawnBattle::Seeds(30000);
  std::vector<std::vector<int>> _usualCourses;
};

TEST_F(DISABLED_RowsMatterTest, ActiveEffects) {
  EXPECT_THAT(IdleRows<MasterBattleActiveEffectPackage>(&MasterBattleActiveEffectPackageRecord::ActiveSkillEffect,
                                                        EnumBattleEffectActiveSkillEffect::MSG_DISP_SELF),
              IsEmpty());
  EXPECT_THAT(IdleRows<MasterBattleActiveEffectBeforeDamagePackage>(
                  &MasterBattleActiveEffectBeforeDamagePackageRecord::BeforeDamageActiveSkillEffect,
                  EnumBattleEffectBeforeDamageActiveSkillEffect::NONE),
              IsEmpty());
}

TEST_F(DISABLED_RowsMatterTest, PassiveEffects) {
  EXPECT_THAT(IdleRows<MasterBattlePassiveEffectPackage>(&MasterBattlePassiveEffectPackageRecord::PassiveSkillEffect,
                                                         EnumBattleEffectPassiveSkillEffect::FREE_DETAIL_TEXT),
              IsEmpty());
  EXPECT_THAT(IdleRows<MasterBattlePassiveEffectBeforeDamagePackage>(
                  &MasterBattlePassiveEffectBeforeDamagePackageRecord::PassiveSkillEffect,
                  EnumBattleEffectBeforeDamagePassiveSkillEffect::FREE_DETAIL_TEXT),
              IsEmpty());
}

TEST_F(DISABLED_RowsMatterTest, Accessories) {
  using Row = MasterAccessoryPassivePackageRecord;
  EXPECT_THAT(IdleRows<MasterAccessoryPassivePackage>(&Row::PassiveSkillEffect,
                                                      EnumAccessoryBattleEffectPassiveSkill::NONE, &Row::Id),
              IsEmpty());
}

TEST_F(DISABLED_RowsMatterTest, Conditions) {
  constexpr auto Kind = &MasterBattleConditionPackageRecord::ConditionType;
  EXPECT_THAT(IdleRows<MasterBattleConditionPackage>(Kind, EnumBattleConditionType::FAIL), IsEmpty());
  EXPECT_THAT(IdleRows<MasterBattleConditionBeforeDamagePackage>(Kind, EnumBattleConditionBeforeDamageType::FAIL),
              IsEmpty());
}

TEST(ContentGuardTest, AnUnmovedRiderIsNeitherKnockedDownNorCharmedNorWeakened) {
  struct Attempt {
    const char* skill;
    bool (*hasWorkedOn)(const BaseBattleUnit&);
  };
  constexpr Attempt Attempts[] = {
      {"golem_stomp", [](const BaseBattleUnit& unit) { return unit.UnitStatus.HasStatusBit(UNIT_STATUS::ST_WINCE); }},
      {"slime_wobble", [](const BaseBattleUnit& unit) { return unit.UnitStatus.HasStatusBit(UNIT_STATUS::ST_CHARM); }},
      {"slime_goo", [](const BaseBattleUnit& unit) { return unit.GetParamRank(EnumParameterType::SPEED) < 0; }},
  };
  for (const Attempt& attempt : Attempts) {
    SCOPED_TRACE(attempt.skill);
    Duel duel;
    BattleActiveSkillRider stance(*MasterBattleActiveSkillRider::Instance().Get("gaku_unmoved"));
    BattleActiveSkillTavrin skill(*MasterBattleActiveSkillTavrin::Instance().Get(attempt.skill));
    skill.Effects->AfterDamageConditionSet = BattleConditionSet("always");
    duel.Act(Duel::Player(0), stance, Duel::Player(0));
    for (int target : {0, 1}) duel.Act(Duel::Enemy(0), skill, Duel::Player(target));
    EXPECT_FALSE(attempt.hasWorkedOn(Duel::Player(0)));
    EXPECT_TRUE(attempt.hasWorkedOn(Duel::Player(1)));
  }
}

TEST(ContentGuardTest, WhatAPassiveSkillGivesCannotBeDispelled) {
  Duel duel;
  BaseBattleUnit& hero = Duel::Player(0);
  hero.AddRiderPassive("afterimage");
  hero.IsSwitchablePassiveListStale = true;
  BattleActiveSkillTavrin dispel(*MasterBattleActiveSkillTavrin::Instance().Get("wolf_moonlight"));
  duel.EndTurn();
  BattleUnitSkillStatus before = hero.SkillStatus;
  ASSERT_TRUE(before.IsActive(SKILL_STATUS::AVOID));
  duel.Act(Duel::Enemy(0), dispel, hero);
  EXPECT_TRUE(hero.SkillStatus == before);
  EXPECT_THAT(duel.Lines(), testing::Not(testing::Contains("REMOVE_ALL_BUF_DEBUF")));
}

TEST(ContentGuardTest, AWoundedRiderOfDeepFootingIsNotKnockedDown) {
  Duel duel;
  Duel::Player(0).AddRiderPassive("deep_footing");
  Duel::Player(0).IsSwitchablePassiveListStale = true;
  BattleActiveSkillTavrin stomp(*MasterBattleActiveSkillTavrin::Instance().Get("golem_stomp"));
  stomp.Effects->AfterDamageConditionSet = BattleConditionSet("always");
  for (auto [hp, falls] : {std::pair{450, false}, {1000, true}}) {
    Duel::Player(0).Hp = hp;
    duel.EndTurn();
    duel.Act(Duel::Enemy(0), stomp, Duel::Player(0));
    EXPECT_EQ(Duel::Player(0).UnitStatus.HasStatusBit(UNIT_STATUS::ST_WINCE), falls) << hp;
  }
}

}  // namespace
}  // namespace velden
