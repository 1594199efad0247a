#include "frame/tips/tips_loading_screen.h"

#include <gtest/gtest.h>

#include "basics/utility.h"
#include "engine/ui/text_element.h"
#include "frame/testing/game_stage.h"
#include "master/enums/quests.h"
#include "master/system/home.h"
#include "master/testing/fill_table.h"
#include "master/testing/links.h"
#include "state/quest/quest_manager.h"

namespace velden {
namespace {

class TipsTest : public testing::Test {
 protected:
  TipsTest() {
    stage.world.startedAt = 1'790'000'000'000;
    FillAllFromContent();
    LoadingIndicators::InstallTips(Templates::Find("UI/Tips/Prefab/TipsLoading"));
  }
  void Show(const char* tip, int startsIn = 0) {  // in force for just that second
    loading.reset();
    stage.Step();
    auto at = static_cast<std::uint32_t>(Utility::GetServerTimeNow() + startsIn);
    FillTable<MasterHomeTipsGroup>({New<MasterHomeTipsGroupRecord>(2u, tip, at, at)});
    loading.emplace();
    stage.Wait(1);
  }
  GameStage stage{"Battle"};
  std::optional<TipsHold> loading;
};

TEST_F(TipsTest, EachKindOfTipHasItsCard) {
  const std::pair<const char*, const char*> labels[] = {
      {"tip_aoi", "アオイ"},           {"tip_homura", "ホムラ"}, {"tip_kazeno", "風の谷 カゼノ"},
      {"tip_minamo", "水の都 ミナモ"}, {"tip_weak", "ヒント"},   {"tip_valley", "世界観"}};
  for (auto [tip, label] : labels) {
    Show(tip);
    EXPECT_EQ(stage.TextOf("_titleText"), label);
    stage.Look(std::string("loading_") + tip);
  }
  Show("tip_weak", /*startsIn=*/1);
  EXPECT_FALSE(stage.IsShown("_titleText"));
}

struct Loader : Component {
  TipsHold tips;
};

// However a scene ends while it loads, no tips stay behind. The back key would do nothing under them.
TEST_F(TipsTest, ATipStaysWhereTheNextSceneLoadsOnAndGoesWithTheLastThatDoes) {
  Show("tip_weak");
  loading.reset();
  stage.world.Create<Loader>("Loader");
  stage.Step();
  Ptr<TextElement> tip = &stage.Get<TextElement>("_titleText");
  stage.world.buildScene = [](World& world, const Scene& scene) {
    if (scene.name == "ScenarioQuest") world.Create<Loader>("Loader");
  };
  for (const char* scene : {"ScenarioQuest", "Home"}) {
    stage.world.LoadScene(scene);
    stage.Step();
    EXPECT_EQ(bool(tip), scene == std::string("ScenarioQuest"));
  }
  EXPECT_FALSE(LoadingIndicators::IsTipsLoadingShown() || stage.IsShown("LoadImage"));
}

TEST_F(TipsTest, ABattleWithRulesShowsThem) {
  auto quest = QuestManager::Create();
  quest->QuestCategory = EnumQuestCategory::BATTLE_ARENA_QUEST;
  quest->QuestId = "arena_middle_2";
  Show("tip_weak");
  EXPECT_EQ(stage.TextOf("_titleText"), "闘技クエスト特別ルール");
  EXPECT_TRUE(stage.IsShown("特別ルール2"));
  EXPECT_FALSE(stage.IsShown("_ruleList2"));
  stage.Look("loading_rules");
  quest->QuestCategory = EnumQuestCategory::CHALLENGE_QUEST;
  quest->QuestId = "ruins_fire_1";
  Show("tip_weak");
  EXPECT_EQ(stage.TextOf("_titleText"), "特別ルール");
}

}  // namespace
}  // namespace velden
