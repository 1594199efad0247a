#include "score.h"

#include <algorithm>
#include <cmath>
#include <numeric>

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
  std::vector<Step> steps, ending;  // the ending replaces the last beats
  int floor = 0, shift = 0;
};

struct Section {
  double beats = 0;
  int transposed = 0;  // half steps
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

// If the chord changes during a step of a figure, the step is struck again.
void PlayFigure(const Section& section, const std::string& sound, int floor, Note note, std::vector<Note>& notes) {
  for (std::size_t i = 0; i < section.chords.size(); ++i) {
    const Chord& chord = section.chords[i];
    double chordEnd = i + 1 < section.chords.size() ? section.chords[i + 1].start : section.beats;
    double from = std::max(note.start, chord.start), to = std::min(note.start + note.length, chordEnd);
    if (to - from < Instant) continue;
    for (int key : chord.Keys(sound, floor)) notes.push_back({from, to - from, key, note.velocity});
  }
}

void PlayStep(const Section& section, const Step& step, int floor, double at, std::vector<Note>& notes) {
  for (const std::string& sound : step.sounds) {
    if (Drums.contains(sound))
      notes.push_back({at, step.length, Drums.at(sound), step.velocity});
    else if (std::isupper(sound[0]))
      notes.push_back({at, step.length, KeyOf(sound) + section.transposed, step.velocity});
    else
      PlayFigure(section, sound, floor, {at, step.length, 0, step.velocity}, notes);
  }
}

double LengthOf(const std::vector<Step>& steps) {
  return std::accumulate(steps.begin(), steps.end(), 0.,
                         [](double sum, const Step& step) { return sum + step.length; });
}

// A line is repeated until its section is full, or its ending begins.
std::vector<Note> Play(const Section& section, const Line& line) {
  std::vector<Note> notes;
  if (line.steps.empty()) return notes;
  double end = section.beats - LengthOf(line.ending), at = 0;
  while (at < end - Instant) {
    for (const Step& step : line.steps) {
      if (at < end - Instant || line.ending.empty()) PlayStep(section, step, line.floor, at, notes);
      at += step.length;
    }
  }
  if (line.ending.empty() && at > end + Instant) throw std::runtime_error("a line outlasts its section");
  for (Note& note : notes) note.length = std::min(note.length, end - note.start);
  for (const Step& step : line.ending) {
    PlayStep(section, step, line.floor, end, notes);
    end += step.length;
  }
  return notes;
}

// Figures are transposed by their chords, and so stay in their octave.
void Append(Section section, int transposed, Score& score) {
  section.transposed = transposed;
  for (Chord& chord : section.chords) {
    chord.root += transposed;
    chord.bass += transposed;
    Harmony& harmony = score.harmonies.emplace_back(score.beats + chord.start);
    for (int interval : chord.intervals) harmony.classes.push_back((chord.root + interval + 120) % 12);
  }
  for (const auto& [name, line] : section.lines) {
    for (Note note : Play(section, line)) {
      note.start += score.beats;
      note.key += line.shift;
      score.parts.at(name).notes.push_back(note);
    }
  }
  score.beats += section.beats;
}

// A new line keeps its part's ending.
void ReadLine(const Words& words, const Words& steps, double beatsInBar, Section& section) {
  Line& line = section.lines[words[0]];
  if (words.at(1) == "doubles") {
    line = section.lines.at(words.at(2));
    line.shift += std::stoi(words.at(3));
  } else if (words[1] == "ends") {
    line.ending = ReadSteps(steps, beatsInBar);
  } else {
    line = {ReadSteps(steps, beatsInBar), line.ending, words[1] == "from" ? KeyOf(words.at(2)) : 0};
  }
}

}  // namespace

std::string ReadScore(const std::filesystem::path& path) {
  std::string text = ReadFile(path), base;
  ReadLines(text, [&](const Words& words) {
    if (words[0] == "like") base = ReadScore(path.parent_path() / (words.at(1) + ".txt"));
  });
  std::string taken;
  for (const std::string& line : Split(base, '\n'))
    if (!line.starts_with("form ") && !line.starts_with("loop ")) taken += line + '\n';
  return taken + text;
}

Score::Score(const std::string& text) {
  int transposed = 0;
  std::map<std::string, Section> sections;
  std::vector<Section*> open;  // those that the lines belong to
  bool isEvery = false;
  std::string loop;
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
    } else if (first == "transpose") {
      transposed = std::stoi(words.at(1));
    } else if (first == "section") {
      Section& section = sections[words.at(1)];
      if (words.at(2) == "like") section = sections.at(words.at(3));
      if (!rest.empty()) ReadChords(rest, beatsInBar, section);
      open = {&section};
      isEvery = false;
    } else if (first == "every") {
      open.clear();
      isEvery = true;
      for (auto& [name, section] : sections) open.push_back(&section);
    } else if (first == "loop") {
      loop = words.at(1);
    } else if (first == "form") {
      for (const std::string& name : rest) {
        if (name == loop) {
          loopStart = beats;
          loop.clear();
        }
        Append(sections.at(name), transposed, *this);
      }
    } else if (first != "like") {
      if (open.empty() || !parts.contains(first)) throw std::runtime_error("no such part");
      for (Section* section : open)
        if (!isEvery || !section->lines[first].steps.empty()) ReadLine(words, rest, beatsInBar, *section);
    }
  });
  if (!loop.empty()) throw std::runtime_error("the loop begins with no section of the form");
  if (beats == 0) throw std::runtime_error("the score has no form");
}

}  // namespace sounds
