#include "tools/editor/pasted_text.h"

#include <algorithm>

#include "engine/values/containers.h"
#include "talk/script/tag_kinds.h"
#include "talk/script/talk_script_utility.h"
#include "tools/editor/tag_palette.h"

namespace velden {
namespace {

// True if it has tags other than those within a speech.
bool HasTags(const String& text) {
  return std::ranges::any_of(TalkScriptUtility::SplitTags(text.view()), [](const String& piece) {
    std::string_view keyword = ScriptRow{.text = piece}.Keyword();
    return keyword == "header" || (FindTagKind(keyword) && !IsWithinSpeech(keyword));
  });
}

// A name in brackets on a line of its own, and what he says below it.
bool HasNamesAbove(const String& text) {
  Array<String> lines = text.Trim().Split("\n");
  for (int i = 0; i + 1 < lines.Length(); ++i)
    if (String line = lines[i].Trim(); line.StartsWith("【") && line.EndsWith("】")) return true;
  return false;
}

}  // namespace

bool IsForRows(const String& text) { return HasTags(text) || HasNamesAbove(text); }

String ScriptOfScenario(const String& text) {
  return TalkScriptUtility::ScriptOfPlainText((text + "\n\n").view(), /*pausesAtMarks=*/false);
}

void PasteText(EditedScript& script, const String& text) {
  String written = text.Replace("\xEF\xBB\xBF", "");  // some programs start a file with this
  bool isScenario =
      HasNamesAbove(written) ? !written.Contains("<talkHeader") : !HasTags(written) && !written.Trim().StartsWith("<");
  if (isScenario) written = ScriptOfScenario(written);
  if (written.Contains("<header>") && script.settings.title.IsNullOrEmpty())
    script.TakeSettings(ReadScriptSettings(written.view()));
  if (written.Contains("<talkHeader")) script.SetNextPlace(PlaceForSpeech(script));
  script.Paste(BodyOf(written.view()));
}

}  // namespace velden
