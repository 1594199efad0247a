// The tower, its dragons and the arena in the whole client, by touches: the work until a screen takes touches, and
// frames while it moves or scrolls. The servers' own work is counted too.
#include <unistd.h>

#include <cstdio>
#include <fstream>

#include "api/testing/answers.h"
#include "api/tower/tower.h"
#include "api/tower/tower_calls.h"
#include "bench/screen_bench.h"
#include "client/testing/arena_road.h"
#include "client/testing/quest_ways.h"
#include "client/testing/raid_ways.h"
#include "engine/ui/input/scroll_rect.h"
#include "frame/popups/popup.h"
#include "master/tower/tower_lotteries.h"
#include "quest/detail/quest_detail.h"
#include "quest/lists/category_select_screen.h"
#include "state/modes/tower_common.h"
#include "state/quest/quest_nodes.h"

namespace velden {
namespace {

double ResidentMegabytes() {  // of this program, with the servers
  long all = 0, resident = 0;
  std::ifstream("/proc/self/statm") >> all >> resident;
  return static_cast<double>(resident * sysconf(_SC_PAGESIZE)) / (1 << 20);
}

long BytesRead() {  // by this program, from files and connections
  std::string name;
  long bytes = 0;
  std::ifstream("/proc/self/io") >> name >> bytes;
  return bytes;
}

class TowerBench : public ScreenBench<RaidWays> {
 public:
  void TestBody() override {
    StartAs([] {
      SandboxPlayer who = PlayerInTower(12);
      sandbox::ServerSide side;
      MeetGroupBoss(who, *who.towers[0]);
      auto& lenders = who.towers[0]->supporters;
      lenders.Clear();
      for (std::uint32_t lender = 300; lender < 350; ++lender) lenders.Add(lender);
      return who;
    });
    MarkTowerAsVisited();
    ArriveAtHome();
    for (const char* what : {"home to the tower", "again"}) {
      MeasureArrival(what, "_towerRaidButtonForHome", [this] { return IsReadyAfterTapping(); });
      app->stage.PressBack();
      WaitFor("_towerRaidButtonForHome");
    }
    EnterTower();
    WaitUntilReady();
    MeasureClimbers();
    for (const char* what : {"the ranking of a raid", "again"}) {
      MeasureArrival(what, "_raidMemberBtn", "_sortButton");
      app->stage.Wait(1);
      Touch("_buttonClose");
      WaitUntilReady();
    }
    MeasureLentParties();
    MeasureWalk();
    MeasureArrival("tower to the dragon", "_raidButton",
                   [this] { return app->stage.world.activeScene().name == "Raid" && IsTouchable("_menuButton"); });
    int frames = 600;
    MeasureFrames("before the dragon", [&] { return --frames < 0; });
    Touch(BattleButton);
    WaitForScene("Battle");
    MeasureResult("the dragon's battle to its result", "RaidBattleResult");
  }

 private:
  // Taps away what lies over the tower's screen. True: nothing is left, and the screen takes touches.
  bool IsReadyAfterTapping() {
    for (const char* next : {"先へ進む", "閉じる", "_staging"})
      if (IsTouchable(next)) app->stage.Tap(next);
    return IsTouchable("_crossingButton") && IsTouchable("_towerPartyButton");
  }
  void WaitUntilReady() {
    WaitUntil([this] { return IsReadyAfterTapping(); });
  }
  void MeasureClimbers() {
    app->server.On("api/tower/top_climber", [this](const FakeCall& sent) {
      auto out = Decode<OutputTowerTopClimber>(app->server.Answer(sent).body);
      auto climbers = List<Ref<CommonTowerTopClimber>>::Empty();
      for (auto& climber : out->RankingListArray) climbers.Add(climber);
      for (int i = 0; climbers.Count() < 100; ++i) climbers.Add(climbers[i]);
      out->RankingListArray = climbers.ToArray();
      return FakeAnswer{.body = Encode(out)};
    });
    Touch("ClimbHome/_menuButton");
    MeasureArrival("100 climbers", "_topClimberRankingButton", "_ownRankButton");
    MeasureScrolling("100 climbers", "_verticalController");
    app->stage.Wait(1);
    Touch("閉じる");
    WaitUntilReady();
  }
  void MeasureLentParties() {
    MeasureArrival("the parties for a raid", "_raidPartyButton", "_supportPartyChangeButton");
    MeasureArrival("50 parties that are lent", "_supportPartyChangeButton",
                   "_verticalViewController/_informationButton");
    MeasureScrolling("50 parties that are lent", "_verticalViewController");
    for (int screen = 0; screen < 2; ++screen) {
      app->stage.Wait(1);
      app->stage.PressBack();
    }
    WaitUntilReady();
  }
  // Walks past a thousand tags of other players.
  void MeasureWalk() {
    constexpr int TagCount = 1000, TagsOfOneWalk = 9;
    constexpr auto Friend = static_cast<std::uint32_t>(EnumTowerFloorEventType::FRIEND);
    std::vector<double> memory;
    for (int metCount = 0; metCount < TagCount; metCount += TagsOfOneWalk) {
      sandbox::MoveTo(RunOnServer(), 12);
      RunOnServer().exploration->amount = TowerCommon::state->TowerStaminaAtLastRecovery = 100;
      TowerCommon::state->FloorProgress = 0;
      RunOnServer().steps.Clear();
      for (int i = 0; i < 20; ++i)
        RunOnServer().steps.Add(New<sandbox::TowerStep>(Friend, static_cast<std::uint32_t>(metCount + i)));
      Touch("_crossingButton");
      if (metCount == TagsOfOneWalk)
        MeasureFrames("walking", [this] { return app->stage.IsShown("探索結果") || IsTouchable("_towerPartyButton"); });
      WaitUntilReady();
      memory.push_back(ResidentMegabytes());
    }
    std::printf("memory after %d tags: %.0f MB, after %d: %.0f MB\n", TagCount / 2, memory[memory.size() / 2], TagCount,
                memory.back());
  }
};

class ArenaBench : public ScreenBench<ArenaRoad> {
 public:
  void TestBody() override {
    StartAs(SeasonedPlayer);
    ArriveAtHome();
    Touch("_presentButton");
    WaitFor("_backButton");
    if (!IsTouchable("_closeButton")) Touch("_hamburgerButton");
    WaitFor("_battleArenaButton");
    MeasureArrival("menu to the arena's first picture", "_battleArenaButton",
                   [this] { return app->stage.world.activeScene().name == "BattleArena" && IsTouchable("閉じる"); });
    CloseExplanation();
    Touch("_seasonPassButton");
    Touch("閉じる");  // it has a page of its own
    WaitFor("_detailButton");
    MeasureScrolling("the season pass's levels", "_verticalController");
    while (!IsTouchable("Quest0")) {
      app->stage.PressBack();
      app->stage.Wait(1);
    }
    StartFight();
    MeasureResult("the arena's battle to its result", "BattleArenaResult");
    long before = BytesRead();
    app->stage.Wait(10);
    std::printf("while the result waits, %ld bytes are read\n", BytesRead() - before);
  }

 private:
  void StartFight() {
    Touch("Quest0");
    Touch("閉じる");  // its missions, once
    WaitFor("出撃準備");
    WaitUntil([this] { return app->stage.Get<QuestDetailScreen>("BattleArenaDetail").IsReady(); });
    app->stage.Wait(0.3);
    Touch("_staminaStartButton");
    app->stage.Wait(0.3);
    if (Popup::IsAnyOpen()) Touch("はい");  // the party is weak
  }
};

class DisasterBench : public ScreenBench<QuestWays> {
 public:
  void TestBody() override {
    StartAs(SeasonedPlayer);
    ArriveAtHome();
    MeasureArrival("home to the quests' map", "クエスト", "デイリー");
    app->stage.Wait(1);
    MeasureArrival("the map to the disasters", "龍天災", "CategorySelect/_skipButton");
    Touch("CategorySelect/_skipButton");
    MeasureArrival("a disaster's quests", ScrollToTheDragon().str().c_str(),
                   [this] { return IsTouchable("討伐クエスト") || IsTouchable("閉じる"); });
  }

 private:
  String ScrollToTheDragon() {
    app->stage.Wait(1);
    auto disasters = QuestCategorySelectScreen::ListedCategories(EnumQuestListTabType::DRAGON_HEAVEN_DISASTER);
    String banner =
        Format("Category{0}",
               disasters.FindIndex([](auto& entry) { return entry->NodeList[0]->NodeInfo->Id == "dragon_awake"; }));
    app->stage.Get<ScrollRect>("CategorySelect/_scrollList").SetVerticalNormalizedPosition(1);
    ScrollTo(banner);
    return banner;
  }
};

}  // namespace
}  // namespace velden

int main() {
  std::setvbuf(stdout, nullptr, _IOLBF, 0);
  velden::TowerBench().TestBody();
  velden::ArenaBench().TestBody();
  velden::DisasterBench().TestBody();
}
