#include "engine/ui/input/text_editor.h"

#include <algorithm>

namespace velden {

void TextEditor::SetText(std::string_view text) {
  _text = text;
  MoveTo(_caret);
}

void TextEditor::Insert(std::string_view more) {
  int from = selectionFrom();
  _text.replace(from, selectionTo() - from, more);
  _caret = _anchor = from + static_cast<int>(more.size());
}

void TextEditor::Backspace() {
  if (!HasSelection()) _anchor = Before(_caret);
  Insert("");
}
void TextEditor::Delete() {
  if (!HasSelection()) _anchor = After(_caret);
  Insert("");
}

void TextEditor::MoveTo(int position, bool selects) {
  _caret = std::clamp(position, 0, static_cast<int>(_text.size()));
  while (_caret > 0 && (_text[_caret] & 0xC0) == 0x80) --_caret;
  if (!selects) _anchor = _caret;
}
void TextEditor::MoveLeft() { MoveTo(HasSelection() ? selectionFrom() : Before(_caret)); }
void TextEditor::MoveRight() { MoveTo(HasSelection() ? selectionTo() : After(_caret)); }
void TextEditor::SelectAll() {
  _anchor = 0;
  _caret = static_cast<int>(_text.size());
}

int TextEditor::Before(int position) const {
  if (position > 0) --position;
  while (position > 0 && (_text[position] & 0xC0) == 0x80) --position;
  return position;
}
int TextEditor::After(int position) const {
  int end = static_cast<int>(_text.size());
  if (position < end) ++position;
  while (position < end && (_text[position] & 0xC0) == 0x80) ++position;
  return position;
}

}  // namespace velden
