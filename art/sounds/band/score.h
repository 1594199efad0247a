// A piece of music, read from its text (README.md).
#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

namespace sounds {

struct Note {
  double start, length;  // beats
  int key, velocity;
};

struct Part {
  static constexpr int Drums = 128;  // added to a program: that kit of drums
  int program;                       // General MIDI, from 0
  float level, pan;                  // decibels among the parts; -1 is left
  std::vector<Note> notes;
};

struct Harmony {
  double start;              // beats
  std::vector<int> classes;  // of pitches: C is 0
};

// A score's text; one that is "like" another begins with the other's, all but its form.
std::string ReadScore(const std::filesystem::path& path);

struct Score {
  explicit Score(const std::string& text);  // throws on a mistake, also on a bar of the wrong length

  double tempo = 120, beatsInBar = 4, beats = 0;
  double loopStart = 0;  // beats
  double ending = 0;     // the seconds of a piece that doesn't loop
  float room = 0.3f;
  std::map<std::string, Part> parts;
  std::vector<Harmony> harmonies;
};

}  // namespace sounds
