#include "score.h"

#include <algorithm>
#include <cmath>

#include "text.h"

namespace sounds {
namespace {

constexpr double Instant = 0.01;  // beats

const std::map<std::string, std::vector<int>> ChordKinds{
    {"", {0, 4, 7}},         {"m", {0, 3, 7}},    {"7", {0, 4, 7, 10}}, {"m7", {0, 3, 7, 10}},
    {"maj7", {0, 4, 7, 11}}, {"sus4", {0, 5, 7}}, {"dim", {0, 3, 6}}};
const std::map<std::string, int> Drums{{"kick", 36},  {"rim", 37},  {"snare", 38}, {"low", 41},   {"hat", 42},
                                       {"mid", 45},   {"open", 46}, {"high", 48},  {"crash", 49}, {"tamb", 54},
                                       {"clash", 57}, {"wood", 76}, {"ting", 81},  {"shaker", 82}};
const std::map<std::string, int> Dynamics{{"p", 56}, {"mp", 70}, {"mf", 84}, {"f", 100}, {"ff", 114}};

struct Chord {
  double start;
  int root, bass;
  std::vector<int> intervals;

  Chord(const std::string& name, double start) : start(start) {
    Words halves = Split(name, '/');
    root = TakePitchClass(halves[0]);
    bass = halves.size() > 1 ? TakePitchClass(halves[1]) : root;
    intervals = ChordKinds.at(halves[0]);
  }

  // The keys of a figure's step. The root, the bass and the whole chord lie in the octave from `floor` up.
  std::vector<int> Keys(const std::string& step, int floor) const {
    auto above = [floor](int pitchClass) { return floor + (pitchClass - floor + 120) % 12; };
    if (step == "b") return {above(bass)};
    if (step == "c") {
      std::vector<int> keys;
      for (int interval : intervals) keys.push_back(above(root + interval));
      return keys;
    }
    int degree = std::stoi(step) - 1;
    const int scale[] = {0, 2, intervals[1], 5, intervals[2], 9, intervals.size() > 3 ? intervals[3] : 12};
    return {above(root) + degree / 7 * 12 + scale[degree % 7]};
  }
};

struct Step {
  Words sounds;  // none: a rest
  double length;
  int velocity;
};

struct Line {
  std::vector<Step> steps;
  int floor = 0, shift = 0;
};

struct Section {
  double beats = 0;
  std::vector<Chord> chords;
  std::map<std::string, Line> lines;
};

std::vector<Step> ReadSteps(const Words& words, double beatsInBar) {
  std::vector<Step> steps;
  double length = 1, inBar = 0;
  int velocity = Dynamics.at("mf");
  for (const std::string& word : words) {
    if (Dynamics.contains(word)) {
      velocity = Dynamics.at(word);
    } else if (word == "|") {
      if (std::abs(std::remainder(inBar, beatsInBar)) > Instant)
        throw std::runtime_error("a bar of " + std::to_string(inBar) + " beats");
      inBar = 0;
    } else {
      Words halves = Split(word, '/');
      if (halves.size() > 1) length = halves[1] == "t" ? 1.0 / 3 : std::stod(halves[1]);
      if (length < Instant) throw std::runtime_error(word + " has no length");
      steps.push_back({halves[0] == "-" ? Words{} : Split(halves[0], '+'), length, velocity});
      inBar += length;
    }
  }
  return steps;
}

void ReadChords(const Words& bars, double beatsInBar, Section& section) {
  section.chords.clear();
  section.beats = 0;
  for (const std::string& bar : bars) {
    Words names = Split(bar, ',');
    for (std::size_t i = 0; i < names.size(); ++i)
      section.chords.emplace_back(names[i], section.beats + beatsInBar * i / names.size());
    section.beats += beatsInBar;
  }
}

// A step of a figure is struck anew where the chord changes under it.
void PlayFigure(const Section& section, const std::string& sound, int floor, Note note, std::vector<Note>& notes) {
  for (std::size_t i = 0; i < section.chords.size(); ++i) {
    const Chord& chord = section.chords[i];
    double chordEnd = i + 1 < section.chords.size() ? section.chords[i + 1].start : section.beats;
    double from = std::max(note.start, chord.start), to = std::min(note.start + note.length, chordEnd);
    if (to - from < Instant) continue;
    for (int key : chord.Keys(sound, floor)) notes.push_back({from, to - from, key, note.velocity});
  }
}

// A line is repeated until its section is full.
std::vector<Note> Play(const Section& section, const Line& line) {
  std::vector<Note> notes;
  double at = 0;
  while (!line.steps.empty() && at < section.beats - Instant) {
    for (const Step& step : line.steps) {
      for (const std::string& sound : step.sounds) {
        if (Drums.contains(sound))
          notes.push_back({at, step.length, Drums.at(sound), step.velocity});
        else if (std::isupper(sound[0]))
          notes.push_back({at, step.length, KeyOf(sound), step.velocity});
        else
          PlayFigure(section, sound, line.floor, {at, step.length, 0, step.velocity}, notes);
      }
      at += step.length;
    }
  }
  if (at > section.beats + Instant) throw std::runtime_error("a line outlasts its section");
  return notes;
}

void Append(const Section& section, Score& score) {
  for (const auto& [name, line] : section.lines) {
    for (Note note : Play(section, line)) {
      note.start += score.beats;
      note.key += line.shift;
      score.parts.at(name).notes.push_back(note);
    }
  }
  score.beats += section.beats;
}

}  // namespace

Score::Score(const std::string& text) {
  double beatsInBar = 4;
  std::map<std::string, Section> sections;
  Section* section = nullptr;
  ReadLines(text, [&](const Words& words) {
    const std::string& first = words[0];
    auto number = [&](std::size_t index) { return std::stof(words.at(index)); };
    auto colon = std::ranges::find(words, ":");
    Words rest(colon == words.end() ? colon : colon + 1, words.end());
    if (first == "tempo") {
      tempo = number(1);
    } else if (first == "bar") {
      beatsInBar = number(1);
    } else if (first == "room") {
      room = number(1);
    } else if (first == "ends") {
      ending = number(1);
    } else if (first == "part" || first == "kit") {
      parts[words.at(1)] = {std::stoi(words.at(2)) + (first == "kit" ? Part::Drums : 0), number(3), number(4), {}};
    } else if (first == "section") {
      section = &sections[words.at(1)];
      if (words.at(2) == "like") *section = sections.at(words.at(3));
      if (!rest.empty()) ReadChords(rest, beatsInBar, *section);
    } else if (first == "form") {
      for (const std::string& name : rest) Append(sections.at(name), *this);
    } else if (!section || !parts.contains(first)) {
      throw std::runtime_error("no such part");
    } else if (words.at(1) == "doubles") {
      section->lines[first] = section->lines.at(words.at(2));
      section->lines[first].shift += std::stoi(words.at(3));
    } else {
      section->lines[first] = {ReadSteps(rest, beatsInBar), words[1] == "from" ? KeyOf(words.at(2)) : 0};
    }
  });
  if (beats == 0) throw std::runtime_error("the score has no form");
}

}  // namespace sounds
