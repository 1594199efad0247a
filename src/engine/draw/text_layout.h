#pragma once
#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/draw/shapes.h"
#include "engine/values/enums.h"

namespace velden {

class Font;
class Texture;

VELDEN_ENUM(HorizontalAlign, LEFT, CENTER, RIGHT)
VELDEN_ENUM(VerticalAlign, TOP, MIDDLE, BOTTOM)
// WRAP breaks lines at the width and may run over the bottom. OVERFLOW breaks only at '\n'. TRUNCATE breaks lines at
// the width, and drops those that don't fit the height.
VELDEN_ENUM(TextOverflow, WRAP, OVERFLOW, TRUNCATE)

struct TextStyle {
  float size = 24;  // canvas units
  bool isBold = false;
  bool isItalic = false;
  bool hasTags = true;  // <color=...>, <size=...>, <b>, <i>
  Rgba color;
  bool groupsDigits = false;  // 12345 is shown as 12,345
  HorizontalAlign horizontal = HorizontalAlign::LEFT;
  VerticalAlign vertical = VerticalAlign::TOP;
  TextOverflow overflow = TextOverflow::WRAP;
  float lineSpacing = 1;  // in multiples of the font's line height
  // The text gets the largest size in this range at which it fits its area. 0: it always gets `size`.
  float bestFitMin = 0;
  float bestFitMax = 0;
  Rgba outlineColor{0, 0, 0, 255};
  float outlineWidth = 0;
  Rgba shadowColor{0, 0, 0, 128};
  float shadowX = 0;  // no shadow while both are 0
  float shadowY = 0;

  bool operator==(const TextStyle&) const = default;
};

// A text set into an area: build it when text, style, area or scale change, and add it to the frame's DrawList as often
// as you like.
class TextLayout {
 public:
  TextLayout() = default;
  // `pixelsPerUnit` is the canvas' scale. Glyphs are drawn for exactly this scale; line breaks don't depend on it.
  TextLayout(Font& font, std::string_view text, const TextStyle& style, const Area& area, float pixelsPerUnit = 1);

  // The width of the text if lines break only at '\n', and its height if it is wrapped at `width`.
  static float PreferredWidth(Font& font, std::string_view text, const TextStyle& style);
  static float PreferredHeight(Font& font, std::string_view text, const TextStyle& style, float width);
  // The byte at which each line begins when a text without tags is wrapped at `width`.
  static std::vector<int> LineStarts(Font& font, std::string_view text, TextStyle style, float width);

  int LineCount() const { return _lineCount; }
  bool IsTruncated() const { return _isTruncated; }
  float FontSize() const { return _size; }        // the best fit, if there is one
  const Area& TextArea() const { return _area; }  // the area that the lines cover

  // One for each page of glyphs and kind (shadow, outline, text), back to front, in canvas units.
  struct Layer {
    std::shared_ptr<Texture> texture;
    Shape shape;
  };
  const std::vector<Layer>& Layers() const { return _layers; }
  float PixelsPerUnit() const { return _pixelsPerUnit; }

 private:
  std::vector<Layer> _layers;
  Area _area;
  float _pixelsPerUnit = 1;
  float _size = 0;
  int _lineCount = 0;
  bool _isTruncated = false;
};

}  // namespace velden
