#include "engine/ui/input/letter_places.h"

#include <algorithm>

#include "engine/ui/canvas.h"
#include "engine/ui/text_element.h"

namespace velden {

LetterPlaces::LetterPlaces(const TextElement& element, std::string text)
    : _text(std::move(text)), _style(element.style), _size(element.transform().Size()) {
  _style.size = element.fontSize;
  _style.hasTags = false;
  _lineHeight = TextLayout::PreferredHeight(Interface::TextFont(), "|", _style, _size.x);
  _starts = TextLayout::LineStarts(Interface::TextFont(), _text, _style, _size.x);
}

float LetterPlaces::WidthBetween(int from, int to) const {
  return TextLayout::PreferredWidth(Interface::TextFont(), std::string_view(_text).substr(from, to - from), _style);
}

int LetterPlaces::LineOf(int position) const {
  return static_cast<int>(std::ranges::upper_bound(_starts, position) - _starts.begin()) - 1;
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
  float spare = _size.x - WidthBetween(_starts[line], EndOf(line));
  return _style.horizontal == HorizontalAlign::CENTER ? spare / 2 : spare;
}

float LetterPlaces::Top() const {
  float height = _lineHeight * static_cast<float>(_starts.size());
  if (_style.vertical == VerticalAlign::MIDDLE) return (_size.y + height) / 2;
  return _style.vertical == VerticalAlign::BOTTOM ? height : _size.y;
}

Rect LetterPlaces::CaretAt(int position) const {
  int line = LineOf(position);
  return {Left(line) + WidthBetween(_starts[line], position), Top() - _lineHeight * static_cast<float>(line + 1), 0,
          _lineHeight};
}

std::vector<Rect> LetterPlaces::LinesBetween(int from, int to) const {
  const float sliver = _lineHeight / 4;  // shows that an empty line is selected, too
  std::vector<Rect> lines;
  for (int line = LineOf(from), last = LineOf(to); line <= last; ++line) {
    Rect begin = CaretAt(std::max(from, _starts[line]));
    float end = Left(line) + WidthBetween(_starts[line], line == last ? to : EndOf(line));
    begin.width = std::max(end - begin.x, line == last ? 0 : sliver);
    if (begin.width > 0) lines.push_back(begin);
  }
  return lines;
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
