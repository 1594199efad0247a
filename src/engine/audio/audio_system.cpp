#include "engine/audio/audio_system.h"

#include "engine/audio/audio_device.h"
#include "engine/audio/audio_recorder.h"
#include "engine/audio/audio_source.h"
#include "engine/audio/audio_voice.h"
#include "engine/objects/world.h"

namespace velden {

struct AudioSystem::State {
  State() {
    World::Current().atEnd.push_back(Update);
    if (AudioRecorder::Current()) device = AudioDevice::OpenLoopback(LoopbackSampleRate);
  }
  std::unique_ptr<AudioDevice> device;
  bool isWanted = false, isUnplugged = false;
  std::vector<Ptr<AudioSource>> sources;  // all that have not ended
  Event<bool> onDeviceChanged;
  double nextBufferRelease = 0, nextOpeningTry = 0;
};

AudioSystem::State& AudioSystem::Current() {
  static constinit Global<State> state;
  return *state;
}

void AudioSystem::OpenDevice() {
  Current().isWanted = true;
  TryToOpenDevice();
  if (!HasDevice()) Log::Debug("there is no sound device");
}

void AudioSystem::TryToOpenDevice() {
  State& state = Current();
  if (!state.device && !state.isUnplugged) state.device = AudioDevice::Open();
}

void AudioSystem::OpenLoopback() {
  if (!HasDevice()) Current().device = AudioDevice::OpenLoopback(LoopbackSampleRate);
  if (!HasDevice()) throw std::runtime_error("there is no loopback device for sound");
}

void AudioSystem::SetUnplugged(bool isUnplugged) { Current().isUnplugged = isUnplugged; }
bool AudioSystem::HasDevice() { return Current().device != nullptr; }
Event<bool>& AudioSystem::OnDeviceChanged() { return Current().onDeviceChanged; }
std::vector<float> AudioSystem::Render(int frames) { return Current().device->Render(frames); }
void AudioSystem::Enlist(AudioSource& source) { Current().sources.push_back(&source); }

void AudioSystem::Update() {
  State& state = Current();
  if (state.isWanted || state.device) WatchDevice();
  float seconds = World::Current().unscaledDeltaTime;
  if (state.device) AudioDevice::BeginChanges();
  std::erase_if(state.sources, [&](const Ptr<AudioSource>& source) {
    if (!source) return true;
    source->Advance(state.device.get(), seconds);
    source->_isListed = !source->HasEnded();
    return source->HasEnded();
  });
  if (state.device) AudioDevice::EndChanges();
  if (AudioRecorder* recorder = AudioRecorder::Current(); recorder && state.device)
    recorder->Record(*state.device, seconds);
}

// Sources go on where they were: on the new device, or silently until there is one.
void AudioSystem::WatchDevice() {
  State& state = Current();
  double now = World::Current().unscaledTime;
  if (state.device && now >= state.nextBufferRelease) {
    state.nextBufferRelease = now + 5;
    state.device->ReleaseUnusedBuffers();
  }
  if (state.device ? state.device->IsConnected() && !state.isUnplugged : now < state.nextOpeningTry) return;
  state.nextOpeningTry = now + 1;
  bool wasThere = HasDevice();
  for (auto& source : state.sources)
    if (source && wasThere) source->SetTime(source->Time());  // drops its voice
  state.device.reset();
  TryToOpenDevice();
  if (wasThere || HasDevice()) state.onDeviceChanged.Invoke(HasDevice());
}

}  // namespace velden
