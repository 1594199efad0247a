#include "engine/audio/audio_device.h"

#include <fcntl.h>
#include <unistd.h>

#include <cstdlib>

#include "engine/audio/openal.h"

namespace velden {

// A machine without sound is no error, but the system's sound libraries print errors while they search.
std::unique_ptr<AudioDevice> AudioDevice::Open() {
  setenv("ALSOFT_LOGLEVEL", "0", false);
  int errors = dup(STDERR_FILENO), nowhere = open("/dev/null", O_WRONLY);
  if (errors >= 0) dup2(nowhere, STDERR_FILENO);
  ALCdevice* device = alcOpenDevice(nullptr);
  dup2(errors, STDERR_FILENO);
  close(errors);
  close(nowhere);
  return Start(device, {});
}

std::unique_ptr<AudioDevice> AudioDevice::OpenLoopback(int sampleRate) {
  setenv("ALSOFT_DRIVERS", "null", false);  // keeps it from looking for a sound server
  return Start(alcLoopbackOpenDeviceSOFT(nullptr), {ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT,
                                                    ALC_FLOAT_SOFT, ALC_FREQUENCY, sampleRate});
}

std::unique_ptr<AudioDevice> AudioDevice::Start(ALCdevice* device, std::vector<int> attributes) {
  if (!device) return nullptr;
  std::unique_ptr<AudioDevice> opened(new AudioDevice);
  opened->_device = device;
  attributes.insert(attributes.end(), {ALC_HRTF_SOFT, ALC_FALSE, ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE,
                                       ALC_MAX_AUXILIARY_SENDS, 0, ALC_STEREO_SOURCES, 64, 0});
  opened->_context = alcCreateContext(device, attributes.data());
  if (!opened->_context) return nullptr;
  alcMakeContextCurrent(opened->_context);
  alDistanceModel(AL_NONE);
  alGenFilters(1, &opened->_lowPass);
  alFilteri(opened->_lowPass, AL_FILTER_TYPE, AL_FILTER_LOWPASS);
  return opened;
}

AudioDevice::~AudioDevice() {
  if (_context) {
    for (auto& [samples, buffer] : _buffers) alDeleteBuffers(1, &buffer);
    alDeleteFilters(1, &_lowPass);
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(_context);
  }
  alcCloseDevice(_device);
}

bool AudioDevice::IsConnected() const {
  ALCint isConnected = ALC_TRUE;
  alcGetIntegerv(_device, ALC_CONNECTED, 1, &isConnected);
  return isConnected;
}

std::vector<float> AudioDevice::Render(int frames) {
  std::vector<float> samples(static_cast<std::size_t>(frames) * 2);
  alcRenderSamplesSOFT(_device, samples.data(), frames);
  return samples;
}

void AudioDevice::BeginChanges() { alDeferUpdatesSOFT(); }
void AudioDevice::EndChanges() { alProcessUpdatesSOFT(); }

unsigned AudioDevice::FindOrMakeBuffer(const AudioClip& decoded) {
  auto [entry, isNew] = _buffers.try_emplace(decoded.samples);
  if (isNew) {
    alGenBuffers(1, &entry->second);
    FillBuffer(entry->second, decoded, *decoded.samples);
  }
  return entry->second;
}

void AudioDevice::ReleaseUnusedBuffers() {
  std::erase_if(_buffers, [](auto& entry) {
    bool isUnused = entry.first.use_count() == 1;
    if (isUnused) alDeleteBuffers(1, &entry.second);
    return isUnused;
  });
}

void AudioDevice::FillBuffer(unsigned buffer, const AudioClip& format, const std::vector<float>& samples) {
  alBufferData(buffer, format.channels == 1 ? AL_FORMAT_MONO_FLOAT32 : AL_FORMAT_STEREO_FLOAT32, samples.data(),
               static_cast<ALsizei>(samples.size() * sizeof(float)), format.sampleRate);
}

// A source copies the filter that it is given, so one serves all.
void AudioDevice::SetTreble(unsigned source, float gain) {
  alFilterf(_lowPass, AL_LOWPASS_GAINHF, gain);
  alSourcei(source, AL_DIRECT_FILTER, gain < 1 ? static_cast<ALint>(_lowPass) : AL_FILTER_NULL);
}

}  // namespace velden
