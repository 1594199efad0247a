// Where the world's sound goes: to the device or into memory. Until one of them is opened, nowhere.
#pragma once
#include <vector>

#include "engine/values/callback.h"

namespace velden {

class AudioSource;

struct AudioSystem {
  static constexpr int LoopbackSampleRate = 48000;

  static void OpenDevice();  // if there is none, everything plays silently until one appears
  static bool HasDevice();
  // Called when the device was unplugged or one has appeared. The argument says whether there is one now.
  static Event<bool>& OnDeviceChanged();

  // For tests and benchmarks: sound moves on only as far as it is rendered.
  static void OpenLoopback();
  static std::vector<float> Render(int frames);  // left and right alternate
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
