// The header of a script: the resources that its rows use, and its settings.
#pragma once
#include <span>

#include "tools/editor/script_document.h"

namespace velden {

struct ScriptSettings {
  String title = "";       // empty: the header has none
  bool isBlackout = true;  // false: what lies behind the scene is visible
  int camera = 1;          // 0 to 2: for one, two and three characters

  bool operator==(const ScriptSettings&) const = default;
};

ScriptSettings ReadScriptSettings(std::string_view header);

// What the rows need, line by line, as written in <resources>. `fileName` is the script's, without its folders.
String ResourceEntries(std::span<const ScriptRow> rows, const String& fileName);

struct ScriptHeader {
  String text = "";     // including the last line's end; empty: there is no header
  String entries = "";  // what the rows needed when it was opened; empty if the header lacked some of that
  ScriptSettings settings;
  std::string_view lineEnd = "\r\n";

  // The text with these entries and settings; everything else in it stays the same.
  String With(const String& neededEntries, const ScriptSettings& newSettings) const;
};

}  // namespace velden
