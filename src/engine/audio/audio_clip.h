// A sound, mono or stereo: the asset "NAME.ogg", or samples that code has made.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/values/ref.h"
#include "engine/values/string.h"

namespace velden {

struct AssetSource;

using AudioSamples = std::shared_ptr<const std::vector<float>>;  // interleaved, from -1 to 1

// A short clip is decoded whole, a long one while it plays. Workers do both.
struct AudioClip {
  static constexpr float LongestDecodedWhole = 6;  // seconds

  static Ref<AudioClip> Create(String name, int channels, int sampleRate, std::vector<float> samples);
  // Reads only the headers, on any thread; throws if they are broken. The bytes may also be those of a whole film.
  static Ref<AudioClip> FromOgg(String name, std::shared_ptr<const std::string> bytes);
  // Cuts one sound out of a recording that holds several, such as lines of speech. Null: there is no such part.
  static Ref<AudioClip> PartOf(const AudioClip& recording, int startMilliseconds, int endMilliseconds);

  String name;
  int channels = 0, sampleRate = 0;
  std::int64_t frameCount = 0, loopStart = 0;  // a streamed clip that loops goes back to `loopStart`
  std::int64_t firstFrame = 0;                 // where a part begins in its recording
  std::shared_ptr<const std::string> ogg;      // null: made of samples
  AudioSamples samples;                        // null: not decoded yet, or streamed; empty: broken
  bool isPart = false, isDecoding = false;

  double Length() const { return static_cast<double>(frameCount) / sampleRate; }  // seconds
  bool IsStreamed() const { return ogg && !isPart && Length() > LongestDecodedWhole; }
  std::int64_t FrameAfter(std::int64_t played) const;  // the frame that sounds after `played` frames, loops included
};
void ReadAsset(AssetSource&& from, Ref<AudioClip>& to);

// Has a worker decode a short clip, so that it starts at once later. Does nothing without a sound device.
void PreloadAudio(const Ref<AudioClip>& clip);

}  // namespace velden
