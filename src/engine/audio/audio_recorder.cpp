#include "engine/audio/audio_recorder.h"

#include <cmath>
#include <cstdlib>

#include "engine/audio/audio_device.h"
#include "engine/audio/audio_mixer.h"
#include "engine/audio/audio_system.h"
#include "engine/objects/log.h"

namespace velden {

AudioRecorder* AudioRecorder::Current() {
  static const char* path = std::getenv("VELDEN_RECORD");
  static const std::unique_ptr<AudioRecorder> recorder(path ? new AudioRecorder(path) : nullptr);
  return recorder.get();
}

bool AudioRecorder::IsHeard(const AudioMixerGroup* group) {
  static const char* only = std::getenv("VELDEN_HEAR");
  return !only || (group && group->IsWithin(only));
}

// The file's header leaves the length open, as for a stream, because the program may be killed.
AudioRecorder::AudioRecorder(const std::string& path)
    : _sound(path, std::ios::binary), _labels(path + ".txt", std::ios::binary) {
  if (!_sound || !_labels) Log::Error(Format("can't write {0}", path));
  constexpr std::uint32_t UnknownLength = 0x7ffff000, Rate = AudioSystem::LoopbackSampleRate,
                          FrameSize = 2 * sizeof(float);
  constexpr std::uint32_t Floats = 3, Stereo = 2;
  auto put = [this](std::string_view name, std::initializer_list<std::uint32_t> numbers) {
    _sound << name;
    for (std::uint32_t number : numbers) _sound.write(reinterpret_cast<const char*>(&number), sizeof number);
  };
  put("RIFF", {UnknownLength});
  put("WAVEfmt ", {16, Floats | Stereo << 16, Rate, Rate * FrameSize, FrameSize | sizeof(float) * 8 << 16});
  put("data", {UnknownLength});
}

void AudioRecorder::Record(AudioDevice& device, double seconds) {
  constexpr long LargestPiece = 1024;
  _seconds += seconds;
  for (long due = std::lround(_seconds * AudioSystem::LoopbackSampleRate); _frameCount < due;) {
    auto count = static_cast<int>(std::min(due - _frameCount, LargestPiece));
    std::vector<float> samples = device.Render(count);
    _sound.write(reinterpret_cast<const char*>(samples.data()), std::ssize(samples) * sizeof(float));
    _frameCount += count;
  }
}

void AudioRecorder::LabelSound(const String& clip, const AudioMixerGroup* output, float gain) {
  String group = output ? output->name : "-";
  double decibels = 20 * std::log10(std::max(gain, 1e-4f));
  _labels << Format("{0:0.000}\t{0:0.000}\t{1} {2} {3:0.0} dB\n", _seconds, clip, group, decibels).view() << std::flush;
}

}  // namespace velden
