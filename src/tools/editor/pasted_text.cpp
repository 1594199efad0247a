#include "tools/editor/pasted_text.h"

#include <algorithm>
#include <optional>

#include "engine/ui/player_text.h"
#include "engine/values/containers.h"
#include "engine/values/utf8.h"
#include "talk/script/tag_kinds.h"
#include "talk/script/talk_script_utility.h"
#include "tools/editor/editor_lists.h"
#include "tools/editor/tag_palette.h"

namespace velden {
namespace {

// Not only those that stand within a speech.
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

struct SpokenLine {
  String name, words;
};

int OpenQuotesIn(const String& text) { return text.Split("「").Length() - text.Split("」").Length(); }

// "アオイ「海よ。」" or "クロ：海か。"; none for "彼は「海だ」と言った。"
std::optional<SpokenLine> SplitBehindName(const String& line) {
  constexpr int LongestName = 8;
  std::string_view name = line.view(), words;
  for (std::string_view mark : {"「", "：", ":"})
    if (std::size_t end = name.find(mark); end != name.npos) {
      words = line.view().substr(mark == "「" ? end : end + mark.size());
      name = name.substr(0, end);
    }
  SpokenLine spoken{.name = String(name).Replace("　", "").Trim(), .words = String(words).Trim()};
  if (spoken.name.IsNullOrEmpty() || spoken.name.Length() > LongestName || spoken.words.IsNullOrEmpty()) return {};
  for (std::string_view rest = spoken.name.view(); !rest.empty();)
    if (!IsWordCharacter(TakeCharacter(rest))) return {};
  bool isQuotePart = spoken.words.StartsWith("「") && !spoken.words.EndsWith("」") && OpenQuotesIn(spoken.words) <= 0;
  return isQuotePart ? std::nullopt : std::optional(spoken);
}

// Only where the editor knows one of them: other texts have colons and quotes, too.
bool HasNamesInFront(const String& text) {
  const TalkScriptEditorLists& lists = *TalkScriptEditorLists::state;
  for (const String& line : text.Split("\n"))
    if (auto spoken = SplitBehindName(line))
      if (std::ranges::count(lists.characters, spoken->name, &ParamChoice::text) > 0 ||
          std::ranges::count(lists.monsters, spoken->name + "(敵)", &ParamChoice::text) > 0)
        return true;
  return false;
}

// As the game's converter reads them. What follows a speech in 「」, or an empty line, is narration.
String WithNamesAbove(const String& text) {
  String written = "";
  bool isQuoted = false, hasEnded = true;
  int openQuotes = 0;
  for (const String& line : text.Split("\n")) {
    String words = line.Trim();
    if (words.StartsWith("//")) continue;
    auto spoken = SplitBehindName(words);
    if (spoken) {
      written += "\n【" + spoken->name + "】\n";
      words = spoken->words;
      isQuoted = words.StartsWith("「");
      openQuotes = 0;
    } else if (hasEnded) {
      isQuoted = false;
      if (!words.IsNullOrEmpty()) written += "\n【ナレーション】\n";
    }
    openQuotes += OpenQuotesIn(words);
    hasEnded = isQuoted ? openQuotes <= 0 : words.IsNullOrEmpty();
    if (isQuoted && spoken) words = words.Substring(1);
    if (isQuoted && hasEnded && words.EndsWith("」")) words = words.Substring(0, words.Length() - 1);
    written += words + "\n";
  }
  return written;
}

bool HasSpeakers(const String& text) { return HasNamesAbove(text) || HasNamesInFront(text); }

}  // namespace

bool IsForRows(const String& text) { return HasTags(text) || HasSpeakers(text); }

String ScriptOfScenario(const String& text) {
  String scenario = !HasNamesAbove(text) && HasNamesInFront(text) ? WithNamesAbove(text) : text;
  return TalkScriptUtility::ScriptOfPlainText((scenario + "\n\n").view(), /*pausesAtMarks=*/false);
}

void PasteText(EditedScript& script, const String& text) {
  String written = text.Replace("\xEF\xBB\xBF", "");  // with which some programs begin a file
  bool isScenario =
      HasSpeakers(written) ? !written.Contains("<talkHeader") : !HasTags(written) && !written.Trim().StartsWith("<");
  if (isScenario) written = ScriptOfScenario(written);
  if (written.Contains("<header>") && script.settings.title.IsNullOrEmpty())
    script.settings = ReadScriptSettings(written.view());
  if (written.Contains("<talkHeader")) script.SetNextPlace(PlaceForSpeech(script));
  script.Paste(BodyOf(written.view()));
}

}  // namespace velden
