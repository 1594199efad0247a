#include "meter.h"

#include <ebur128.h>

#include <algorithm>
#include <cmath>
#include <memory>

namespace sounds {

MeasuredLoudness Measure(const Sound& sound) {
  auto channels = static_cast<unsigned>(sound.channels.size());
  auto free = [](ebur128_state* state) { ebur128_destroy(&state); };
  std::unique_ptr<ebur128_state, decltype(free)> state(
      ebur128_init(channels, SampleRate, EBUR128_MODE_I | EBUR128_MODE_TRUE_PEAK), free);
  std::vector<float> samples;
  for (std::size_t i = 0; i < sound.FrameCount(); ++i)
    for (const auto& channel : sound.channels) samples.push_back(channel[i]);
  ebur128_add_frames_float(state.get(), samples.data(), sound.FrameCount());
  MeasuredLoudness measured{};
  ebur128_loudness_global(state.get(), &measured.loudness);
  double peak = 1e-6;
  for (unsigned channel = 0; channel < channels; ++channel) {
    double own = 0;
    ebur128_true_peak(state.get(), channel, &own);
    peak = std::max(peak, own);
  }
  measured.peak = 20 * std::log10(peak);
  return measured;
}

}  // namespace sounds
