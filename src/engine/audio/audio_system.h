// Where the world's sound goes: to the device, into memory, or, until one of them is opened, nowhere.
#pragma once
#include <vector>

#include "engine/values/callback.h"

namespace velden {

class AudioSource;

struct AudioSystem {
  static constexpr int LoopbackFrequency = 48000;

  static void OpenDevice();  // without one, all goes on in silence
  static bool HasDevice();
  // The device was unplugged; the argument says whether another has taken its place.
  static Event<bool>& OnConfigurationChanged();

  // For tests and benchmarks: sound moves on only as far as it is rendered.
  static void OpenLoopback();
  static std::vector<float> Render(int frames);  // left and right in turn

 private:
  friend class AudioSource;
  struct State;
  static State& Current();
  static void Enlist(AudioSource& source);
  static void Update();
  static void WatchDevice();
};

}  // namespace velden
