// kills COUNT [SEED [new | downloads]]: a player whose app is killed again and again with SIGKILL, mostly while he
// pays. The next start must come home, or back to the battle, without an error and without a payment, and the account
// must be whole (session.h). He has everything; or he is a new one in the tutorial, or one whose data is being
// downloaded. Tells how often he was killed where, and all that the starts have said.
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

class Stroller : public SessionBy<Road> {
  using SessionBy::SessionBy;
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

class Drawer : public SessionBy<GachaWays> {
  using SessionBy::SessionBy;
  const char* Name() const override { return "draw"; }
  void Play() override {
    OpenGacha();
    for (int i = 0; i < 3; ++i) {
      bool mayChoose = GachaBanners::IsOpen("gacha_choice");  // it is there only once
      TurnToBanner(mayChoose && _random.Range(0, 2) ? "gacha_choice" : "gacha_travel");
      Draw(0);
      SettleResult();
      Touch("_returnButton");
      WaitUntil([this] {  // a draw that could be made again asks once more
        if (IsTouchable("はい")) Touch("はい");
        return SceneName() == "Gacha";
      });
      WaitForGachaTop();
    }
  }
};

class Buyer : public SessionBy<ShopWays> {
  using SessionBy::SessionBy;
  const char* Name() const override { return "shop"; }
  void Play() override {
    OpenShop();
    OpenCorner("期間限定ショップ");
    for (const char* offer : {"修練の書", "旅人のパン", "修練の書"}) {
      TouchOffer(offer);
      ConfirmPurchase();
      CloseFinish();
    }
  }
};

class Eater : public SessionBy<Road> {
  using SessionBy::SessionBy;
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

class Raiser : public SessionBy<StepWays> {
  using SessionBy::SessionBy;
  const char* Name() const override { return "build-up"; }
  void Play() override {
    OpenTargets("アオイ");
    Touch("_riderThumbnailController");
    Touch("決定");
    for (std::uint32_t level : {10, 12, 15}) {
      TouchStep(level);
      Raise("強化する");
    }
  }
};

constexpr auto Quest = "第1章_バトルクエスト_1_N";

class Fighter : public SessionBy<QuestWays> {
  using SessionBy::SessionBy;
  const char* Name() const override { return "battle"; }
  void Play() override {
    TouchQuest(EnumQuestCategory::STORY_QUEST, Quest);
    StartOpenedQuest();
    FightBattle();
    PassResult();
  }
};

class Raider : public SessionBy<RaidWays> {
  using SessionBy::SessionBy;
  const char* Name() const override { return "raid"; }
  void Play() override {
    EnterTower();
    AnswerWindowsUntil([this] { return IsTouchable("_raidButton"); });  // past its news
    Touch("_raidButton");
    WaitForScene("Raid");
    Fight();
    PassResult();
  }
};

class Skipper : public SessionBy<QuestWays> {
  using SessionBy::SessionBy;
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

class Lapper : public SessionBy<LapWays> {
  using SessionBy::SessionBy;
  const char* Name() const override { return "laps"; }
  void Play() override {
    TouchQuest(EnumQuestCategory::STORY_QUEST, Quest);
    WaitFor("Auto周回");
    WaitUntil([&] { return stage().Find("Auto周回").GetInParents<BattleQuestDetailController>()->IsReady(); });
    Touch("Auto周回");
    Touch("_decideButton");
    WaitForLap(4);
  }
};

// Whose data is gone, and comes again.
class Downloader : public SessionBy<Road> {
  using SessionBy::SessionBy;
  const char* Name() const override { return "after a download"; }
  void PrepareStart() override {
    Replenish();
    sandbox::ServerSide side;
    if (!LocalSaveManager::Exists("masterDataLocal.dat")) return;
    for (const String& folder : {DownloadSettingAsset().SaveRootPath(), DownloadSettingMaster().SaveRootPath()})
      fs::remove_all(folder.str());
    LocalSaveManager::ForgetDownloads();
  }
  void ComeAndPlay() override {
    Arm("download");
    SessionBy::ComeAndPlay();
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
    if (!lists.ListMissingFiles(/*checksDigests=*/true, /*choosesFiles=*/false))
      ReportFault("a file is damaged below " + lists.root.str());
  }
};

class Beginner : public SessionBy<TutorialWays> {
  using SessionBy::SessionBy;
  const char* Name() const override { return "tutorial"; }
  void PrepareStart() override {}
  void ComeAndPlay() override {
    mayReplay = true;
    Arm(Name());
    Touch("画面をタッチしてスタート");
    std::string last;
    FollowUntil([&, this] {
      for (const std::string& exception : stage().Logged(LogKind::EXCEPTION)) ReportFault(exception);
      std::string said = Popup::IsAnyOpen() ? TextsOf(*Popup::Top()) : "";
      if (std::exchange(last, said) != said && !said.empty()) NoteNews(said);
      bool isDone = Step() >= TutorialComplete, isFree = IsTouchable("_partyButton");
      if (isDone && !isFree && Scene() == "Home" && !WaitingGuide()) stage().PressBack();  // out of the arrival's news
      return isDone && isFree;
    });
    SettleAtHome();
    if (std::string wrong = WrongBelongings(Servers()); !wrong.empty()) ReportFault(wrong);
    NoteNews(Format("has learnt all, and has {0} riders and {1} orbs", Servers().player.riders.Count(),
                    Servers().player.AmountOf(EnumItemType::ORB, "1"))
                 .str());
  }
  void Play() override {}
};

using MakeSession = std::unique_ptr<Session> (*)(Memory&, const fs::path&, std::uint32_t);
template <class Kind>
std::unique_ptr<Session> Make(Memory& memory, const fs::path& home, std::uint32_t seed) {
  return std::make_unique<Kind>(memory, home, seed);
}
constexpr MakeSession Sessions[] = {Make<Stroller>, Make<Drawer>,  Make<Buyer>,  Make<Eater>,   Make<Raiser>,
                                    Make<Fighter>,  Make<Fighter>, Make<Raider>, Make<Skipper>, Make<Lapper>};

// True: it has been killed, as it had to be.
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

int KillAll(int count, std::uint32_t seed, std::string_view who) {
  TemporaryFolder home;
  auto* place = mmap(nullptr, sizeof(Memory), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  Memory& memory = *new (place) Memory;
  Random random;
  random.Seed(seed);
  bool isNew = who == "new", downloads = who == "downloads";
  if (!isNew) RunUntilKilled([&] { Sessions[0](memory, home.path, seed)->Prepare(); });
  std::map<std::string, int> kills, news;
  for (int i = 0; i < count; ++i) {
    auto make = Sessions[random.Range(0, static_cast<int>(std::size(Sessions)))];
    Plan plan = DrawPlan(random, make == MakeSession(Make<Fighter>) || make == MakeSession(Make<Raider>));
    fs::path device = home.path;
    if (isNew) {
      constexpr int KillsOfEach = 25;
      make = Make<Beginner>;
      device /= std::to_string(i / KillsOfEach);
      if (i % KillsOfEach == 0) memory.player.Set("");
    }
    if (downloads) {
      make = Make<Downloader>;
      plan.trigger = Trigger::DOWNLOAD;
      plan.passed = random.Range(0, 1400);
    }
    std::uint32_t chances = random.Next();
    memory.doing.Set("arrival");
    if (!RunUntilKilled([&] { make(memory, device, chances)->Run(plan); })) {
      ++memory.faults;
      std::printf("FAULT the app has crashed\n");
    }
    ++kills[std::string(memory.doing.Get())];
    std::istringstream lines{std::string(memory.news.Get())};
    for (std::string line; std::getline(lines, line);) ++news[line];
    std::printf("%d %s: %s\n", i, std::string(memory.doing.Get()).c_str(),
                std::string(memory.call.Get().substr(0, memory.call.Get().find('\n'))).c_str());
    std::fflush(stdout);
  }
  for (auto& [what, times] : kills) std::printf("killed at %s: %d\n", what.c_str(), times);
  for (auto& [what, times] : news) std::printf("%4d  %s\n", times, what.c_str());
  std::printf("faults: %d\n", memory.faults);
  return memory.faults > 0;
}

}  // namespace
}  // namespace velden

int main(int count, char** arguments) {
  if (count < 2) {
    std::fprintf(stderr, "kills COUNT [SEED [new | downloads]]\n");
    return 2;
  }
  return velden::KillAll(std::atoi(arguments[1]), count > 2 ? std::atoi(arguments[2]) : 1,
                         count > 3 ? arguments[3] : "");
}
