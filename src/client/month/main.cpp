// month DAYS: a player who has everything comes back every day, quickly. Tells what each day was like; its faults are a
// schedule that stands still, a notice that comes twice, belongings that the client doesn't know, and what piles up on
// the device, in memory, or in the time until home.
#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <map>

#include "api/ranking/combat_power.h"
#include "bench/processor_time.h"
#include "client/testing/belongings.h"
#include "client/testing/memory_in_use.h"
#include "client/testing/quest_ways.h"
#include "engine/app/finder.h"
#include "engine/platform/platform.h"
#include "engine/ui/text_element.h"
#include "frame/input/input_locks.h"
#include "frame/scenes/fade.h"
#include "frame/scenes/scene_history.h"
#include "state/modes/tower_common.h"
#include "state/quest/quest_nodes.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

namespace fs = std::filesystem;

struct DayMeasures {
  double millisecondsToHome = 0;         // of work, from the title's touch
  double memoryKilobytes = 0;            // after the app's end
  std::size_t fileCount = 0, bytes = 0;  // on the device
};

class Month : public QuestWays {
 public:
  int Play(int days) {
    StartAs([] { return PlayerInTower(12); });
    MarkTowerAsVisited();
    std::vector<DayMeasures> measures;
    std::printf("day  home ms  memory KB  files  bytes\n");
    for (int day = 1; day <= days; ++day) {
      _day = day;
      StartNextDay();
      measures.push_back({.millisecondsToHome = ProcessorMilliseconds([this] { Arrive(/*isFirstOfDay=*/true); })});
      NoteSchedules();
      try {
        PlayTheDay();
      } catch (const std::exception& error) {
        ReportFault(Format("{0} in {1}", error.what(), World::Current().activeScene().name).str());
        for (const std::string& text : app->stage.Texts()) std::printf("%s | ", text.c_str());
      }
      if (std::string wrong = WrongBelongings(app->server.game); !wrong.empty()) ReportFault(wrong);
      Start();
      Arrive(/*isFirstOfDay=*/false);
      StopAndMeasure(measures.back());
      const DayMeasures& measured = measures.back();
      std::printf("%3d  %7.0f  %9.0f  %5zu  %zu\n", day, measured.millisecondsToHome, measured.memoryKilobytes,
                  measured.fileCount, measured.bytes);
      std::fflush(stdout);
    }
    CheckMonth(measures);
    return _faults > 0;
  }

 private:
  void TestBody() override {}
  void ReportFault(const std::string& what) {
    ++_faults;
    std::printf("day %d: FAULT %s\n", _day, what.c_str());
  }

  // ---- coming home

  void Arrive(bool isFirstOfDay) {
    EnterHome();
    for (int calmFrames = 0; calmFrames < 3; ++calmFrames) {
      WaitUntil([this] { return IsTouchable("_partyButton") || CloseButtonInReach(); });
      if (const char* closeButton = CloseButtonInReach()) {
        NoteNotice(closeButton, isFirstOfDay);
        Touch(closeButton);
        app->stage.Wait(0.3);
        calmFrames = 0;
      }
      app->stage.Step();
    }
  }
  const char* CloseButtonInReach() const {
    for (const char* closeButton : {"閉じる", "いいえ", "OK"})
      if (IsTouchable(closeButton)) return closeButton;
    return nullptr;
  }
  void NoteNotice(const char* closeButton, bool isFirstOfDay) {
    GameObject* window = FindShown(app->stage.world, closeButton).back();
    while (window->parent()) window = window->parent();
    std::string notice = window->name.str();
    for (auto* text : window->GetInChildren<TextElement>())
      if (text->gameObject().activeInHierarchy()) notice += " " + text->text->str();
    std::ranges::replace(notice, '\n', ' ');
    notice = notice.substr(0, 240);
    std::printf("     notice: %s\n", notice.c_str());
    constexpr int ShortestPeriod = 7;
    auto [known, isNew] = _notices.try_emplace(notice, _day);
    if (!isFirstOfDay || (!isNew && _day - known->second < ShortestPeriod)) ReportFault("it comes twice");
    known->second = _day;
  }

  // ---- a short day: what it gives, and something of each mode

  void PlayTheDay() {
    Visit("_presentButton", [this] { Receive(); });
    Visit("_missionButton", [this] {
      for (const char* tab : {"ウィークリー", "通常", "デイリー"}) {
        Touch(tab);
        app->stage.Wait(0.5);
        Receive();
      }
    });
    Visit("クエスト", [this] {
      TouchQuest(EnumQuestCategory::DAILY_QUEST, "daily_book_normal");
      StartOpenedQuest();
      FightBattle();
      PageThroughResult();
      Touch("クエスト一覧");
    });
    Visit("_towerRaidButtonForHome", [this] {
      PassTo({"_crossingButton", "_battleButton"});
      if (IsTouchable("_battleButton")) {  // a dragon guards the floor
        Touch("_battleButton");
        WaitForScene("Battle");
        FightBattle();
        PassTo({"_crossingButton", "_battleButton"});
        return;
      }
      Touch("_crossingButton");
      app->stage.Wait(2);
      PassTo({"_towerPartyButton", "_battleButton"});
    });
    for (const char* door :
         {"_questOrderButton", "_dodevoDidivaDisasterInfoButton", "_groupRankingButton", "_shopButton"})
      Visit(door, [] {});
    // Home's footer has no folded menu; that of the presents has.
    for (const char* door : {"_battleArenaButton", "_dodevoDidivaDisasterButton"})
      Visit("_presentButton", [&] {
        Touch("_hamburgerButton");
        app->stage.Wait(0.5);
        if (!IsTouchable(door)) return;  // there is none now
        Touch(door);
        app->stage.Wait(1);
        PassTo({});
      });
  }
  // From home and back, past whatever is told on the way.
  void Visit(const char* door, const Action<>& act) {
    if (!IsTouchable(door)) return;
    Touch(door);
    app->stage.Wait(1);
    PassTo({});
    act();
    WaitUntil([this] {
      if (World::Current().activeScene().name == "Home" && IsTouchable("_partyButton")) return true;
      if (!TouchCover::IsUp() && !FadeInOut::Instance()->IsFadingOrCovered()) app->stage.PressBack();
      app->stage.Wait(0.5);
      return false;
    });
    SettleAtHome();
  }
  // Past what asks to be closed, until one of these can be touched, if there are any.
  void PassTo(std::initializer_list<const char*> targets) {
    auto isTouchable = [this](const char* name) { return IsTouchable(name); };
    WaitUntil([&] {
      for (const char* next :
           {"先へ進む", "閉じる", "_staging", "_skipButton", "_buttonClose", "skipButton", "_button1", "_okButton"})
        if (IsTouchable(next)) {
          app->stage.Tap(next);
          app->stage.Wait(0.5);
          return false;
        }
      return !targets.size() || std::ranges::any_of(targets, isTouchable);
    });
  }
  void Receive() {
    if (!IsTouchable("一括受け取り")) return;
    Touch("一括受け取り");
    WaitUntil([this] { return CloseButtonInReach(); });
    Touch(CloseButtonInReach());
    app->stage.Wait(0.5);
  }

  // ---- what turns

  struct Schedule {
    std::string current;  // what it offers, as a text that differs with each change
    int changeCount = 0;
    int longestPeriod = 0;  // days that may pass between two changes
  };
  void NoteSchedules() {
    const VeldenState& state = *VeldenManager::state;
    auto note = [this](const char* what, int longest, const std::string& now) {
      Schedule& schedule = _schedules[what];
      schedule.changeCount += std::exchange(schedule.current, now) != now;
      schedule.longestPeriod = longest;
    };
    auto open = [](const List<Ref<QuestListEntry>>& list) {
      std::string nodes;
      for (auto& category : list)
        for (auto& node : category->NodeList)
          if (node->IsOpenNode()) nodes += Format("{0} until {1}, ", node->NodeInfo->Id, node->NodeInfo->EndDate).str();
      return nodes;
    };
    constexpr int Day = 1, Week = 7, LongestMonth = 31;
    note("login bonuses", Day, std::to_string(_day * (SceneHistory::state->previousScene == SceneName::LoginBonus)));
    note("orders", Day, std::to_string(app->server.game.player.ordersAt));
    note("daily quests", Week, open(state.quests->dailyQuestList));
    note("group ranking", Week, std::to_string(state.groupRanking->Start));
    note("disasters", Week, open(state.quests->disasterQuestList));
    note("events", LongestMonth, open(state.quests->eventQuestList));
    note("arena", LongestMonth, open(state.quests->battleArenaQuestList));
    note("tower", LongestMonth, TowerCommon::CurrentTowerId().str());
  }

  void StopAndMeasure(DayMeasures& day) {
    const AppPaths& paths = Platform::Current().paths;
    for (const String& root : {paths.persistent, paths.cache})
      for (auto& entry : fs::recursive_directory_iterator(root.str()))
        if (entry.is_regular_file()) {
          ++day.fileCount;
          day.bytes += entry.file_size();
        }
    Stop();
    day.memoryKilobytes = KilobytesInUse();
  }

  void CheckMonth(const std::vector<DayMeasures>& days) {
    for (auto& [what, schedule] : _schedules) {
      std::printf("%s: %d turns\n", what.c_str(), schedule.changeCount);
      if (schedule.changeCount < static_cast<int>(days.size()) / schedule.longestPeriod)
        ReportFault(what + " stand still");
    }
    auto checkGrowth = [&](const char* what, auto DayMeasures::* measure, double allowed) {
      constexpr std::size_t ComparedDays = 5;  // the median of the first days, after the very first, and of the last
      if (days.size() < 2 * ComparedDays + 1) return;
      auto middle = [&](auto first) {
        std::vector<double> values;
        for (auto day = first; day != first + ComparedDays; ++day)
          values.push_back(static_cast<double>((*day).*measure));
        std::ranges::sort(values);
        return values[ComparedDays / 2];
      };
      double before = middle(days.begin() + 1), after = middle(days.end() - ComparedDays);
      std::printf("%s: %.0f at first, %.0f at last\n", what, before, after);
      if (after > before * allowed) ReportFault(std::string(what) + " piles up");
    };
    checkGrowth("milliseconds until home", &DayMeasures::millisecondsToHome, 1.2);
    checkGrowth("kilobytes in memory", &DayMeasures::memoryKilobytes, 1.1);
    checkGrowth("files", &DayMeasures::fileCount, 1.1);
    checkGrowth("bytes on the device", &DayMeasures::bytes, 1.1);
  }

  int _day = 0, _faults = 0;
  std::map<std::string, int> _notices;  // each with the day on which it last came
  std::map<std::string, Schedule> _schedules;
};

}  // namespace
}  // namespace velden

int main(int count, char** arguments) { return velden::Month().Play(count > 1 ? std::atoi(arguments[1]) : 35); }
