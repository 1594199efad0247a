// 32 voices, 28 effects and 4 streams: what mixing and decoding a second of them costs, and the main thread's part of
// it in a frame.
#include <benchmark/benchmark.h>

#include "bench/processor_time.h"
#include "engine/audio/audio_system.h"
#include "engine/platform/worker.h"
#include "engine/testing/listening.h"
#include "sound/testing/test_sounds.h"

namespace velden {
namespace {

constexpr int FramesPerSecond = 60, SamplesPerFrame = AudioSystem::LoopbackSampleRate / FramesPerSecond;

// The effects are out of tune and keep changing their level and pitch, so that nothing can be skipped.
struct Concert {
  World world;
  Concert() {
    AudioSystem::OpenLoopback();
    auto& effects = PlayerWith<SoundPlayer>(ToneTable(
        R"({"elements": [{"attribute": ["AMP_ENVELOPE", "PITCH_ENVELOPE", "RANDOM_PITCH", "RANDOM_PANNING"],
          "AEGAttackTime": 1000000, "PEGRange": 2, "PEGAttackTime": 1000000, "PEGAttackLevel": 127,
          "randomPitchLow": -400, "randomPitchHigh": 400, "randomPanLeft": -64, "randomPanRight": 64}]})",
        R"({"reqNo": 1, "free00": 1, "free01": 5})"));
    for (int i = 0; i < AudioManager::SeVoiceCount; ++i) effects.Request(1);
    auto streams = ToneStreams(R"({"reqNo": 1, "free00": 1})");
    streams->rows[0]->clip =
        AudioClip::FromOgg("music", std::make_shared<const std::string>(EncodeOgg(Tone(440, 20, 2), 2)));
    auto& music = PlayerWith<StreamPlayer>(streams);
    for (int i = 0; i < 4; ++i) music.Request(1);
    Listen(0.5);
  }
};

// Its CPU time is that of all threads: 10 ms are 1 % of a core.
void OneSecond(benchmark::State& state) {
  Concert concert;
  for (auto _ : state) {
    for (int frame = 0; frame < FramesPerSecond; ++frame) {
      concert.world.Frame(1.0 / FramesPerSecond);
      Worker::WaitForAll();
      benchmark::DoNotOptimize(AudioSystem::Render(SamplesPerFrame));
    }
  }
}
BENCHMARK(OneSecond)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond)->Iterations(100);

// Its time is what the main thread spends in the frame, without the mixing.
void Frame(benchmark::State& state) {
  Concert concert;
  for (auto _ : state) {
    state.SetIterationTime(ThreadProcessorMilliseconds([&] { concert.world.Frame(1.0 / FramesPerSecond); }) / 1000);
    Worker::WaitForAll();
    AudioSystem::Render(SamplesPerFrame);
  }
}
BENCHMARK(Frame)->UseManualTime()->Unit(benchmark::kMicrosecond)->Iterations(6000);

}  // namespace
}  // namespace velden

BENCHMARK_MAIN();
