#include "tools/editor/script_document.h"

#include <algorithm>

#include "talk/script/script_reader.h"
#include "tools/editor/tag_panel.h"

namespace velden {
namespace {

using EditType = RowEdits::ACTION_TYPE;
constexpr std::string_view LineBreaks = "\r\n", ChoiceClose = "</choice>";

bool IsLineBreaks(std::string_view text) { return text.find_first_not_of(LineBreaks) == text.npos; }

std::string AnswersText(const std::vector<String>& arguments) {
  std::string text = "<choice>";
  for (std::size_t i = 0; i + 1 < arguments.size(); i += 2)
    if (!arguments[i].IsNullOrEmpty() && !arguments[i + 1].IsNullOrEmpty())
      text += Format("<answer,{0}>{1}</answer>", arguments[i], arguments[i + 1]).view();
  return text.append(ChoiceClose);
}

// A "<" without its ">" would swallow the rows after it, so it becomes the full-width letter.
String WithoutOpenTags(const String& text) {
  std::string closed = text.str();
  for (std::size_t at = closed.find('<'); at != closed.npos; at = closed.find('<', at + 1)) {
    std::size_t end = closed.find_first_of("<>", at + 1);
    if (end == closed.npos || closed[end] == '<') closed.replace(at, 1, "＜");
  }
  return closed;
}

}  // namespace

std::string_view ScriptRow::Keyword() const {
  std::string_view tag = text.view();
  return IsTag() ? tag.substr(1, tag.find_first_of(",>") - 1) : std::string_view();
}

ScriptItem ScriptRow::Item() const { return {.text = text.view(), .keyword = Keyword(), .isTag = IsTag()}; }

std::vector<String> ScriptRow::Arguments() const {
  if (!IsTag()) return {text};
  const TagKind* kind = FindTagKind(Keyword());
  return Item().Arguments(kind && kind->keepsInnerSpaces);
}

bool ScriptRow::CanHold(std::string_view value) const {
  return value.find_first_of(IsTag() && Keyword() != "choice" ? ",<>" : "<") == value.npos;
}

String ScriptRow::With(const std::vector<String>& arguments) const {
  if (!std::ranges::all_of(arguments, [this](const String& value) { return CanHold(value.view()); })) return text;
  if (!IsTag()) return arguments.empty() ? String("") : arguments.front();
  if (Keyword() == "choice") return AnswersText(arguments);
  std::vector<String> before = Arguments();
  std::string_view tag = text.view();
  std::size_t at = Keyword().size() + 1;  // of the next comma
  std::string changed(tag.substr(0, at));
  for (std::size_t i = 0; i < arguments.size(); ++i) {
    std::size_t end = i < before.size() ? tag.find_first_of(",>", at + 1) : at;
    std::string_view written = tag.substr(at, end - at);
    if (i >= before.size())
      changed.append(", ").append(arguments[i].view());
    else if (before[i] == arguments[i])
      changed += written;
    else
      changed.append(written.substr(0, written.find_first_not_of(' ', 1))).append(arguments[i].view());
    at = end;
  }
  return changed + ">";
}

String ScriptRow::With(std::size_t argument, const String& value) const {
  std::vector<String> arguments = Arguments();
  if (argument >= arguments.size()) {
    const TagKind* kind = FindTagKind(Keyword());
    std::vector<String> missing = kind ? kind->defaults() : std::vector<String>();
    missing.resize(std::max(missing.size(), argument), "");
    arguments.insert(arguments.end(), missing.begin() + std::ssize(arguments), missing.begin() + std::ssize(missing));
    arguments.resize(argument + 1, "");
  }
  arguments[argument] = value;
  return With(arguments);
}

RowEdit RowEdit::Opposite() const {
  RowEdit opposite = *this;
  switch (type) {
    case EditType::ADD:
      opposite.type = EditType::REMOVE;
      break;
    case EditType::REMOVE:
      opposite.type = EditType::ADD;
      break;
    case EditType::UPDATE:
      std::swap(opposite.row.text, opposite.after);
      break;
    case EditType::MOVE_UP:
    case EditType::MOVE_DOWN:
      opposite.type = type == EditType::MOVE_UP ? EditType::MOVE_DOWN : EditType::MOVE_UP;
      std::swap(opposite.index, opposite.from);
      break;
  }
  return opposite;
}

std::vector<ScriptRow> ScriptDocument::Split(std::string_view text, String& tail) {
  std::vector<ScriptRow> rows;
  std::string gap;
  while (!text.empty()) {
    bool isTag = text.front() == '<' && text.find('>') != text.npos;
    std::size_t end = isTag ? text.find('>') + 1 : std::min(text.find('<', 1), text.size());
    if (text.starts_with("<choice>"))
      if (std::size_t close = text.find(ChoiceClose); close != text.npos) end = close + ChoiceClose.size();
    std::string_view item = text.substr(0, end);
    text.remove_prefix(end);
    if (IsLineBreaks(item))
      gap += item;
    else
      rows.push_back({.id = ++_lastId, .gap = std::exchange(gap, {}), .text = item});
  }
  tail = gap;
  return rows;
}

int ScriptDocument::PlaceOf(std::uint32_t id) const {
  auto row = std::ranges::find(_rows, id, &ScriptRow::id);
  return row == _rows.end() ? -1 : static_cast<int>(row - _rows.begin());
}

void ScriptDocument::OpenBody(std::string_view body) {
  _rows = Split(body, _tail);
  Select(0);
  ForgetHistory();
  ++_version;
  ++_openings;
}

String ScriptDocument::ExportBody() const {
  std::string text;
  for (const ScriptRow& row : _rows) text.append(row.gap.view()).append(row.text.view());
  return text.append(_tail.view());
}

std::vector<ScriptRow> ScriptDocument::WrittenRows(std::string_view text) {
  if (text.empty()) return std::vector<ScriptRow>(1);
  String blankEnd;
  return Split(text, blankEnd);
}

void ScriptDocument::Insert(int at, std::string_view text) { Insert(at, WrittenRows(text), /*areWritten=*/true); }

void ScriptDocument::Insert(int at, std::vector<ScriptRow> rows, bool areWritten) {
  UndoStep undoStep(*this);
  at = std::clamp(at, 0, Count());
  for (ScriptRow& row : rows) {
    row.id = ++_lastId;
    if (areWritten) row.text = CompletedText(row, std::span(_rows).first(at));
    Do({.type = EditType::ADD, .index = at++, .row = std::move(row)});
  }
}

void ScriptDocument::Remove(int at) { Do({.type = EditType::REMOVE, .index = at, .row = _rows.at(at)}); }

void ScriptDocument::SetText(int at, const String& text) {
  if (_rows.at(at).text != text) Do({.type = EditType::UPDATE, .index = at, .row = _rows[at], .after = text});
}

void ScriptDocument::SetTyped(int at, const String& text) {
  std::vector<ScriptRow> rows = WrittenRows(WithoutOpenTags(text).view());
  if (rows.empty()) return SetText(at, "");
  UndoStep undoStep(*this);
  SetText(at, CompletedText(rows.front(), std::span(_rows).first(at)));
  rows.erase(rows.begin());
  if (rows.empty()) return;
  Insert(at + 1, std::move(rows), /*areWritten=*/true);
  Select(selected);
}

void ScriptDocument::Move(int from, int to) {
  if (std::min(from, to) < 0 || std::max(from, to) >= Count() || from == to) return;
  Do({.type = to < from ? EditType::MOVE_UP : EditType::MOVE_DOWN, .index = to, .from = from, .row = _rows.at(from)});
}

std::vector<int> ScriptDocument::MarkedWith(int row) const {
  if (row < 0 || row >= Count()) return {};
  if (!_rows[row].isMarked) return {row};
  std::vector<int> moved;
  for (int i = 0; i < Count(); ++i)
    if (_rows[i].isMarked) moved.push_back(i);
  return moved;
}

void ScriptDocument::MoveBy(int row, int step) {
  UndoStep undoStep(*this);
  std::vector<int> moved = MarkedWith(row);
  if (step > 0) std::ranges::reverse(moved);
  for (int from : moved) {
    int to = from + step;
    while (to >= 0 && to < Count() && _rows[to].isHidden) to += step;
    if (to < 0 || to >= Count()) return;
    Move(from, to);
  }
}

void ScriptDocument::MoveTo(int row, int place) {
  UndoStep undoStep(*this);
  std::vector<int> moved = MarkedWith(row);
  int gap = place > row ? place + 1 : place;  // between two rows: above the second
  auto below = std::ranges::lower_bound(moved, gap);
  int to = gap;
  for (auto from = below; from != moved.begin();) Move(*--from, --to);
  to = gap;
  for (auto from = below; from != moved.end(); ++from) Move(*from, to++);
}

void ScriptDocument::Select(int at) {
  MarkNone();
  selected = std::clamp(at, -1, Count() - 1);
  if (selected < 0 && Count() > 0) selected = 0;
  if (selected >= 0) Mark(selected, !_rows[selected].isHidden);
}

void ScriptDocument::Mark(int at, bool isMarked) {
  _rows.at(at).isMarked = isMarked;
  _next = -1;
  ++_viewVersion;
}

void ScriptDocument::MarkRange(int from, int to) {
  MarkNone();
  if (from > to) std::swap(from, to);
  for (int i = std::max(from, 0); i <= std::min(to, Count() - 1); ++i) _rows[i].isMarked = !_rows[i].isHidden;
}

int ScriptDocument::NextShown(int from, int step) const {
  for (int i = from + step; i >= 0 && i < Count(); i += step)
    if (!_rows[i].isHidden) return i;
  return from;
}

int ScriptDocument::EndOfMarks(int step) const {
  for (int at = selected;;) {
    int next = NextShown(at, step);
    if (next == at || !_rows[next].isMarked) return at;
    at = next;
  }
}

int ScriptDocument::ExtendMarks(int step) {
  if (selected < 0) return selected;
  int behind = EndOfMarks(-step), front = EndOfMarks(step);
  bool isBack = behind != selected;
  int& moved = isBack ? behind : front;
  moved = NextShown(moved, step);
  MarkRange(behind, front);
  return moved;
}

void ScriptDocument::MarkNone() {
  for (ScriptRow& row : _rows) row.isMarked = false;
  _next = -1;
  ++_viewVersion;
}

std::vector<ScriptRow> ScriptDocument::Marked() const {
  std::vector<ScriptRow> marked;
  bool follows = false;
  for (const ScriptRow& row : _rows) {
    if (row.isMarked) marked.push_back({.gap = follows ? row.gap : String(""), .text = row.text});
    follows = row.isMarked;
  }
  return marked;
}

String ScriptDocument::MarkedText() const {
  std::string text;
  for (const ScriptRow& row : Marked()) text.append(row.gap.view()).append(row.text.view());
  return text;
}

void ScriptDocument::Paste(std::vector<ScriptRow> rows, bool areWritten) {
  if (rows.empty()) return;
  int at = NextPlace();
  Insert(at, std::move(rows), areWritten);
  MarkRange(at, selected);
}

void ScriptDocument::Paste(std::string_view text) {
  if (!text.empty()) Paste(WrittenRows(text), /*areWritten=*/true);  // an empty text would add an empty row
}

void ScriptDocument::RemoveMarked() {
  UndoStep undoStep(*this);
  int first = -1;
  for (int i = Count() - 1; i >= 0; --i) {
    if (!_rows[i].isMarked) continue;
    Remove(i);
    first = i;
  }
  if (first < 0) return;
  Select(selected);
  SetNextPlace(first);
}

void ScriptDocument::HideWhere(const Func<bool, const ScriptRow&>& isHidden) {
  for (ScriptRow& row : _rows) {
    row.isHidden = isHidden(row);
    if (row.isHidden) row.isMarked = false;
  }
  ++_viewVersion;
}

void ScriptDocument::Do(RowEdit change) {
  UndoStep undoStep(*this);
  Apply(change);
  change.undoStep = _undoStep;
  _done.push_back(std::move(change));
  _undone.clear();
  _wasRedone = false;
}

void ScriptDocument::Apply(const RowEdit& change) {
  int at = change.index;
  if (change.type != EditType::UPDATE) _next = -1;
  switch (change.type) {
    case EditType::ADD:
      _rows.insert(_rows.begin() + at, change.row);
      selected = at;
      break;
    case EditType::REMOVE:
      _rows.erase(_rows.begin() + at);
      selected = std::min(at, Count() - 1);
      break;
    case EditType::UPDATE:
      _rows[at].text = change.after;
      break;
    case EditType::MOVE_UP:
    case EditType::MOVE_DOWN: {
      auto from = _rows.begin() + change.from, to = _rows.begin() + at;
      from < to ? std::rotate(from, from + 1, to + 1) : std::rotate(to, from, from + 1);
      if (selected == change.from)
        selected = at;
      else if (selected >= std::min(at, change.from) && selected <= std::max(at, change.from))
        selected += from < to ? -1 : 1;
      break;
    }
  }
  ++_version;
  ++_viewVersion;
}

bool ScriptDocument::Undo() {
  _wasRedone = false;
  return ReverseLastStep(_done, _undone);
}
bool ScriptDocument::Redo() { return _wasRedone = ReverseLastStep(_undone, _done); }

bool ScriptDocument::ReverseLastStep(std::vector<RowEdit>& from, std::vector<RowEdit>& to) {
  if (from.empty()) return false;
  int undoStep = from.back().undoStep, first = Count();
  std::vector<std::uint32_t> changed;
  for (; !from.empty() && from.back().undoStep == undoStep; from.pop_back()) {
    RowEdit opposite = from.back().Opposite();
    Apply(opposite);
    changed.push_back(opposite.row.id);
    first = std::min(first, opposite.index);
    to.push_back(std::move(opposite));
  }
  Reversed(undoStep);
  Select(first);
  for (int i = 0; i < Count(); ++i)
    if (!_rows[i].isHidden && std::ranges::count(changed, _rows[i].id)) Mark(i, true);
  auto shown = std::ranges::find(_rows, true, &ScriptRow::isMarked);
  if (shown != _rows.end()) selected = static_cast<int>(shown - _rows.begin());
  return true;
}

void ScriptDocument::ForgetHistory() {
  _done.clear();
  _undone.clear();
  _wasRedone = false;
  ++_version;
}

}  // namespace velden
