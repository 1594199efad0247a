// The header of a script: the resources that its rows use, and its settings.
#pragma once
#include <span>

#include "tools/editor/script_document.h"

namespace velden {

struct ScriptSettings {
  static constexpr auto NO_TITLE = "NoneTitle";
  String title = NO_TITLE;
  bool isBlackout = true;  // else what lies behind the scene shines through
  int camera = 1;          // 0 to 2: for one, two and three characters

  bool operator==(const ScriptSettings&) const = default;
};

ScriptSettings ReadScriptSettings(std::string_view header);

// Line by line what the rows need, as it stands in <resources>. `fileName` is the script's, without its folders.
String ResourceEntries(std::span<const ScriptRow> rows, const String& fileName);
String WriteScriptHeader(const String& resourceEntries, const ScriptSettings& settings);

}  // namespace velden
