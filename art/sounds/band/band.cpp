#include "band.h"

#include <algorithm>
#include <cmath>
#include <random>
#include <stdexcept>
#include <utility>

namespace sounds {
namespace {

constexpr auto SoundFont = "/usr/share/sounds/sf3/MuseScore_General_Lite.sf3";
constexpr double TailSeconds = 3;

constexpr int Swell = -1;  // no key: how loud the part is from now on

struct Stroke {
  std::size_t frame;
  int velocity, key;  // a velocity of 0 lets go
  auto operator<=>(const Stroke&) const = default;
};

bool IsBowedOrBlown(int program) { return program >= 40 && program < 80 && (program < 45 || program > 47); }

// A held note grows and sinks back a little.
void AddSwell(double start, double length, std::vector<Stroke>& strokes) {
  constexpr int Steps = 9;
  for (int i = 0; i < Steps; ++i)
    strokes.push_back({FramesIn(start + length * i / Steps), static_cast<int>(88 + 39 * std::sin(i * 0.3)), Swell});
}

// As a player would: notes on the beat a little stronger, none quite on time, and no two alike.
void Enliven(Part& part, double secondsPerBeat) {
  std::minstd_rand chance(part.program + 1);
  double chordStart = -1, shift = 0;
  for (Note& note : part.notes) {
    bool isOnBeat = std::abs(std::remainder(note.start, 1)) < 0.01;
    note.velocity += (isOnBeat ? 3 : -5) + static_cast<int>(chance() % 7) - 3;
    if (std::exchange(chordStart, note.start) != note.start)
      shift = (static_cast<int>(chance() % 13) - 6) / 1000. / secondsPerBeat;
    double late = std::max(shift, -note.start);
    note.start += late;
    note.length -= late;
  }
}

// Leaves a breath before the next note.
std::vector<Stroke> Strokes(const Part& part, double secondsPerBeat) {
  std::vector<Stroke> strokes;
  for (const Note& note : part.notes) {
    double start = note.start * secondsPerBeat, length = note.length * secondsPerBeat;
    strokes.push_back({FramesIn(start), note.velocity, note.key});
    strokes.push_back({FramesIn(start + length - std::min(length / 8, 0.03)), 0, note.key});
    if (IsBowedOrBlown(part.program) && length > 0.6) AddSwell(start, length, strokes);
  }
  std::ranges::sort(strokes);
  return strokes;
}

// The loop's first bars are repeated at the end, and the loop continues after them: by then, all earlier sound has died
// away.
void RepeatLoopStart(Score& score) {
  constexpr double Seconds = 3.5, Instant = 0.05;
  double repeated = std::ceil(Seconds * score.tempo / 60 / score.beatsInBar) * score.beatsInBar;
  for (auto& [name, part] : score.parts)
    for (std::size_t i = 0, count = part.notes.size(); i < count; ++i) {
      Note note = part.notes[i];
      if (note.start < score.loopStart - Instant || note.start > score.loopStart + repeated - Instant) continue;
      note.start += score.beats - score.loopStart;
      part.notes.push_back(note);
    }
  score.beats += repeated;
  score.loopStart += repeated;
}

}  // namespace

Band::Band() : _settings(new_fluid_settings()) {
  fluid_settings_setnum(_settings, "synth.sample-rate", SampleRate);
  fluid_settings_setint(_settings, "synth.reverb.active", 0);
  fluid_settings_setint(_settings, "synth.chorus.active", 0);
  fluid_settings_setint(_settings, "synth.lock-memory", 0);
  _synth = new_fluid_synth(_settings);
  _font = fluid_synth_sfload(_synth, SoundFont, 1);
  if (_font == FLUID_FAILED) throw std::runtime_error(std::string("can't read ") + SoundFont);
}

Band::~Band() {
  delete_fluid_synth(_synth);
  delete_fluid_settings(_settings);
}

Sound Band::PlayPart(const Part& part, double secondsPerBeat, std::size_t frames) {
  constexpr int PanControl = 10, ExpressionControl = 11;
  int bank = part.program >= Part::Drums ? 128 : 0;
  fluid_synth_all_sounds_off(_synth, 0);
  if (fluid_synth_program_select(_synth, 0, _font, bank, part.program % Part::Drums) == FLUID_FAILED)
    throw std::runtime_error("there is no instrument " + std::to_string(part.program));
  fluid_synth_cc(_synth, 0, PanControl, static_cast<int>(64 + part.pan * 63));
  fluid_synth_cc(_synth, 0, ExpressionControl, 127);

  Sound sound(2, frames);
  std::size_t done = 0;
  auto playUntil = [&](std::size_t frame) {
    int from = static_cast<int>(done), count = static_cast<int>(frame - done);
    fluid_synth_write_float(_synth, count, sound.channels[0].data(), from, 1, sound.channels[1].data(), from, 1);
    done = frame;
  };
  for (const Stroke& stroke : Strokes(part, secondsPerBeat)) {
    playUntil(stroke.frame);
    if (stroke.key == Swell)
      fluid_synth_cc(_synth, 0, ExpressionControl, stroke.velocity);
    else
      fluid_synth_noteon(_synth, 0, stroke.key, stroke.velocity);
  }
  playUntil(frames);
  return sound;
}

// Each part is measured by itself, so that a score's levels hold whatever the instrument.
Sound Band::Play(Score score) {
  constexpr double Block =
      64. / SampleRate;  // of the synthesizer: if a beat is a whole number of blocks, it sounds the same every time
  double secondsPerBeat = std::round(60 / score.tempo / Block) * Block;
  for (auto& [name, part] : score.parts) Enliven(part, secondsPerBeat);
  if (score.loopStart > 0) RepeatLoopStart(score);
  double seconds = score.beats * secondsPerBeat;
  Sound mix(2, FramesIn(seconds + TailSeconds));
  for (const auto& [name, part] : score.parts) {
    if (part.notes.empty()) continue;
    Sound alone = PlayPart(part, secondsPerBeat, mix.FrameCount());
    float loudness = alone.Loudness();
    if (loudness < -80) throw std::runtime_error(name + " is not heard");
    mix.Add(alone, Gain(Loudness + part.level - loudness));
  }
  mix.AddReverb(score.room, 1.9f);
  if (score.ending > 0) {
    mix.EndAt(FramesIn(score.ending), 0.6);
  } else if (score.loopStart > 0) {
    mix.EndAt(FramesIn(seconds), 0);
    mix.loopStart = FramesIn(score.loopStart * secondsPerBeat);
  } else {
    mix.LoopAt(FramesIn(seconds));
    mix.RepeatBeginning(FramesIn(0.1));
  }
  mix.Amplify(Loudness - mix.Loudness());
  return mix;
}

}  // namespace sounds
