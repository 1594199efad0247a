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

// A short clip is decoded as a whole, a long one while it plays; both on workers.
struct AudioClip {
  static constexpr float LongestWhole = 6;  // seconds

  static Ref<AudioClip> Create(String name, int channels, int frequency, std::vector<float> samples);
  // Reads the headers alone, on any thread; throws where they are broken. The bytes may be those of a whole film.
  static Ref<AudioClip> FromOgg(String name, std::shared_ptr<const std::string> bytes);
  // One of several sounds in a recording, such as a line among others. Null: the recording is shorter.
  static Ref<AudioClip> PartOf(const AudioClip& recording, int startMilliseconds, int endMilliseconds);

  String name;
  int channels = 0, frequency = 0;
  std::int64_t frames = 0, loopStart = 0;  // a streamed clip's loop goes on from there
  std::int64_t firstFrame = 0;             // of a part, in its recording
  std::shared_ptr<const std::string> ogg;  // null: made of samples
  AudioSamples samples;                    // null: not decoded yet, or streamed; empty: broken
  bool isPart = false, isDecoding = false;

  double Length() const { return static_cast<double>(frames) / frequency; }  // seconds
  bool IsStreamed() const { return ogg && !isPart && Length() > LongestWhole; }
  std::int64_t FrameAfter(std::int64_t played) const;  // the frame that sounds when so many have been played
};
void ReadAsset(AssetSource&& from, Ref<AudioClip>& to);

// Has a short clip decoded beside the frames, so that it starts at once later. Nothing without a sound device.
void PreloadAudio(const Ref<AudioClip>& clip);

}  // namespace velden
