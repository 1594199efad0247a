// The whole client against the sandbox, without drawing: a hundred auto laps with their battles on the screen shall
// leave the memory and the number of objects where ten left them. It fails where they don't.
#include <malloc.h>

#include <cstdio>

#include "client/testing/lap_ways.h"
#include "sandbox/player/player.h"

namespace velden {
namespace {

struct Held {
  double megabytes = 0;
  int objects = 0;
};

int ObjectsIn(const GameObject& object) {
  int count = 1;
  for (auto& child : object.children()) count += ObjectsIn(*child);
  return count;
}

class LapsBench : public LapWays {
 public:
  bool isSteady = false;

  void TestBody() override {
    constexpr double Slack = 1.02;  // battles differ, and the sandbox's player grows
    StartOnDetail(/*stamina=*/900);
    ShowBattles();
    Touch("AUTO周回");
    Touch("_decideButton");
    Held early = After(10);
    After(50);
    Held late = After(100);
    isSteady = late.objects <= early.objects && late.megabytes <= early.megabytes * Slack;
    std::printf("%s\n", isSteady ? "steady" : "the laps leak");
  }

 private:
  // When the next lap begins. What the test's own servers and log remember doesn't count.
  Held After(int laps) {
    while (_lap <= laps) WaitForLap(++_lap);
    app->server.calls = {};
    struct mallinfo2 heap = mallinfo2();
    Held held{static_cast<double>(heap.uordblks + heap.hblkhd) / (1 << 20)};
    for (auto& root : app->stage.world.roots()) held.objects += ObjectsIn(*root);
    std::printf("after %3d laps: %.2f MB, %d objects\n", laps, held.megabytes, held.objects);
    return held;
  }

  int _lap = 0;
};

}  // namespace
}  // namespace velden

int main() {
  velden::LapsBench bench;
  bench.TestBody();
  return bench.isSteady ? 0 : 1;
}
