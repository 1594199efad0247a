#include "tools/editor/speech_light.h"

#include <algorithm>
#include <array>
#include <map>
#include <set>

#include "talk/script/script_figures.h"
#include "talk/script/talk_script_utility.h"
#include "tools/editor/script_ways.h"
#include "tools/editor/tag_palette.h"
#include "tools/editor/tag_panel.h"

namespace velden {
namespace {

// How each place may be lit when a speech begins, on all ways that lead there.
using Lights = std::array<std::set<std::optional<int>>, std::size(PlaceNames)>;
using LightsOfSpeeches = std::map<std::uint32_t, Lights>;  // by row, for those in which somebody's lips move

std::optional<int> SpeakersPlaceOf(const ScriptRow& row) {
  return row.Keyword() == "talkHeader" ? SpeakersPlaceIn(row.Item()) : std::nullopt;
}

void Add(const ScriptWay& way, Lights& lights) {
  for (std::size_t place = 0; place < lights.size(); ++place) lights[place].insert(way.lights[place]);
}

LightsOfSpeeches FindLights(std::span<const ScriptRow> rows) {
  LightsOfSpeeches lights;
  PlayAllWays(rows, [&](int row, const ScriptWay& way) {
    if (SpeakersPlaceOf(rows[row])) Add(way, lights[rows[row].id]);
  });
  return lights;
}

int LightFor(int place, int speaker) {
  constexpr int Front = 2, Back = 0;
  return place == speaker ? Front : Back;
}

std::vector<int> PlacesInWrongLight(int speaker, const Lights& lights) {
  const std::set<std::optional<int>> nobody{std::nullopt};
  bool isAlone = std::ranges::count(lights, nobody) == std::ssize(lights) - 1;
  std::vector<int> places;
  for (int place = 0; place < std::ssize(lights); ++place)
    if (std::ranges::any_of(lights[place], [&](std::optional<int> light) {
          return light && light != LightFor(place, speaker) && !(isAlone && light == ScriptWay::Unlit);
        }))
      places.push_back(place);
  return places;
}

// Adds the rows right above the speech, and gives their number.
int SetLight(EditedScript& script, int speech, std::span<const int> places) {
  int speaker = *SpeakersPlaceOf(script.rows()[speech]), at = speech;
  for (int place : places)
    script.Insert(at++, Format("<charaPriority, {0}, {1}>", place, LightFor(place, speaker)).view());
  return at - speech;
}

// Whether what belongs to a speech, above or below its header, ends at this row.
bool EndsSpeech(const ScriptRow& row) {
  constexpr std::string_view Ends[] = {"touch", "talkHeader", "label", "/label", "choice", "goto", "randomGoto"};
  return !row.IsTag() || std::ranges::count(Ends, row.Keyword());
}

// The rows above this one that set the light for the speech that begins there.
std::vector<int> LightRowsAbove(const ScriptDocument& script, int speech) {
  std::vector<int> found;
  for (int i = speech - 1; i >= 0; --i) {
    const ScriptRow& row = script.rows()[i];
    if (EndsSpeech(row) || FigureMoveOf(row.Item())) break;
    if (row.Keyword() == "charaPriority") found.push_back(i);
  }
  return found;
}

// Neither those that are lit as before, nor those whose light was put in together with the speech.
std::vector<int> PlacesToLightAnew(const EditedScript& script, int speech, const LightsOfSpeeches& before,
                                   const Lights& now) {
  const ScriptRow& row = script.rows()[speech];
  std::vector<int> places = PlacesInWrongLight(*SpeakersPlaceOf(row), now);
  if (auto was = before.find(row.id); was != before.end())
    std::erase_if(places, [&](int place) { return now[place] == was->second[place]; });
  else
    for (int light : LightRowsAbove(script, speech))
      std::erase(places, TalkScriptUtility::FirstInt(ValueOf(script.rows()[light], 0).view()));
  return places;
}

std::vector<std::uint32_t> SpeechesIn(std::span<const ScriptRow> rows) {
  std::vector<std::uint32_t> speeches;
  for (const ScriptRow& row : rows)
    if (SpeakersPlaceOf(row)) speeches.push_back(row.id);
  return speeches;
}

// Whether a row stands between those of a speech, with all that is moved with it.
bool PartsSpeech(const ScriptDocument& script, std::uint32_t row) {
  std::vector<int> moved = script.MarkedWith(script.PlaceOf(row));
  auto below = std::find_if(script.rows().begin() + moved.back() + 1, script.rows().end(), EndsSpeech);
  if (below == script.rows().end()) return false;
  if (below->Keyword() == "talkHeader") return !LightRowsAbove(script, moved.front()).empty();
  return !below->IsTag() || below->Keyword() == "touch";
}

// Whether the last edit has moved this row, with all that is moved with it, and nothing else.
bool WasJustMoved(const ScriptDocument& script, std::uint32_t row) {
  using Type = RowEdits::ACTION_TYPE;
  std::vector<int> moved = script.MarkedWith(script.PlaceOf(row));
  const std::vector<RowEdit>& done = script.Done();
  for (auto edit = done.rbegin(); edit != done.rend() && edit->undoStep == done.back().undoStep; ++edit) {
    bool isMove = edit->type == Type::MOVE_UP || edit->type == Type::MOVE_DOWN;
    if (!isMove || !std::ranges::count(moved, script.PlaceOf(edit->row.id))) return false;
  }
  return !done.empty();
}

}  // namespace

int LightSpeakers(EditedScript& script, int from, int last) {
  LightsOfSpeeches lights = FindLights(script.rows());
  for (int i = from; i <= last; ++i) {
    const ScriptRow& row = script.rows()[i];
    auto speaker = SpeakersPlaceOf(row);
    if (!speaker) continue;
    if (!lights.contains(row.id)) {  // no way leads there yet
      ScriptWay written;
      for (const ScriptRow& above : std::span(script.rows()).first(i)) written.Play(above);
      Add(written, lights[row.id]);
    }
    int added = SetLight(script, i, PlacesInWrongLight(*speaker, lights[row.id]));
    if (added > 0) lights = FindLights(script.rows());
    i += added;
    last += added;
  }
  return last;
}

void LightBehindEdit(EditedScript& script, std::span<const ScriptRow> before) {
  auto isLit = [](std::span<const ScriptRow> rows) {
    return std::ranges::count(rows, "charaPriority", &ScriptRow::Keyword) > 0;
  };
  if (!isLit(before) && !isLit(script.rows())) return;
  if (SpeechesIn(before) == SpeechesIn(script.rows())) return;
  const LightsOfSpeeches were = FindLights(before);
  LightsOfSpeeches are = FindLights(script.rows());
  int next = script.IsNextPlaceSet() ? script.NextPlace() : -1;
  std::uint32_t selected = script.selected < 0 ? 0 : script.rows()[script.selected].id;
  for (int i = 0; i < script.Count(); ++i) {
    const ScriptRow& row = script.rows()[i];
    if (!SpeakersPlaceOf(row)) continue;
    bool isInMarked = row.isMarked && i + 1 < script.Count() && script.rows()[i + 1].isMarked;
    int added = SetLight(script, i, PlacesToLightAnew(script, i, were, are[row.id]));
    if (added == 0) continue;
    if (next > i) next += added;
    for (; added > 0; --added) script.Mark(i++, isInMarked);
    are = FindLights(script.rows());
  }
  script.selected = script.PlaceOf(selected);
  if (next >= 0) script.SetNextPlace(next);
}

void MoveSpeechesBy(EditedScript& script, int row, int step) {
  if (script.MarkedWith(row).empty()) return;
  ScriptDocument before = script;
  std::uint32_t id = script.rows()[row].id;
  script.MoveBy(row, step);
  if (PartsSpeech(script, id)) return;             // they are on their way past it
  while (WasJustMoved(before, id)) before.Undo();  // they came from farther
  LightBehindEdit(script, before.rows());
}

void MarkHiddenParts(EditedScript& script) {
  auto markHidden = [&](int row) {
    if (script.rows()[row].isHidden) script.Mark(row, true);
  };
  for (int touch = 0; touch < script.Count(); ++touch) {
    const ScriptRow& row = script.rows()[touch];
    if (row.Keyword() != "touch" || !(row.isMarked || row.isHidden)) continue;
    int texts = 0, marked = 0, above = touch - 1;
    for (; above >= 0; --above) {
      const ScriptRow& said = script.rows()[above];
      if (said.IsTag() && !IsWithinSpeech(said.Keyword())) break;
      texts += !said.IsTag();
      marked += !said.IsTag() && said.isMarked;
    }
    if (texts == 0 || marked < texts) continue;
    markHidden(touch);
    if (above < 0 || script.rows()[above].Keyword() != "talkHeader" || !script.rows()[above].isMarked) continue;
    for (int light : LightRowsAbove(script, above)) markHidden(light);
  }
}

}  // namespace velden
