#include "talk/script/script_figures.h"

#include <algorithm>
#include <array>

#include "talk/script/talk_script_utility.h"

namespace velden {
namespace {

using Places = std::array<bool, std::size(PlaceNames)>;  // where somebody stands, or may stand

constexpr std::string_view Entries[] = {"charaIn", "monsterIn", "silhouetteIn"},
                           Exits[] = {"charaOut", "monsterOut", "silhouetteOut", "anyoneOut"},
                           Jumps[] = {"goto", "randomGoto", "choice"},
                           ForFigures[] = {
                               "charaPose",         "charaFace", "monsterFace", "charaVibrate", "characterEffectStart",
                               "monsterEffectStart"};

bool IsOneOf(std::span<const std::string_view> keywords, const ScriptItem& item) {
  return std::ranges::count(keywords, item.keyword) > 0;
}

std::optional<int> PlaceIn(const ScriptItem& tag, std::size_t argument, int first = 0) {
  std::vector<String> arguments = tag.Arguments();
  int place = (argument < arguments.size() ? TalkScriptUtility::FirstInt(arguments[argument].view()) : 0) - first;
  return place >= 0 && place < std::ssize(PlaceNames) ? std::optional(place) : std::nullopt;
}

void AddEntries(const ScriptBlock& block, Places& places) {
  for (const ScriptItem& item : block.items)
    if (auto move = FigureMoveOf(item); move && move->enters) places[move->place] = true;
}

// Goes through a block in order. After a jump, everyone who enters in any label may be there.
void Follow(const ScriptBlock& block, Places standing, const Places& inLabels, std::vector<ScriptFault>& faults) {
  for (const ScriptItem& item : block.items) {
    if (IsOneOf(Jumps, item)) std::ranges::transform(standing, inLabels, standing.begin(), std::logical_or());
    if (auto move = FigureMoveOf(item)) standing[move->place] = move->enters;
    bool isSpeech = item.keyword == "talkHeader";
    auto place = isSpeech ? SpeakersPlaceIn(item) : IsOneOf(ForFigures, item) ? PlaceIn(item, 0) : std::nullopt;
    if (!place || standing[*place] || (isSpeech && item.Arguments()[0].IsNullOrEmpty())) continue;
    faults.push_back({item.line, ScriptProblem::NOBODY_THERE, PlaceNames[*place]});
    if (isSpeech) standing[*place] = true;  // one report for all that he says
  }
}

}  // namespace

std::optional<FigureMove> FigureMoveOf(const ScriptItem& tag) {
  bool enters = IsOneOf(Entries, tag);
  auto place = enters || IsOneOf(Exits, tag) ? PlaceIn(tag, enters ? 1 : 0) : std::nullopt;
  return place ? std::optional(FigureMove{*place, enters}) : std::nullopt;
}

std::optional<int> SpeakersPlaceIn(const ScriptItem& talkHeader) {
  constexpr std::size_t Lips = 2;  // counted from 1
  return PlaceIn(talkHeader, Lips, 1);
}

void FindFigureFaults(const TalkScript& script, std::vector<ScriptFault>& faults) {
  Places inLabels{};
  for (auto& [name, block] : script.labels) AddEntries(*block, inLabels);
  Places inAnyBlock = inLabels;
  AddEntries(*script.body, inAnyBlock);
  Follow(*script.body, {}, inLabels, faults);
  for (auto& [name, block] : script.labels) Follow(*block, inAnyBlock, inLabels, faults);
}

}  // namespace velden
