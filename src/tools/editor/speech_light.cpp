#include "tools/editor/speech_light.h"

#include <algorithm>
#include <map>
#include <set>

#include "talk/script/script_figures.h"
#include "talk/script/talk_script_utility.h"
#include "tools/editor/script_ways.h"
#include "tools/editor/tag_palette.h"
#include "tools/editor/tag_panel.h"

namespace velden {
namespace {

using Stages = std::set<ScriptWay::Stage>;                 // on which a speech begins, by all ways that lead there
using StagesOfSpeeches = std::map<std::uint32_t, Stages>;  // by row, for those in which somebody's lips move

std::optional<int> SpeakersPlaceOf(const ScriptRow& row) {
  return row.Keyword() == "talkHeader" ? SpeakersPlaceIn(row.Item()) : std::nullopt;
}

StagesOfSpeeches FindStages(std::span<const ScriptRow> rows) {
  StagesOfSpeeches stages;
  PlayAllWays(rows, [&](int row, const ScriptWay& way) {
    if (SpeakersPlaceOf(rows[row])) stages[rows[row].id].insert(way.stage);
  });
  return stages;
}

ScriptWay::Stage StageAsWritten(std::span<const ScriptRow> rows) {  // for what no way leads to yet
  ScriptWay way;
  for (const ScriptRow& row : rows) way.Play(row);
  return way.stage;
}

template <class Get>
auto Each(const Stages& stages, Get get) {
  std::set<decltype(get(*stages.begin()))> found;
  for (const ScriptWay::Stage& stage : stages) found.insert(get(stage));
  return found;
}
auto SpeechesBefore(const Stages& stages) {
  return Each(stages, [](const ScriptWay::Stage& stage) { return std::pair(stage.lastSpeech, stage.lastMovingLips); });
}
auto LightsAt(int place, const Stages& stages) {
  return Each(stages, [place](const ScriptWay::Stage& stage) { return stage.lights[place]; });
}

int LightFor(int place, int speaker) {
  constexpr int Front = 2, Back = 0;
  return place == speaker ? Front : Back;
}

std::vector<int> PlacesInWrongLight(int speaker, const Stages& stages) {
  std::vector<int> places;
  for (int place = 0; place < std::ssize(PlaceNames); ++place) {
    auto isWrong = [&](const ScriptWay::Stage& stage) {
      auto light = stage.lights[place];
      bool isAlone = std::ranges::count_if(stage.lights, &std::optional<int>::has_value) == 1;
      return light && light != LightFor(place, speaker) && !(isAlone && light == ScriptWay::Unlit);
    };
    if (std::ranges::any_of(stages, isWrong)) places.push_back(place);
  }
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

// Whether the edit has moved a speech, or put another one before it. Of a passage that was put in that is only the
// first.
bool IsBehindEdit(const EditedScript& script, std::uint32_t speech, const StagesOfSpeeches& before, const Stages& now) {
  auto was = before.find(speech);
  auto follows = SpeechesBefore(now);
  auto followsAny = [&](auto isIt) {
    return std::ranges::any_of(follows, [&](auto& speeches) { return isIt(speeches.first) || isIt(speeches.second); });
  };
  if (was == before.end()) return followsAny([&](std::uint32_t each) { return before.contains(each); });
  auto isMoved = [&](std::uint32_t each) { return each != 0 && script.rows()[script.PlaceOf(each)].isMarked; };
  return follows != SpeechesBefore(was->second) || isMoved(speech) || followsAny(isMoved);
}

// Neither those whose light is set for this speech alone, nor those whose light is the same as before.
std::vector<int> PlacesToLightAnew(const EditedScript& script, int speech, const StagesOfSpeeches& before,
                                   const Stages& now) {
  const ScriptRow& row = script.rows()[speech];
  if (!IsBehindEdit(script, row.id, before, now)) return {};
  std::vector<int> places = PlacesInWrongLight(*SpeakersPlaceOf(row), now);
  for (int light : LightRowsAbove(script, speech))
    std::erase(places, TalkScriptUtility::FirstInt(ValueOf(script.rows()[light], 0).view()));
  if (auto was = before.find(row.id); was != before.end())
    std::erase_if(places, [&](int place) { return LightsAt(place, now) == LightsAt(place, was->second); });
  else if (!std::ranges::count(script.rows(), "charaPriority", &ScriptRow::Keyword))
    return {};  // nobody in this script is lit
  return places;
}

// Whether a row stands between those of a speech, with all that is moved with it.
bool PartsSpeech(const ScriptDocument& script, std::uint32_t row) {
  std::vector<int> moved = script.MarkedWith(script.PlaceOf(row));
  auto below = std::find_if(script.rows().begin() + moved.back() + 1, script.rows().end(), EndsSpeech);
  if (below == script.rows().end()) return false;
  if (below->Keyword() == "talkHeader") return !LightRowsAbove(script, moved.front()).empty();
  return !below->IsTag() || below->Keyword() == "touch";
}

}  // namespace

int LightSpeakers(EditedScript& script, int from, int last) {
  StagesOfSpeeches stages = FindStages(script.rows());
  for (int i = from; i <= last; ++i) {
    const ScriptRow& row = script.rows()[i];
    auto speaker = SpeakersPlaceOf(row);
    if (!speaker) continue;
    Stages& stagesOfRow = stages[row.id];
    if (stagesOfRow.empty()) stagesOfRow = {StageAsWritten(std::span(script.rows()).first(i))};
    int added = SetLight(script, i, PlacesInWrongLight(*speaker, stagesOfRow));
    if (added > 0) stages = FindStages(script.rows());
    i += added;
    last += added;
  }
  return last;
}

void LightBehindEdit(EditedScript& script, std::span<const ScriptRow> before) {
  const StagesOfSpeeches were = FindStages(before);
  StagesOfSpeeches are = FindStages(script.rows());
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
    are = FindStages(script.rows());
  }
  script.selected = script.PlaceOf(selected);
  if (next >= 0) script.SetNextPlace(next);
}

void MoveSpeechesBy(EditedScript& script, int row, int step) {
  if (script.MarkedWith(row).empty()) return;
  ScriptDocument before = script;
  std::uint32_t id = script.rows()[row].id;
  script.MoveBy(row, step);
  if (PartsSpeech(script, id)) return;  // they are on their way past it
  while (PartsSpeech(before, id)) {     // they came from farther
    std::uint32_t version = before.Version();
    before.MoveBy(before.PlaceOf(id), -step);
    if (before.Version() == version) break;
  }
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
