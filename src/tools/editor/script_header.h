// The header of a script: the resources that its rows use, and its settings.
#pragma once
#include <span>

#include "tools/editor/script_document.h"

namespace velden {

struct ScriptSettings {
  String title = "";       // empty: the header has none
  bool isBlackout = true;  // else what lies behind the scene shines through
  int camera = 1;          // 0 to 2: for one, two and three characters

  bool operator==(const ScriptSettings&) const = default;
};

ScriptSettings ReadScriptSettings(std::string_view header);

// Line by line what the rows need, as it stands in <resources>. `fileName` is the script's, without its folders.
String ResourceEntries(std::span<const ScriptRow> rows, const String& fileName);

struct ScriptHeader {
  String text = "";     // with the end of its last line; empty: there is none
  String entries = "";  // what the rows needed when it was opened; empty: it lacked some of that
  ScriptSettings settings;
  std::string_view lineEnd = "\r\n";

  // The text for these entries and settings. Only what they change is changed in it.
  String With(const String& neededEntries, const ScriptSettings& newSettings) const;
};

}  // namespace velden
