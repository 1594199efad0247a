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

// Where the one stands whose lips move in a speech; none: nobody's do.
std::optional<int> SpeakersPlaceIn(const ScriptItem& talkHeader);

// Finds what poses or shakes a figure, or has him speak, where nobody stands.
void FindFigureFaults(const TalkScript& script, std::vector<ScriptFault>& faults);

}  // namespace velden
