#include "engine/audio/audio_clip.h"

#include <algorithm>

#include "engine/assets/asset.h"
#include "engine/audio/audio_system.h"
#include "engine/audio/vorbis_reader.h"
#include "engine/objects/log.h"
#include "engine/platform/worker.h"

namespace velden {
namespace {

// Without this, a part would begin and end with a click, because it is cut out of its recording's sound.
void SoftenEnds(std::vector<float>& samples, const VorbisReader& format) {
  std::size_t channels = format.channels;
  std::size_t count = std::min(samples.size() / 2, format.sampleRate / 200 * channels);
  for (std::size_t i = 0; i < count; ++i) {
    float gain = static_cast<float>(i / channels * channels) / count;
    samples[i] *= gain;
    samples[samples.size() - 1 - i] *= gain;
  }
}

AudioSamples DecodeWhole(const AudioClip& clip) {
  std::vector<float> samples;
  try {
    VorbisReader reader(clip.ogg);
    if (clip.firstFrame > 0) reader.Seek(clip.firstFrame);
    samples = reader.Read(clip.frameCount);
    if (clip.isPart) SoftenEnds(samples, reader);
  } catch (const std::exception& error) {
    Log::Error(Format("{0}: {1}", clip.name, error.what()));
  }
  return std::make_shared<const std::vector<float>>(std::move(samples));
}

}  // namespace

Ref<AudioClip> AudioClip::Create(String name, int channels, int sampleRate, std::vector<float> samples) {
  if (channels < 1 || channels > 2 || sampleRate < 1) throw std::invalid_argument("there is no such sound format");
  auto clip = New<AudioClip>();
  *clip = {.name = std::move(name), .channels = channels, .sampleRate = sampleRate};
  clip->frameCount = static_cast<std::int64_t>(samples.size()) / channels;
  clip->samples = std::make_shared<const std::vector<float>>(std::move(samples));
  return clip;
}

Ref<AudioClip> AudioClip::FromOgg(String name, std::shared_ptr<const std::string> bytes) {
  VorbisReader reader(bytes);
  auto clip = New<AudioClip>();
  *clip = {.name = std::move(name), .channels = reader.channels, .sampleRate = reader.sampleRate};
  clip->frameCount = reader.frameCount;
  clip->ogg = std::move(bytes);
  if (clip->IsStreamed()) clip->loopStart = reader.loopStart;
  return clip;
}

Ref<AudioClip> AudioClip::PartOf(const AudioClip& recording, int startMilliseconds, int endMilliseconds) {
  auto frameAt = [&](int milliseconds) { return std::int64_t{milliseconds} * recording.sampleRate / 1000; };
  std::int64_t first = frameAt(startMilliseconds), end = frameAt(endMilliseconds);
  if (!recording.ogg || first < 0 || first >= end || end > recording.frameCount) return nullptr;
  auto part = New<AudioClip>(recording);
  part->name = Format("{0}#{1}", recording.name, startMilliseconds);
  part->samples = nullptr;
  part->isPart = true;
  part->isDecoding = false;
  part->firstFrame = first;
  part->frameCount = end - first;
  part->loopStart = 0;
  return part;
}

std::int64_t AudioClip::FrameAfter(std::int64_t played) const {
  return played < frameCount ? played : loopStart + (played - loopStart) % (frameCount - loopStart);
}

void ReadAsset(AssetSource&& from, Ref<AudioClip>& to) {
  if (from.kind == "ogg")
    to = AudioClip::FromOgg(from.name, std::make_shared<const std::string>(std::move(from.bytes)));
}

void PreloadAudio(const Ref<AudioClip>& clip) {
  if (!clip || clip->samples || clip->isDecoding || clip->IsStreamed() || !AudioSystem::HasDevice()) return;
  clip->isDecoding = true;
  Worker::Run([wanted = *clip] { return DecodeWhole(wanted); },
              [clip](AudioSamples samples) {
                if (std::exchange(clip->isDecoding, false)) clip->samples = std::move(samples);
              });
}

}  // namespace velden
