#include <gmock/gmock.h>

#include "api/shared/stats.h"
#include "frame/input/input_locks.h"
#include "frame/screens/open_list.h"
#include "frame/testing/game_stage.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/links.h"
#include "roster/accessories/screens/buildup_show.h"
#include "roster/build_up/result/buildup_show.h"
#include "roster/build_up/result/new_skills.h"
#include "roster/party_skills/learn_show.h"
#include "roster/stable/hatching.h"
#include "state/roster/party_skill.h"
#include "state/roster/roster.h"
#include "state/roster/unit_stats.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

class GrowthShows : public testing::Test {
 protected:
  GrowthShows() { FillAllFromContent(); }

  static void SetEffectTypes(std::uint32_t type) {  // of Homura
    auto display = MasterTavrinUiDisplayType::Instance().Get("standard");
    display->EggHatchEffectType = display->LevelUpEffectType = type;
  }
  StartedTask Perform(BuildupType type, const BuildupOutcome& outcome) {
    return screen->StartTask(BuildupShow::Perform(type, outcome, [this] { ++refreshes; }));
  }

  GameStage stage;
  Component* screen = stage.world.Create<Component>("Screen");
  int refreshes = 0;
};

TEST_F(GrowthShows, NewSkillsAreThoseAboveTheOldLevelUpToTheNewOne) {
  auto idsOf = [](const NewSkills& kind) {
    std::vector<std::string> ids;
    for (auto& skill : kind.skills) ids.push_back(skill.id.str());
    return ids;
  };
  auto kinds = NewSkills::OfRider("rider_aoi", 30, 45);
  ASSERT_EQ(kinds.size(), 2u);
  EXPECT_THAT(idsOf(kinds[0]), ElementsAre("aoi_crimson_stance", "aoi_layered_slash"));
  EXPECT_THAT(idsOf(kinds[1]), ElementsAre("composure", "attack_up_2"));
  EXPECT_TRUE(NewSkills::OfRider("rider_aoi", 30, 31).empty());
}

// The list of levels names one skill of each.
TEST_F(GrowthShows, EachLevelAfterTheFirstTeachesOneSkillAtMost) {
  constexpr std::uint32_t HighestLevel = 100;
  auto expectOne = [](const auto& units, auto learnedBy) {
    for (auto& unit : units)
      for (std::uint32_t level = 2; level <= HighestLevel; ++level) {
        std::size_t skills = 0;
        for (auto& kind : learnedBy(unit.Id, level - 1, level)) skills += kind.skills.size();
        EXPECT_LE(skills, 1u) << unit.Id.str() << " at level " << level;
      }
  };
  expectOne(MasterRider::Instance().Records(), NewSkills::OfRider);
  expectOne(MasterTavrin::Instance().Records(), NewSkills::OfTavrin);
}

TEST_F(GrowthShows, EveryKindRefreshesOnceAndGivesTheBackKeyBack) {
  using enum BuildupType;
  SetEffectTypes(2);
  const BuildupOutcome rider{.riderId = "rider_aoi", .power = {{}}};
  const std::tuple<BuildupType, BuildupOutcome, const char*> cases[] = {
      {LEVELUP, {.tavrinId = "★3_homura", .power = {{}}}, "レベルアップ！"},
      {LIMIT_BREAK, rider, "限界突破！"},
      {TRUE_LIMIT_BREAK, rider, "限界突破！"},
      {POTENTIAL, rider, "潜在能力 開花！"},
      {TRUST, rider, "信頼度アップ！"},
      {PROFICIENCY_LIMIT_BREAK, {.speciesId = "yoru"}, "限界突破！"}};
  for (auto& [type, outcome, caption] : cases) {
    SCOPED_TRACE(caption);
    refreshes = 0;
    StartedTask show = Perform(type, outcome);
    stage.WaitUntil([&] { return stage.IsShown("Sigil"); });
    stage.Wait(1);
    EXPECT_EQ(refreshes, 0);
    stage.Wait(1.2);
    EXPECT_THAT(stage.Texts(), Contains(caption));
    EXPECT_EQ(stage.IsShown("_afterPowerText"), std::string(caption) != "限界突破！");
    stage.WaitUntil([&] { return show.IsOver(); });
    EXPECT_EQ(refreshes, 1);
    EXPECT_FALSE(OpenList::IsAnyOpen());
  }
}

TEST_F(GrowthShows, ALevelUpTellsWhatEachStatHasGained) {
  SetEffectTypes(2);
  const std::pair<BuildupOutcome, const char*> cases[] = {
      {{.riderId = "rider_aoi", .levelBefore = 30, .levelAfter = 45, .power = {{700, 600, 700}}}, "level_up_rider"},
      {{.tavrinId = "★3_homura", .levelBefore = 1, .levelAfter = 30, .power = {{700, 600, 700}}}, "level_up_tavrin"}};
  for (auto& [outcome, look] : cases) {
    StartedTask show = Perform(BuildupType::LEVELUP, outcome);
    stage.WaitUntil([&] { return stage.IsShown("_levelGains") && stage.IsShown("_afterPowerText"); });
    stage.Wait(1);  // the power is still shown
    stage.Look(look);
    EXPECT_EQ(stage.TextOf("_levelGains/_beforeText"), ToText(outcome.levelBefore));
    EXPECT_EQ(stage.TextOf("_levelGains/_afterText"), ToText(outcome.levelAfter));
    EXPECT_TRUE(stage.TextOf("_levelGains/_stats/Atk/Gain").view().starts_with('+'));
    stage.WaitUntil([&] { return show.IsOver(); });
    stage.Step();
  }
}

TEST_F(GrowthShows, TheOtherKindsTellWhatTheyHaveRaised) {
  using enum BuildupType;
  VeldenManager::state->roster->riderList.Add(
      New<RiderInfo>(RiderInfo{.Rider = "rider_aoi", .Level = 30, .Trust = 17, .PotentialLevel = 7}));
  const std::tuple<BuildupType, std::uint32_t, std::uint32_t, const char*> cases[] = {
      {TRUST, 5, 17, "信頼度"}, {POTENTIAL, 1, 7, "潜在能力"}, {LIMIT_BREAK, 60, 78, "上限Lv."}};
  for (auto& [type, before, after, caption] : cases) {
    SCOPED_TRACE(caption);
    StartedTask show =
        Perform(type, {.riderId = "rider_aoi", .levelBefore = before, .levelAfter = after, .power = {{700, 600, 700}}});
    stage.WaitUntil([&] { return stage.IsShown("_levelGains"); });
    EXPECT_EQ(stage.TextOf("_levelGains/_captionText"), caption);
    EXPECT_EQ(stage.TextOf("_levelGains/_afterText"), ToText(after));
    EXPECT_EQ(stage.IsShown("_levelGains/_stats"), type != LIMIT_BREAK);
    if (type != LIMIT_BREAK) {
      auto now = UnitStats::RiderStats("rider_aoi", 30);
      EXPECT_EQ(stage.TextOf("_levelGains/_stats/Atk/Value"), ToText(now->Attack));
      EXPECT_TRUE(stage.TextOf("_levelGains/_stats/Atk/Gain").view().starts_with('+'));
    }
    EXPECT_EQ(stage.IsShown("_levelGains/_othersText"), type == POTENTIAL);
    if (type == POTENTIAL) {
      EXPECT_THAT(stage.TextOf("_levelGains/_othersText").str(), HasSubstr("技スロット+"));
      stage.Wait(1);
      stage.Look("potential_gains");
    }
    stage.WaitUntil([&] { return show.IsOver(); });
    stage.Step();
  }
}

TEST_F(GrowthShows, WithoutAnAnimationTheScreenIsRefreshedAllTheSame) {
  SetEffectTypes(3);
  EXPECT_TRUE(Perform(BuildupType::LEVELUP, {.tavrinId = "★3_homura"}).IsOver());
  EXPECT_EQ(refreshes, 1);

  EXPECT_TRUE(screen->StartTask(HatchingShow::Perform("homura")).IsOver());
  stage.ExpectLog(LogKind::ERROR, "孵化演出の定義が不正です。");
}

TEST_F(GrowthShows, AHatchlingCriesAsItAppearsUnlessItIsSkippedBefore) {
  for (std::uint32_t type : {1, 2}) {
    SetEffectTypes(type);
    StartedTask show = screen->StartTask(HatchingShow::Perform("homura"));
    stage.WaitUntil([&] { return stage.IsShown("Egg"); });
    stage.Wait(1.5);
    EXPECT_THAT(stage.TakeSounds(), Not(Contains("SoundObj 1")));
    stage.Wait(0.3);
    EXPECT_THAT(stage.TakeSounds(), Contains("SoundObj 1"));
    stage.Wait(2);
    EXPECT_FALSE(show.IsOver()) << "it holds for a second after its timeline";
    stage.WaitUntil([&] { return show.IsOver(); });
    stage.Step();
  }

  StartedTask show = screen->StartTask(HatchingShow::Perform("homura"));
  stage.WaitUntil([&] { return stage.IsShown("Egg"); });
  stage.Tap("_staging");
  stage.Step(3);
  EXPECT_TRUE(show.IsOver());
  EXPECT_THAT(stage.TakeSounds(), Not(Contains("SoundObj 1")));
}

TEST_F(GrowthShows, OneThatIsCutOffLeavesNeitherTheKeyNorTouchesHeld) {
  SetEffectTypes(2);
  for (const char* reached : {"Sigil", "_levelGains", "Egg"}) {
    SCOPED_TRACE(reached);
    auto* opener = stage.world.Create<Component>("Opener");
    const BuildupOutcome outcome{.riderId = "rider_aoi", .levelBefore = 30, .levelAfter = 45};
    opener->StartTask(reached == std::string("Egg") ? HatchingShow::Perform("homura")
                                                    : BuildupShow::Perform(BuildupType::LEVELUP, outcome, [] {}));
    stage.WaitUntil([&] { return stage.IsShown(reached); });
    EXPECT_TRUE(OpenList::IsAnyOpen());
    opener->gameObject().Destroy();
    stage.Step();
    EXPECT_FALSE(OpenList::IsAnyOpen() || TouchCover::IsUp() || stage.IsShown("_staging"));
  }
}

Task Follow(Task show, Ref<bool> hasFollowed) {
  co_await std::move(show);
  *hasFollowed = true;
}

TEST_F(GrowthShows, WhatFollowsAShowComesAlsoWhereItFails) {
  SetEffectTypes(2);
  auto expectToFollow = [this](Task show, const char* reached, const char* lost) {
    SCOPED_TRACE(lost);
    auto hasFollowed = New<bool>(false);
    screen->StartTask(Follow(std::move(show), hasFollowed));
    stage.WaitUntil([&] { return stage.IsShown(reached); });
    stage.Find(lost).Destroy();
    stage.Wait(3);
    stage.ExpectLog(LogKind::EXCEPTION, "a missing object was used");
    EXPECT_TRUE(*hasFollowed);
    EXPECT_FALSE(OpenList::IsAnyOpen());
  };
  expectToFollow(HatchingShow::Perform("homura"), "Egg", "SoundObj");
  AccessoryBuildupShow::Contents raised{.targetPicture = "UI/Icon/Atlas/gift",
                                        .materialPictures = {"UI/Icon/Atlas/gift"}};
  expectToFollow(AccessoryBuildupShow::Perform(raised), "_skipHint", "_skipHint");
  auto skill = PartySkill::SkillAtLevel("morning_wind", 2, /*withConditions=*/true);
  expectToFollow(PartySkillLearnShow::Perform(skill), "_card", "_card");
}

}  // namespace
}  // namespace velden
