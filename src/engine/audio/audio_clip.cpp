#include "engine/audio/audio_clip.h"

#include "engine/assets/asset.h"
#include "engine/audio/audio_system.h"
#include "engine/audio/vorbis_reader.h"
#include "engine/objects/log.h"
#include "engine/platform/worker.h"

namespace velden {
namespace {

AudioSamples DecodeWhole(const String& name, const std::shared_ptr<const std::string>& ogg) {
  std::vector<float> samples;
  try {
    VorbisReader reader(ogg);
    samples = reader.Read(reader.frames);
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

std::int64_t AudioClip::InLoop(std::int64_t played) const {
  return played < frames ? played : loopStart + (played - loopStart) % (frames - loopStart);
}

void ReadAsset(const AssetSource& from, Ref<AudioClip>& to) {
  if (from.kind == "ogg") to = AudioClip::FromOgg(from.name, std::make_shared<const std::string>(from.bytes));
}

void PreloadAudio(const Ref<AudioClip>& clip) {
  if (!clip || clip->samples || clip->isDecoding || clip->IsStreamed() || !AudioSystem::HasDevice()) return;
  clip->isDecoding = true;
  Worker::Run([name = clip->name, ogg = clip->ogg] { return DecodeWhole(name, ogg); },
              [clip](AudioSamples samples) {
                clip->isDecoding = false;
                clip->samples = std::move(samples);
              });
}

}  // namespace velden
