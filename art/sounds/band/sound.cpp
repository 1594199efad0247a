#include "sound.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace sounds {
namespace {

struct Biquad {
  double b0, b1, b2, a1, a2, s1 = 0, s2 = 0;
  double operator()(double in) {
    double out = b0 * in + s1;
    s1 = b1 * in - a1 * out + s2;
    s2 = b2 * in - a2 * out;
    return out;
  }
};

// The power of each tenth of a second, weighted as the ear does (ITU-R BS.1770).
std::vector<double> Powers(const Sound& sound) {
  constexpr std::size_t Block = SampleRate / 10;
  std::vector<double> powers(sound.FrameCount() / Block + 1);
  for (const auto& channel : sound.channels) {
    Biquad head{1.53512486, -2.69169619, 1.19839281, -1.69065929, 0.73248077};
    Biquad lowCut{1, -2, 1, -1.99004745, 0.99007225};
    for (std::size_t i = 0; i < channel.size(); ++i) {
      double heard = lowCut(head(channel[i] + 1e-9));
      powers[i / Block] += heard * heard / Block;
    }
  }
  return powers;
}

float Lufs(double power) { return static_cast<float>(10 * std::log10(power + 1e-12) - 0.691); }

struct Delay {
  std::vector<float> line;
  std::size_t at = 0;
  float Out() const { return line[at]; }
  void In(float sample) {
    line[at] = sample;
    if (++at == line.size()) at = 0;
  }
};

// Damped echoes side by side, then smeared. `spread` makes one ear's differ from the other's.
std::vector<float> Echo(const std::vector<float>& dry, float seconds, std::size_t spread) {
  std::vector<float> wet(dry.size());
  for (std::size_t length : {1617, 1733, 1867, 1993, 2129, 2251, 2383, 2521}) {
    Delay delay{std::vector<float>(length + spread)};
    float feedback = Gain(-60.f * length / SampleRate / seconds), damped = 0;
    for (std::size_t i = 0; i < dry.size(); ++i) {
      wet[i] += delay.Out() / 5;
      damped += (delay.Out() - damped) * 0.55f;
      delay.In(dry[i] + damped * feedback + 1e-12f);
    }
  }
  for (std::size_t length : {605, 479, 371, 241}) {
    Delay delay{std::vector<float>(length + spread)};
    for (float& sample : wet) {
      float old = delay.Out(), in = sample + old / 2;
      delay.In(in);
      sample = old - in / 2;
    }
  }
  return wet;
}

}  // namespace

float Gain(float decibels) { return std::pow(10.f, decibels / 20); }

void Sound::Add(const Sound& other, float gain) {
  for (std::size_t c = 0; c < channels.size(); ++c)
    for (std::size_t i = 0; i < std::min(FrameCount(), other.FrameCount()); ++i)
      channels[c][i] += other.channels[c][i] * gain;
}

void Sound::AddReverb(float wet, float seconds) {
  std::vector<float> middle(FrameCount());
  float bass = 0;  // stays dry, otherwise the room would rumble
  for (std::size_t i = 0; i < FrameCount(); ++i) {
    float sample = (channels.front()[i] + channels.back()[i]) / 2;
    bass += (sample - bass) * 0.03f + 1e-12f;
    middle[i] = sample - bass;
  }
  Sound room(0, 0);
  for (std::size_t c = 0; c < channels.size(); ++c) room.channels.push_back(Echo(middle, seconds, c * 29));
  Add(room, wet);
}

void Sound::LoopAt(std::size_t frames) {
  for (auto& channel : channels) {
    for (std::size_t i = frames; i < channel.size(); ++i) channel[i % frames] += channel[i];
    channel.resize(frames);
  }
}

void Sound::RepeatBeginning(std::size_t frames) {
  for (auto& channel : channels) {
    channel.reserve(channel.size() + frames);
    channel.insert(channel.end(), channel.begin(), channel.begin() + static_cast<std::ptrdiff_t>(frames));
  }
  loopStart = frames;
}

void Sound::EndAt(std::size_t frames, double fadeSeconds) {
  std::size_t fade = std::min(FramesIn(fadeSeconds), frames);
  for (auto& channel : channels) {
    channel.resize(frames);
    for (std::size_t i = 0; i < fade; ++i) channel[frames - 1 - i] *= static_cast<float>(i) / fade;
  }
}

void Sound::Amplify(float decibels) {
  constexpr float Knee = 0.45f, Room = 0.19f;  // peaks stay below the sum, which leaves room for the encoder
  float gain = Gain(decibels);
  for (auto& channel : channels)
    for (float& sample : channel) {
      float size = std::abs(sample) * gain;
      sample = std::copysign(size < Knee ? size : Knee + Room * std::tanh((size - Knee) / Room), sample);
    }
}

float Sound::Loudness() const {
  std::vector<double> powers = Powers(*this);
  auto mean = [&] { return std::accumulate(powers.begin(), powers.end(), 0.0) / powers.size(); };
  double gate = mean() / 10;
  std::erase_if(powers, [gate](double power) { return power < gate; });
  return Lufs(mean());
}

float Sound::LoudestMoment() const { return Lufs(std::ranges::max(Powers(*this))); }

float Sound::Peak() const {
  float peak = 1e-6f;
  for (const auto& channel : channels)
    for (float sample : channel) peak = std::max(peak, std::abs(sample));
  return 20 * std::log10(peak);
}

}  // namespace sounds
