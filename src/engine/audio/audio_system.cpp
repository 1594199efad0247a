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
    if (AudioRecorder::Current()) device = AudioDevice::OpenLoopback(LoopbackFrequency);
  }
  std::unique_ptr<AudioDevice> device;
  std::vector<Ptr<AudioSource>> sources;  // all that have not ended
  Event<bool> onConfigurationChanged;
  double nextWatch = 0;
};

AudioSystem::State& AudioSystem::Current() {
  static constinit Global<State> state;
  return *state;
}

void AudioSystem::OpenDevice() {
  if (!HasDevice()) Current().device = AudioDevice::Open();
  if (!HasDevice()) Log::Debug("there is no sound device");
}

void AudioSystem::OpenLoopback() {
  if (!HasDevice()) Current().device = AudioDevice::OpenLoopback(LoopbackFrequency);
  if (!HasDevice()) throw std::runtime_error("there is no loopback device for sound");
}

bool AudioSystem::HasDevice() { return Current().device != nullptr; }
Event<bool>& AudioSystem::OnConfigurationChanged() { return Current().onConfigurationChanged; }
std::vector<float> AudioSystem::Render(int frames) { return Current().device->Render(frames); }
void AudioSystem::Enlist(AudioSource& source) { Current().sources.push_back(&source); }

void AudioSystem::Update() {
  State& state = Current();
  if (state.device) WatchDevice();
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

// Sources go on from where they were: on the device that is there now, or in silence.
void AudioSystem::WatchDevice() {
  State& state = Current();
  if (double now = World::Current().unscaledTime; now >= state.nextWatch) {
    state.nextWatch = now + 5;
    state.device->ReleaseUnusedBuffers();
  }
  if (state.device->IsConnected()) return;
  for (auto& source : state.sources)
    if (source) source->SetTime(source->Time());  // lets go of its voice
  state.device.reset();
  OpenDevice();
  state.onConfigurationChanged.Invoke(HasDevice());
}

}  // namespace velden
