// The frames of a ten-draw's presentation, without drawing: from its scene's first frame, through the loading, to the
// last rider. The main thread's processor time counts; workers read the files beside it.
#include <algorithm>
#include <cstdio>

#include "api/gacha/gacha.h"
#include "bench/processor_time.h"
#include "client/testing/gacha_ways.h"
#include "economy/gacha/gacha_common.h"

namespace velden {
namespace {

class GachaStagingBench : public GachaWays {
 public:
  void TestBody() override {
    StartAtBanner("gacha_travel");
    TouchDrawButton(1);
    Touch("ガチャを引く");
    Measure("the draw and the change of scene",
            [this] { return app->stage.world.activeScene().name == "GachaPerformance"; });

    // The heaviest case: all six riders, and those of five stars new.
    Ptr<GachaCommon> gacha = GachaCommon::FindOrCreate();
    const char* riders[] = {"rider_mio", "rider_kuro", "rider_aoi", "rider_ren", "rider_suzu", "rider_gaku"};
    for (int index = 0; auto& result : gacha->GachaResultList) {
      result->ItemId = riders[index++ % std::size(riders)];
      result->IsNew = true;
      result->EffectScore = 20000;
    }
    Measure("loading", [this] { return IsTouchable("_skipAllButton"); });
    app->stage.Step(2);
    Touch("_skipCollision");
    Measure("playing", [this] { return !IsTouchable("_skipAllButton"); });
  }

 private:
  void Measure(const char* name, const Func<bool>& isOver) {
    std::vector<double> frames;
    while (!isOver()) {
      frames.push_back(ThreadProcessorMilliseconds([this] { app->stage.Step(); }));
      if (frames.back() > 16) std::printf("frame %zu: %.1f ms\n", frames.size(), frames.back());
    }
    std::ranges::sort(frames);
    std::printf("%s, %zu frames: %.2f ms (median), %.1f ms the longest; the goal is 16\n", name, frames.size(),
                frames[frames.size() / 2], frames.back());
  }
};

}  // namespace
}  // namespace velden

int main() { velden::GachaStagingBench().TestBody(); }
