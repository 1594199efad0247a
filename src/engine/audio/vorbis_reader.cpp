#include "engine/audio/vorbis_reader.h"

#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <stdexcept>

namespace velden {

struct VorbisReader::File {
  std::shared_ptr<const std::string> bytes;
  std::size_t position = 0;
  OggVorbis_File vorbis{};
  bool isOpen = false;

  ~File() {
    if (isOpen) ov_clear(&vorbis);
  }

  static std::size_t Read(void* to, std::size_t size, std::size_t count, void* self) {
    File& file = *static_cast<File*>(self);
    std::size_t copied = file.bytes->copy(static_cast<char*>(to), size * count, file.position);
    file.position += copied;
    return copied / size;
  }
  static int Seek(void* self, ogg_int64_t offset, int whence) {
    File& file = *static_cast<File*>(self);
    auto size = static_cast<ogg_int64_t>(file.bytes->size());
    ogg_int64_t from = whence == SEEK_SET ? 0 : whence == SEEK_END ? size : static_cast<ogg_int64_t>(file.position);
    if (offset < -from || offset > size - from) return -1;
    file.position = static_cast<std::size_t>(from + offset);
    return 0;
  }
  static long Tell(void* self) { return static_cast<long>(static_cast<File*>(self)->position); }
};

VorbisReader::VorbisReader(std::shared_ptr<const std::string> bytes) : _file(std::make_unique<File>()) {
  if (bytes->size() > MaxBytes) throw std::runtime_error("the sound's file is too large");
  _file->bytes = std::move(bytes);
  OggVorbis_File* vorbis = &_file->vorbis;
  _file->isOpen =
      ov_open_callbacks(_file.get(), vorbis, nullptr, 0, {File::Read, File::Seek, nullptr, File::Tell}) == 0;
  if (!_file->isOpen) throw std::runtime_error("this is no Ogg Vorbis");
  if (ov_streams(vorbis) != 1) throw std::runtime_error("several sounds are chained in one file");

  const vorbis_info& info = *ov_info(vorbis, 0);
  if (info.channels < 1 || info.channels > 2) throw std::runtime_error("a sound has one channel or two");
  if (info.rate < 8000 || info.rate > 96000) throw std::runtime_error("the sound's sample rate is absurd");
  channels = info.channels;
  sampleRate = static_cast<int>(info.rate);
  frameCount = ov_pcm_total(vorbis, 0);
  if (frameCount <= 0 || frameCount / sampleRate > MaxSeconds) throw std::runtime_error("the sound's length is absurd");
  if (const char* start = vorbis_comment_query(ov_comment(vorbis, 0), "LOOPSTART", 0)) {
    loopStart = std::atoll(start);
    if (loopStart < 0 || loopStart > frameCount - sampleRate) loopStart = 0;
  }
}

VorbisReader::~VorbisReader() = default;

std::vector<float> VorbisReader::Read(std::int64_t maxFrames) {
  std::vector<float> samples;
  maxFrames = std::min(maxFrames, frameCount);
  samples.reserve(static_cast<std::size_t>(maxFrames * channels));
  while (maxFrames > 0) {
    float** planes = nullptr;
    long count = ov_read_float(&_file->vorbis, &planes, static_cast<int>(maxFrames), nullptr);
    if (count == 0) break;
    if (count < 0) throw std::runtime_error("the sound is broken");
    for (long frame = 0; frame < count; ++frame) {
      for (int channel = 0; channel < channels; ++channel) {
        float sample = planes[channel][frame];
        samples.push_back(std::isnan(sample) ? 0 : std::clamp(sample, -1.f, 1.f));
      }
    }
    maxFrames -= count;
  }
  return samples;
}

void VorbisReader::Seek(std::int64_t frame) {
  if (ov_pcm_seek(&_file->vorbis, frame) != 0) throw std::runtime_error("the sound is broken");
}

}  // namespace velden
