// Finds the letters of a text element.
#pragma once
#include <string>
#include <vector>

#include "engine/draw/text_layout.h"
#include "engine/values/vectors.h"

namespace velden {

class TextElement;

// In the element's own units, from the lower left corner of its rectangle. Positions are bytes.
class LetterPlaces {
 public:
  LetterPlaces(const TextElement& element, std::string text);
  Rect CaretAt(int position) const;                        // before that letter; its width is 0
  std::vector<Rect> LinesBetween(int from, int to) const;  // the area of these letters, line by line
  int PositionAt(Vector2 point) const;

 private:
  float WidthBetween(int from, int to) const;
  int LineOf(int position) const;  // the first is 0
  int EndOf(int line) const;
  int Next(int position) const;
  float Left(int line) const;
  float Top() const;

  std::string _text;
  TextStyle _style;
  Vector2 _size;
  float _lineHeight;
  std::vector<int> _starts;  // where each line starts
};

}  // namespace velden
