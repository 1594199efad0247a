// What writers do to rows: choosing, copying, moving and deleting them.
#include <algorithm>

#include "engine/objects/world.h"
#include "engine/platform/platform.h"
#include "engine/ui/input_dispatcher.h"
#include "talk/script/talk_script_utility.h"
#include "tools/editor/pasted_text.h"
#include "tools/editor/script_editor.h"
#include "tools/editor/tag_palette.h"
#include "tools/editor/tag_panel.h"
#include "tools/editor/window/editor_key_areas.h"

namespace velden {

void ScriptEditor::OnClickedRow(int row) {
  if (row >= _script.Count()) return;
  _keyAreas->MarkArea(EditorKeyAreas::EditorArea::ROWS);
  constexpr double DoubleClick = 0.4;
  std::uint32_t id = _script.rows()[row].id;
  double now = gameObject().world().unscaledTime;
  bool isDouble = _lastClick.row == id && now - _lastClick.time < DoubleClick;
  _lastClick = {id, now};
  const Keyboard& keyboard = Input::ThisFrame().keyboard;
  bool isControl = keyboard.IsHeld(Keyboard::CONTROL), isShift = keyboard.IsHeld(Keyboard::SHIFT);
  if (isDouble && !isControl && !isShift) return MarkAlike(row);
  Edit([&](EditedScript& script) {
    if (isControl)
      script.Mark(row, !script.rows()[row].isMarked);
    else if (isShift)
      script.MarkRange(std::max(script.selected, 0), row);
    else
      script.Select(row);
  });
}

void ScriptEditor::SelectRow(int row) {
  Edit([&](EditedScript& script) { script.Select(row); });
  RevealSelected();
}

// Also shows the marked rows, as far as they fit into the view with the selected one.
void ScriptEditor::RevealSelected() {
  int last = _script.selected;
  for (int row = 0; row < _script.Count(); ++row)
    if (_script.rows()[row].isMarked) last = row;
  ShowRows();
  _rows->ScrollTo(last);
  _rows->ScrollTo(_script.selected);
}

void ScriptEditor::SelectNextRow(int count) {
  int step = count < 0 ? -1 : 1, chosen = _script.selected;
  for (int row = chosen + step; count != 0 && row >= 0 && row < _script.Count(); row += step) {
    if (_script.rows()[row].isHidden) continue;
    chosen = row;
    count -= step;
  }
  SelectRow(chosen);
}

void ScriptEditor::MarkNextRow(int step) {
  int end = -1;
  Edit([&](EditedScript& script) { end = script.ExtendMarks(step); });
  if (end < 0) return;
  ShowRows();
  _rows->ScrollTo(end);
}

void ScriptEditor::MarkAll() {
  Edit([](EditedScript& script) { script.MarkRange(0, script.Count() - 1); });
}

void ScriptEditor::MarkAlike(int row) {
  int marked = 0;
  Edit([&](EditedScript& script) {
    script.Select(row);
    const ScriptRow& like = script.rows()[row];
    String name = ValueOf(like, 0);
    for (int i = 0; i < script.Count(); ++i) {
      const ScriptRow& other = script.rows()[i];
      if (other.isHidden || other.Keyword() != like.Keyword() || ValueOf(other, 0) != name) continue;
      script.Mark(i, true);
      ++marked;
    }
  });
  if (marked > 1) ShowNote(Format("同じ{0}行を選びました : まとめて変更できます", marked));
}

void ScriptEditor::JumpToRow(int row) {
  SelectRow(row);
  _rows->ScrollToTop(_script.selected);
}

void ScriptEditor::MoveRow(int row, int by) {
  Edit([&](EditedScript& script) { script.MoveBy(row, by); });
}

// When a row moves, its neighbor ends up under the pointer. A second click there still moves the first row.
void ScriptEditor::OnClickedMove(int row, int by) {
  bool isAgain = _lastMove.place == row && _lastMove.by == by && _lastMove.version == _script.Version();
  int moved = isAgain ? _lastMove.to : row;
  std::uint32_t id = _script.rows().at(moved).id;
  MoveRow(moved, by);
  _lastMove = {row, by, _script.PlaceOf(id), _script.Version()};
}

void ScriptEditor::MoveSelected(int by) {
  auto marked = std::ranges::find(_script.rows(), true, &ScriptRow::isMarked);
  int row = marked != _script.rows().end() ? static_cast<int>(marked - _script.rows().begin()) : _script.selected;
  if (row < 0 || _script.rows()[row].isHidden) return;
  MoveRow(row, by);
  RevealSelected();
}

void ScriptEditor::CopyMarked() {
  std::vector<ScriptRow> marked = _script.Marked();
  if (!IsActive || marked.empty()) return;
  _copied = std::move(marked);
  _copiedText = _script.MarkedText();
  Platform::Current().SetClipboardText(_copiedText);
  ShowNote(Format("{0}行をコピーしました", _copied.size()));
}

void ScriptEditor::PasteRows() {
  String text = Platform::Current().ClipboardText();
  bool isFromHere = text.IsNullOrEmpty() || text == _copiedText;
  int before = _script.Count();
  Edit([&](EditedScript& script) {
    if (!isFromHere) return PasteText(script, text);
    if (std::ranges::count(_copied, "talkHeader", &ScriptRow::Keyword)) script.SetNextPlace(PlaceForSpeech(script));
    script.Paste(_copied);
  });
  int pasted = _script.Count() - before;
  if (pasted == 0) return;
  RevealSelected();
  if (!isFromHere) ShowNote(Format("コピーしたテキストを{0}行にして貼り付けました", pasted));
}

void ScriptEditor::ForgetCopied() {
  if (!IsActive) return;
  _script.MarkNone();
  _copied.clear();
}

void ScriptEditor::DeleteMarked() {
  Edit([](EditedScript& script) { script.RemoveMarked(); });
}

void ScriptEditor::CutMarked() {
  if (!IsActive || _script.Marked().empty()) return;
  CopyMarked();
  DeleteMarked();
  ShowNote(Format("{0}行を切り取りました", _copied.size()));
}

void ScriptEditor::PasteFromClipboard() {
  EndTyping();
  String text = Platform::Current().ClipboardText();
  Edit([&](EditedScript& script) {
    int before = script.selected;
    if (!_copied.empty() && text == _copiedText)
      script.Paste(_copied);  // rows from here stay as they are
    else
      script.Paste(BodyOf(text.view()));
    if (IsTyping()) script.Select(before);  // he goes on typing in his field
  });
  RevealSelected();
}

void ScriptEditor::ConvertClipboard() {
  String text = Platform::Current().ClipboardText();
  if (!IsActive) return;
  if (text.Trim().IsNullOrEmpty()) return ShowNote("コピーされているテキストがありません");
  if (text.StartsWith("<")) return ShowNote("コピーされているのは、もうタグです : Ctrl+F2 で貼り付け");
  String converted = ScriptOfScenario(text);
  Platform::Current().SetClipboardText(converted);
  int speeches = converted.Split("<touch>").Length() - 1;
  ShowNote(Format("{0}つのセリフをタグにしました : Ctrl+F2 で貼り付け", speeches));
}

void ScriptEditor::Undo() {
  EndTyping(/*keepsFocus=*/false);
  if (!IsActive || !_script.Undo()) return;
  RevealSelected();
  ShowNote("元に戻しました : Ctrl+Y でやり直し");
}
void ScriptEditor::Redo() {
  if (!IsActive || !_script.Redo()) return;
  RevealSelected();
  ShowNote("やり直しました");
}

}  // namespace velden
