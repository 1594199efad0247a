#include <gmock/gmock.h>

#include "api/quest/battle_end.h"
#include "api/quest/battle_start.h"
#include "api/quest/quest_request.h"
#include "battle/testing/quest_play.h"
#include "combat/rules/battle_missions.h"
#include "combat/rules/turn_counter.h"
#include "combat/rules/wave_counter.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/memory_stone.h"
#include "combat/testing/arena.h"
#include "combat/units/individual_status.h"
#include "combat/units/skill_status.h"
#include "master/battle/active_effect_kinds.h"
#include "master/battle/blocks.h"
#include "master/quests/quest_conditions.h"
#include "sound/audio.h"
#include "state/user_local_data.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class ConductorTest : public testing::Test, public ContentGame {
 protected:
  using enum BATTLE_PHASE;

  ConductorTest() {
    SetParty({{"rider_aoi", "★3_homura", 30}, {"rider_ren", "★3_shizuku", 30}, {"rider_mio", "★5_hikari", 30}});
    SetQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_1_N");
  }
  void SetWaves(std::initializer_list<EnumBattleBlockType> types) {
    CommonQuestBattleBlock wave = *quest->BlockList[0];
    quest->BlockList.Clear();
    for (EnumBattleBlockType type : types) {
      wave.MasterBattleBlockId = Format("wave{0}", quest->BlockList.Count() + 1);
      wave.BlockType = static_cast<std::uint32_t>(type);
      quest->BlockList.Add(New<CommonQuestBattleBlock>(wave));
    }
  }
  static void SetTurnLimit(std::uint32_t turns) {
    MasterQuestCommonLoseCondition::Instance().Get("全滅", 2)->ConditionContentValue = turns;
  }
  template <class Units>
  static void Fell(const Units& units) {
    for (BaseBattleUnit* unit : units) {
      unit->Hp = 0;
      unit->Die();
    }
  }
  static int CountOf(const SlowView& view, cue::Moment::Kind kind) {
    return static_cast<int>(std::ranges::count(view.Shown<cue::Moment>(), kind, &cue::Moment::kind));
  }
};

TEST_F(ConductorTest, PlainAttacksFightThroughTheWavesToAWin) {
  using enum EnumBattleBlockType;
  SetWaves({NORMAL, RANDOM, NORMAL});
  SlowView view(1);
  QuestPlay play(*this, {.autoType = AUTO_TYPE::AUTO_ATTACK, .view = &view});
  EXPECT_EQ(play.Finish(), CLEAR);
  EXPECT_FALSE(play.conductor.Ending()->retireId);
  EXPECT_TRUE(play.conductor.Ending()->takesScreenshot);
  BattleReport report = play.conductor.Report();

  std::vector<std::string> waves;
  for (auto& defeat : report.defeatedEnemies) {
    waves.push_back(defeat->BlockId.str());
    EXPECT_EQ(defeat->EnemyListArray.Length(), QuestPlay::Units().EnemyList.Count());
  }
  EXPECT_THAT(waves, ElementsAre("wave1", "wave2", "wave3"));

  int turn = 0;
  for (const cue::TurnAnnouncement& call : view.Shown<cue::TurnAnnouncement>()) {
    EXPECT_EQ(call.numbers.turn, ++turn);  // the turn in which a wave falls counts as ended
    EXPECT_EQ(call.numbers.waveCount, 2);
    if (call.numbers.blockType == RANDOM) EXPECT_EQ(call.numbers.wave, 1);
  }
  EXPECT_EQ(view.Shown<cue::TurnAnnouncement>().back().numbers.wave, 2);
  EXPECT_EQ(BattleCommon::Battle->missions.Turn, turn);
  EXPECT_THAT(complaints, IsEmpty());
}

TEST_F(ConductorTest, EveryQuestEndsAlikeWithABusyViewAndWithout) {
  int seed = 0;
  for (const PlayQuest& played : AllBattleQuests()) {
    for (AUTO_TYPE autoType : {AUTO_TYPE::AUTO_SKILL, AUTO_TYPE::NONE}) {
      SCOPED_TRACE(played.id.str() + ", seed " + std::to_string(++seed));
      SetParty(DrawParty(seed, 10 + seed % 5 * 10));
      auto summaryWith = [&](SlowView* view) {
        SetQuest(played.category, played.id);
        QuestPlay play(*this, {.seed = seed, .autoType = autoType, .view = view});
        play.Finish();
        return play.Summary();
      };
      SlowView view(seed);
      PlaySummary unseen = summaryWith(nullptr);
      EXPECT_TRUE(summaryWith(&view) == unseen);
    }
  }
  EXPECT_GT(seed, 40);
  EXPECT_THAT(complaints, IsEmpty());
}

TEST_F(ConductorTest, AWinIsTestedBeforeALossButOnlyInTheLastWave) {
  auto endingWhenAllFall = [&] {
    QuestPlay play(*this);
    play.RunTo(TURN_START);
    Fell(QuestPlay::Units().AllUnitList);
    play.Finish();
    return std::pair(play.conductor.Phase(), play.conductor.Ending()->retireId);
  };
  EXPECT_EQ(endingWhenAllFall().first, CLEAR);
  SetWaves({EnumBattleBlockType::NORMAL, EnumBattleBlockType::NORMAL});
  EXPECT_EQ(endingWhenAllFall(), std::pair(DEFEAT, std::optional(RetireReason::ALL_DEAD)));
}

TEST_F(ConductorTest, AWaveThatFallsAtATurnsStartLeavesNobodyToChooseATarget) {
  SetWaves({EnumBattleBlockType::NORMAL, EnumBattleBlockType::NORMAL});
  QuestPlay play(*this, {.autoType = AUTO_TYPE::NONE});
  play.RunTo(TURN_START);
  Fell(QuestPlay::Units().EnemyList);
  ASSERT_TRUE(play.RunToChoice());
  EXPECT_EQ(BattleCommon::Battle->waves.WaveNo, 2);
  EXPECT_EQ(BattleCommon::Battle->turns.TurnOfWave, 1);
}

TEST_F(ConductorTest, ASecondActionIsLostWhereTheFirstHasClearedTheWave) {
  SetWaves({EnumBattleBlockType::NORMAL, EnumBattleBlockType::NORMAL});
  QuestPlay play(*this, {.autoType = AUTO_TYPE::NONE});
  ASSERT_TRUE(play.RunToChoice());
  play.Choose(*play.Actor().PlainAttack);
  ASSERT_TRUE(play.RunTo(AFTERMATH));
  play.Actor().SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::ENABLE_MULTI_ACTION);
  Fell(QuestPlay::Units().EnemyList);
  ASSERT_TRUE(play.RunToChoice());
  EXPECT_EQ(BattleCommon::Battle->waves.WaveNo, 2);
}

TEST_F(ConductorTest, AWaveClearedInTheLastTurnLeadsToTheTurnOver) {
  SetWaves({EnumBattleBlockType::NORMAL, EnumBattleBlockType::NORMAL});
  SetTurnLimit(1);
  QuestPlay play(*this);
  play.RunTo(ACTION_END);
  Fell(QuestPlay::Units().EnemyList);
  EXPECT_EQ(play.Finish(), DEFEAT_BY_TURNS);
  EXPECT_EQ(play.conductor.Ending()->retireId, RetireReason::OUT_OF_TURNS);
  EXPECT_EQ(play.Summary().wave, 2);
  EXPECT_EQ(play.Summary().turn, 2);
}

TEST_F(ConductorTest, ADisastersBossThatEscapesIsNotListedAsDefeated) {
  QuestPlay play(*this);
  play.RunTo(TURN_START);
  for (UnitEnemy* enemy : QuestPlay::Units().EnemyList)
    enemy->DefeatScene = UnitConstants::DEFEAT_SCENE::DRAGON_ESCAPES;
  Fell(QuestPlay::Units().EnemyList);
  EXPECT_TRUE(play.RunTo(DISASTER_BOSS_DEFEAT));
  EXPECT_EQ(play.Finish(), CLEAR);
  EXPECT_EQ(play.conductor.Report().defeatedEnemies.Count(), 0);
}

TEST_F(ConductorTest, ALostRaidSendsTheEndRequestAndOnlyASharedOneSmokes) {
  for (bool isSolo : {true, false}) {
    SetRaid("ember_guardian", 60, 500000, isSolo);
    SlowView view(2);
    QuestPlay play(*this, {.view = &view});
    ASSERT_TRUE(play.RunTo(RAID_TURN_START));
    EXPECT_THAT(play.Finish(), testing::AnyOf(RAID_DEFEAT, RAID_DEFEAT_BY_TURNS));
    EXPECT_FALSE(play.conductor.Ending()->retireId);
    EXPECT_FALSE(play.conductor.Ending()->takesScreenshot);
    EXPECT_EQ(CountOf(view, cue::Moment::RAID_SMOKE), isSolo ? 0 : 1);
    EXPECT_EQ(view.Shown<cue::TurnGauges>()[0].units.Count(), 1);  // first only the boss
    EXPECT_EQ(view.Shown<cue::TurnGauges>()[1].units.Count(), 4);
  }
  EXPECT_THAT(complaints, IsEmpty());
}

TEST_F(ConductorTest, ARaidsTurnGivesTheSpThatPassivesAdd) {
  SetParty({{"rider_mio", "★3_shizuku", 60}});
  SetRaid("ember_guardian", 1, 500000, /*isSolo=*/true);
  QuestPlay play(*this);
  UnitPlayer& mio = *play.Units().PlayerList[0];
  std::vector<int> gains;
  for (int turn = 1; turn <= 3; ++turn) {
    ASSERT_TRUE(play.RunTo(RAID_TURN_START));
    mio.Sp = 0;
    ASSERT_TRUE(play.RunTo(BEFORE_ACTION));
    gains.push_back(mio.Sp);
  }
  EXPECT_THAT(gains, ElementsAre(3, 29, 23)) << "a spring flows on even turns";
}

// Poison takes a share of the maximum HP, and a dragon that many players fight has the most.
TEST_F(ConductorTest, AGuardianDragonHardlyFeelsAilments) {
  SetParty({{"rider_mio", "★3_shizuku", 60}});
  SetRaid("ember_guardian", 60, 330000, /*isSolo=*/false);
  QuestPlay play(*this);
  ASSERT_TRUE(play.RunTo(BEFORE_ACTION));
  UnitEnemy& dragon = *play.Units().EnemyList[0];
  for (auto ailment : {EnumBattleAnomaly::POISON, EnumBattleAnomaly::BURN, EnumBattleAnomaly::BLAST}) {
    SCOPED_TRACE(ToText(ailment).str());
    dragon.AnomalyState.Begin(ailment);
    int damage = dragon.AnomalyState.AnomalyDamageShowingPop("");
    EXPECT_GT(damage, 0);
    EXPECT_LE(damage, dragon.MaxHp() / 50);
  }
}

TEST_F(ConductorTest, ARetireWaitsForTheFirstStepOfATurn) {
  QuestPlay play(*this);
  play.RunTo(WAVE_START);
  play.conductor.OnRetireYesButtonClicked();
  ASSERT_TRUE(play.RunTo(TURN_START));
  play.Step();
  EXPECT_EQ(play.conductor.Phase(), RETIRE);
  play.Finish();
  EXPECT_EQ(play.conductor.Ending()->retireId, RetireReason::RETIRE);
  EXPECT_EQ(play.conductor.GetBattle().missions.PlayStyle, PLAY_STYLE::FULL_AUTO);
}

TEST_F(ConductorTest, ThePlayerChoosesCancelsAndIsRelievedByAnAutoLap) {
  SlowView view(3, 0);
  quest->BlockList[0]->HpRate *= 100;
  QuestPlay play(*this, {.autoType = AUTO_TYPE::NONE, .view = &view});
  ASSERT_TRUE(play.RunToChoice());
  play.RunUntil([&] { return play.conductor.StepsOfPhase() == 2; });
  BaseBattleUnit& unit = play.Actor();
  int formerTargetNo = unit.ChosenTargetNo;
  play.conductor.OnTargetSelectButtonClicked(formerTargetNo + 1);  // not expected now
  play.Step();
  EXPECT_EQ(play.conductor.Phase(), SKILL_SELECT);
  EXPECT_EQ(unit.ChosenTargetNo, formerTargetNo);

  play.conductor.OnActiveSkillSelectButtonClicked(*unit.PlainAttack);
  play.RunTo(TARGET_SELECT);
  play.conductor.OnActiveSkillSelectButtonClicked(*unit.ActiveSkills.back());  // a second finger
  EXPECT_EQ(unit.ChosenSkill, unit.PlainAttack);
  play.conductor.OnTargetSelectButtonCanceled();
  play.RunTo(SKILL_SELECT);
  play.Choose(*unit.PlainAttack);
  EXPECT_EQ(view.Shown<cue::SkillSelect>().size(), 2u);
  EXPECT_EQ(std::ranges::count(view.Shown<cue::RiderVoice>(), cue::RiderVoice::MY_TURN, &cue::RiderVoice::number), 1);

  ASSERT_TRUE(play.RunToChoice());
  auto letPass = [&](float seconds) {
    for (int i = 0; i < 10; ++i) play.Step();  // the panel is open
    play.conductor.Step(seconds);
    play.Step();
    return play.conductor.Phase();
  };
  BattleCommon::Battle->memoryStone.IsArmed = true;
  play.conductor.OnAutoButtonClicked();
  EXPECT_EQ(letPass(0.5f), SKILL_SELECT) << "another tap chooses its other kind";
  EXPECT_NE(letPass(0.5f), SKILL_SELECT) << "it takes the open choice over";
  EXPECT_FALSE(BattleCommon::Battle->memoryStone.IsArmed) << "it was for what the player would choose";
  EXPECT_EQ(BattleCommon::Battle->missions.PlayStyle, PLAY_STYLE::SEMI_AUTO);
  while (play.conductor.IsAutoMode()) play.conductor.OnAutoButtonClicked();
  ASSERT_TRUE(play.RunToChoice());
  play.conductor.OnAutoButtonClicked();
  quest->IsAutoLap = true;
  play.conductor.StartLaps();
  EXPECT_NE(letPass(0), SKILL_SELECT) << "it chooses by itself";
  EXPECT_TRUE(play.conductor.SkipsPerformances());
  play.conductor.EndLaps();
  EXPECT_EQ(play.conductor.settings().AutoType, AUTO_TYPE::AUTO_ATTACK);
  EXPECT_FALSE(play.conductor.SkipsPerformances());
}

TEST_F(ConductorTest, TheMemoryStoneWaitsForAnAttack) {
  QuestPlay play(*this, {.autoType = AUTO_TYPE::NONE});
  ASSERT_TRUE(play.RunToChoice());
  BaseBattleUnit& unit = play.Actor();
  BattleMemoryStone& stone = BattleCommon::Battle->memoryStone;
  auto useWithStone = [&](BattleActiveSkillBase& skill) {
    stone.ChargePoints = QuestPlay::Units().FullStoneCharge;
    stone.IsArmed = true;
    play.Choose(skill);
    play.RunTo(ACTION_END);
    EXPECT_FALSE(stone.IsArmed);
    return BattleCommon::Battle->missions.MemoryStoneUses;
  };
  unit.Sp = unit.MaxSp();
  EXPECT_EQ(
      useWithStone(Arena::AddSkill(unit, {.type = EnumBattleSkillType::HEAL, .target = EnumBattleSkillTarget::SELF})),
      0u);
  EXPECT_TRUE(stone.CanBeUsed());
  ASSERT_TRUE(play.RunToChoice());
  EXPECT_EQ(useWithStone(*play.Actor().PlainAttack), 1u);
  EXPECT_FALSE(stone.CanBeUsed());
}

// Formerly it was shown after each action, even if everybody had full SP, and a turn took half as long again.
TEST_F(ConductorTest, AGuardiansPulseIsShownOnceATurnAndOnlyToWhoLacksSp) {
  SetRaid("ember_guardian", /*level=*/60, /*hp=*/50'000'000);
  SlowView view(1);
  QuestPlay play(*this, {.autoType = AUTO_TYPE::AUTO_ATTACK, .view = &view});
  auto linesOfTurn = [&](int turn) {  // how many units each line names
    play.RunUntil([&] { return play.conductor.GetBattle().turns.Turn > turn; });
    std::vector<int> units;
    for (const cue::ChangeLine& line : view.Shown<cue::ChangeLine>())
      if (line.key == EnumBattleEffectActiveSkillEffect::SP_RECOVER) units.push_back(line.units.Count());
    view.cues.clear();
    return units;
  };
  play.RunTo(BEFORE_ACTION);
  const UnitList party = QuestPlay::Units().PlayerList;
  for (BaseBattleUnit* unit : party) unit->Sp = unit->MaxSp();
  for (int turn : {1, 2}) EXPECT_THAT(linesOfTurn(turn), IsEmpty()) << turn;
  play.RunTo(BEFORE_ACTION);
  party[0]->Sp = 50;
  EXPECT_THAT(linesOfTurn(3), ElementsAre(1));
  EXPECT_EQ(party[0]->Sp, 57);
}

// Formerly a shot, a line and a wait came before each action, even at full HP.
TEST_F(ConductorTest, WhoMendsHimselfIsShownWhileHeLacksHp) {
  SlowView view(1);
  QuestPlay play(*this, {.autoType = AUTO_TYPE::AUTO_ATTACK, .view = &view});
  for (int lost : {0, 10}) {
    play.RunTo(BEFORE_ACTION);
    BaseBattleUnit& unit = *QuestPlay::Units().ActingUnit();
    unit.SkillStatus.Grant(SKILL_STATUS::BEFORE_ACTION_HP_RATE_RECOVERY, false, 1000, 0, 0, 0, 3);
    unit.Hp = unit.MaxHp() - lost;
    view.cues.clear();
    play.RunUntil([&] { return play.conductor.Phase() != BEFORE_ACTION; });
    EXPECT_EQ(view.Shown<cue::ChangeLine>().size(), lost ? 1u : 0u);
    EXPECT_EQ(view.Shown<cue::DamageShot>().size(), lost ? 1u : 0u);
    EXPECT_EQ(unit.Hp, unit.MaxHp());
  }
}

TEST_F(ConductorTest, SlipDamageStrikesBeforeTheChoiceAndLeavesItsGranterAsItWas) {
  SlowView view(1);
  QuestPlay play(*this, {.autoType = AUTO_TYPE::NONE, .view = &view});
  play.RunTo(BEFORE_ACTION);
  BaseBattleUnit& victim = *QuestPlay::Units().ActingUnit();
  BaseBattleUnit& granter = *QuestPlay::Units().FirstStandingOf(victim.IsEnemy());
  for (BaseBattleUnit* unit : {&granter, &victim})
    unit->SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::NOT_CRITICAL);
  victim.SkillStatus.Grant(SKILL_STATUS::SLIP_DAMAGE, false, 50, SlotOf(EnumAttribute::FIRE), granter.UnitNo, 80, 3);
  int hp = victim.Hp;
  play.RunUntil([&] { return play.conductor.Phase() != BEFORE_ACTION; });
  auto lines = view.Shown<cue::SlipDamageLine>();
  ASSERT_EQ(lines.size(), 1u);
  EXPECT_EQ(lines[0].attribute, EnumAttribute::FIRE);
  EXPECT_LT(victim.Hp, hp);
  EXPECT_EQ(play.conductor.GetBattle().missions.DamageDealtBy(granter), std::uint32_t(hp - victim.Hp));
  EXPECT_TRUE(granter.SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::NOT_CRITICAL));
  EXPECT_FALSE(victim.SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::NOT_CRITICAL)) << "it held for this damage";
  EXPECT_EQ(granter.ChosenSkill, nullptr);
}

TEST_F(ConductorTest, ALostActionLeavesNoRecordOfAPassiveToTheNextSave) {
  QuestPlay play(*this);
  play.RunTo(BEFORE_ACTION);
  BaseBattleUnit& unit = *QuestPlay::Units().ActingUnit();
  unit.UnitStatus.SetStatusBit(UNIT_STATUS::ST_WINCE);
  ASSERT_TRUE(play.RunTo(SKIP_ACTION));
  unit.PassiveRankChanges.push_back(
      {.ParamType = EnumParameterType::SPEED, .Value = 1, .Turn = 3, .IsLateEffect = true});
  ASSERT_TRUE(play.RunTo(ACTION_END));
  EXPECT_FALSE(unit.HasPendingResults());
  EXPECT_EQ(unit.GetParamRank(EnumParameterType::SPEED), 1);
}

TEST_F(ConductorTest, TheButtonsWrapAndAreKeptForTheNextBattle) {
  {
    QuestPlay play(*this, {.autoType = AUTO_TYPE::AUTO_SKILL});
    play.conductor.OnAutoButtonClicked();
    play.conductor.OnSpeedButtonClicked();
    play.conductor.OnSpeedButtonClicked();
    EXPECT_TRUE(play.conductor.SkipsPerformances());
    EXPECT_EQ(BattleCommon::CurrentMenuSettings().speedId, SlotOf(SPEED_TYPE::SPEED_MAX));
  }
  QuestPlay next(*this);
  next.conductor.ChooseSettings();
  EXPECT_FALSE(next.conductor.IsAutoMode());
  EXPECT_FALSE(next.conductor.settings().SkipsPerformances);
  next.conductor.OnSpeedButtonClicked();
  EXPECT_EQ(UserLocalData::Load()->SpeedType, SlotOf(SPEED_TYPE::SPEED_1));

  UserLocalData::Save(New<UserLocalData>(UserLocalData{.SpeedType = 2, .SkipsDemos = true}));
  next.conductor.SetSettings({});  // as a lesson does
  next.conductor.OnAutoButtonClicked();
  auto kept = UserLocalData::Load();
  EXPECT_TRUE(kept->AutoType && kept->SpeedType == 2 && kept->SkipsDemos) << "only what was pressed changes";
}

TEST_F(ConductorTest, ThePauseWaitsForTheFight) {
  SlowView view(4, 0);
  QuestPlay play(*this, {.view = &view});
  play.conductor.OnApplicationPause(true);
  EXPECT_THAT(view.Shown<cue::OpenPause>(), IsEmpty());

  play.RunTo(TURN_START);
  play.conductor.BeginMenu();
  play.conductor.OnApplicationPause(true);
  play.conductor.BeginPause();
  play.conductor.OnApplicationPause(true);
  ASSERT_EQ(view.Shown<cue::OpenPause>().size(), 1u);
  EXPECT_TRUE(view.Shown<cue::OpenPause>()[0].closesMenu);
}

}  // namespace
}  // namespace velden
