#include "effect.h"

#include <array>
#include <cmath>
#include <map>
#include <numbers>
#include <random>

#include "text.h"

namespace sounds {
namespace {

constexpr double TwoPi = 2 * std::numbers::pi;

// The words NAME=VALUE of a line, over their defaults.
class Settings {
 public:
  Settings(const Words& words, std::size_t first, std::map<std::string, std::string> defaults)
      : _values(std::move(defaults)) {
    for (std::size_t i = first; i < words.size(); ++i) {
      Words pair = Split(words[i], '=');
      if (!_values.contains(pair.at(0))) throw std::runtime_error("there is no setting " + pair[0]);
      _values[pair[0]] = pair.at(1);
    }
  }
  double operator[](const std::string& name) const { return std::stod(_values.at(name)); }
  const std::string& Text(const std::string& name) const { return _values.at(name); }

 private:
  std::map<std::string, std::string> _values;
};

const std::map<std::string, std::string> ClipDefaults{
    {"length", "1"}, {"level", "-20"}, {"room", "0"}, {"loop", "0"}, {"channels", "1"}};
const std::map<std::string, std::string> LayerDefaults{
    {"pitch", "C5"},   {"at", "0"},     {"every", "0"}, {"length", "0.3"}, {"attack", "0.003"}, {"release", "0.02"},
    {"decay", "1000"}, {"gain", "1"},   {"fade", "1"},  {"glide", "1"},    {"fm", "1"},         {"depth", "0"},
    {"q", "1"},        {"wobble", "0"}, {"rate", "6"},  {"rough", "0"},    {"vowel", "a"},      {"throat", "1"}};

double Hertz(const std::string& pitch) {
  return std::isupper(pitch[0]) ? 440 * std::exp2((KeyOf(pitch) - 69) / 12.0) : std::stod(pitch);
}

struct Noise {
  std::minstd_rand chance;
  double operator()() { return chance() * 2.0 / std::minstd_rand::max() - 1; }
};

// A band-pass that stays stable while it is swept. Noise is about equally loud in every band.
struct BandPass {
  double s1 = 0, s2 = 0;
  double operator()(double in, double hertz, double q) {
    double g = std::tan(TwoPi / 2 * std::min(hertz / SampleRate, 0.45));
    double band = (s1 + g * (in - s2)) / (1 + g * (g + 1 / q)), low = s2 + g * band;
    s1 = 2 * band - s1;
    s2 = 2 * low - s2;
    return band / std::sqrt(g * q);
  }
};

// What a mouth does to a buzz: three resonances, which lie higher in a smaller throat.
const std::map<char, std::array<double, 3>> Vowels{{'a', {800, 1250, 2700}},
                                                   {'i', {320, 2400, 3200}},
                                                   {'u', {370, 1300, 2500}},
                                                   {'e', {520, 1950, 2700}},
                                                   {'o', {500, 850, 2600}}};
struct Mouth {
  BandPass resonances[3];
  double operator()(double buzz, char vowel, double throat) {
    constexpr double Gains[] = {1, 0.7, 0.35};
    double sum = 0;
    for (int i = 0; i < 3; ++i) {
      double hertz = Vowels.at(vowel)[i] / throat;
      sum += resonances[i](buzz, hertz, 7) * Gains[i] * std::sqrt(hertz / SampleRate);
    }
    return sum;
  }
};

struct Stroke {
  bool isNoise;
  double start, hertz, gain;
  char vowel = 0;
};

void Strike(const Settings& layer, const Stroke& stroke, Noise& noise, std::vector<float>& samples) {
  const double length = layer["length"], attack = layer["attack"], release = layer["release"], decay = layer["decay"];
  const double glide = layer["glide"], wobble = layer["wobble"], wobbleHertz = layer["rate"], rough = layer["rough"];
  const double fm = layer["fm"], depth = layer["depth"], q = layer["q"], throat = layer["throat"];
  BandPass filter, second;
  Mouth mouth;
  double phase = 0, grain = 1, grainGoal = 1;
  std::size_t first = FramesIn(stroke.start);
  for (std::size_t i = 0; i < FramesIn(length) && first + i < samples.size(); ++i) {
    double time = static_cast<double>(i) / SampleRate, dying = std::exp(-time / decay);
    double envelope = std::min({time / attack, (length - time) / release, 1.0}) * dying;
    double hertz = stroke.hertz * std::pow(glide, time / length) * (1 + wobble * std::sin(TwoPi * wobbleHertz * time));
    if (rough > 0 && i % FramesIn(1 / rough) == 0) grainGoal = 2 * std::pow(noise(), 2);
    grain += (grainGoal - grain) * std::min(rough * 12 / SampleRate, 1.0);
    phase += TwoPi * hertz / SampleRate;
    double sample = stroke.isNoise
                        ? second(filter(noise(), hertz, q), hertz, 1) * std::sqrt(TwoPi / 2 * hertz / SampleRate)
                        : std::sin(phase + depth * dying * std::sin(phase * fm));
    if (stroke.vowel) {  // a buzz whose overtones fall by 6 dB an octave, below 8 kHz
      sample = 0;
      for (int k = 1; k * hertz < 8000; ++k) sample += std::sin(phase * k) / k;
      sample = mouth(sample, stroke.vowel, throat);
    }
    samples[first + i] += static_cast<float>(sample * envelope * grain * stroke.gain);
  }
}

// A layer strikes each of its pitches in turn; "-" is a pause.
void AddLayer(const Words& words, Noise& noise, Sound& sound) {
  if (words[0] != "tone" && words[0] != "noise" && words[0] != "voice")
    throw std::runtime_error("a layer is a tone, noise or a voice");
  Settings layer(words, 1, LayerDefaults);
  Stroke stroke{.isNoise = words[0] == "noise", .start = layer["at"], .gain = layer["gain"]};
  const std::string& vowels = layer.Text("vowel");
  std::size_t spoken = 0;
  for (const std::string& pitch : Split(layer.Text("pitch"), ',')) {
    if (words[0] == "voice") stroke.vowel = vowels[spoken++ % vowels.size()];
    if (pitch != "-") {
      stroke.hertz = Hertz(pitch);
      for (auto& channel : sound.channels) Strike(layer, stroke, noise, channel);
    }
    stroke.start += layer["every"];
    stroke.gain *= layer["fade"];
  }
}

}  // namespace

Sound Synthesize(const std::string& text) {
  std::size_t firstLine = text.find('\n');
  Settings clip(Split(text.substr(0, firstLine), ' '), 2, ClipDefaults);
  double length = clip["length"];
  Sound sound(static_cast<int>(clip["channels"]), FramesIn(length * 2));
  Noise noise;
  ReadLines(text.substr(firstLine), [&](const Words& words) { AddLayer(words, noise, sound); });
  if (clip["room"] > 0) sound.AddReverb(static_cast<float>(clip["room"]), 0.9f);
  if (clip["loop"] > 0)
    sound.LoopAt(FramesIn(length));
  else
    sound.EndAt(FramesIn(length), length / 5);
  sound.Amplify(std::min(static_cast<float>(clip["level"]) - sound.LoudestMoment(), -2 - sound.Peak()));
  return sound;
}

}  // namespace sounds
