#include "tools/editor/script_preview.h"

#include <algorithm>
#include <map>

#include "engine/ui/player_text.h"
#include "talk/script/script_content.h"
#include "talk/script/script_figures.h"
#include "talk/script/script_file.h"
#include "tools/editor/editor_lists.h"
#include "tools/editor/tag_panel.h"

namespace velden {
namespace {

// Tags that don't change the scene: they wait, play a sound, ask the reader something, or open and close windows.
constexpr std::string_view LeftOut[] = {
    "touch",    "wait",    "title",      "choice",       "goto",       "randomGoto",   "prologue",
    "epilogue", "se",      "spse",       "charaVoice",   "trustVoice", "monsterSound", "chapterLimitedSound",
    "flush",    "levelUp", "color",      "/color",       "size",       "/size",        "fadeOut",
    "label",    "/label",  "talkHeader", "talkHeaderOff"};

// What part of the scene a row sets; empty: none. If several rows set the same part, only the last one counts.
std::string SubjectOf(const ScriptRow& row) {
  std::string_view keyword = row.Keyword();
  if (!row.IsTag() || std::ranges::count(LeftOut, keyword)) return "";
  if (auto move = FigureMoveOf(row.Item())) return "figure " + std::to_string(move->place);
  if (keyword.find("Effect") != keyword.npos) return row.text.str();
  bool isForPlace = keyword.starts_with("chara") || keyword.starts_with("monster");
  return Format("{0} {1}", keyword, isForPlace ? ValueOf(row, 0) : String("")).str();
}

// Tags that make the script wait while something fades or slides, with the argument that makes the change immediate if
// it is 0.
constexpr std::pair<std::string_view, std::size_t> Gradual[] = {
    {"bg", 1}, {"bgColor", 1}, {"2dImageIn", 1}, {"2dImageOut", 0}, {"charaPose", 6}};

// The tag without its animation, or without waiting for it if it has a flag for that.
String AtOnce(const ScriptRow& row) {
  bool trembles = TalkScriptUtility::FirstInt(ValueOf(row, 1).view()) == 1;
  if (row.Keyword() == "charaVibrate" && !trembles) return "";  // a single shake is over
  for (auto [keyword, argument] : Gradual)
    if (row.Keyword() == keyword) return TextWith(row, argument, "0");
  const TagKind* kind = FindTagKind(row.Keyword());
  for (std::size_t i = 0; kind && kind->ArgumentAt(i); ++i) {
    const ArgumentKind& argument = *kind->ArgumentAt(i);
    if (argument.type == ArgumentType::REST) break;
    if (argument.type == ArgumentType::WAIT_FLAG) return row.With(i, "0");
  }
  return row.text;
}

// The row's text as exactly one line, so that the line numbers of the game's reader identify rows.
std::string InOneLine(const String& text) { return text.Replace("\r", "").Replace("\n", " ").str() + "\n"; }

String KindOf(const ScriptRow& row) {  // "背景変更"
  String caption = CaptionOf(row);
  return caption.view().substr(0, caption.view().find_first_of(" [\n"));
}

// Riders who speak but never enter, with the row of their first speech.
std::map<String, int> RidersNeverSeen(std::span<const ScriptRow> rows) {
  std::vector<String> seen;
  for (const ScriptRow& row : rows)
    if (row.Keyword() == "charaIn") seen.push_back(TalkScriptEditorLists::DisplayNameOf(ValueOf(row, 0)));
  std::map<String, int> unseen;
  for (int i = 0; i < std::ssize(rows); ++i) {
    String name = rows[i].Keyword() == "talkHeader" ? ValueOf(rows[i], 0) : String("");
    if (!std::ranges::count(TalkScriptEditorLists::state->characters, name, &ParamChoice::text)) continue;
    if (std::ranges::none_of(seen, [&](const String& each) { return each.Contains(name.view()); }))
      unseen.try_emplace(name, i);
  }
  return unseen;
}

}  // namespace

String BodyFrom(std::span<const ScriptRow> rows, int first) {
  // The rows in a label are only played after a jump there. Starting at the label itself would skip them.
  if (first < std::ssize(rows) && rows[first].Keyword() == "label") ++first;
  int label = -1;           // the label that the first row is in; -1: none
  std::vector<int> labels;  // the same for each row before it
  for (int i = 0; i < first; ++i) {
    if (rows[i].Keyword() == "label") label = i;
    labels.push_back(label);
    if (rows[i].Keyword() == "/label") label = -1;
  }
  auto isInOther = [&](int row) { return labels[row] >= 0 && labels[row] != label; };
  std::map<std::string, int> setBy;  // the last row for each subject
  for (int i = 0; i < first; ++i)
    if (!isInOther(i)) setBy[SubjectOf(rows[i])] = i;

  std::string body;
  String window = "";  // the window that is open then: only the last speech's
  for (int i = 0; i < first; ++i) {
    std::string_view keyword = rows[i].Keyword();
    if (i == label) body += Format("<goto, {0}>", ValueOf(rows[i], 0)).view();
    if (i == label || isInOther(i))
      body += rows[i].text.view();
    else if (keyword.starts_with("talkHeader"))
      window = keyword == "talkHeader" ? rows[i].text : String("");
    else if (std::string subject = SubjectOf(rows[i]); !subject.empty() && setBy[subject] == i)
      body += AtOnce(rows[i]).view();
  }
  auto next = std::ranges::find_if(rows.subspan(first), [](const ScriptRow& row) {
    return !row.IsTag() || row.Keyword().starts_with("talkHeader");
  });
  if (next != rows.end() && !next->IsTag()) body += window.view();
  for (const ScriptRow& row : rows.subspan(first)) body.append(row.gap.view()).append(row.text.view());
  return body;
}

// Each row is checked on its own line below the header, so that a fault's line identifies its row.
RowFaults FaultsOf(const EditedScript& script) {
  constexpr std::size_t MostShown = 12;
  constexpr int FirstLine = 2;
  std::string lines = InOneLine(script.ExportHeader());
  TalkContentCheck content(script.fileName);
  for (int i = 0; i < script.Count(); ++i) {
    const ScriptRow& row = script.rows()[i];
    lines += InOneLine(row.text);
    content.CheckItem({.text = row.gap.view(), .line = i + FirstLine});
    ScriptItem item = row.Item();
    item.line = i + FirstLine;
    content.CheckItem(item);
  }
  std::vector<ScriptFault> faults = CheckTalkScript(lines);
  for (ScriptFault& fault : content.Finish()) faults.push_back(std::move(fault));
  for (auto& [name, row] : RidersNeverSeen(script.rows())) {
    std::int32_t line = row + FirstLine;
    std::erase_if(faults, [line](const ScriptFault& fault) {  // the same fault in other words
      return fault.line == line && fault.problem == ScriptProblem::NOBODY_THERE;
    });
    faults.push_back({line, ScriptProblem::NEVER_ENTERS, name});
  }
  std::ranges::stable_sort(faults, {}, &ScriptFault::line);
  if (faults.empty()) return {};

  RowFaults told{"再生の前に、見直すところがあります。\n"};
  for (std::size_t i = 0; i < faults.size(); ++i) {
    int row = faults[i].line - FirstLine;
    if (told.firstRow < 0) told.firstRow = row;
    told.isHeaderWrong |= row < 0;
    told.messageWithoutPlaces += faults[i].WhatForWriters() + "\n";
    String place = row < 0 ? String("ヘッダー") : Format("{0}行", row);
    if (faults[i].problem == ScriptProblem::NOTHING_CHOSEN) place += " : " + KindOf(script.rows()[row]);
    if (i < MostShown) told.message += Format("\n{0} : {1}", place, PlainText(faults[i].WhatForWriters()));
  }
  if (faults.size() > MostShown) told.message += Format("\n… (全部で{0})", faults.size());
  return told;
}

}  // namespace velden
