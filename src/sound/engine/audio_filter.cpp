#include "sound/engine/audio_filter.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/audio_clip.h"
#include "engine/audio/audio_source.h"
#include "engine/objects/world.h"

namespace velden {
namespace {

constexpr float FeedbackEpsilon = 1e-6f;

struct FilteredClip {
  Ref<AudioClip> original;
  AudioFilter::FilterSettings param;
  Ref<AudioClip> filtered;
};
constinit Global<std::vector<FilteredClip>> filteredClips;  // the newest last
constexpr std::size_t FilteredClipsKept = 64;

}  // namespace

void AudioFilter::Configure(const FilterSettings& param) {
  _settings = param;
  auto* source = Get<AudioSource>();
  _audioClip = param.isOn && source ? source->clip : nullptr;
  if (!_audioClip) return;
  auto rate = static_cast<float>(_audioClip->sampleRate);
  CalculateCoefficients(std::max(std::min(param.Frequency, rate * 0.5f - 100), 0.f) * 6.2831855f / rate);
}

// The usual formulas for filters with two poles. The angle is the frequency, in radians a sample.
void AudioFilter::CalculateCoefficients(float angle) {
  float cosine = std::cos(angle), sine = std::sin(angle);
  float A = std::pow(10.f, _settings.Gain / 40);
  float alpha = sine / 1.4142135f, k = 2 * std::sqrt(A) * alpha;
  float up = A + 1, down = A - 1;
  switch (_settings.FilterType) {
    case AUDIO_FILTER_TYPE::MONOPOLE_LOW_PASS_FILTER: {
      float a = 2 - cosine, pole = a - std::sqrt(a * a - 1);
      return StoreNormalized(1, -pole, 0, 1 - pole, 0, 0);
    }
    case AUDIO_FILTER_TYPE::LOW_PASS_FILTER:
      return StoreNormalized(1 + alpha, -2 * cosine, 1 - alpha, (1 - cosine) * 0.5f, 1 - cosine, (1 - cosine) * 0.5f);
    case AUDIO_FILTER_TYPE::HIGH_PASS_FILTER:
      return StoreNormalized(1 + alpha, -2 * cosine, 1 - alpha, (1 + cosine) * 0.5f, -(1 + cosine),
                             (1 + cosine) * 0.5f);
    case AUDIO_FILTER_TYPE::PEAKING_EQ:
      alpha = sine / (2 * std::max(_settings.Q, 0.01f));
      return StoreNormalized(1 + alpha / A, -2 * cosine, 1 - alpha / A, 1 + alpha * A, -2 * cosine, 1 - alpha * A);
    case AUDIO_FILTER_TYPE::LOW_SHELVING_FILTER:
      return StoreNormalized(up + down * cosine + k, -2 * (down + up * cosine), up + down * cosine - k,
                             A * (up - down * cosine + k), 2 * A * (down - up * cosine), A * (up - down * cosine - k));
    case AUDIO_FILTER_TYPE::HIGH_SHELVING_FILTER:
      return StoreNormalized(up - down * cosine + k, 2 * (down - up * cosine), up - down * cosine - k,
                             A * (up + down * cosine + k), -2 * A * (down + up * cosine), A * (up + down * cosine - k));
  }
}

void AudioFilter::StoreNormalized(float a0, float a1, float a2, float b0, float b1, float b2) {
  float inverse = 1 / a0;
  _coefficient = {b0 * inverse, b1 * inverse, b2 * inverse, -a1 * inverse, -a2 * inverse};
}

bool AudioFilter::FilterSamples(std::span<float> samples) const {
  if (!_audioClip) return true;
  auto [c0, c1, c2, c3, c4] = _coefficient;
  bool isInRange = true;
  for (int channel = 0; channel < _audioClip->channels; ++channel) {
    float x1 = 0, x2 = 0, y1 = 0, y2 = 0;
    for (std::size_t i = channel; i < samples.size(); i += _audioClip->channels) {
      float x = samples[i], y = x * c0 + x1 * c1 + x2 * c2 + y1 * c3 + y2 * c4;
      if (!(std::abs(y) >= FeedbackEpsilon)) y = 0;  // also for NaN
      x2 = std::exchange(x1, x);
      y2 = std::exchange(y1, y);
      if (std::abs(y) >= 1) isInRange = false;
      samples[i] = std::clamp(y, -1.f, 1.f);
    }
  }
  return isInRange;
}

void AudioFilter::UseFilteredClip() {
  if (!_audioClip || !_audioClip->samples) return;
  std::vector<FilteredClip>& kept = *filteredClips;
  auto known =
      std::ranges::find_if(kept, [&](auto& each) { return each.original == _audioClip && each.param == _settings; });
  if (known == kept.end()) {
    std::vector<float> samples = *_audioClip->samples;
    FilterSamples(samples);
    if (kept.size() == FilteredClipsKept) kept.erase(kept.begin());
    auto filtered =
        AudioClip::Create(_audioClip->name, _audioClip->channels, _audioClip->sampleRate, std::move(samples));
    known = kept.insert(kept.end(), {_audioClip, _settings, filtered});
  }
  Get<AudioSource>()->clip = known->filtered;
}

}  // namespace velden
