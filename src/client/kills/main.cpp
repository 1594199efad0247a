// kills COUNT [SEED [new | downloads]]: kills a player's app again and again with SIGKILL, mostly while he pays. The
// next start must lead home or back to the battle, without an error or a payment, and the account must be complete
// (session.h). The player has everything. With `new` he is in the tutorial; with `downloads` his data is being
// downloaded. At the end it tells how often the app was killed where, and all that the starts have shown.
#include <sys/mman.h>
#include <sys/wait.h>

#include <cstdlib>
#include <map>
#include <sstream>

#include "api/tutorial/tutorial_steps.h"
#include "client/kills/session.h"
#include "client/testing/gacha_ways.h"
#include "client/testing/lap_ways.h"
#include "client/testing/raid_ways.h"
#include "client/testing/step_ways.h"
#include "client/testing/tutorial_ways.h"
#include "client/wanderer/sight.h"
#include "engine/platform/allocator.h"
#include "quest/detail/quest_detail.h"
#include "state/gacha_banners.h"
#include "storage/download/download_lists.h"
#include "storage/download/download_settings.h"

namespace velden {
namespace {

namespace fs = std::filesystem;

// ---- what he does

class Stroller : public SessionOn<Road> {
  using SessionOn::SessionOn;
  const char* Name() const override { return "home"; }
  void Play() override {
    for (int touches = 0; touches < 25; ++touches) {
      auto found = FindTouchables();
      if (!found.empty()) {
        stage().PressAt(found[_random.Range(0, static_cast<int>(found.size()))].pixel);
        stage().Release();
      }
      stage().Step(_random.Range(2, 40));
    }
  }
};

class GachaDrawer : public SessionOn<GachaWays> {
  using SessionOn::SessionOn;
  const char* Name() const override { return "draw"; }
  void Play() override {
    OpenGacha();
    for (int i = 0; i < 3; ++i) {
      bool mayChoose = GachaBanners::IsOpen("gacha_choice");  // it can be drawn only once
      TurnToBanner(mayChoose && _random.Range(0, 2) ? "gacha_choice" : "gacha_travel");
      Draw(0);
      CloseResultPopups();
      Touch("_returnButton");
      WaitUntil([this] {  // if a redraw is possible, leaving asks for a confirmation
        if (IsTouchable("はい")) Touch("はい");
        return SceneName() == "Gacha";
      });
      WaitForGachaTop();
    }
  }
};

class Buyer : public SessionOn<ShopWays> {
  using SessionOn::SessionOn;
  const char* Name() const override { return "shop"; }
  void Play() override {
    OpenShop();
    OpenShopSection("期間限定ショップ");
    for (const char* offer : {"修練の書", "旅人のパン", "修練の書"}) {
      TouchOffer(offer);
      ConfirmPurchase();
      ClosePurchaseResult();
    }
  }
};

class StaminaUser : public SessionOn<Road> {
  using SessionOn::SessionOn;
  const char* Name() const override { return "stamina"; }
  void Play() override {
    Touch("_staminaButton");
    for (const char* food : {"_itemUseButton", "_orbUseButton", "_itemUseButton"}) {
      Touch(food);
      Touch("回復する");
      Touch("OK");
      WaitFor("_orbUseButton");
    }
  }
};

class Raiser : public SessionOn<StepWays> {
  using SessionOn::SessionOn;
  const char* Name() const override { return "build-up"; }
  void Play() override {
    OpenLevelBuildupOf("アオイ");
    Touch("_riderThumbnailController");
    Touch("決定");
    for (std::uint32_t level : {10, 12, 15}) {
      TouchStep(level);
      Raise("強化する");
    }
  }
};

constexpr auto Quest = "第1章_バトルクエスト_1_N";

class Fighter : public SessionOn<QuestWays> {
  using SessionOn::SessionOn;
  const char* Name() const override { return "battle"; }
  void Play() override {
    TouchQuest(EnumQuestCategory::STORY_QUEST, Quest);
    StartOpenedQuest();
    FightBattle();
    PassResult();
  }
};

class Raider : public SessionOn<RaidWays> {
  using SessionOn::SessionOn;
  const char* Name() const override { return "raid"; }
  void Play() override {
    EnterTower();
    AnswerWindowsUntil([this] { return IsTouchable("_raidButton"); });  // closes the tower's news
    Touch("_raidButton");
    WaitForScene("Raid");
    Fight();
    PassResult();
  }
};

class Skipper : public SessionOn<QuestWays> {
  using SessionOn::SessionOn;
  const char* Name() const override { return "skip"; }
  void Play() override {
    TouchQuest(EnumQuestCategory::STORY_QUEST, Quest);
    WaitFor("スキップ");
    Touch("スキップ");
    Touch("_plusButton");
    stage().Tap(*stage().Find("_plusButton").GetInParents<Canvas>()->gameObject().GetInChildren<Button>().back());
    PassResult();
  }
};

class LapPlayer : public SessionOn<LapWays> {
  using SessionOn::SessionOn;
  const char* Name() const override { return "laps"; }
  void Play() override {
    TouchQuest(EnumQuestCategory::STORY_QUEST, Quest);
    WaitFor("Auto周回");
    WaitUntil([&] { return stage().Find("Auto周回").GetInParents<QuestDetailScreen>()->IsReady(); });
    Touch("Auto周回");
    Touch("_decideButton");
    WaitForLap(4);
  }
};

// Loses the downloaded data before each start, and downloads it again.
class Downloader : public SessionOn<Road> {
  using SessionOn::SessionOn;
  const char* Name() const override { return "after a download"; }
  void PrepareStart() override {
    ReplenishAndRemember();
    sandbox::ServerSide side;
    if (!LocalSaveManager::Exists("masterDataLocal.dat")) return;
    for (const String& folder : {DownloadSettingAsset().SaveRootPath(), DownloadSettingMaster().SaveRootPath()})
      fs::remove_all(folder.str());
    LocalSaveManager::ForgetDownloads();
  }
  void ArriveAndPlay() override {
    Arm("download");
    SessionOn::ArriveAndPlay();
  }
  void Play() override {
    Check(DownloadSettingAsset());
    Check(DownloadSettingMaster());
  }
  void Check(const DownloadSetting& setting) {
    DownloadLists lists;
    lists.root = setting.SaveRootPath();
    lists.ReadDownloadList();
    lists.LoadLocalList();
    if (!lists.CompareWithPublished(/*checksDigests=*/true, /*listsFilesToFetch=*/false))
      ReportFault("a file is damaged below " + lists.root.str());
  }
};

class Beginner : public SessionOn<TutorialWays> {
  using SessionOn::SessionOn;
  const char* Name() const override { return "tutorial"; }
  void PrepareStart() override {}
  void ArriveAndPlay() override {
    mayReplay = true;
    Arm(Name());
    Touch("画面をタッチしてスタート");
    std::string last;
    FollowUntil([&, this] {
      for (const std::string& exception : stage().Logged(LogKind::EXCEPTION)) ReportFault(exception);
      std::string said = Popup::IsAnyOpen() ? TextsOf(*Popup::Top()) : "";
      if (std::exchange(last, said) != said && !said.empty()) NoteMessage(said);
      bool isDone = TutorialStep() >= TutorialComplete, isFree = IsTouchable("_partyButton");
      if (isDone && !isFree && SceneName() == "Home" && !WaitingGuide())
        stage().PressBack();  // closes the news on arrival
      return isDone && isFree;
    });
    SettleAtHome();
    if (std::string wrong = WrongBelongings(Servers()); !wrong.empty()) ReportFault(wrong);
    NoteMessage(Format("has learnt all, and has {0} riders and {1} orbs", Servers().player.riders.Count(),
                       Servers().player.AmountOf(EnumItemType::ORB, "1"))
                    .str());
  }
  void Play() override {}
};

using SessionMaker = std::unique_ptr<Session> (*)(SurvivingState&, const fs::path&, std::uint32_t);
template <class Kind>
std::unique_ptr<Session> Make(SurvivingState& survivingState, const fs::path& home, std::uint32_t seed) {
  return std::make_unique<Kind>(survivingState, home, seed);
}
constexpr SessionMaker Sessions[] = {Make<Stroller>, Make<GachaDrawer>, Make<Buyer>,   Make<StaminaUser>,
                                     Make<Raiser>,   Make<Fighter>,     Make<Fighter>, Make<Raider>,
                                     Make<Skipper>,  Make<LapPlayer>};

// Gives true if the process was killed, as it must be.
bool RunUntilKilled(const std::function<void()>& run) {
  pid_t process = fork();
  if (!process) {
    AvoidPageFaults();
    run();
    std::fflush(stdout);
    _exit(0);
  }
  int status = 0;
  waitpid(process, &status, 0);
  return WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL;
}

int KillRepeatedly(int count, std::uint32_t seed, std::string_view who) {
  TemporaryFolder home;
  auto* sharedMemory = mmap(nullptr, sizeof(SurvivingState), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  SurvivingState& survivingState = *new (sharedMemory) SurvivingState;
  Random random;
  random.Seed(seed);
  bool isNew = who == "new", downloads = who == "downloads";
  if (!isNew) RunUntilKilled([&] { Sessions[0](survivingState, home.path, seed)->PrepareDevice(); });
  std::map<std::string, int> kills, news;
  for (int i = 0; i < count; ++i) {
    auto make = Sessions[random.Range(0, static_cast<int>(std::size(Sessions)))];
    KillPlan plan = DrawPlan(random, make == SessionMaker(Make<Fighter>) || make == SessionMaker(Make<Raider>));
    fs::path device = home.path;
    if (isNew) {
      constexpr int KillsOfEach = 25;
      make = Make<Beginner>;
      device /= std::to_string(i / KillsOfEach);
      if (i % KillsOfEach == 0) survivingState.player.Set("");
    }
    if (downloads) {
      make = Make<Downloader>;
      plan.trigger = Trigger::DOWNLOAD;
      plan.eventsBefore = random.Range(0, 1400);
    }
    std::uint32_t sessionSeed = random.Next();
    survivingState.activity.Set("arrival");
    if (!RunUntilKilled([&] { make(survivingState, device, sessionSeed)->Run(plan); })) {
      ++survivingState.faults;
      std::printf("FAULT the app has crashed\n");
    }
    ++kills[std::string(survivingState.activity.Get())];
    std::istringstream lines{std::string(survivingState.messages.Get())};
    for (std::string line; std::getline(lines, line);) ++news[line];
    std::printf(
        "%d %s: %s\n", i, std::string(survivingState.activity.Get()).c_str(),
        std::string(survivingState.callInProgress.Get().substr(0, survivingState.callInProgress.Get().find('\n')))
            .c_str());
    std::fflush(stdout);
  }
  for (auto& [what, times] : kills) std::printf("killed at %s: %d\n", what.c_str(), times);
  for (auto& [what, times] : news) std::printf("%4d  %s\n", times, what.c_str());
  std::printf("faults: %d\n", survivingState.faults);
  return survivingState.faults > 0;
}

}  // namespace
}  // namespace velden

int main(int count, char** arguments) {
  if (count < 2) {
    std::fprintf(stderr, "kills COUNT [SEED [new | downloads]]\n");
    return 2;
  }
  return velden::KillRepeatedly(std::atoi(arguments[1]), count > 2 ? std::atoi(arguments[2]) : 1,
                                count > 3 ? arguments[3] : "");
}
