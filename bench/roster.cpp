// The roster's screens in the whole client, by touches, with 500 riders, 2,000 tavrins in one stable, the eggs of 500
// more and 2,000 accessories. To open, sort or filter is the work of the longest frame from the touch until the list
// shows its pictures. A scrolling frame moves the list as a fast flick does. The first lines that it prints say what a
// figure includes.
#include <algorithm>
#include <cstdio>

#include "bench/median.h"
#include "bench/processor_time.h"
#include "client/testing/crowd.h"
#include "client/testing/party_ways.h"
#include "engine/app/finder.h"
#include "engine/draw/draw_list.h"
#include "engine/platform/worker.h"
#include "engine/ui/canvas.h"
#include "frame/popups/loading_holds.h"
#include "frame/screens/send_change.h"
#include "roster/thumbnails/tavrin_slot_grid.h"
#include "roster/thumbnails/thumbnail_grid.h"
#include "roster/views/sorting/sort_modal.h"

namespace velden {
namespace {

constexpr int Rounds = 3, LastSlot = 9;

Task RefreshEggs() {
  if (!co_await SendChange(List<Ref<AnyCall>>::Empty(), Refresh().Resources({.BoxEgg = true})))
    throw std::runtime_error("the eggs have not come");
}

class RosterBench : public PartyWays {
 public:
  void TestBody() override {
    ArriveWithCrowd();
    std::printf(
        "The goals: 16 ms to open, sort or filter; 1 ms a scrolling frame; 50 ms for the automatic party.\n"
        "Times are ms of processor time up to the list of what to draw, on all threads; \"main\" is the main\n"
        "thread's share, which alone holds up a frame. The servers' time and the graphics card's are left out.\n"
        "\"open\" is the median of later openings. All else but scrolling is timed once, at its first use.\n"
        "Here each frame waits for the workers; in play their work spreads over more frames.\n");
    MeasureParty();
    MeasureBuildup();
  }

 private:
  struct ProcessorTime {
    double allThreads = 0, mainThread = 0;
  };
  struct Work {
    ProcessorTime longestFrame, total;
    int frames = 0;

    void Add(ProcessorTime frame) {
      longestFrame = {std::max(longestFrame.allThreads, frame.allThreads),
                      std::max(longestFrame.mainThread, frame.mainThread)};
      total = {total.allThreads + frame.allThreads, total.mainThread + frame.mainThread};
      ++frames;
    }
  };
  using FindButton = Func<GameObject*>;  // what opens a screen, once it takes touches

  void ArriveWithCrowd() {
    StartAs(SeasonedPlayer);
    ArriveAtHome();
    SandboxPlayer& player = app->server.game.player;
    AddCrowd(player, /*stableOwner=*/"aoi");
    for (auto& tavrin : player.tavrins)  // a free slot offers the eggs
      if (tavrin->owner == "aoi" && tavrin->slot > LastSlot) tavrin->slot = 0;
    ShowRosterToClient(player);
    auto* owner = app->stage.world.Create<Component>("Refresh");
    StartedTask refresh = owner->StartTask(RefreshEggs());
    WaitUntil([&] { return refresh.IsOver(); });
    app->server.OnOthers([this](const FakeCall& call) {
      FakeAnswer answer;
      _serversTime += ThreadProcessorMilliseconds([&] { answer = app->server.Answer(call); });
      return answer;
    });
  }

  void MeasureParty() {
    MeasureWay("To the party editor", "_partyButton", "_autoEditButton");
    Touch("_autoEditButton");
    Work automatic = MeasureTap(WaitForReachable("はい"), [&] {
      return CountCalls("api/box/accessory/set") == 3 && !LoadingIndicators::IsMiniLoadingShown();
    });
    Print("The automatic party, with its requests and new portraits", automatic);

    MeasureList("riders of a tag", [&] { return &OnTagCard(1, "_riderLongPressButton"); });
    MeasureOpening("tavrins to filter by", FinderOf("_tavrinFilterButton"));
    GoBack();
    GoBack();
  }

  void MeasureBuildup() {
    MeasureWay("To the build-up", "_buildupButton", "_riderPotentialButton");
    MeasureList("riders by potential", FinderOf("_riderPotentialButton"));
    GoBack();

    MeasureWay("To the accessories' menu", "_accessoryButton", "_sellButton");
    for (auto [name, button] :
         {std::pair("accessories to raise", "_levelupButton"), {"accessories to sell", "_sellButton"}}) {
      MeasureList(name, FinderOf(button));
      GoBack();
    }
    GoBack();

    MeasureOpening("riders to build up", FinderOf("_breedBuildupButton"));
    ChooseRider("rider_aoi");
    Touch("決定");
    MeasureList("eggs", [&] {
      WaitFor("_stableButton");
      app->stage.Wait(0.5);
      auto& slots = app->stage.Get<TavrinSlotGrid>("_tavrinThumbnailMapController");
      return &slots.ThumbnailAt(LastSlot)->gameObject();
    });
    Ptr<ThumbnailGrid> eggs = GridInReach();
    ProcessorTime opening = MeasureTap(WaitForReachable("預り所"), [&] { return IsListShown(eggs); }).longestFrame;
    ScrollAndPrint("tavrins in a stable", {opening});
    MeasureChoices();
  }

  // ---- ways

  GameObject& WaitForReachable(const char* name) {
    WaitFor(name);
    auto found = FindShown(app->stage.world, name);
    return **std::ranges::find_if(found, [](GameObject* object) { return WhyNoTouch(*object).IsNull(); });
  }

  FindButton FinderOf(const char* name) {
    return [this, name] { return &WaitForReachable(name); };
  }

  void GoBack() {
    app->stage.Wait(0.5);
    app->stage.PressBack();
    app->stage.Wait(1);
  }

  void ChooseRider(const char* riderId) {
    auto ids = ListedRiders();
    GridInReach()->ScrollTo(static_cast<int>(std::ranges::find(ids, riderId) - ids.begin()));
    app->stage.Wait(0.5);
    TouchRider(riderId);
  }

  Ptr<ThumbnailGrid> GridInReach() const {
    for (auto& grid : app->stage.world.FindAll<ThumbnailGrid>())
      if (grid->IsActive() && WhyNoTouch(grid->gameObject()).IsNull()) return grid;
    return nullptr;
  }

  bool IsListShown(Ptr<ThumbnailGrid> gridBefore = nullptr) const {
    auto grid = GridInReach();
    return grid && grid != gridBefore && grid->IsLoaded();
  }

  // ---- times

  ProcessorTime MeasureFrame(const Action<>& step) {
    _serversTime = 0;
    double all = 0, main = ThreadProcessorMilliseconds([&] {
                      all = ProcessorMilliseconds([&] {
                        step();
                        Worker::WaitForAll();
                        Interface::Draw(_drawList, 1080, 1920);
                      });
                    });
    return {all - _serversTime, main - _serversTime};
  }

  // Ends once `isOver` has held for five frames in a row, which count too: a list is filled only after its modal has
  // gone.
  Work MeasureTap(GameObject& target, const Func<bool>& isOver) {
    constexpr int MostFrames = 1200, FramesAtRest = 5;
    app->stage.Press(target);
    Work work;
    work.Add(MeasureFrame([&] { app->stage.Release(); }));
    for (int atRest = 0; atRest < FramesAtRest; atRest = isOver() ? atRest + 1 : 0) {
      if (work.frames == MostFrames) throw std::runtime_error("a touch has led nowhere");
      work.Add(MeasureFrame([&] { app->stage.Step(); }));
    }
    return work;
  }

  static void Print(const char* name, const Work& work) {
    std::printf("%s: %.1f (main %.1f) in %d frames, the longest %.1f (main %.1f)\n", name, work.total.allThreads,
                work.total.mainThread, work.frames, work.longestFrame.allThreads, work.longestFrame.mainThread);
  }

  // To a screen that is no list. A scene decodes the atlases of its lists while its fade covers it, so they count here.
  void MeasureWay(const char* name, const char* door, const char* goal) {
    Print(name, MeasureTap(WaitForReachable(door), [&] { return IsTouchable(goal); }));
  }

  // The screen stays open.
  void MeasureOpening(const char* name, const FindButton& findButton) {
    std::vector<ProcessorTime> openings;
    for (int round = 0; round <= Rounds; ++round) {
      if (round > 0) GoBack();
      GameObject& opener = *findButton();
      Ptr<ThumbnailGrid> gridBefore = GridInReach();
      openings.push_back(MeasureTap(opener, [&] { return IsListShown(gridBefore); }).longestFrame);
    }
    ScrollAndPrint(name, openings);
  }

  void ScrollAndPrint(const char* name, const std::vector<ProcessorTime>& openings) {
    constexpr int Frames = 400;
    constexpr float Flick = 60;  // units a frame: 15 rows a second
    ThumbnailGrid& grid = *GridInReach();
    std::vector<double> frames;
    for (int frame = 0; frame < Frames; ++frame) {
      grid.scrollRect().content->transform.anchoredPosition.y += Flick;
      frames.push_back(MeasureFrame([&] { app->stage.Step(); }).allThreads);
    }
    grid.ScrollToTop();
    std::ranges::sort(frames);
    std::printf("%4d %-20s first %5.1f (main %4.1f)", grid.Count(), name, openings[0].allThreads,
                openings[0].mainThread);
    std::vector<double> later;
    for (std::size_t round = 1; round < openings.size(); ++round) later.push_back(openings[round].allThreads);
    if (!later.empty()) std::printf("  open %4.1f", Median(later));
    std::printf("  scroll %.2f (99%%: %.2f)\n", Median(frames), frames[Frames * 99 / 100]);
  }

  // Every key and every filter that the list on top offers, each by itself.
  void MeasureChoices() {
    std::vector<double> modalTimes;
    std::printf("%25s", "");
    for (auto [kind, group] : {std::pair("sort", "sortController"), {"filter", "filterController"}}) {
      std::pair<double, std::string> slowest;
      for (std::size_t index = 0, count = 1; index < count; ++index) {
        modalTimes.push_back(MeasureTap(WaitForReachable("_sortButton"), [&] {
                               return IsTouchable("_btnReset");
                             }).longestFrame.allThreads);
        Touch("_btnReset");
        app->stage.Step();
        auto options = app->stage.Find(group).GetInChildren<Toggle>();
        count = options.size();
        options[index]->SetIsOn(true);  // it may lie out of view
        std::string label = options[index]->gameObject().name.str();
        Work closing =
            MeasureTap(WaitForReachable("_buttonClose"), [&] { return IsTouchable("_sortButton") && IsListShown(); });
        slowest = std::max(slowest, {closing.longestFrame.allThreads, label});
      }
      std::printf(" slowest %s %5.1f ms (%s) ", kind, slowest.first, slowest.second.c_str());
    }
    std::printf(" their modal %.1f ms\n", Median(modalTimes));
    for (const char* button : {"_sortButton", "_btnReset", "_buttonClose"}) Touch(button);
    app->stage.Wait(1);
  }

  void MeasureList(const char* name, const FindButton& findButton) {
    MeasureOpening(name, findButton);
    MeasureChoices();
  }

  DrawList _drawList;
  double _serversTime = 0;
};

}  // namespace
}  // namespace velden

int main() { velden::RosterBench().TestBody(); }
