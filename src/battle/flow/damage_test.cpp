// Hits, falls, reflections and counter attacks.
#include <gmock/gmock.h>

#include "battle/testing/duel.h"
#include "combat/battle.h"
#include "combat/skills/memory_stone.h"
#include "combat/units/individual_status.h"
#include "combat/units/skill_status.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

class DamageActionTest : public testing::Test, public Duel {
 protected:
  using Kind = EnumBattleEffectActiveSkillEffect;
  using Target = EnumBattleSkillTarget;

  void TearDown() override { EXPECT_THAT(complaints, IsEmpty()); }
  static BattleMissions& Missions() { return BattleCommon::Battle->missions; }
  std::vector<int> StruckUnits() const {
    std::vector<int> numbers;
    for (const cue::Hit& hit : view.Shown<cue::Hit>()) numbers.push_back(hit.unit->UnitNo);
    return numbers;
  }
  long DrawsUpTo(float max) const { return std::ranges::count(draws, std::pair(0.0f, max)); }
  static void Fell(BaseBattleUnit& unit) {
    unit.Hp = 0;
    unit.Die();
  }
};

TEST_F(DamageActionTest, HitsLandByTheirNumberAndOnlyWhenTheyAreShown) {
  auto& skill = Arena::AddSkill(Player(0), {.target = Target::ENEMY_ALL, .sp = 30, .power = 20, .hitCount = 2});
  skill.InitUses(2);
  Act(Player(0), skill, Enemy(0));

  EXPECT_THAT(StruckUnits(), ElementsAre(3, 4, 5, 3, 4, 5));
  ASSERT_EQ(view.Shown<cue::HitPause>().size(), 1u);
  EXPECT_EQ(view.Shown<cue::HitPause>()[0].seconds, 0.5f);
  auto hits = view.Shown<cue::Hit>();
  EXPECT_EQ(hits[0].before.hp, 1000);
  EXPECT_LT(hits[0].after.hp, 1000);
  EXPECT_EQ(hits[3].before, hits[0].after);
  EXPECT_EQ(hits[3].after.hp, Enemy(0).Hp);
  EXPECT_EQ(DrawsUpTo(0.3f), 6) << "each flinch draws its delay";
  EXPECT_EQ(Missions().HitsByAttribute[SlotOf(EnumAttribute::NORMAL)], 6u);
  EXPECT_EQ(Player(0).HeldSp(), 70);
  EXPECT_EQ(skill.UsesLeft, 1);
  for (BaseBattleUnit* unit : QuestPlay::Units().AllUnitList) EXPECT_FALSE(unit->HasPendingResults());
}

TEST_F(DamageActionTest, ThoseWhoFallTogetherDrawForTheLastWordAndAreAnnouncedOnce) {
  Player(0).Hp = Player(2).Hp = 1;
  Act(Enemy(0), Arena::AddSkill(Enemy(0), {.target = Target::ENEMY_ALL, .power = 20}), Player(0));

  std::vector<int> voices;
  for (auto& voice : view.Shown<cue::ReactionVoice>()) voices.push_back(voice.number);
  EXPECT_THAT(voices, ElementsAre(601, 562, 563));
  EXPECT_EQ(DrawsUpTo(1), 3 + 3 + 1) << "hit, critical hit, and the one voice";
  EXPECT_THAT(Lines(), ElementsAre("RIDER_ATTACK", "DOWN"));
  EXPECT_TRUE(Player(0).IsDead() && Player(2).IsDead());
  EXPECT_EQ(Missions().PlayerSideFalls, 2u);
  EXPECT_EQ(Missions().TotalDamageTaken, 3u * (1000 - Player(1).Hp));
}

TEST_F(DamageActionTest, AllSpMakeOneBlowStrongerForWhomeverItStrikes) {
  Player(0).LoadRiderActiveSkill("kuro_all_out", EnumBattleSkillLabel::SILVER_DEFAULT, 0);
  BattleActiveSkillBase& skill = *Player(0).ActiveSkills.back();
  const std::uint32_t usualPower = skill.Power;
  skill.Target = Target::ENEMY_ALL;
  for (int i = 0; i < 3; ++i) Enemy(i).SetupBaseParams(100'000, 100, 100, 99, 100);
  Act(Player(0), skill, Enemy(0));

  EXPECT_EQ(Player(0).HeldSp(), 0);
  EXPECT_LT(Enemy(0).Hp, 100'000);
  EXPECT_EQ(Enemy(2).Hp, Enemy(0).Hp);
  EXPECT_EQ(skill.Power, usualPower) << "a resumed battle would choose otherwise";
}

TEST_F(DamageActionTest, TheDecidingFallIsLeftToTheEnding) {
  for (int i = 0; i < 3; ++i) Enemy(i).Hp = 1;
  Act(Player(0), Arena::AddSkill(Player(0), {.target = Target::ENEMY_ALL, .hitCount = 2}), Enemy(0));

  EXPECT_EQ(play->conductor.Phase(), BATTLE_PHASE::CLEAR);
  EXPECT_THAT(Lines(), ElementsAre("RIDER_ATTACK"));
  EXPECT_EQ(StruckUnits().size(), 6u) << "the fallen take the hits that were on their way";
  EXPECT_EQ(Missions().MostDefeatsAtOnce, 3u);
  EXPECT_EQ(Missions().DefeatsBySkill[SlotOf(ACTIVE_SKILL_CATEGORY::RIDER)], 3u);
}

TEST_F(DamageActionTest, TheLastEnemyFallsInTheFormThatItHas) {
  for (int i : {1, 2}) Fell(Enemy(i));
  BattlePassiveSkillEffects& rage =
      *Arena::AddPassive(Enemy(0), {.kind = EnumBattleEffectPassiveSkillEffect::METAMORPHOSE}).Effects;
  rage.Timing = EnumBattleTiming::IMMEDIATELY;
  rage.AtTiming.Effects[0].TargetUnitList = {&Enemy(0)};
  Enemy(0).FormIndex = 1;
  Enemy(0).AnomalyState.Begin(EnumBattleAnomaly::POISON);
  Enemy(0).Hp = 1;
  Attack(Enemy(0), Player(0));
  EXPECT_EQ(play->conductor.Phase(), BATTLE_PHASE::CLEAR);
  EXPECT_TRUE(Enemy(0).HasChangedForm());
  EXPECT_THAT(view.Shown<cue::FormLine>(), IsEmpty());
}

TEST_F(DamageActionTest, NothingThatWasPendingIsShownOfTheFallen) {
  Player(1).AddTavrinPassive("patience");  // brings SP to whoever is struck
  Player(1).PassiveSkillList.back()->IsActive = true;
  Player(1).BlockedPassives = {{BlockedPassive::REASON::NONE}};
  Player(1).Sp = 0;
  Player(1).Hp = 1;
  Attack(Enemy(0), Player(1));
  EXPECT_TRUE(Player(1).IsDead());
  EXPECT_THAT(view.Shown<cue::DamageShot>(), IsEmpty());
  EXPECT_THAT(view.Shown<cue::BlockedHit>(), IsEmpty());

  BattlePassiveSkillEffects& rage =
      *Arena::AddPassive(Enemy(0), {.kind = EnumBattleEffectPassiveSkillEffect::METAMORPHOSE}).Effects;
  rage.Timing = EnumBattleTiming::BEFORE_UNIT_ACTION;
  rage.AtTimingConditionSet = BattleConditionSet("always");
  rage.AtTiming.Effects[0].Target = EnumBattleSkillTarget::SELF;
  Enemy(0).UnitStatus.SetStatusBit(UNIT_STATUS::ST_WINCE);
  Enemy(0).SkillStatus.Grant(SKILL_STATUS::SLIP_DAMAGE, false, 50, SlotOf(EnumAttribute::FIRE), 0, 80, 3);
  Enemy(0).Hp = 1;
  Attack(Enemy(0), Player(0));
  EXPECT_TRUE(Enemy(0).IsDead());
  EXPECT_FALSE(Enemy(0).HasChangedForm());
  EXPECT_THAT(view.Shown<cue::CannotAct>(), IsEmpty());
}

TEST_F(DamageActionTest, MissesAndHealsHaveLines) {
  Act(Player(0), Arena::AddSkill(Player(0), {.hitRate = 10}), Enemy(0));
  EXPECT_THAT(Lines(), ElementsAre("RIDER_ATTACK", "ATTACK_MISS"));
  EXPECT_EQ(Enemy(0).Hp, 1000);

  auto& heal = Arena::AddSkill(Player(0), {.type = EnumBattleSkillType::HEAL, .target = Target::PLAYER_ONE});
  Player(1).Hp = 1;
  Act(Player(0), heal, Player(1));
  EXPECT_THAT(Lines(), ElementsAre("RIDER_ATTACK", "HP_RECOVER"));
  EXPECT_GT(Player(1).Hp, 1);

  Player(1).SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::ZOMBIE);
  Act(Player(0), heal, Player(1));
  EXPECT_THAT(Lines(), ElementsAre("RIDER_ATTACK", "SKILL_INEFFECT"));
}

TEST_F(DamageActionTest, WhoIsRaisedByAHealThanksAndAnyOtherSaysThatHeIsBack) {
  using enum EnumBattleSkillType;
  for (auto [type, cry] :
       {std::pair(HEAL, cue::ReactionVoice::CURE_OTHER), std::pair(BUFF_HEAL, cue::ReactionVoice::RESURRECTION)}) {
    Fell(Player(1));
    auto& skill = Arena::AddSkill(Player(0), {.type = type, .target = Target::PLAYER_ONE});
    AddEffect(skill, {.Kind = Kind::RESURRECTION, .Value = 5000});
    Act(Player(0), skill, Player(1));
    EXPECT_FALSE(Player(1).IsDead());
    auto voices = view.Shown<cue::ReactionVoice>();
    ASSERT_EQ(voices.size(), 1u);
    EXPECT_EQ(voices[0].number, cry);
  }
}

TEST_F(DamageActionTest, ACoverIsAnnouncedAndTakesTheHit) {
  auto& cover = Arena::AddSkill(Player(1), {.type = EnumBattleSkillType::BUFF, .target = Target::PLAYER_ONE});
  AddEffect(cover, {.Kind = Kind::COVER_GRANT});
  Act(Player(1), cover, Player(0));
  Attack(Enemy(0), Player(0));
  EXPECT_THAT(Lines(), ElementsAre("ATTACK", "ATTACK_COVERED"));
  EXPECT_EQ(view.Shown<cue::UnitLine>().back().unit, &Player(1));
  EXPECT_THAT(StruckUnits(), ElementsAre(1));
}

TEST_F(DamageActionTest, ReflectionsFollowTheOrderOfTheTurnAndFitTheRange) {
  for (int i : {0, 2})
    Enemy(i).SkillStatus.Grant(SKILL_STATUS::SHORT_RANGE_ATTACK_REFLECT, /*outlastsClearing=*/false, 20, 1, 0, 0, 0);
  QuestPlay::Units().OrderOfTurn = {0, 5, 3};
  ArenaSkill sweep{.target = Target::ENEMY_ALL, .range = EnumBattleSkillRange::LONG, .power = 10};
  Act(Player(0), Arena::AddSkill(Player(0), sweep), Enemy(0));
  EXPECT_EQ(Player(0).Hp, 1000);

  sweep.range = EnumBattleSkillRange::SHORT;
  Act(Player(0), Arena::AddSkill(Player(0), sweep), Enemy(0));
  ASSERT_THAT(Lines(), ElementsAre("RIDER_ATTACK", "REFLECT_ATTACK", "REFLECT_ATTACK"));
  EXPECT_EQ(view.Shown<cue::UnitLine>()[1].unit, &Enemy(2));
  EXPECT_LT(Player(0).Hp, 1000);

  Player(0).Hp = 1;
  Enemy(1).SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::ENABLE_COUNTER, {.param1 = Player(0).UnitNo});
  Act(Player(0), Arena::AddSkill(Player(0), sweep), Enemy(0));
  EXPECT_THAT(Lines(), ElementsAre("RIDER_ATTACK", "REFLECT_ATTACK", "DOWN")) << "nobody strikes who has fallen";
  EXPECT_EQ(view.Shown<cue::GaugeChange>().size(), 1u);
}

TEST_F(DamageActionTest, HelpIsNoAttackToBeReflected) {
  auto& stance = Arena::AddSkill(Player(0), {.type = EnumBattleSkillType::BUFF, .target = Target::SELF});
  AddEffect(stance, {.Kind = Kind::RANGE_ATTACK_REFLECT, .Subject = 1, .Value = 20});
  Act(Player(0), stance, Player(0));
  EXPECT_THAT(Lines(), Not(Contains("REFLECT_ATTACK"))) << "onto itself";

  Player(0).Hp = 500;
  auto& heal = Arena::AddSkill(Player(1), {.type = EnumBattleSkillType::HEAL, .target = Target::PLAYER_ONE});
  Act(Player(1), heal, Player(0));
  EXPECT_THAT(Lines(), Not(Contains("REFLECT_ATTACK"))) << "onto its healer";
  EXPECT_GT(Player(0).Hp, 500);
  EXPECT_EQ(Player(1).Hp, 1000);

  Attack(Enemy(0), Player(0));
  EXPECT_THAT(Lines(), Contains("REFLECT_ATTACK"));
}

TEST_F(DamageActionTest, AReflectionThatMissesIsSpent) {
  Enemy(0).SkillStatus.Grant(SKILL_STATUS::SHORT_RANGE_ATTACK_REFLECT, /*outlastsClearing=*/false, 20, 1, 0, 0, 0);
  Player(0).SkillStatus.Grant(SKILL_STATUS::AVOID, /*outlastsClearing=*/false, 10000, 0, 0, 0, 3);
  Act(Player(0), Arena::AddSkill(Player(0), {.power = 10}), Enemy(0));
  EXPECT_THAT(Lines(), ElementsAre("RIDER_ATTACK", "REFLECT_ATTACK", "ATTACK_MISS"));
  EXPECT_EQ(Player(0).Hp, 1000);
  EXPECT_FALSE(Enemy(0).CanReflect());
}

TEST_F(DamageActionTest, ACounterCostsNothingAndSpendsNoCharge) {
  Player(0).SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::ENABLE_COUNTER, {.param1 = Enemy(1).UnitNo});
  Player(0).SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::POWER_CHARGE, {.param1 = 5000});
  Attack(Enemy(1), Player(0));
  EXPECT_THAT(Lines(), ElementsAre("ATTACK", "COUNTER_ATTACK"));
  EXPECT_THAT(StruckUnits(), ElementsAre(0, 4));
  EXPECT_TRUE(Player(0).SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::POWER_CHARGE));
  EXPECT_EQ(BattleCommon::Battle->memoryStone.ChargePoints, 0);
}

TEST_F(DamageActionTest, ASecondActionComesAfterTheCounterAttacks) {
  Enemy(0).SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::ENABLE_MULTI_ACTION);
  Player(0).SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::ENABLE_COUNTER, {.param1 = Enemy(0).UnitNo});
  Attack(Enemy(0), Player(0));
  EXPECT_THAT(Lines(), ElementsAre("ATTACK", "COUNTER_ATTACK", testing::EndsWith("ATTACK")));
}

TEST_F(DamageActionTest, TheMemoryStoneServesOneAttackAndCountsOnceAtAnySpeed) {
  BattleMemoryStone& stone = BattleCommon::Battle->memoryStone;
  Attack(Player(0), Enemy(0));
  for (int enemy : {1, 2}) {
    bool isSkipped = enemy == 2;
    play->conductor.SetSettings({.AutoType = AUTO_TYPE::AUTO_ATTACK, .SkipsPerformances = isSkipped});
    stone.UsesLeft = 1;
    stone.ChargePoints = QuestPlay::Units().FullStoneCharge;
    stone.IsArmed = true;
    Attack(Player(0), Enemy(enemy));
    EXPECT_EQ(Lines().front(), isSkipped ? "ATTACK" : "MEMORY_STONE_EXECUTION");
    EXPECT_EQ(Lines().back(), "MEMORY_STONE_FINISH");
    EXPECT_LT(Enemy(enemy).Hp, Enemy(0).Hp);
  }
  EXPECT_EQ(Missions().MemoryStoneUses, 2u);
}

TEST_F(DamageActionTest, ATagSkillHasItsCutInsUnlessPerformancesAreSkipped) {
  using enum PLAY_TIMELINE_TYPE;
  auto timelines = [&] {
    std::vector<PLAY_TIMELINE_TYPE> types;
    for (auto& timeline : view.Shown<cue::Timeline>()) types.push_back(timeline.type);
    return types;
  };
  auto& skill = Arena::AddSkill(Player(0), {.kind = ACTIVE_SKILL_TYPE::TAG});
  Act(Player(0), skill, Enemy(0));
  EXPECT_THAT(timelines(), ElementsAre(RIDER_RIDE_CUTIN, MONSTER_TAG_CUTIN, SKILL));
  play->conductor.SetSettings({.AutoType = AUTO_TYPE::AUTO_ATTACK, .SkipsPerformances = true});
  Act(Player(0), skill, Enemy(1));
  EXPECT_THAT(timelines(), IsEmpty());
  EXPECT_EQ(Enemy(1).Hp, Enemy(0).Hp);
}

TEST_F(DamageActionTest, ZombiesStandAtNoHpUntilTheTurnEndsAndTheLastDecidesTheBattle) {
  Fell(Enemy(2));
  for (int i : {0, 1}) {
    Enemy(i).SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::ZOMBIE);
    Enemy(i).Hp = 1;
    Attack(Player(0), Enemy(i));
    EXPECT_FALSE(Enemy(i).IsDead());
  }
  EndTurn();
  EXPECT_THAT(Lines(), ElementsAre("REMOVE_ZONBIE", "REMOVE_ZONBIE"));
  EXPECT_EQ(play->conductor.Phase(), BATTLE_PHASE::CLEAR);
}

// Whatever the screen does, and however long it takes.
TEST(ActionPromiseTest, EveryQuestEndsAlikeWithAViewOrWithout) {
  ContentGame game;
  int seed = 0;
  for (const PlayQuest& quest : game.AllBattleQuests()) {
    for (std::uint32_t level : {5, 20, 50}) {
      SCOPED_TRACE(Format("{0}, seed {1}", quest.id, ++seed).str());
      auto play = [&](SlowView* view, bool isSkipped) {
        game.SetParty(game.DrawParty(seed, level));
        game.SetQuest(quest.category, quest.id);
        QuestPlay battle(game, {.seed = seed, .view = view});
        battle.RunTo(BATTLE_PHASE::BEFORE_ACTION);
        battle.conductor.SetSettings({.AutoType = AUTO_TYPE::AUTO_SKILL, .SkipsPerformances = isSkipped});
        while (battle.RunTo(BATTLE_PHASE::BEFORE_ACTION))
          for (BaseBattleUnit* unit : battle.Units().AllUnitList) EXPECT_FALSE(unit->HasPendingResults());
        return std::pair(battle.Summary(), BattleCommon::Battle->missions.Counters());
      };
      SlowView slow(seed, /*longestSpan=*/7), quick(seed, /*longestSpan=*/0);
      auto blind = play(nullptr, /*isSkipped=*/false);
      ASSERT_TRUE(play(&slow, /*isSkipped=*/false) == blind);
      ASSERT_TRUE(play(&quick, /*isSkipped=*/true) == blind);
    }
  }
  EXPECT_THAT(game.complaints, IsEmpty());
}

}  // namespace
}  // namespace velden
