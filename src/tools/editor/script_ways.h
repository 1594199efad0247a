// The ways on which the game can come to a row: by the answers of questions, by lots, and by <goto>.
#pragma once
#include <array>
#include <optional>

#include "tools/editor/script_document.h"

namespace velden {

struct ScriptWay {
  using Lights = std::array<std::optional<int>, 3>;  // by place, as charaPriority sets them; none: nobody stands there
  static constexpr int Unlit = 1;                    // of who has entered, until a charaPriority

  std::vector<int> rows;  // that were played, in their order
  Lights lights;

  void Play(const ScriptRow& row);
};

// Its text with a line break behind it, and none within: so the game's reader tells the row by its line.
std::string InOneLine(const String& text);

// Plays all tags on all ways, and tells of each before it is played. Of ways that meet in the same light one goes on.
void PlayAllWays(std::span<const ScriptRow> rows, const Action<int, const ScriptWay&>& visit);

// The speeches behind an entrance, on all ways, until somebody else comes or goes there.
std::vector<int> SpeechesBehindEntrance(std::span<const ScriptRow> rows, int entrance);

// The tags that are played before one comes to this place, on one of its ways; all above it where none leads there.
std::vector<ScriptRow> WayTo(std::span<const ScriptRow> rows, int place);

}  // namespace velden
