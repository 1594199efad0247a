// Filters the whole clip of the source beside it, before it plays.
#pragma once
#include <array>
#include <span>

#include "engine/objects/component.h"
#include "sound/data/audio_types.h"

namespace velden {

struct AudioClip;

// Each clip is filtered once for each setting, as if after silence. One that is streamed or not decoded yet plays
// unfiltered.
class AudioFilter : public Component {
 public:
  struct FilterSettings {
    bool isOn = false;
    AUDIO_FILTER_TYPE FilterType{};
    float Frequency = 0, Gain = 0, Q = 1;  // hertz, decibels; only the peaking filter has a Q
    bool operator==(const FilterSettings&) const = default;
  };

  void Configure(const FilterSettings& param);         // once the source has its clip
  void UseFilteredClip();                              // gives the source the filtered clip
  bool FilterSamples(std::span<float> samples) const;  // interleaved, in place; false: some were clipped

 private:
  void CalculateCoefficients(float angle);
  void StoreNormalized(float a0, float a1, float a2, float b0, float b1, float b2);

  FilterSettings _settings;
  Ref<AudioClip> _audioClip;
  std::array<float, 5> _coefficient{};
};

}  // namespace velden
