// The world's own work in a quiet frame, with 10,000 waiting tasks or as many components.
#include <benchmark/benchmark.h>

#include "engine/objects/world.h"

namespace velden {
namespace {

constexpr int Count = 10'000;

class Waiter : public Component {
 public:
  void Enabled() override { StartTask(Wait()); }

 private:
  Task Wait() { co_await Seconds(1e9f); }
};

class NestedWaiter : public Component {
 public:
  void Enabled() override {
    for (int i = 0; i < Count; ++i) StartTask(Outer());
  }

 private:
  Task Outer() { co_await Inner(); }
  Task Inner() {
    while (enabled()) co_await NextFrame();
  }
};

class FrameCounter : public Component {
 public:
  void Update() override { ++frames; }
  int frames = 0;
};

void RunFrames(benchmark::State& state, World& world) {
  world.Frame(1.0 / 60);
  for (auto _ : state) world.Frame(1.0 / 60);
}

void WaitingTasks(benchmark::State& state) {  // each in its own component
  World world;
  for (int i = 0; i < Count; ++i) world.Create<Waiter>("Waiter");
  RunFrames(state, world);
}
void WaitingInnerTasks(benchmark::State& state) {  // all in one component, each inside another task
  World world;
  world.Create<NestedWaiter>("Waiter");
  RunFrames(state, world);
}
void Updates(benchmark::State& state) {
  World world;
  for (int i = 0; i < Count; ++i) world.Create<FrameCounter>("FrameCounter");
  RunFrames(state, world);
}
BENCHMARK(WaitingTasks)->Unit(benchmark::kMicrosecond);
BENCHMARK(WaitingInnerTasks)->Unit(benchmark::kMicrosecond);
BENCHMARK(Updates)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace velden

BENCHMARK_MAIN();
