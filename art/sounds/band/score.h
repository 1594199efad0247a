// A piece of music, read from its text (README.md).
#pragma once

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

struct Score {
  explicit Score(const std::string& text);  // throws on a mistake, also on a bar of the wrong length

  double tempo = 120, beats = 0;
  double ending = 0;  // the seconds of a piece that doesn't loop
  float room = 0.3f;
  std::map<std::string, Part> parts;
};

}  // namespace sounds
