#include "tools/editor/script_preview.h"

#include <algorithm>

#include "engine/ui/player_text.h"
#include "talk/script/script_file.h"
#include "tools/editor/tag_panel.h"

namespace velden {
namespace {

// Those that only hold the script up, are heard or ask the reader.
constexpr std::string_view LeftOut[] = {
    "touch",    "wait",    "title",        "choice",     "goto",       "randomGoto",   "prologue",
    "epilogue", "se",      "spse",         "charaVoice", "trustVoice", "monsterSound", "chapterLimitedSound",
    "flush",    "levelUp", "charaVibrate", "color",      "/color",     "size",         "/size",
    "fadeOut"};

// The tag without waiting for its animation, where it has such a flag.
String AtOnce(const ScriptRow& row) {
  const TagKind* kind = FindTagKind(row.Keyword());
  for (std::size_t i = 0; kind && kind->ArgumentAt(i); ++i) {
    const ArgumentKind& argument = *kind->ArgumentAt(i);
    if (argument.type == ArgumentType::REST) break;
    if (argument.type == ArgumentType::WAIT_FLAG) return row.With(i, "0");
  }
  return row.text;
}

}  // namespace

String BodyFrom(std::span<const ScriptRow> rows, int first) {
  int label = -1;  // that the first row stands in
  for (int i = 0; i < first; ++i) {
    if (rows[i].Keyword() == "label") label = i;
    if (rows[i].Keyword() == "/label") label = -1;
  }
  std::string body;
  bool isInOther = false;
  for (int i = 0; i < first; ++i) {
    std::string_view keyword = rows[i].Keyword();
    if (i == label) body += Format("<goto, {0}>", ValueOf(rows[i], 0)).view();
    if (keyword == "label") isInOther = i != label;
    if (isInOther || keyword == "label" || keyword == "/label")
      body += rows[i].text.view();
    else if (rows[i].IsTag() && !std::ranges::count(LeftOut, keyword))
      body += AtOnce(rows[i]).view();
    if (keyword == "/label") isInOther = false;
  }
  for (const ScriptRow& row : rows.subspan(first)) body.append(row.gap.view()).append(row.text.view());
  return body;
}

String FaultsOf(const String& script) {
  constexpr std::size_t MostShown = 12;
  std::vector<ScriptFault> faults = CheckTalkScript(script.view());
  if (faults.empty()) return "";
  std::string message = "スクリプトに問題があります。\n";
  for (std::size_t i = 0; i < std::min(faults.size(), MostShown); ++i)
    message += Format("\n{0}: {1}", faults[i].line, PlainText(faults[i].what)).view();
  if (faults.size() > MostShown) message += Format("\n… ({0})", faults.size()).view();
  return message;
}

}  // namespace velden
