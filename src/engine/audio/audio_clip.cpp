#include "engine/audio/audio_clip.h"

#include "engine/assets/asset.h"
#include "engine/audio/audio_system.h"
#include "engine/audio/vorbis_reader.h"
#include "engine/objects/log.h"
#include "engine/platform/worker.h"

namespace velden {
namespace {

AudioSamples DecodeWhole(const String& name, const std::shared_ptr<const std::string>& ogg, std::int64_t firstFrame,
                         std::int64_t frames) {
  std::vector<float> samples;
  try {
    VorbisReader reader(ogg);
    if (firstFrame > 0) reader.Seek(firstFrame);
    samples = reader.Read(frames);
  } catch (const std::exception& error) {
    Log::Error(Format("{0}: {1}", name, error.what()));
  }
  return std::make_shared<const std::vector<float>>(std::move(samples));
}

}  // namespace

Ref<AudioClip> AudioClip::Create(String name, int channels, int frequency, std::vector<float> samples) {
  if (channels < 1 || channels > 2 || frequency < 1) throw std::invalid_argument("there is no such sound format");
  auto clip = New<AudioClip>();
  *clip = {.name = std::move(name), .channels = channels, .frequency = frequency};
  clip->frames = static_cast<std::int64_t>(samples.size()) / channels;
  clip->samples = std::make_shared<const std::vector<float>>(std::move(samples));
  return clip;
}

Ref<AudioClip> AudioClip::FromOgg(String name, std::shared_ptr<const std::string> bytes) {
  VorbisReader reader(bytes);
  auto clip = New<AudioClip>();
  *clip = {.name = std::move(name), .channels = reader.channels, .frequency = reader.frequency};
  clip->frames = reader.frames;
  clip->ogg = std::move(bytes);
  if (clip->IsStreamed()) clip->loopStart = reader.loopStart;
  return clip;
}

Ref<AudioClip> AudioClip::PartOf(const AudioClip& recording, int startMilliseconds, int endMilliseconds) {
  auto frameAt = [&](int milliseconds) { return std::int64_t{milliseconds} * recording.frequency / 1000; };
  std::int64_t first = frameAt(startMilliseconds), end = frameAt(endMilliseconds);
  if (!recording.ogg || first < 0 || first >= end || end > recording.frames) return nullptr;
  auto part = New<AudioClip>(recording);
  part->name = Format("{0}#{1}", recording.name, startMilliseconds);
  part->samples = nullptr;
  part->isPart = true;
  part->isDecoding = false;
  part->firstFrame = first;
  part->frames = end - first;
  part->loopStart = 0;
  return part;
}

std::int64_t AudioClip::InLoop(std::int64_t played) const {
  return played < frames ? played : loopStart + (played - loopStart) % (frames - loopStart);
}

void ReadAsset(const AssetSource& from, Ref<AudioClip>& to) {
  if (from.kind == "ogg") to = AudioClip::FromOgg(from.name, std::make_shared<const std::string>(from.bytes));
}

void PreloadAudio(const Ref<AudioClip>& clip) {
  if (!clip || clip->samples || clip->isDecoding || clip->IsStreamed() || !AudioSystem::HasDevice()) return;
  clip->isDecoding = true;
  auto decode = [name = clip->name, ogg = clip->ogg, first = clip->firstFrame, frames = clip->frames] {
    return DecodeWhole(name, ogg, first, frames);
  };
  Worker::Run(decode, [clip](AudioSamples samples) {
    clip->isDecoding = false;
    clip->samples = std::move(samples);
  });
}

}  // namespace velden
