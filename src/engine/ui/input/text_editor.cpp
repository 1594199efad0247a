#include "engine/ui/input/text_editor.h"

#include <algorithm>

namespace velden {

void TextEditor::SetText(std::string_view text) {
  if (text != _text) {
    _undoStates.clear();
    _redoStates.clear();
  }
  _text = text;
  MoveTo(_caret);
}

void TextEditor::Insert(std::string_view more) {
  int from = selectionFrom();
  bool continuesTyping = !HasSelection() && _caret == _typedUpTo && !more.empty() && more != " " && more != "\n";
  if (!continuesTyping && (HasSelection() || !more.empty())) _undoStates.push_back({_text, _caret, _anchor});
  _redoStates.clear();
  _text.replace(from, selectionTo() - from, more);
  _caret = _anchor = from + static_cast<int>(more.size());
  _typedUpTo = more.empty() ? -1 : _caret;
}

void TextEditor::Backspace() {
  if (!HasSelection()) _anchor = PreviousPosition(_caret);
  Insert("");
}
void TextEditor::Delete() {
  if (!HasSelection()) _anchor = NextPosition(_caret);
  Insert("");
}

void TextEditor::MoveTo(int position, bool selects) {
  _caret = std::clamp(position, 0, static_cast<int>(_text.size()));
  while (_caret > 0 && (_text[_caret] & 0xC0) == 0x80) --_caret;
  if (!selects) _anchor = _caret;
}
void TextEditor::MoveLeft(bool selects) {
  MoveTo(HasSelection() && !selects ? selectionFrom() : PreviousPosition(_caret), selects);
}
void TextEditor::MoveRight(bool selects) {
  MoveTo(HasSelection() && !selects ? selectionTo() : NextPosition(_caret), selects);
}
void TextEditor::SelectAll() {
  _anchor = 0;
  _caret = static_cast<int>(_text.size());
}

bool TextEditor::Restore(std::vector<State>& from, std::vector<State>& to) {
  if (from.empty()) return false;
  to.push_back({std::move(_text), _caret, _anchor});
  _text = std::move(from.back().text);
  _caret = from.back().caret;
  _anchor = from.back().anchor;
  from.pop_back();
  _typedUpTo = -1;
  return true;
}

int TextEditor::PreviousPosition(int position) const {
  if (position > 0) --position;
  while (position > 0 && (_text[position] & 0xC0) == 0x80) --position;
  return position;
}
int TextEditor::NextPosition(int position) const {
  int end = static_cast<int>(_text.size());
  if (position < end) ++position;
  while (position < end && (_text[position] & 0xC0) == 0x80) ++position;
  return position;
}

}  // namespace velden
