// For tests that listen: tones to play, and what the loopback device makes of them.
#pragma once
#include <string>
#include <vector>

#include "engine/audio/audio_clip.h"

namespace velden {

std::vector<float> Tone(float hertz, double seconds, int channels = 1);  // a sine at half of full scale, 48 kHz
Ref<AudioClip> ToneClip(float hertz, double seconds, int channels = 1);
std::string EncodeOgg(const std::vector<float>& samples, int channels = 1, const char* loopStart = nullptr);

struct Heard {
  std::vector<float> samples;  // left and right alternate
  float Level(int channel) const;
  float Level() const { return (Level(0) + Level(1)) / 2; }  // root mean square
  float Hertz() const;                                       // of a single tone on the left
};
// Steps the world at 60 frames a second, waits for the decoders, and renders. Call AudioSystem::OpenLoopback first.
Heard Listen(double seconds);

}  // namespace velden
