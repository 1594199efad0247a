// What can be seen and heard in single moments. scripts/album Staging makes their strips.
#include <gmock/gmock.h>

#include <fstream>
#include <map>
#include <set>

#include "api/quest/battle_start.h"
#include "basics/define.h"
#include "battle/hud/battle_hud.h"
#include "battle/shots/shot_director.h"
#include "battle/shots/shot_obstacles.h"
#include "battle/staging/battle_effects.h"
#include "battle/staging/battle_scenery.h"
#include "battle/staging/battle_screen.h"
#include "battle/staging/battle_timelines.h"
#include "battle/staging/unit_figure.h"
#include "battle/testing/battle_stage.h"
#include "combat/battle.h"
#include "combat/rules/turn_counter.h"
#include "combat/skills/active_skill.h"
#include "combat/units/individual_status.h"
#include "engine/assets/content.h"
#include "engine/objects/templates.h"
#include "engine/platform/worker.h"
#include "engine/space/particle_renderer.h"
#include "engine/ui/input/dropdown.h"
#include "frame/platform/eco_performance_manager.h"
#include "master/battle/blocks.h"
#include "master/battle/motions.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/fill_table.h"
#include "models/assembly/stage_settings.h"
#include "models/character/model_fade.h"
#include "sound/audio.h"

namespace velden {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::EndsWith;

// The content, with a few more files.
class GrownContent {
 public:
  explicit GrownContent(const std::filesystem::path& folder) {
    for (auto& entry : std::filesystem::recursive_directory_iterator(_root)) {
      std::filesystem::path link = folder / "content" / entry.path().lexically_relative(_root);
      create_directories(link.parent_path());
      if (!entry.is_directory()) create_symlink(absolute(entry.path()), link);
    }
    create_directory_symlink(absolute(Content::BuildFolder()), folder / "build");
    Content::SetRoot(folder / "content");
  }
  ~GrownContent() { Content::SetRoot(_root); }
  void Add(const std::string& path, const char* text) const {
    create_directories((Content::Root() / path).parent_path());
    std::ofstream(Content::Root() / path) << text;
  }

 private:
  std::filesystem::path _root = Content::Root();
};

class StagingTest : public BattleStage {
 protected:
  // With enemies that outlast a few skills.
  QuestPlay& BeginByHand(const char* questId = "第1章_バトルクエスト_2_N") {
    SetQuest(EnumQuestCategory::STORY_QUEST, questId);
    for (auto& wave : QuestManager::Current()->BlockList) wave->HpRate *= 60;
    QuestPlay& play = Begin({.autoType = AUTO_TYPE::NONE});
    play.RunToChoice();
    return play;
  }
  static void Use(QuestPlay& play, BattleActiveSkillBase& skill) {
    play.Actor().Sp = play.Actor().MaxSp();
    play.Choose(skill);
  }
  static BattleTimelines& Timelines() { return *BattleScreen::Current()->Get<BattleTimelines>(); }
  static float Brightness() { return BattleScenery::Current()->StageModel()->Get<StageFogSetting>()->FogColor->r; }
  static std::vector<std::string> TakeSounds() {
    std::vector<std::string> sounds;
    for (const String& sound : Audio::RequestedSounds()) sounds.push_back(sound.str());
    Audio::RequestedSounds().Clear();
    return sounds;
  }
};

TEST_F(StagingTest, APlainAttackMeetsItsTargetInSightAndReturns) {
  QuestPlay& play = BeginByHand();
  auto ground = [](const BaseBattleUnit& unit) { return unit.Figure->Ground(); };
  std::set<EnumBattleSkillRange> ranges;
  Film("plain_attack", 0.1, [&] {
    while (play.RunToChoice() && play.actionCount < 4) {
      const BaseBattleUnit& actor = play.Actor();
      Vector3 home = ground(actor);
      Use(play, *actor.PlainAttack);
      play.RunTo(BATTLE_PHASE::HITS);
      EXPECT_TRUE(actor.Figure->Motions.HasAttackLanded());
      const BaseBattleUnit& target = *QuestPlay::Units().GetBattleUnit(actor.ChosenTargetNo);
      TakeSounds();
      play.RunUntil([&, hp = target.Hp] { return target.Hp < hp; });
      EXPECT_THAT(TakeSounds(), Contains(testing::ContainsRegex("^mo_.* 1000.$")));
      EXPECT_FALSE(target.Figure->Motions.IsMonsterIn(MonsterMotionId::WAIT));
      bool isNear = actor.PlainAttack->SkillRange == EnumBattleSkillRange::SHORT;
      ranges.insert(actor.PlainAttack->SkillRange);
      EXPECT_EQ((ground(actor) - ground(target)).Length() < 3, isNear);
      UnitSpot spot = BattleScreen::SpotOf(target).value();
      EXPECT_TRUE(spot.center.x > 0 && spot.center.x < Album::Width && spot.feet.y > 0 && spot.feet.y < spot.head.y);
      if (isNear) EXPECT_NEAR(spot.center.x, Album::Width / 2, Album::Width / 6) << "in the middle third";
      play.RunTo(BATTLE_PHASE::ACTION_END);
      EXPECT_LT((ground(actor) - home).Length(), 0.01f);
    }
  });
  EXPECT_EQ(ranges.size(), 2u);
}

TEST_F(StagingTest, WhoeverStrikesHidesNobodyWhoIsStruckNorHisFace) {
  SetParty({{"rider_aoi", "★3_homura", 30}});
  QuestPlay& play = BeginByHand();
  const UnitList enemies = QuestPlay::Units().EnemyList;  // side by side
  for (const BaseBattleUnit* enemy : enemies) {
    ASSERT_TRUE(play.RunToChoice());
    const BaseBattleUnit& actor = play.Actor();
    play.Choose(*actor.PlainAttack, enemy->UnitNo);
    ASSERT_TRUE(play.RunUntil([&, hp = enemy->Hp] { return enemy->Hp < hp; }));
    ShotObstacles strikers;
    for (const auto& model : {actor.Figure->Monster, actor.Figure->Rider}) strikers.Add(model.get());
    Bounds struck = ShotObstacles::BodyOf(*enemy->Figure->Monster);
    const Transform& eye = ShotDirector::Current()->MainCamera()->transform;
    Quaternion facing = enemy->Figure->Monster->transform.WorldRotation();
    EXPECT_GT(facing.Inverse().Rotate(eye.WorldPosition() - struck.Center()).z, 0) << enemy->UnitName.str();
    for (float side : {-0.7f, 0.0f, 0.7f}) {
      Vector3 seen = struck.Center() + eye.WorldRotation().Rotate({side * struck.Extents().x, 0, 0});
      EXPECT_EQ(strikers.FreePart(seen, eye.WorldPosition()), 1) << enemy->UnitName.str() << " " << side;
    }
  }
}

TEST_F(StagingTest, AnswersMeetWhomTheyStrikeAndReturnToo) {
  QuestPlay& play = BeginByHand();
  auto ground = [](const BaseBattleUnit& unit) { return unit.Figure->Ground(); };
  auto pass = [&](double seconds) {
    play.RunUntil([end = stage.world.time + seconds, this] { return stage.world.time > end; });
  };
  Film("answers", 0.1, [&] {
    for (BATTLE_PHASE answer : {BATTLE_PHASE::REFLECTION, BATTLE_PHASE::COUNTER_ATTACK}) {
      ASSERT_TRUE(play.RunToChoice());
      BaseBattleUnit& actor = play.Actor();
      Use(play, *actor.PlainAttack);
      BaseBattleUnit& enemy = *QuestPlay::Units().GetBattleUnit(actor.ChosenTargetNo);
      Vector3 home = ground(enemy);
      ASSERT_TRUE(play.RunTo(BATTLE_PHASE::AFTERMATH));
      if (answer == BATTLE_PHASE::REFLECTION)
        enemy.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::ENABLE_REFLECT,
                                             {.param1 = 100, .param2 = 1, .param3 = actor.UnitNo});
      else
        enemy.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::ENABLE_COUNTER, {.param1 = actor.UnitNo});
      ASSERT_TRUE(play.RunTo(answer));
      int hp = actor.Hp;
      ASSERT_TRUE(play.RunUntil([&] { return actor.Hp < hp; }));
      EXPECT_LT((ground(enemy) - ground(actor)).Length(), 3) << NameOf(answer).view();
      pass(1);
      EXPECT_LT((ground(enemy) - home).Length(), 0.01f) << NameOf(answer).view();
    }
  });
}

TEST_F(StagingTest, WhoeverStepsBeforeATargetIsSeenWithoutTheAttacker) {
  SetParty({{"rider_aoi", "★3_homura", 30}});
  QuestPlay& play = BeginByHand();
  BaseBattleUnit &aimedAt = *QuestPlay::Units().EnemyList[0], &struck = *QuestPlay::Units().EnemyList[1];
  struck.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::COVER_GRANT, {});
  aimedAt.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::COVERED, {.param1 = struck.UnitNo});
  Vector3 home = play.Actor().Figure->Ground();
  play.Choose(*play.Actor().PlainAttack, aimedAt.UnitNo);
  ASSERT_TRUE(play.RunUntil([&, hp = struck.Hp] { return struck.Hp < hp; }));
  EXPECT_LT((play.Actor().Figure->Ground() - home).Length(), 0.01f);
  play.Step();
  EXPECT_NEAR(BattleScreen::SpotOf(struck).value().center.x, Album::Width / 2, Album::Width / 6);
}

TEST_F(StagingTest, WithAutoTheViewOfABlowStaysUntilTheNextOneStrikes) {
  SetQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_2_N");
  for (auto& wave : QuestManager::Current()->BlockList) wave->HpRate *= 60;
  QuestPlay& play = Begin({.autoType = AUTO_TYPE::AUTO_ATTACK, .inGamePace = true});
  play.RunTo(BATTLE_PHASE::HITS);
  for (int seen = 0; seen < 3;) {
    auto eye = [] { return ShotDirector::Current()->MainCamera()->transform.WorldPosition(); };
    Vector3 before = eye();
    int actions = play.actionCount;
    play.Step();
    if (play.actionCount == actions || QuestPlay::Units().ActingUnit()->IsEnemy()) continue;
    EXPECT_LT((eye() - before).Length(), 0.1f);
    ++seen;
  }
}

// The camera's previous flight passed over the leaping dragon. The next attacker must be in the picture all the same.
TEST_F(StagingTest, WithAutoWhoAttacksAfterADragonIsInSight) {
  auto quests = AllBattleQuests();
  SetQuest(EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST,
           std::ranges::find(quests, EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST, &PlayQuest::category)->id);
  QuestPlay& play = Begin({.autoType = AUTO_TYPE::AUTO_ATTACK});
  auto isAnnounced = [] {
    const BaseBattleUnit* actor = QuestPlay::Units().ActingUnit();
    return actor && !actor->IsEnemy() && BattleCommon::IsViewBusy(Lane::MESSAGE);
  };
  ASSERT_TRUE(
      play.RunUntil([] { return QuestPlay::Units().ActingUnit() && QuestPlay::Units().ActingUnit()->IsEnemy(); }));
  ASSERT_TRUE(play.RunUntil(isAnnounced));
  play.RunUntil([end = stage.world.time + 0.3, this] { return stage.world.time > end; });
  EXPECT_GT(BattleScreen::SpotOf(*QuestPlay::Units().ActingUnit()).value().center.y, Album::Height / 5);
}

TEST_F(StagingTest, WhoeverASkillStrikesIsPushedBackAndStandsAgain) {
  QuestPlay& play = BeginByHand();
  auto skill = [&]() -> BattleActiveSkillBase& { return *play.Actor().TagSkills.at(0); };
  while (skill().SkillTypeMain != EnumBattleSkillType::DAMAGE) {
    Use(play, *play.Actor().PlainAttack);
    ASSERT_TRUE(play.RunToChoice());
  }
  Use(play, skill());
  auto offset = [](const BaseBattleUnit& unit) { return unit.Figure->Monster->transform.Position().Length(); };
  float furthest = 0;
  play.RunUntil([&] {
    for (const BaseBattleUnit* enemy : QuestPlay::Units().EnemyList) furthest = std::max(furthest, offset(*enemy));
    return play.conductor.Phase() == BATTLE_PHASE::ACTION_END;
  });
  EXPECT_GT(furthest, 0.2f);
  for (const BaseBattleUnit* enemy : QuestPlay::Units().EnemyList) EXPECT_LT(offset(*enemy), 0.001f);
}

TEST_F(StagingTest, AnEnemySpeaksAsTheCameraTurnsToIt) {
  SetQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_2_N");
  for (auto& wave : QuestManager::Current()->BlockList) wave->HpRate *= 60;
  QuestPlay& play = Begin({.speed = SPEED_TYPE::SPEED_1});
  while (play.RunTo(BATTLE_PHASE::BEFORE_ACTION) && !QuestPlay::Units().ActingUnit()->IsEnemy()) continue;
  double begun = stage.world.time;
  play.RunUntil([] { return BattleCommon::IsViewBusy(Lane::MESSAGE); });
  EXPECT_LT(stage.world.time - begun, 0.5);
}

TEST_F(StagingTest, ATagSkillDimsTheStageAndGivesTheFieldBack) {
  QuestPlay& play = BeginByHand();
  const BaseBattleUnit& actor = play.Actor();
  float bright = Brightness();
  Film("tag_skill", 0.3, [&] {
    Use(play, *actor.TagSkills.at(0));
    play.RunTo(BATTLE_PHASE::ATTACK_SCENE_END);
    EXPECT_THAT(TakeSounds(), testing::IsSupersetOf({EndsWith(" 10133"), EndsWith(" 101"), EndsWith(" 6145")}));
    EXPECT_FLOAT_EQ(Brightness(), bright / 4);
    EXPECT_FALSE(BattleScreen::SpotOf(actor));
    EXPECT_TRUE(actor.Figure->RiderInScene->activeInHierarchy());
    play.RunTo(BATTLE_PHASE::ACTION_END);
    EXPECT_FLOAT_EQ(Brightness(), bright);
    EXPECT_TRUE(actor.Figure->IsShown());
    EXPECT_FALSE(actor.Figure->MonsterInScene->activeInHierarchy());

    // The rider has to leave the saddle for a skill of its own.
    while (play.RunToChoice() && &play.Actor() != &actor) Use(play, *play.Actor().TavrinSkills.at(0));
    Use(play, *actor.RiderSkills.at(0));
    play.RunTo(BATTLE_PHASE::ATTACK_SCENE_END);
    EXPECT_TRUE(actor.Figure->RiderInScene->activeInHierarchy());
    play.RunTo(BATTLE_PHASE::ACTION_END);
  });
}

// The only shot that follows a skill's scene within its phase.
TEST_F(StagingTest, RocksRiseInSightOfTheFieldsCameraAlone) {
  SetQuest(EnumQuestCategory::EVENT_QUEST, "rampage_iwao_1");
  auto& waves = QuestManager::Current()->BlockList;
  waves = List<Ref<CommonQuestBattleBlock>>{waves[waves.Count() - 1]};
  QuestPlay& play = Begin({.autoType = AUTO_TYPE::NONE});
  ASSERT_TRUE(play.RunToChoice());
  for (BaseBattleUnit* enemy : QuestPlay::Units().EnemyList) {
    if (AsEnemy(*enemy)->IsBoss) continue;
    enemy->Hp = 1;
    EXPECT_LT(enemy->Figure->Monster->Find("Shadow")->transform.scale.x, 1) << "a rock is small";
  }
  auto rocksRise = [&] {
    return play.conductor.Phase() == BATTLE_PHASE::ATTACK_SCENE_END &&
           play.Actor().ChosenSkill->DisplayName == "岩起こし";
  };
  while (!rocksRise()) {
    ASSERT_FALSE(play.conductor.Ending());
    for (BaseBattleUnit* hero : QuestPlay::Units().PlayerList) hero->FillHp();
    play.Advance();
  }
  Film("rocks_rise", 0.1, [&] {
    play.RunUntil([&] {
      EXPECT_FALSE(Timelines().IsStaged() && ShotDirector::Current()->MainCamera()->activeSelf());
      return HasFailure() || play.conductor.Phase() == BATTLE_PHASE::ACTION_END;
    });
  });
}

TEST_F(StagingTest, ASceneEndsAtTheSkipButtonAndAtARetire) {
  QuestPlay& play = BeginByHand();
  float bright = Brightness();
  Use(play, *play.Actor().RiderSkills.at(0));
  play.RunTo(BATTLE_PHASE::ATTACK_SCENE_END);
  Timelines().SkipSkillScene();
  stage.Step(4);
  EXPECT_FALSE(Timelines().IsStaged());

  play.RunToChoice();
  Use(play, *play.Actor().TagSkills.at(0));
  play.RunTo(BATTLE_PHASE::ATTACK_SCENE_END);
  play.conductor.OnRetireYesButtonClicked();
  EXPECT_EQ(play.Finish(), BATTLE_PHASE::RETIRE);
  EXPECT_FLOAT_EQ(Brightness(), bright);
  EXPECT_TRUE(BattleScreen::SpotOf(play.Actor()));
}

TEST_F(StagingTest, WhoRetiresSeesNoMoreLeap) {
  SetParty({{"rider_aoi", "★3_homura", 30}});
  QuestPlay& play = BeginByHand();
  const UnitFigure& aoi = *play.Actor().Figure;
  Vector3 home = aoi.Ground();
  Use(play, *play.Actor().PlainAttack);
  play.RunUntil([&] { return BattleCommon::IsViewBusy(Lane::MOTION); });
  play.conductor.OnRetireYesButtonClicked();
  for (double end = stage.world.time + 2; stage.world.time < end; play.Step())
    ASSERT_LT((aoi.Ground() - home).Length(), 0.01f);
}

TEST_F(StagingTest, WhoRetiresInABlowsStopIsNotFrozenInIt) {
  QuestPlay& play = BeginByHand();
  const UnitFigure& figure = *play.Actor().Figure;
  Use(play, *play.Actor().PlainAttack);
  const BaseBattleUnit& target = *QuestPlay::Units().GetBattleUnit(play.Actor().ChosenTargetNo);
  play.RunUntil([&, hp = target.Hp] { return target.Hp < hp; });
  play.conductor.OnRetireYesButtonClicked();
  for (double end = stage.world.time + 3; stage.world.time < end;) play.Step();
  EXPECT_FALSE(figure.Motions.IsMonsterIn(MonsterMotionId::ATTACK));
}

TEST_F(StagingTest, TimeFollowsTheSpeedThePauseAndTheLaps) {
  BattleConductor& battle = BeginByHand().conductor;
  auto eco = EcoPerformanceManager::Instance();
  auto own = eco->Resolution;
  std::vector<float> scales;
  std::vector<bool> lowered;
  for (int press = 0; press < 4; ++press) {
    battle.OnSpeedButtonClicked();
    scales.push_back(stage.world.timeScale);
    lowered.push_back(eco->Resolution != own);
  }
  EXPECT_THAT(scales, ElementsAre(2, 5, 1, 1.5f));
  EXPECT_THAT(lowered, ElementsAre(false, true, false, false));

  battle.BeginPause();
  QuestManager::Current()->IsAutoLap = true;
  battle.StartLaps();
  EXPECT_EQ(stage.world.timeScale, 0);
  battle.EndPause();
  EXPECT_EQ(stage.world.timeScale, 5);
  End();
  EXPECT_EQ(stage.world.timeScale, 1);
}

TEST_F(StagingTest, TimeStandsWhileThePauseOrTheMenuIsOpen) {
  BattleConductor& battle = BeginByHand().conductor;
  for (auto endFirst : {&BattleConductor::EndMenu, &BattleConductor::EndPause}) {
    battle.BeginMenu();
    battle.BeginPause();
    (battle.*endFirst)();
    EXPECT_EQ(stage.world.timeScale, 0);
    battle.EndMenu();
    battle.EndPause();
    EXPECT_GT(stage.world.timeScale, 0);
  }
}

TEST_F(StagingTest, WavesKeepTheirStageAndMusicUntilABossOrAnotherPlace) {
  SetQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_3_N");
  auto& waves = QuestManager::Current()->BlockList;
  waves.Insert(0, New<CommonQuestBattleBlock>(*waves[0]));
  waves.Insert(0, New<CommonQuestBattleBlock>(*waves[0]));
  waves[0]->MasterBattleBackgroundId = waves[1]->MasterBattleBackgroundId = "snow";
  waves[2]->MasterBattleBackgroundId = waves[3]->MasterBattleBackgroundId = "cave";
  waves[3]->MasterBattleEnemyPartyId = "boss_golem";
  for (auto& wave : waves) wave->HpRate = 500;
  QuestPlay& play = Begin({.speed = SPEED_TYPE::SPEED_MAX});
  std::vector<int> music;
  std::vector<Ptr<GameObject>> stages;
  Film("waves", 0.6, [&] {
    while (play.RunTo(BATTLE_PHASE::WAVE_START)) {
      music.push_back(BattleScenery::Current()->MusicNumber);
      stages.push_back(BattleScenery::Current()->StageModel());
      if (stages.size() == 2) EXPECT_TRUE(stages[0]);
    }
  });
  EXPECT_THAT(music, ElementsAre(23, 23, 22, 122));
  EXPECT_FALSE(stages.at(1));
  EXPECT_TRUE(stages.at(2));
  EXPECT_EQ(stage.world.FindAll<UnitFigure>().size(), QuestPlay::Units().AllUnitList.Count());
  EXPECT_EQ(Audio::GetAudioManager()->LastMusicNumber, 50);
}

TEST_F(StagingTest, TheTopSpeedLowersTheResolutionButLapsLeaveItToTheEcoMode) {
  using enum ScreenResolution;
  SetQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_3_N");
  BattleConductor& battle = Begin({.speed = SPEED_TYPE::SPEED_MAX}).conductor;
  auto eco = EcoPerformanceManager::Instance();
  EXPECT_EQ(eco->Resolution, LOW);
  battle.BeginPause();
  EXPECT_EQ(eco->Resolution, LOW);
  battle.EndPause();
  BattleHud::Current().OpenMenu();
  EXPECT_EQ(eco->Resolution, MIDDLE) << "the player may change it there";
  battle.EndMenu();
  EXPECT_EQ(eco->Resolution, LOW);
  ShowCue(cue::Moment{cue::Moment::WIN_SCREENSHOT});
  EXPECT_EQ(eco->Resolution, MIDDLE) << "the picture stays behind the result";

  PerformanceHold ecoMode(EcoPerformanceManager::FrameRateQuality::LOW, VERY_LOW);
  ShowCue(cue::Controls{.speed = SPEED_TYPE::SPEED_MAX, .isAutoLap = true});
  EXPECT_EQ(eco->Resolution, VERY_LOW);
  ShowCue(cue::Moment{cue::Moment::LEAVING});
  EXPECT_EQ(eco->Resolution, VERY_LOW) << "the result belongs to the lap, too";
  ShowCue(cue::Controls{.speed = SPEED_TYPE::SPEED_MAX});
  EXPECT_EQ(eco->Resolution, LOW);
  End();
  EXPECT_EQ(eco->Resolution, VERY_LOW);
}

TEST_F(StagingTest, InTheEcoModeAStageComesWithoutItsParticles) {
  GrownContent content(home.folder());
  content.Add("Stage/st_099_001/Res/st_099_001_A.json",
              R"({"children": {"Snowfall": {"components": {"ParticleSystem": {}}}}})");
  SetQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_3_N");
  String place = QuestManager::Current()->BlockList[0]->MasterBattleBackgroundId;
  SetRowText(MasterBattleBackground::Instance().Get(place)->Resource, "st_099_001_A");
  for (bool isEco : {false, true}) {
    std::optional<PerformanceHold> ecoMode;
    if (isEco) ecoMode.emplace(EcoPerformanceManager::FrameRateQuality::LOW, ScreenResolution::VERY_LOW);
    Begin();
    EXPECT_EQ(BattleScenery::Current()->StageModel()->Find("Snowfall")->activeSelf(), !isEco);
    End();
  }
}

TEST_F(StagingTest, TheArenaHasItsOwnMusic) {
  using Music = SoundNumbers::SndBgmBat;
  constexpr auto Arena = EnumQuestCategory::BATTLE_ARENA_QUEST;
  BattleCommon::QuestManager = &*QuestManager::Current();
  for (const PlayQuest& match : AllBattleQuests()) {
    if (match.category != Arena) continue;
    SetQuest(Arena, match.id);
    for (int block = 0; block < QuestManager::Current()->BlockList.Count(); ++block)
      EXPECT_THAT(BattleScenery::MusicOfWave(block),
                  testing::AnyOf(Music::SND_BGM_COM_BAT_ARENA, Music::SND_BGM_COM_BAT_BOSS_ARENA))
          << match.id.str();
  }
  BattleCommon::QuestManager = nullptr;
}

TEST_F(StagingTest, AMissingModelHoldsNoBattleUp) {
  auto tavrin = MasterTavrin::Instance().Get("★3_homura");
  SetRowText(MasterTavrinCategory::Instance().Get(tavrin->MasterTavrinCategoryId)->ResourceId, "9999");
  SetRowText(MasterRider::Instance().Get("rider_ren")->MasterRiderResourceId, "of_no_row");
  SetQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_1_N");
  QuestPlay& play = Begin({.autoType = AUTO_TYPE::NONE});
  ASSERT_EQ(QuestPlay::Units().PlayerList[0]->TavrinResourceId, "9999");
  EXPECT_EQ(play.Finish(), BATTLE_PHASE::CLEAR);
}

TEST_F(StagingTest, ASkillWithoutAMotionLacksOnlyItsOwnScene) {
  FillTable<MasterBattleRiderMotion>("Id\nof_another_skill");
  QuestPlay& play = BeginByHand();
  const BaseBattleUnit& actor = play.Actor();
  BattleActiveSkillBase& unseen = *actor.RiderSkills.at(0);
  EXPECT_FALSE(actor.Figure->GetSkillTimeline(&unseen));
  EXPECT_TRUE(actor.Figure->GetSkillTimeline(actor.TavrinSkills.at(0)));
  EXPECT_TRUE(actor.Figure->GetSceneTimeline(PLAY_TIMELINE_TYPE::MONSTER_TAG_CUTIN));
  Use(play, unseen);
  EXPECT_TRUE(play.RunTo(BATTLE_PHASE::ACTION_END));
}

// A model's file without its settings doesn't even give a placeholder.
TEST_F(StagingTest, BuildsThatEndWithoutModelsHoldNoBattleUp) {
  frameSeconds = 1.0 / 10;
  GrownContent content(home.folder());
  for (const char* model :
       {"Monster/mo_9998/Model/mo_9998_D", "Monster/mo_9998/Model/mo_9998_E", "Rider/pl_498_001/Model/pl_498_001"})
    content.Add(std::string(model) + ".json", R"({"position": [0, 0, 0]})");
  for (auto& category : MasterTavrinCategory::Instance().Records()) SetRowText(category.ResourceId, "9998");
  for (bool hasRiders : {true, false}) {
    if (!hasRiders)
      for (auto& rider : MasterRiderResource::Instance().Records()) SetRowText(rider.ResourceId, "498_001");
    SetQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_3_N");
    QuestPlay& play = Begin({.autoType = AUTO_TYPE::NONE, .speed = SPEED_TYPE::SPEED_MAX});
    play.RunToChoice();
    const BaseBattleUnit& actor = play.Actor();
    ASSERT_FALSE(actor.Figure->Monster);
    ASSERT_EQ(bool(actor.Figure->Rider), hasRiders);
    Use(play, *actor.TagSkills.at(0));
    EXPECT_EQ(play.Finish(), BATTLE_PHASE::CLEAR);
  }
  EXPECT_THAT(stage.Logged(LogKind::ERROR), testing::IsSupersetOf({"モンスターを生成できませんでした\n9998",
                                                                   "ライダーを生成できませんでした\n498_001"}));
}

TEST_F(StagingTest, AHitSoundsByWhatCameOfIt) {
  using enum HIT_RESULT;
  using EnumBattleSkillType::DAMAGE, EnumBattleSkillType::HEAL;
  using Weakness = ATTRIBUTE_WEAK_TYPE;
  struct Case {
    ReceivedHit hit;
    std::vector<int> sounds;
  };
  const Case cases[] = {
      {{.skillTypeMain = DAMAGE, .hitResult = HIT}, {10000}},
      {{.skillTypeMain = DAMAGE, .hitResult = HIT, .weakType = Weakness::RESIST}, {10004}},
      {{.skillTypeMain = DAMAGE, .hitResult = HIT | CRITICAL, .weakType = Weakness::RESIST}, {10001, 10004}},
      {{.skillTypeMain = DAMAGE, .skillAttribute = EnumAttribute::ICE, .hitResult = HIT, .weakType = Weakness::WEAK},
       {10005, 10013}},
      {{.skillTypeMain = DAMAGE, .skillAttribute = EnumAttribute::ICE, .hitResult = AVOID}, {10003}},
      {{.skillTypeMain = DAMAGE, .hitResult = GUARD}, {10002}},
      {{.skillTypeMain = HEAL, .hitResult = HIT | CRITICAL}, {10130}},
      {{.skillTypeMain = HEAL}, {10003}},
  };
  BeginByHand();
  const BaseBattleUnit& enemy = *QuestPlay::Units().EnemyList[0];
  for (const Case& one : cases) {
    TakeSounds();
    BattleScreen::Current()->Get<BattleEffects>()->On(cue::Hit{.unit = &enemy, .record = &one.hit});
    stage.Step(3, 0.1);
    std::vector<int> heard;
    for (const std::string& sound : TakeSounds())
      if (int number = std::stoi(sound.substr(sound.rfind(' '))); number / 1000 == 10) heard.push_back(number);
    EXPECT_EQ(heard, one.sounds);
  }
}

// Formerly it took up to a quarter longer, because each phase, shot and wait ended a frame or two late.
TEST_F(StagingTest, ATurnLastsAsLongAtFewFramesASecond) {
  auto secondsAt = [&](double rate, SPEED_TYPE speed) {
    frameSeconds = 1 / rate;
    QuestPlay& play = Begin({.speed = speed, .inGamePace = true});
    double begin = stage.world.unscaledTime;
    play.RunUntil([&] { return play.conductor.GetBattle().turns.Turn > 2; });
    return stage.world.unscaledTime - begin;
  };
  SetQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_2_N");
  for (auto& wave : QuestManager::Current()->BlockList) wave->HpRate *= 30;
  for (SPEED_TYPE speed : {SPEED_TYPE::SPEED_2, SPEED_TYPE::SPEED_MAX}) {
    double fine = secondsAt(60, speed);
    EXPECT_GT(fine, 2);
    EXPECT_NEAR(secondsAt(30, speed) / fine, 1, 0.1) << static_cast<int>(speed);
  }
}

// Formerly this was in real time: at a higher speed they came long after their hits, and even during a pause.
TEST_F(StagingTest, CriesAndBlocksKeepTimeWithTheirHits) {
  BattleConductor& battle = BeginByHand().conductor;
  auto strike = [] {
    constexpr int Fourth = 3;
    ShowCue(
        cue::ReactionVoice{QuestPlay::Units().PlayerList[0], cue::ReactionVoice::DAMAGE_M, cue::DelayOfHit(Fourth)});
    ShowCue(cue::BlockedHit{QuestPlay::Units().EnemyList[0], Fourth});
  };
  auto heardWithin = [&](double seconds) {
    TakeSounds();
    stage.Step(10, seconds / 10);
    return TakeSounds().size();
  };
  for (float scale : {1.0f, 5.0f}) {
    stage.world.timeScale = scale;
    heardWithin(2);
    strike();
    EXPECT_EQ(heardWithin(1.4 / scale), 0u) << scale;
    EXPECT_EQ(heardWithin(0.2 / scale), 2u) << scale;
  }
  strike();
  battle.BeginPause();
  EXPECT_EQ(heardWithin(3), 0u);
}

TEST_F(StagingTest, OfAPartyThatIsStruckTogetherTwoCryOut) {
  using Voice = cue::ReactionVoice;
  BeginByHand();
  auto heard = [&](Voice::Number number) {
    TakeSounds();
    for (const BaseBattleUnit* unit : QuestPlay::Units().PlayerList) ShowCue(Voice{unit, number});
    stage.Step(3, 0.1);
    return std::ranges::count_if(TakeSounds(), [&](auto& sound) { return sound.ends_with(std::to_string(number)); });
  };
  EXPECT_EQ(heard(Voice::DAMAGE_M), 2);
  EXPECT_EQ(heard(Voice::DAMAGE_M), 2);
  EXPECT_EQ(heard(Voice::DIE), QuestPlay::Units().PlayerList.Count());
}

TEST_F(StagingTest, WhoActedLastIsSeenToCryOutForAllAsThePartyWins) {
  for (SPEED_TYPE speed : {SPEED_TYPE::SPEED_1, SPEED_TYPE::SPEED_MAX}) {
    SCOPED_TRACE(static_cast<int>(speed));
    SetQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_1_N");
    QuestPlay& play = Begin({.autoType = AUTO_TYPE::AUTO_ATTACK, .speed = speed});
    ASSERT_TRUE(play.RunTo(BATTLE_PHASE::LAST_FALL));
    BaseBattleUnit& last = *QuestPlay::Units().PlayerList[1];
    QuestPlay::Units().LatestActingPlayer = &last;
    std::vector<std::string> cries;
    afterEachStep = [&] {
      for (const std::string& sound : TakeSounds()) {
        if (!sound.starts_with("pl_") || !sound.ends_with(" 1001")) continue;
        cries.push_back(sound);
        // At the top speed the shots come a little late.
        if (speed == SPEED_TYPE::SPEED_1) EXPECT_TRUE(last.Figure->Rider->activeInHierarchy());
      }
    };
    EXPECT_EQ(play.Finish(), BATTLE_PHASE::CLEAR);
    afterEachStep = nullptr;
    EXPECT_THAT(cries, ElementsAre(last.Figure->Rider->name.str() + " 1001"));
  }
}

TEST_F(StagingTest, ATavrinCallsOnlyWhileThePlayerChoosesItsSkill) {
  QuestPlay& play = BeginByHand();
  auto callsWithin = [&](int seconds) {
    TakeSounds();
    stage.Step(seconds * 10, 0.1);
    return std::ranges::count_if(TakeSounds(), [](const std::string& sound) { return sound.ends_with(" 6180"); });
  };
  EXPECT_GE(callsWithin(9), 1);
  play.conductor.BeginPause();
  EXPECT_EQ(callsWithin(9), 0);
  play.conductor.EndPause();
  play.conductor.OnActiveSkillSelectButtonClicked(*play.Actor().PlainAttack);
  play.RunTo(BATTLE_PHASE::TARGET_SELECT);
  play.Step();
  EXPECT_EQ(callsWithin(9), 0);
}

TEST_F(StagingTest, ADisastersBossLeavesInASceneOfItsOwn) {
  auto quests = AllBattleQuests();
  auto disaster = std::ranges::find(quests, EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST, &PlayQuest::category);
  SetQuest(disaster->category, disaster->id);
  for (auto& wave : QuestManager::Current()->BlockList) wave->HpRate = 100;
  QuestPlay& play = Begin({.autoType = AUTO_TYPE::AUTO_ATTACK});
  Film("disaster", 0.5, [&] {
    ASSERT_TRUE(play.RunTo(BATTLE_PHASE::DISASTER_BOSS_DEFEAT));
    play.Step();
    EXPECT_TRUE(Timelines().IsStaged());
    EXPECT_EQ(play.Finish(), BATTLE_PHASE::CLEAR);
  });
  EXPECT_FALSE(Timelines().IsStaged());
}

TEST_F(StagingTest, ARaidWithFriendsIsLostInSmoke) {
  SetParty(DrawParty(/*seed=*/1, /*level=*/3));
  SetRaid("ember_guardian", /*level=*/30, /*hp=*/50000, /*isSolo=*/false);
  LendParty(DrawParty(/*seed=*/2, /*level=*/3));
  QuestPlay& play = Begin();
  Film("raid", 0.6, [&] {
    play.RunUntil([&] {  // the boss roars and is called in sight
      auto boss = BattleScreen::SpotOf(*QuestPlay::Units().EnemyList[0]);
      EXPECT_TRUE(boss && boss->center.x > 0 && boss->center.x < Album::Width && boss->head.y < Album::Height);
      return HasFailure() || play.conductor.Phase() == BATTLE_PHASE::RAID_TURN_START;
    });
    play.RunTo(BATTLE_PHASE::ACTION_END);
  });
  frameSeconds = 1.0 / 10;
  ASSERT_TRUE(play.RunTo(BATTLE_PHASE::RAID_DEFEAT));
  Film("raid_lost", 0.6, [&] { play.Finish(); });
  EXPECT_THAT(TakeSounds(), Contains("UiTowerRequestObj 13003"));
}

TEST_F(StagingTest, InARaidAFriendIsSeenToStrike) {
  SetRaid("ember_guardian", /*level=*/10, /*hp=*/50'000'000, /*isSolo=*/false);
  LendParty({{"rider_kuro", "★5_ushio", 30}});
  QuestPlay& play = Begin({.autoType = AUTO_TYPE::AUTO_ATTACK});
  const BaseBattleUnit &kuro = *QuestPlay::Units().FriendList[0], &boss = *QuestPlay::Units().EnemyList[0];
  while (play.RunTo(BATTLE_PHASE::HITS) && &play.Actor() != &kuro) continue;
  play.RunUntil([&, hp = boss.Hp] { return boss.Hp < hp; });
  play.Step();
  EXPECT_LT((kuro.Figure->Ground() - boss.Figure->Ground()).Length(), 5) << "at rest it is 11";
  using enum ModelFade::State;
  EXPECT_THAT(kuro.Figure->Rider->Get<ModelFade>()->state(), testing::AnyOf(IDLE, OPAQUE));
}

TEST_F(StagingTest, DefeatedEnemiesAreGoneWhenTheNextUnitActsButTheLastIsSeenToFall) {
  SetQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_3_N");
  auto& waves = QuestManager::Current()->BlockList;
  while (waves.Count() > 1) waves.RemoveAt(0);
  waves[0]->MasterBattleEnemyPartyId = "boss_golem";
  QuestPlay& play = Begin({.autoType = AUTO_TYPE::AUTO_ATTACK});
  auto isGone = [](const BaseBattleUnit& unit) {
    const GameObject& model = *unit.Figure->Monster;
    bool isFaded = model.Get<ModelFade>()->state() == ModelFade::State::TRANSPARENT;
    for (auto* aura : model.GetInChildren<ParticleRenderer>()) EXPECT_EQ(aura->enabled(), !isFaded);
    return isFaded;
  };
  int goneCount = 0;
  Film("defeated", 0.3, [&] {
    while (play.RunTo(BATTLE_PHASE::DAMAGE_CALC))
      for (const BaseBattleUnit* enemy : QuestPlay::Units().EnemyList) {
        EXPECT_EQ(isGone(*enemy), enemy->IsDead());
        goneCount += enemy->IsDead();
      }
  });
  EXPECT_GT(goneCount, 0);
  EXPECT_FALSE(isGone(*QuestPlay::Units().GetLastDeadEnemy()));
}

TEST_F(StagingTest, AnEnemyThatIsBroughtBackIsSeenAgain) {
  BeginByHand();
  UnitEnemy& enemy = *QuestPlay::Units().EnemyList[0];
  auto distance = [&] {
    return (ShotDirector::Current()->MainCamera()->transform.WorldPosition() - enemy.Figure->Ground()).Length();
  };
  auto look = [&] {
    ShowCue(cue::Shot{SHOT_TYPE::DAMAGE, enemy.PosNo, /*isForced=*/true});
    stage.Step(10, 0.1);
  };
  stage.Step(20, 0.1);
  look();
  float usual = distance();
  enemy.Hp = 0;
  enemy.Die();
  ShowCue(cue::UnitMotion{&enemy, UNIT_MOTION::DIE});
  stage.Step(40, 0.1);
  auto& fade = *enemy.Figure->Monster->Get<ModelFade>();
  ASSERT_EQ(fade.state(), ModelFade::State::IDLE) << "nobody looks at bare ground";
  ShowCue(cue::Shot{SHOT_TYPE::TURN_START});
  stage.Step(10, 0.1);
  ASSERT_EQ(fade.state(), ModelFade::State::TRANSPARENT);
  enemy.PendingRevival = {Revival::TYPE::RESURRECTION, 1};
  look();
  EXPECT_NEAR(distance(), usual, 0.5f);
}

TEST_F(StagingTest, TheDevelopersSceneFightsWhatIsChosen) {
  Templates::ProvideScenes(stage.world);
  stage.world.LoadScene("BattleTrial");
  stage.Step(3);
  stage.Look("battle_trial");
  stage.Get<Dropdown>("_quest").SetValue(1000);  // the last is a raid
  stage.Tap("_startButton");
  stage.WaitUntil([] {
    Worker::WaitForAll();
    return BattleCommon::BattleConductor->Phase() == BATTLE_PHASE::RAID_START;
  });
  EXPECT_EQ(stage.world.FindAll<UnitFigure>().size(), 7u);
}

TEST_F(StagingTest, WhoeverAttacksADragonIsSeenBeforeTheBlow) {
  SetRaid("ember_guardian", /*level=*/10, /*hp=*/50'000'000, /*isSolo=*/true);
  for (double rate : {60, 20}) {
    frameSeconds = 1 / rate;
    QuestPlay& play = Begin({.autoType = AUTO_TYPE::AUTO_ATTACK, .inGamePace = true});
    std::map<const BaseBattleUnit*, double> announced;
    int seen = 0;
    afterEachStep = [&] {
      if (play.conductor.Phase() != BATTLE_PHASE::ATTACK_START || play.Actor().IsEnemy()) return;
      double& moment = announced.try_emplace(&play.Actor(), stage.world.time + 0.5).first->second;
      if (stage.world.time < moment) return;
      moment = INFINITY;
      ++seen;
      auto spot = BattleScreen::SpotOf(play.Actor());
      EXPECT_TRUE(spot && spot->feet.y > 0) << play.Actor().Figure->Monster->name.str();
    };
    while (play.actionCount < 4) play.Advance();
    afterEachStep = nullptr;
    EXPECT_EQ(seen, 3) << rate;
  }
}

}  // namespace
}  // namespace velden
