// The whole client against the sandbox, without drawing: a hundred auto laps with their battles on the screen shall
// leave the memory and the number of objects where ten left them. It fails where they don't.
#include <mimalloc.h>
#include <unistd.h>

#include <cstdio>
#include <fstream>

#include "client/testing/lap_ways.h"
#include "client/testing/memory_in_use.h"
#include "sandbox/player/player.h"

[[gnu::weak]] void mi_collect(bool);  // as in memory_in_use.h

namespace velden {
namespace {

struct Usage {
  double usedMegabytes = 0;      // allocated on the main thread, and not freed
  double residentMegabytes = 0;  // of the whole process
  int objectCount = 0;
};

constexpr double Megabyte = 1 << 20;

double MegabytesInUse() {
  if (mi_collect) mi_collect(/*force=*/true);
  return KilobytesInUse() / 1024;
}

double ResidentMegabytes() {
  long pages = 0, resident = 0;
  std::ifstream("/proc/self/statm") >> pages >> resident;
  return static_cast<double>(resident * sysconf(_SC_PAGESIZE)) / Megabyte;
}

int CountObjects(const GameObject& object) {
  int count = 1;
  for (auto& child : object.children()) count += CountObjects(*child);
  return count;
}

class LapsBench : public LapWays {
 public:
  bool isSteady = false;

  void TestBody() override {
    constexpr double AllowedGrowth = 1.02;  // battles differ, and the sandbox's player grows
    StartAtQuestDetail(/*stamina=*/900);
    ShowBattles();
    Log::SetEnabled(false);  // as in a release; the stage would keep every line
    Touch("Auto周回");
    Touch("_decideButton");
    Usage early = MeasureAfter(10);
    for (int laps : {25, 50}) MeasureAfter(laps);
    Usage late = MeasureAfter(100);
    isSteady = early.usedMegabytes > 0 && late.objectCount <= early.objectCount &&
               late.usedMegabytes <= early.usedMegabytes * AllowedGrowth;
    std::printf("%s\n", isSteady ? "steady" : "the laps leak");
  }

 private:
  // When the next lap begins. The calls that the servers remember for tests do not count.
  Usage MeasureAfter(int laps) {
    while (_lap <= laps) WaitForLap(++_lap);
    std::exchange(app->server.calls, {});
    Usage usage{MegabytesInUse(), ResidentMegabytes()};
    for (auto& root : app->stage.world.roots()) usage.objectCount += CountObjects(*root);
    std::printf("after %3d laps: %.2f MB in use, %.0f MB resident, %d objects\n", laps, usage.usedMegabytes,
                usage.residentMegabytes, usage.objectCount);
    std::fflush(stdout);
    return usage;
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
