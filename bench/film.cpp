// The opening film: what a worker spends on decoding all of it, as a share of its length.
#include <benchmark/benchmark.h>

#include "engine/assets/content.h"
#include "engine/video/theora_reader.h"

namespace velden {
namespace {

void DecodeOpening(benchmark::State& state) {
  auto bytes = std::make_shared<const std::string>(Content::Read("movie/opmovie.ogv").value());
  for (auto _ : state) {
    TheoraReader reader(bytes);
    for (int picture = 0; picture < reader.pictureCount; ++picture) benchmark::DoNotOptimize(reader.Read(picture));
    state.counters["of a second"] = {reader.pictureCount / reader.picturesPerSecond,
                                     benchmark::Counter::kIsIterationInvariantRate | benchmark::Counter::kInvert};
  }
}
BENCHMARK(DecodeOpening)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace velden

BENCHMARK_MAIN();
