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
  static constexpr int Drums = 128;  // added to a program: the drum kit of that number
  int program;                       // General MIDI, from 0
  float level, pan;                  // decibels relative to the other parts; -1 is left
  std::vector<Note> notes;
};

struct Harmony {
  double start;              // beats
  std::vector<int> classes;  // of the pitches: C is 0
};

// A score's text. One that is "like" another begins with the other's text, except for its form.
std::string ReadScore(const std::filesystem::path& path);

struct Score {
  explicit Score(const std::string& text);  // throws on a mistake, such as a bar of the wrong length

  double tempo = 120, beatsInBar = 4, beats = 0;
  double loopStart = 0;  // beats
  double ending = 0;     // seconds, for a piece that doesn't loop
  float room = 0.3f;
  std::map<std::string, Part> parts;
  std::vector<Harmony> harmonies;
};

}  // namespace sounds
