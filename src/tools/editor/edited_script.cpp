#include "tools/editor/edited_script.h"

#include <algorithm>

#include "engine/values/containers.h"
#include "talk/script/script_file.h"
#include "talk/script/talk_script_utility.h"
#include "tools/editor/tag_panel.h"

namespace velden {
namespace {

bool HeaderLacksSomething(std::string_view script) {
  return std::ranges::count(CheckTalkScript(script), ScriptProblem::NOT_IN_HEADER, &ScriptFault::problem) > 0;
}

// Includes the line break after it, which isn't part of the script's text.
std::string_view HeaderIn(std::string_view script) {
  std::size_t size = TalkScriptUtility::HeaderOf(script).view().size();
  if (size == 0) return script.substr(0, 0);
  std::size_t at = script.find("<header>");
  for (std::string_view lineEnd : {"\r\n", "\n"})
    if (script.substr(at + size).starts_with(lineEnd)) return script.substr(at, size + lineEnd.size());
  return script.substr(at, size);
}

// What the game reads from each piece, so that spaces between arguments don't matter.
std::vector<std::vector<String>> PiecesOf(std::string_view script) {
  std::vector<std::vector<String>> pieces;
  for (const String& piece : String(BodyOf(script)).Split("<")) {
    std::string_view text = piece.view();
    std::size_t end = pieces.empty() ? text.npos : text.find('>');
    std::vector<String> read;
    if (end != text.npos) read = ScriptRow{.text = "<" + String(text.substr(0, end + 1))}.Arguments();
    read.emplace_back(end == text.npos ? text : text.substr(end + 1));
    if (end != text.npos) read.emplace_back(text.substr(0, text.find_first_of(",>")));
    pieces.push_back(std::move(read));
  }
  return pieces;
}

}  // namespace

std::string BodyOf(std::string_view script) {
  std::string_view header = HeaderIn(script);
  std::size_t at = header.data() - script.data();
  return std::string(script.substr(0, at)).append(script.substr(at + header.size()));
}

std::vector<int> ChangedPieces(std::string_view before, std::string_view after) {
  auto was = PiecesOf(before), is = PiecesOf(after);
  std::vector<int> changed;
  for (std::size_t i = 0; i < was.size(); ++i)
    if (i >= is.size() || was[i] != is[i]) changed.push_back(static_cast<int>(i));
  return changed;
}

void EditedScript::Open(std::string_view script) {
  std::string_view header = HeaderIn(script);
  OpenBody(BodyOf(script));
  settings = ReadScriptSettings(header);
  bool isPlain = script.find('\n') != script.npos && script.find("\r\n") == script.npos;
  _opened = {.text = header,
             .entries = HeaderLacksSomething(script) ? String("") : ResourceEntries(rows(), fileName),
             .settings = settings,
             .lineEnd = isPlain ? "\n" : "\r\n"};
  MarkSaved();
}

String EditedScript::CompletedText(const ScriptRow& written, std::span<const ScriptRow> before) const {
  const TagPanel& panel = PanelOf(written);
  return panel.adjustOthers && !ValueOf(written, 0).IsNullOrEmpty() ? panel.adjustOthers(written, "", before)
                                                                    : written.text;
}

void EditedScript::TakeSettings(ScriptSettings taken) {
  _taken.push_back({UndoStepNow(), taken, std::exchange(settings, taken)});
}

void EditedScript::Reversed(int undoStep) {
  for (TakenSettings& each : _taken) {
    if (each.undoStep != undoStep || each.now != settings) continue;  // the writer has chosen others since
    settings = each.other;
    std::swap(each.now, each.other);
  }
}

String EditedScript::ExportHeader(const String& name) const {
  return _opened.With(ResourceEntries(rows(), name), settings);
}

void EditedScript::RewriteHeader() {
  _opened.text = "";
  _checked.reset();
}

bool EditedScript::IsDirty() const {
  Check now{Version(), settings, fileName, _saved};
  if (_checked != now) _isDirty = ExportText() != _saved;
  _checked = std::move(now);
  return _isDirty;
}

}  // namespace velden
