// Who stands where on a talk's stage, as far as its script tells.
#pragma once
#include <optional>

#include "talk/script/script_reader.h"

namespace velden {

inline constexpr const char* PlaceNames[] = {"左", "右", "中"};  // by TalkPosition

struct FigureMove {
  int place;  // by TalkPosition
  bool enters;
};
std::optional<FigureMove> FigureMoveOf(const ScriptItem& tag);  // none: nobody comes or goes

// The place of the figure whose lips move in a speech; none: nobody's lips move.
std::optional<int> SpeakersPlaceIn(const ScriptItem& talkHeader);

// Finds tags that pose or shake a figure, or let it speak, at a place where nobody stands.
void FindFigureFaults(const TalkScript& script, std::vector<ScriptFault>& faults);

}  // namespace velden
