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
  String entries = "";  // what the rows needed when it was written; empty: more than it has
  ScriptSettings settings;
  std::string_view lineEnd = "\r\n";

  // For these entries and settings. What has changed is changed in its text, and all else stays as it was written.
  String With(const String& neededEntries, const ScriptSettings& newSettings) const;
};

}  // namespace velden
