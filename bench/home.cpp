// The whole client against the sandbox, without drawing: the work from the touch on the title to a home that takes
// touches, and a frame at home. Frames follow each other at once, so fades and waits cost only their frames' work; the
// servers' own work is counted too.
#include <algorithm>
#include <cstdio>

#include "bench/processor_time.h"
#include "client/testing/road.h"

namespace velden {
namespace {

class HomeBench : public Road {
 public:
  void TestBody() override {
    constexpr int Rounds = 5, Frames = 1200;
    StartAs(SeasonedPlayer);
    std::vector<double> arrivals, frames;
    for (int round = 0; round < Rounds; ++round) {
      if (round > 0) Start();
      WaitFor("画面をタッチしてスタート");
      arrivals.push_back(ProcessorMilliseconds([this] { ArriveAtHome(); }));
    }
    for (int frame = 0; frame < Frames; ++frame) {
      if (frame % 300 == 0) Touch("_riderTap");  // the rider talks for most of the time
      frames.push_back(ProcessorMilliseconds([this] { app->stage.Step(); }));
    }
    double firstArrival = arrivals.front();
    std::ranges::sort(arrivals);
    std::ranges::sort(frames);
    std::printf("title to home: %.0f ms (median), %.0f ms the first time; the goal is 1000\n", arrivals[Rounds / 2],
                firstArrival);
    std::printf("a frame at home: %.3f ms (median), %.3f ms (99th percentile); the goal is 2\n", frames[Frames / 2],
                frames[Frames * 99 / 100]);
  }
};

}  // namespace
}  // namespace velden

int main() { velden::HomeBench().TestBody(); }
