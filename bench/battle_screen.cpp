// The whole client against the sandbox: an automatic battle at 720 x 1280 and 30 frames a second, from its loading to
// its last frame, and for comparison the bare stage of bench/stage.cpp. Times are given by the clock and, since that
// means little on a busy machine, in processor time.
//
//   bench_battle_screen [N]   draws only every Nth frame of the battle; 0 draws none, for a profile
#include <epoxy/gl.h>
#include <sys/resource.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <numeric>

#include "battle/flow/battle_conductor.h"
#include "battle/shots/battle_preview.h"
#include "client/testing/quest_ways.h"
#include "engine/draw/app_window.h"
#include "engine/draw/picture.h"
#include "engine/draw/renderer.h"
#include "engine/motion/screen_painter.h"
#include "engine/objects/templates.h"
#include "engine/platform/allocator.h"
#include "engine/platform/worker.h"
#include "engine/ui/canvas.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/popup.h"
#include "launch/launcher.h"

namespace velden {
namespace {

constexpr int Width = 720, Height = 1280;
constexpr double FrameSeconds = 1.0 / 30;

double Milliseconds(clockid_t clock) {
  timespec now{};
  clock_gettime(clock, &now);
  return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) / 1e6;
}

// The times of one kind of work, in milliseconds.
struct WorkTimes {
  template <class Work>
  void Measure(Work work) {
    double clockBefore = Milliseconds(CLOCK_MONOTONIC), processorBefore = Milliseconds(processorClock);
    work();
    processor.push_back(Milliseconds(processorClock) - processorBefore);
    clock.push_back(Milliseconds(CLOCK_MONOTONIC) - clockBefore);
  }
  clockid_t processorClock = CLOCK_PROCESS_CPUTIME_ID;  // all threads, the software renderer's too
  std::vector<double> clock = {}, processor = {};
};

double Sum(const std::vector<double>& times) { return std::reduce(times.begin(), times.end()); }
double Mean(const std::vector<double>& times) { return Sum(times) / static_cast<double>(times.size()); }

struct Display {
  void Draw() {
    painter.Draw(Width, Height);
    glFinish();
  }
  AppWindow window{{.title = "bench", .width = Width, .height = Height}};
  Renderer renderer;
  ScreenPainter painter{renderer};
};

class BattleBench : public QuestWays {
 public:
  BattleBench(Display& display, int drawEvery) : _display(display), _drawEvery(drawEvery) {
    Picture::keepsPixels = true;
    Stage::sharesPictures = false;  // as in the client, they go when nobody shows them
  }

  void TestBody() override {
    ShowBattles();
    StartAs(SeasonedPlayer);
    Interface::SetScreenSize(Width, Height);
    ArriveAtHome();
    if (_drawEvery) _display.Draw();  // a player has seen home, with its rider and tavrin
    TouchQuest(EnumQuestCategory::STORY_QUEST, "第2章_バトルクエスト_3_N");
    WaitFor("_staminaStartButton");
    app->stage.Wait(1);
    Touch("_staminaStartButton");
    if (Popup::IsAnyOpen()) Touch("はい");
    MeasureLoading();
    MeasureFight();
  }

  // Frame by frame. A drawn frame includes its step of the world.
  WorkTimes loading, worldSteps{CLOCK_THREAD_CPUTIME_ID}, drawnFrames;
  std::vector<BATTLE_PHASE> phases;  // in which each step was made

 private:
  static BattleConductor* Battle() { return BattleCommon::BattleConductor; }

  // From the frame that makes the scene, and in real time, as the workers read beside the frames.
  void MeasureLoading() {
    while (!Battle() || Battle()->Phase() <= BATTLE_PHASE::LOADING || LoadingIndicators::IsTipsLoadingShown()) {
      if (World::Current().activeScene().name != "Battle") loading = {};
      loading.Measure([this] {
        app->stage.Step(1, loading.clock.empty() ? FrameSeconds : loading.clock.back() / 1000);
        if (_drawEvery)
          _display.Draw();
        else
          Worker::WaitForAll();
      });
    }
  }

  void MeasureFight() {
    BattleConductor::Settings settings = Battle()->settings();
    settings.AutoType = AUTO_TYPE::AUTO_SKILL;
    Battle()->SetSettings(settings);
    auto stepWorld = [this] { worldSteps.Measure([this] { app->stage.Step(1, FrameSeconds); }); };
    for (int frame = 0; !Battle()->Ending(); ++frame) {
      phases.push_back(Battle()->Phase());
      if (_drawEvery && frame % _drawEvery == 0) {
        drawnFrames.Measure([&] {
          stepWorld();
          _display.Draw();
        });
      } else {
        stepWorld();
        Worker::WaitForAll();
      }
    }
  }

  Display& _display;
  int _drawEvery;
};

WorkTimes MeasureBareStage(Display& display) {
  constexpr int WarmFrames = 30, Frames = 100;
  World world;
  Interface::SetScreenSize(Width, Height);
  Templates::ProvideScenes(world);
  Launcher::Launch("BattlePreview");
  auto isStaged = [&] {
    auto preview = world.FindOne<BattlePreview>();
    return preview && !preview->IsLoading() && world.FindOne<ShotDirector>()->HasEnded();
  };
  while (!isStaged()) {
    Worker::WaitForAll();
    world.Frame(FrameSeconds);
  }
  auto frame = [&] {
    world.Frame(FrameSeconds);
    display.Draw();
  };
  for (int i = 0; i < WarmFrames; ++i) frame();
  WorkTimes frames;
  for (int i = 0; i < Frames; ++i) frames.Measure(frame);
  return frames;
}

void Print(const char* what, double clock, double processor, const char* goal = "") {
  std::printf("%-34s %8.2f %10.2f   %s\n", what, clock, processor, goal);
}

void PrintSlowest(const BattleBench& bench) {
  constexpr int Count = 5;
  std::vector<std::size_t> frames(bench.phases.size());
  std::iota(frames.begin(), frames.end(), 0);
  std::ranges::sort(frames, std::greater(), [&](std::size_t frame) { return bench.worldSteps.processor[frame]; });
  for (int rank = 0; rank < Count; ++rank) {
    std::size_t frame = frames[rank];
    Print(Format("  {0}, {1}", frame, NameOf(bench.phases[frame])).str().c_str(), bench.worldSteps.clock[frame],
          bench.worldSteps.processor[frame]);
  }
}

WorkTimes MeasureBattle(Display& display, int drawEvery) {
  BattleBench bench(display, drawEvery);
  bench.TestBody();
  rusage usage{};
  getrusage(RUSAGE_SELF, &usage);
  std::printf("%s; %zu frames of loading, %zu of battle\n", String(display.renderer.DeviceName()).str().c_str(),
              bench.loading.clock.size(), bench.phases.size());
  std::printf("memory at its peak, the sandbox included: %ld MB; the goal is 500\n", usage.ru_maxrss / 1024);
  std::printf("%-34s %8s %10s   %s\n", "milliseconds", "clock", "processor", "goal");
  Print("loading", Sum(bench.loading.clock), Sum(bench.loading.processor), "1000");
  Print("  its longest frame", std::ranges::max(bench.loading.clock), std::ranges::max(bench.loading.processor));
  Print("a frame without drawing, mean", Mean(bench.worldSteps.clock), Mean(bench.worldSteps.processor), "2");
  Print("  the worst", std::ranges::max(bench.worldSteps.clock), std::ranges::max(bench.worldSteps.processor), "16");
  PrintSlowest(bench);
  return bench.drawnFrames;
}

}  // namespace
}  // namespace velden

int main(int count, char** arguments) {
  using namespace velden;
  AvoidPageFaults();  // as the client does
  setenv("SDL_VIDEODRIVER", "offscreen", 1);
  static auto* display = new Display;  // its context stays current
  int drawEvery = count > 1 ? std::atoi(arguments[1]) : 1;
  WorkTimes battle = MeasureBattle(*display, drawEvery);
  if (!drawEvery) return 0;
  WorkTimes bare = MeasureBareStage(*display);
  Print("a drawn frame, mean", Mean(battle.clock), Mean(battle.processor), "33");
  Print("  the worst", std::ranges::max(battle.clock), std::ranges::max(battle.processor));
  Print("a frame of the bare stage", Mean(bare.clock), Mean(bare.processor));
  Print("the battle's to that, times", Mean(battle.clock) / Mean(bare.clock),
        Mean(battle.processor) / Mean(bare.processor), "1.3");
}
