// Where the world's sound goes: to the device, into memory, or, until one of them is opened, nowhere.
#pragma once
#include <vector>

#include "engine/values/callback.h"

namespace velden {

class AudioSource;

struct AudioSystem {
  static constexpr int LoopbackSampleRate = 48000;

  static void OpenDevice();  // without one, all goes on in silence until there is one
  static bool HasDevice();
  // The device was unplugged, or one has come; the argument says whether there is one.
  static Event<bool>& OnDeviceChanged();

  // For tests and benchmarks: sound moves on only as far as it is rendered.
  static void OpenLoopback();
  static std::vector<float> Render(int frames);  // left and right in turn
  static void SetUnplugged(bool isUnplugged);    // for tests: no device can be reached meanwhile

 private:
  friend class AudioSource;
  struct State;
  static State& Current();
  static void Enlist(AudioSource& source);
  static void Update();
  static void TryToOpenDevice();
  static void WatchDevice();
};

}  // namespace velden
