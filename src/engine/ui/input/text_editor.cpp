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

char32_t TakeCharacter(std::string_view& text) {
  auto first = static_cast<unsigned char>(text.front());
  text.remove_prefix(1);
  if (first < 0x80) return first;
  int more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : 1;
  char32_t character = first & (0x3F >> more);
  if (first < 0xC0 || first >= 0xF8 || text.size() < static_cast<std::size_t>(more)) return 0xFFFD;
  for (int i = 0; i < more; ++i) {
    if ((text[i] & 0xC0) != 0x80) return 0xFFFD;
    character = character << 6 | (text[i] & 0x3F);
  }
  text.remove_prefix(more);
  return character;
}

void AppendCharacter(std::string& text, char32_t character) {
  auto add = [&text](char32_t byte) { text += static_cast<char>(byte); };
  if (character < 0x80) return add(character);
  if (character < 0x800) {
    add(0xC0 | character >> 6);
  } else {
    if (character < 0x10000) {
      add(0xE0 | character >> 12);
    } else {
      add(0xF0 | character >> 18);
      add(0x80 | (character >> 12 & 0x3F));
    }
    add(0x80 | (character >> 6 & 0x3F));
  }
  add(0x80 | (character & 0x3F));
}

std::string_view CutToUnits(std::string_view text, int units) {
  std::string_view rest = text;
  while (!rest.empty()) {
    std::string_view before = rest;
    units -= TakeCharacter(rest) > 0xFFFF ? 2 : 1;
    if (units < 0) return text.substr(0, text.size() - before.size());
  }
  return text;
}

int CountUnits(std::string_view text) {
  int units = 0;
  while (!text.empty()) units += TakeCharacter(text) > 0xFFFF ? 2 : 1;
  return units;
}

}  // namespace velden
