#include <benchmark/benchmark.h>

#include <chrono>
#include <cmath>
#include <memory>
#include <thread>

#include "bench/processor_time.h"
#include "cloth/chain/hair_rig.h"
#include "engine/objects/world.h"
#include "engine/platform/platform.h"
#include "models/chain/sample_hair.h"
#include "models/chain/swinging_chain_manager.h"

namespace {

using namespace cloth;
using Chain = ChainSolver::Chain;

// A hundred strands of eight nodes against four capsules each, on heads that swing to and fro: forces, springs, limits,
// collisions and rotations of one frame, on one thread. The argument is how many strands a head has.
void Step(benchmark::State& state) {
  const int strands = static_cast<int>(state.range(0));
  std::vector<std::unique_ptr<HairRig>> heads;
  for (int i = 0; i < 100 / strands; ++i) {
    heads.push_back(std::make_unique<HairRig>(
        strands, 8, uint32_t{Chain::COLLIDES_WITH_MODEL} | Chain::LIMITS_ANGLES | Chain::HAS_SPRINGS));
    HairRig& head = *heads.back();
    head.AddCapsule({0, 0.5f, 0}, {0, -0.5f, 0}, 1);             // the head
    head.AddCapsule({0, -1, 0}, {0, -2, 0}, 0.6f);               // neck,
    head.AddCapsule({-1.5f, -2.5f, 0}, {1.5f, -2.5f, 0}, 0.7f);  // shoulders
    head.AddCapsule({0, -2.5f, 0}, {0, -6, 0}, 1.2f);            // and body
    head.Start();
  }
  int frame = 0, hits = 0;
  for (auto _ : state) {
    for (auto& head : heads) {
      head->mesh.offset.x = 0.1f * std::sin(static_cast<float>(frame) * 0.1f);
      head->skeleton.ReadPoses();
      head->solver.SetFrameTime(1 / 60.0f, 1);
    }
    ++frame;
    const auto start = std::chrono::steady_clock::now();
    for (auto& head : heads) head->solver.Step(head->skeleton);
    state.SetIterationTime(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
  }
  for (auto& head : heads) {
    for (int strand = 0; strand < strands; ++strand) {
      for (int i = 0; i < 8; ++i) hits += (head->NodeOf(i, strand).GetHits() & ChainSolver::HIT_OBJECT) != 0;
    }
  }
  state.counters["touching"] = hits;
}
BENCHMARK(Step)->Arg(10)->Arg(25)->Arg(1)->UseManualTime()->Unit(benchmark::kMicrosecond);

// What the hair of so many figures takes of a frame, on the main thread alone or with its helpers. `processor` is what
// all of them spend on it, in microseconds.
void Frame(benchmark::State& state) {
  using namespace velden;
  World world;
  Log::SetEnabled(false);
  Platform::Current().device.processorCount = 8;
  SwingingChainManager& manager = *SwingingChainManager::Instance();
  manager.SetProcessorCount(static_cast<int>(state.range(1)));
  std::vector<std::unique_ptr<SampleHair>> figures;
  for (int i = 0; i < state.range(0); ++i) figures.push_back(std::make_unique<SampleHair>(*world.New("Hair"), 40, 6));
  double processor = 0;
  for (auto _ : state) {
    world.Frame(1 / 60.0);
    const auto start = std::chrono::steady_clock::now();
    processor += ProcessorMilliseconds([&] {
      manager.BeginUpdate();
      manager.EndUpdate();
    });
    state.SetIterationTime(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
    std::this_thread::sleep_for(std::chrono::milliseconds(3));  // the helpers sleep between two frames
  }
  state.counters["processor"] = benchmark::Counter(processor * 1000, benchmark::Counter::kAvgIterations);
}
BENCHMARK(Frame)->ArgsProduct({{3, 12}, {1, 2}})->UseManualTime()->Unit(benchmark::kMicrosecond)->Iterations(1500);

}  // namespace

BENCHMARK_MAIN();
