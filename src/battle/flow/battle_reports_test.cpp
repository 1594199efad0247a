// The servers are told of all HP that enemies have lost. Otherwise a dragon that the player has seen fall would live on
// there, and an arena's battle would score less than it has shown.
#include <gtest/gtest.h>

#include "api/quest/arena_battle.h"
#include "api/quest/battle_start.h"
#include "api/quest/play_logs.h"
#include "battle/testing/quest_play.h"
#include "combat/battle.h"
#include "combat/core/kinds.h"
#include "combat/skills/active_skill.h"
#include "master/battle/active_skills.h"

namespace velden {
namespace {

// `told` is asked after each of three actions, which do damage of every kind that is not a hit.
template <class Told>
void FightWithEveryKind(ContentGame& game, Told told) {
  QuestPlay play(game, {.autoType = AUTO_TYPE::NONE});
  play.RunTo(BATTLE_PHASE::BEFORE_ACTION);
  auto hpLeft = [] {
    std::int64_t left = 0;
    for (UnitEnemy* enemy : QuestPlay::Units().EnemyList) left += enemy->Hp;
    return left;
  };
  std::int64_t before = hpLeft();
  for (UnitPlayer* unit : QuestPlay::Units().PlayerList) {
    unit->FillHp();
    unit->AddRiderPassive("short_fuse");  // sets off blasts that wait for their time
    unit->IsSwitchablePassiveListStale = true;
    for (const char* skill : {"yoru_eclipse", "hayate_wind_sickle"})  // a share of the HP, a fixed loss
      unit->LoadTavrinActiveSkill(skill, EnumBattleSkillLabel::SILVER_DEFAULT, 0, 0);
  }
  for (int action = 0; action < 3 && play.RunToChoice(); ++action) {
    BaseBattleUnit& unit = play.Actor();
    unit.Sp = unit.MaxSp();
    if (action == 0) QuestPlay::Units().EnemyList[0]->AnomalyState.Begin(EnumBattleAnomaly::BLAST);
    auto& skills = unit.ActiveSkills;
    play.Choose(action ? *skills[skills.size() - action] : *unit.PlainAttack);
    play.RunTo(BATTLE_PHASE::NEXT_UNIT);
    EXPECT_EQ(told(play), before - hpLeft()) << "after action " << action;
  }
}

class BattleReports : public testing::Test {
 protected:
  BattleReports() {
    game.SetParty({{"rider_aoi", "★3_homura", 30}, {"rider_ren", "★3_shizuku", 30}, {"rider_mio", "★5_hikari", 30}});
  }
  ContentGame game;
};

TEST_F(BattleReports, CountARaidsDamageOfEveryKind) {
  game.SetRaid("ember_guardian", /*level=*/10, /*hp=*/1'000'000);
  FightWithEveryKind(game, [](auto& play) { return play.conductor.GetBattle().missions.GetRaidTotalDamage(); });
}

TEST_F(BattleReports, CountNoMoreDamageThanARaidsBossHadHpLeft) {
  game.SetRaid("ember_guardian", /*level=*/10, /*hp=*/10);
  QuestPlay play({.autoType = AUTO_TYPE::NONE});
  ASSERT_TRUE(play.RunToChoice());
  play.Choose(*play.Actor().PlainAttack);
  play.RunTo(BATTLE_PHASE::NEXT_UNIT);
  EXPECT_TRUE(QuestPlay::Units().EnemyList[0]->IsDead());
  EXPECT_EQ(play.conductor.GetBattle().missions.GetRaidTotalDamage(), 10u);
}

TEST_F(BattleReports, CountAnArenasDamageOfEveryKind) {
  game.SetQuest(EnumQuestCategory::BATTLE_ARENA_QUEST, "arena_beginner_1");
  for (auto& wave : game.quest->BlockList) wave->HpRate *= 50;  // nobody falls
  FightWithEveryKind(game, [](auto&) { return ArenaMeasures()->Damage; });
}

}  // namespace
}  // namespace velden
