#include "engine/ui/input/letter_places.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/ui/canvas.h"
#include "engine/ui/text_element.h"

namespace velden {

LetterPlaces::LetterPlaces(const TextElement& element, std::string text)
    : _text(std::move(text)), _style(element.style), _size(element.transform().Size()) {
  _style.size = element.fontSize;
  _lineHeight = Height("|");
  int end = static_cast<int>(_text.size());
  for (int lines = LineAt(end); static_cast<int>(_starts.size()) <= lines;) {
    int line = static_cast<int>(_starts.size()), before = _starts.back(), from = end;
    while (Next(before) < from) {  // the first position that stands on the next line lies in (before, from]
      int middle = before + (from - before) / 2;
      while (middle > before && (_text[middle] & 0xC0) == 0x80) --middle;
      if (middle == before) middle = Next(before);
      (LineAt(middle) < line ? before : from) = middle;
    }
    _starts.push_back(from);
  }
}

float LetterPlaces::WidthBetween(int from, int to) const {
  return TextLayout::PreferredWidth(Interface::TextFont(), std::string_view(_text).substr(from, to - from), _style);
}
float LetterPlaces::Height(std::string_view text) const {
  bool isWrapped = _style.overflow != TextOverflow::OVERFLOW;
  float width = isWrapped ? _size.x : std::numeric_limits<float>::max();
  return TextLayout::PreferredHeight(Interface::TextFont(), text, _style, width);
}

int LetterPlaces::LineAt(int position) const {  // a letter after it shows whether a line has begun
  return static_cast<int>(std::lround(Height(_text.substr(0, position) + "|") / _lineHeight)) - 1;
}

int LetterPlaces::EndOf(int line) const {
  if (line + 1 == static_cast<int>(_starts.size())) return static_cast<int>(_text.size());
  int next = _starts[line + 1];
  return _text[next - 1] == '\n' ? next - 1 : next;
}

int LetterPlaces::Next(int position) const {
  do ++position;
  while (position < static_cast<int>(_text.size()) && (_text[position] & 0xC0) == 0x80);
  return position;
}

float LetterPlaces::Left(int line) const {
  if (_style.horizontal == HorizontalAlign::LEFT) return 0;
  float bare = _size.x - WidthBetween(_starts[line], EndOf(line));
  return _style.horizontal == HorizontalAlign::CENTER ? bare / 2 : bare;
}

float LetterPlaces::Top() const {
  float height = _lineHeight * static_cast<float>(_starts.size());
  if (_style.vertical == VerticalAlign::MIDDLE) return (_size.y + height) / 2;
  return _style.vertical == VerticalAlign::BOTTOM ? height : _size.y;
}

Rect LetterPlaces::CaretAt(int position) const {
  int line = static_cast<int>(std::upper_bound(_starts.begin(), _starts.end(), position) - _starts.begin()) - 1;
  return {Left(line) + WidthBetween(_starts[line], position), Top() - _lineHeight * static_cast<float>(line + 1), 0,
          _lineHeight};
}

int LetterPlaces::PositionAt(Vector2 point) const {
  int last = static_cast<int>(_starts.size()) - 1;
  int line = std::clamp(static_cast<int>((Top() - point.y) / _lineHeight), 0, last);
  float left = Left(line), before = 0;
  int position = _starts[line], end = EndOf(line);
  while (position < end) {
    int next = Next(position);
    float width = WidthBetween(_starts[line], next);
    if (left + (before + width) / 2 > point.x) break;
    before = width;
    position = next;
  }
  return position;
}

}  // namespace velden
