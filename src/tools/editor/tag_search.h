// Finding rows: by their captions in the open script, and by tags or words in all scripts of the writers' folder.
#pragma once
#include <vector>

#include "tools/editor/script_document.h"

namespace velden {

// The next row whose caption has this text, searching in steps of `step` from the selected row, including hidden ones;
// -1: none.
int FindCaption(const ScriptDocument& document, const String& text, int step);

struct WordFilter {
  VELDEN_ENUM_IN(STATE, INCLUDE, EXCLUDE)
  String Text = "";
  STATE State{};
};
// Shows only rows whose captions have all words to include and none to exclude.
void FilterRows(ScriptDocument& document, const std::vector<WordFilter>& words);

// "<bg, *, 0>" finds tags, where "*" stands for any argument; a pattern without "<" finds runs of text.
std::vector<int> RowsWith(const ScriptDocument& document, const String& pattern);

struct ScriptSearch {
  static constexpr auto ResultFile = "SearchResult.txt";
  static std::vector<String> FilesBelow(const String& folder);
  // The script's name relative to the folder, and the numbers of the rows found; empty: there are none, or it can't be
  // read.
  static String HitsIn(const String& file, const String& folder, const String& pattern);
};

}  // namespace velden
