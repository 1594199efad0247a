// Samples in memory, and what finishes them: a room, a loop, a level.
#pragma once

#include <cstddef>
#include <vector>

namespace sounds {

constexpr int SampleRate = 48000;
inline std::size_t FramesIn(double seconds) { return static_cast<std::size_t>(seconds * SampleRate + 0.5); }
float Gain(float decibels);

struct Sound {
  std::vector<std::vector<float>> channels;
  std::size_t loopStart = 0;  // the frame where playing continues after the end

  Sound(int channelCount, std::size_t frames) : channels(channelCount, std::vector<float>(frames)) {}
  std::size_t FrameCount() const { return channels[0].size(); }

  void Add(const Sound& other, float gain);
  void AddReverb(float wet, float seconds);  // the echo dies away in that time
  void LoopAt(std::size_t frames);           // adds what sounds past the end to the beginning
  void RepeatBeginning(std::size_t frames);  // at the end, so that the player can blend the two where it loops
  void EndAt(std::size_t frames, double fadeSeconds);
  void Amplify(float decibels);  // rounds off the peaks, so that they stay below -3 dB

  // In LUFS: of the whole without its pauses, and of the loudest tenth of a second.
  float Loudness() const;
  float LoudestMoment() const;
  float Peak() const;  // decibels
};

}  // namespace sounds
