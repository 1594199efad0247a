// A very long session: whatever was opened, loaded and heard is released again, and a later day looks like a new start.
#include <gmock/gmock.h>

#include <filesystem>
#include <map>
#include <regex>
#include <set>
#include <thread>

#include "client/testing/memory_in_use.h"
#include "client/testing/quest_ways.h"
#include "engine/platform/platform.h"
#include "frame/input/input_locks.h"
#include "frame/scenes/fade.h"
#include "sound/testing/sound_stage.h"
#include "sound/testing/test_sounds.h"
#include "storage/assets/asset_bundle_manager.h"

namespace velden {
namespace {

class LongSessionRoad : public QuestWays {
 protected:
  void BackTo(const char* landmark) {
    WaitUntil([&] {
      app->stage.Wait(0.5);
      if (FadeInOut::Instance()->IsFadingOrCovered() || TouchCover::IsUp()) return false;
      if (IsTouchable(landmark)) return true;
      app->stage.PressBack();
      return false;
    });
  }
  void Visit(const char* door, const char* landmark, const Action<>& look = {}) {
    SCOPED_TRACE(door);
    Touch(door);
    app->stage.Wait(1);
    if (look) look();
    BackTo(landmark);
  }

  // ---- what the player reads

  using Screens = std::map<std::string, std::multiset<std::string>>;

  // Without times, which go on, and without the marks of new things, which disappear once these have been seen.
  std::multiset<std::string> Texts() {
    static const std::regex PassingBy("!|NEW|.*[0-9](:|分|時間).*");
    std::multiset<std::string> texts;
    for (const std::string& text : app->stage.Texts())
      if (!std::regex_match(text, PassingBy)) texts.insert(text);
    return texts;
  }
  Screens ReadScreens() {
    Screens screens;
    for (const char* door : {"_shopButton", "_gachaButton", "_questOrderButton", "_specialPassButton"})
      Visit(door, "_menuButton", [&] { screens[door] = Texts(); });
    Visit("_missionButton", "_menuButton", [&] {
      for (const char* tab : {"ウィークリー", "期間限定", "デイリー"}) {
        Touch(tab);
        app->stage.Wait(1);
        screens[tab] = Texts();
      }
    });
    for (auto kind :
         {EnumQuestCategory::EVENT_QUEST, EnumQuestCategory::DAILY_QUEST, EnumQuestCategory::CHALLENGE_QUEST})
      Visit("クエスト", "_menuButton", [&] {
        OpenCategories(kind);
        screens[NameOf(kind).str()] = Texts();
      });
    return screens;
  }

  // ---- what a round leaves

  using Amounts = std::map<std::string, double>;

  static int CountObjects(const GameObject& object) {
    int count = 1;
    for (auto& child : object.children()) count += CountObjects(*child);
    return count;
  }
  static double FilesIn(const char* folder) {
    return static_cast<double>(std::distance(std::filesystem::directory_iterator(folder), {}));
  }
  Amounts Measure() {  // in the menu, where nothing happens by chance
    app->server.calls = {};
    Platform::Current().analytics.events = {};
    app->stage.Wait(3);
    Amounts amounts{{"open files", FilesIn("/proc/self/fd")},
                    {"threads", FilesIn("/proc/self/task")},
                    {"bundles", AssetBundleManager::state->loadedBundles.Count()}};
    for (auto& root : app->stage.world.roots()) amounts["objects in " + root->name.str()] += CountObjects(*root);
    return amounts;
  }
  // What has grown. The system takes its time to close connections and end threads.
  std::string GrowthSince(const Amounts& before) {
    std::string growth;
    for (int second = 0; second < 20; ++second) {
      growth.clear();
      for (const auto& [name, amount] : Measure()) {
        auto was = before.find(name);
        if (was == before.end() || amount > was->second) growth += Format("{0}: {1}\n", name, amount).str();
      }
      if (growth.empty()) break;
      std::this_thread::sleep_for(std::chrono::seconds(1));
    }
    return growth;
  }
  void PlayRound() {
    for (const char* door : {"_partyButton", "_buildupButton", "クエスト", "_shopButton", "_gachaButton",
                             "_presentButton", "_missionButton", "_questOrderButton", "_towerRaidButtonForHome"})
      Visit(door, "_presentButton");
    TouchQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_2_N");
    StartOpenedQuest();
    FightBattle();
    PageThroughResult();
    Touch("クエスト一覧");
    WaitForList();
    GoByFooter("_homeButton");
    SettleAtHome();
    OpenMenu();
    for (const char* page : {"_friendListButton", "_btnRanking", "_userProfileButton", "_optionSettingButton"})
      Visit(page, "_helpButton");
  }
};

TEST_F(LongSessionRoad, ARoundThroughTheGameLeavesNothing) {
  constexpr double ByChance = 16;  // kilobytes; the sanitizers' allocator doesn't tell what is in use
  ShowBattles();
  StartAs([] { return PlayerInTower(12); });
  MarkTowerAsVisited();
  ArriveAtHome();
  Log::SetEnabled(false);  // the stage keeps what is logged
  Amounts before;
  double memoryBefore = 0;
  for (int round = 1; round <= 4; ++round) {
    PlayRound();
    if (round > 1) EXPECT_EQ(GrowthSince(before), "") << "round " << round;
    before = Measure();
    double memory = KilobytesInUse();
    if (round > 3) EXPECT_LT(memory, memoryBefore + ByChance);
    memoryBefore = memory;
    BackTo("_presentButton");
  }
}

// Each figure has its own sound players, which disappear with it.
TEST(LongSession, SoundsOfPlayersThatHaveGoneAreForgotten) {
  constexpr int AnHoursFigures = 4000;
  SoundStage stage;
  Log::SetEnabled(false);
  auto pool = ToneTable(R"({"elements": [{"attribute": ["SMART_RANDOM"]}, {"attribute": ["SMART_RANDOM"]}]})",
                        R"({"reqNo": 1})");
  auto hearFigures = [&] {
    for (int i = 0; i < AnHoursFigures; ++i) {
      auto& player = PlayerWith<SoundPlayer>(pool);
      player.Request(1);
      player.Stop(1);
      player.gameObject().Destroy();
      stage.Step();
    }
    return KilobytesInUse();
  };
  double before = hearFigures();
  EXPECT_LT(hearFigures(), before + 16);
}

// The lists of quests, missions, offers and orders must be the same as after a new start of the app.
TEST_F(LongSessionRoad, AMonthThatTurnsMeanwhileIsSeenEverywhere) {
  StartAs([] { return PlayerInTower(12); });
  MarkTowerAsVisited();
  ArriveAtHome();
  app->stage.world.startedAt += static_cast<std::int64_t>(sandbox::Day) * 1000 * 35;
  MarkNoticesAsSeen();
  Touch("_presentButton");
  Touch("タイトル");
  ArriveAtHome();
  auto seen = ReadScreens();
  Start();
  ArriveAtHome();
  EXPECT_EQ(seen, ReadScreens());
}

}  // namespace
}  // namespace velden
