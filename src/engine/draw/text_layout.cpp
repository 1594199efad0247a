#include "engine/draw/text_layout.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numeric>
#include <span>

#include "engine/draw/font_faces.h"
#include "engine/draw/line_break.h"
#include "engine/draw/text_tags.h"
#include "engine/values/utf8.h"

namespace velden {
namespace {

constexpr float Tolerance = 0.01f;  // so that a text stays on one line if the area has exactly its preferred width

bool IsSpace(char32_t c) { return c == ' ' || c == U'\u3000'; }

struct TextLine {
  std::size_t from, to;  // characters, without the '\n'
  float width = 0;       // without spaces at the line break
  float size = 0;        // the largest size on it
};

// Shaped once; lines can then be broken for any size and width.
class Typesetter {
 public:
  Typesetter(FontFaces& faces, std::string_view text, const TextStyle& style) : _faces(faces), _style(style) {
    CharStyle base{0, style.isBold, style.isItalic, style.color};
    _text = style.hasTags ? ReadTags(text, base) : AsPlainText(text, base);
    if (style.groupsDigits) GroupDigits(_text);
    const std::u32string& chars = _text.chars;
    for (std::size_t from = 0; from < chars.size();) {
      std::size_t to = from + 1;
      if (chars[from] != '\n') {
        while (to < chars.size() && chars[to] != '\n' && _text.styleOf[to] == _text.styleOf[from]) ++to;
        _faces.ShapeText(chars, from, to, StyleOf(from).isBold, _glyphs);
      }
      from = to;
    }
    _advance.resize(chars.size());
    _firstGlyph.resize(chars.size() + 1);
    for (const ShapedGlyph& glyph : _glyphs) {
      _advance[glyph.firstChar] += glyph.advance;
      ++_firstGlyph[glyph.firstChar + 1];
    }
    std::partial_sum(_firstGlyph.begin(), _firstGlyph.end(), _firstGlyph.begin());
  }

  std::vector<TextLine> BreakLines(float size, float width) const {
    const std::u32string& chars = _text.chars;
    std::vector<TextLine> lines;
    std::size_t from = 0;
    while (true) {
      std::size_t end = std::min(chars.find(U'\n', from), chars.size());
      std::size_t to = LineEnd(from, end, size, width);
      int linesLeft =
          to == end || MayTakeMoreLines() ? std::numeric_limits<int>::max() : CountLines(to, end, size, width);
      for (; to < end; to = LineEnd(from, end, size, width)) {
        to = PhraseEnd(from, to, end, size, width, linesLeft--);
        lines.push_back(Measure(from, to, size, /*isBroken=*/true));
        from = to;
      }
      lines.push_back(Measure(from, end, size, /*isBroken=*/false));
      if (end == chars.size()) return lines;
      from = end + 1;
    }
  }

  float LineHeight(const TextLine& line) { return line.size * (_faces.Ascent() + _faces.Descent()); }

  float Height(const std::vector<TextLine>& lines) {
    float height = 0;
    for (const TextLine& line : lines) height += LineHeight(line) * (&line == lines.data() ? 1 : _style.lineSpacing);
    return height;
  }

  // Characters must stay inside the area. Only the font's empty space above and below them may go beyond.
  bool FitsHeight(const std::vector<TextLine>& lines, float height) {
    float air = LineHeight(lines.front()) - lines.front().size;
    return Height(lines) - air <= height + Tolerance;
  }

  float BestSize(const Area& area) {
    float width = _style.overflow == TextOverflow::OVERFLOW ? INFINITY : area.width;
    auto fits = [&](float size) {
      auto lines = BreakLines(size, width);
      return FitsHeight(lines, area.height) &&
             std::ranges::all_of(lines, [&](const TextLine& line) { return line.width <= area.width + Tolerance; });
    };
    auto whole = [](float size) { return int(std::clamp(size, 1.f, 1000.f)); };
    int low = whole(std::ceil(_style.bestFitMin)), high = std::max(low, whole(_style.bestFitMax));
    while (low < high) {
      int middle = (low + high + 1) / 2;
      if (fits(float(middle))) {
        low = middle;
      } else {
        high = middle - 1;
      }
    }
    return float(low);
  }

  const CharStyle& StyleOf(std::size_t i) const { return _text.styles[_text.styleOf[i]]; }
  float SizeOf(std::size_t i, float size) const { return StyleOf(i).size > 0 ? StyleOf(i).size : size; }
  std::span<const ShapedGlyph> Glyphs(const TextLine& line) const {
    return {_glyphs.data() + _firstGlyph[line.from], _glyphs.data() + _firstGlyph[line.to]};
  }

 private:
  // Text that is aligned to the top and has no best fit may take an extra line to avoid breaking a phrase.
  bool MayTakeMoreLines() const {
    return _style.vertical == VerticalAlign::TOP && _style.overflow == TextOverflow::WRAP && _style.bestFitMax <= 0;
  }

  int CountLines(std::size_t from, std::size_t end, float size, float width) const {
    int count = 0;
    do {
      from = LineEnd(from, end, size, width);
      ++count;
    } while (from < end);
    return count;
  }

  // A line that could reach `to` ends before the phrase that would be broken there, unless that costs another line. If
  // this leaves fewer than four characters for the last line, it ends before an earlier phrase.
  std::size_t PhraseEnd(std::size_t from, std::size_t to, std::size_t end, float size, float width,
                        int linesLeft) const {
    constexpr std::size_t ShortestRest = 4;
    std::size_t best = to;
    bool isFound = false;
    for (std::size_t i = to; i > from + (to - from) / 2; --i) {
      if (!StartsPhrase(_text.chars[i - 1], _text.chars[i])) continue;
      if (!MayTakeMoreLines() && CountLines(i, end, size, width) > linesLeft) break;
      if (!std::exchange(isFound, true)) best = i;
      if (end - i >= ShortestRest) return i;
    }
    return best;
  }

  std::size_t LineEnd(std::size_t from, std::size_t end, float size, float width) const {
    const std::u32string& chars = _text.chars;
    float x = 0;
    std::size_t i = from;
    for (; i < end; ++i) {
      x += _advance[i] * SizeOf(i, size);
      if (x > width + Tolerance && !IsSpace(chars[i]) && i > from && _advance[i] > 0) break;
    }
    if (i == end) return end;
    std::size_t lastBreak = i;
    while (lastBreak > from && !CanBreakBetween(chars[lastBreak - 1], chars[lastBreak])) --lastBreak;
    return lastBreak > from ? lastBreak : i;
  }

  TextLine Measure(std::size_t from, std::size_t to, float size, bool isBroken) const {
    TextLine line{from, to};
    float x = 0;
    for (std::size_t i = from; i < to; ++i) {
      float charSize = SizeOf(i, size);
      x += _advance[i] * charSize;
      line.size = std::max(line.size, charSize);
      if (!isBroken || !IsSpace(_text.chars[i])) line.width = x;
    }
    if (line.size == 0) line.size = from < _text.chars.size() ? SizeOf(from, size) : size;
    return line;
  }

  FontFaces& _faces;
  const TextStyle& _style;
  StyledText _text;
  std::vector<ShapedGlyph> _glyphs;
  std::vector<float> _advance;             // for each character, at size 1
  std::vector<std::uint32_t> _firstGlyph;  // the number of glyphs before each character
};

// Gathers glyphs by depth (0 for shadows, 1 for outlines, 2 for the text itself) and by page.
class GlyphLayers {
 public:
  void Add(int depth, const AtlasGlyph& glyph, const Area& area, Rgba color) {
    if (!glyph.page || color.a == 0) return;
    std::vector<TextLayout::Layer>& layers = _layers[depth];
    auto layer = std::ranges::find(layers, glyph.page, &TextLayout::Layer::texture);
    if (layer == layers.end()) layer = layers.insert(layer, {glyph.page, {}});
    layer->shape.AddQuad(area, glyph.uv, color);
  }

  std::vector<TextLayout::Layer> Take() {
    std::vector<TextLayout::Layer> all;
    for (auto& layers : _layers) std::ranges::move(layers, std::back_inserter(all));
    return all;
  }

 private:
  std::vector<TextLayout::Layer> _layers[3];
};

// Aligns glyphs with whole pixels. In small sizes that would space narrow letters unevenly, so these are aligned with
// quarters of a pixel.
class GlyphPlacer {
 public:
  GlyphPlacer(FontFaces& faces, const TextStyle& style, float pixelsPerUnit)
      : _faces(faces), _style(style), _scale(pixelsPerUnit) {}

  // (x, y) is the pen's position in pixels; `size` is in canvas units.
  void Add(const ShapedGlyph& shaped, const CharStyle& charStyle, float size, float x, float y) {
    float wanted = size * _scale, drawn = std::min(wanted, FontFaces::LargestSize);
    if (!(wanted >= 1)) return;
    float enlargement = wanted / drawn;
    x += shaped.dx * wanted;
    y = std::round(y + shaped.dy * wanted);
    if (!(std::abs(x) < FarthestPixel && std::abs(y) < FarthestPixel)) return;  // no screen is that large
    GlyphLook look{.size = drawn, .isItalic = charStyle.isItalic};
    if (drawn < 32 && shaped.advance < 0.75f) {
      float quarters = std::round(x * 4);
      x = std::floor(quarters / 4);
      look.quarterPixels = int(quarters - x * 4);
    } else {
      x = std::round(x);
    }
    auto put = [&](int depth, const AtlasGlyph& glyph, Rgba color, float dx = 0, float dy = 0) {
      color.a = std::uint8_t(color.a * charStyle.color.a / 255);
      _layers.Add(
          depth, glyph,
          {(x + dx + glyph.left * enlargement) / _scale, (y + dy + (glyph.top - glyph.height) * enlargement) / _scale,
           glyph.width * enlargement / _scale, glyph.height * enlargement / _scale},
          color);
    };
    GlyphLook outlined = look;
    outlined.outline = std::min(_style.outlineWidth * _scale / enlargement, 60.f);
    if (_style.shadowX != 0 || _style.shadowY != 0) {
      put(0, _faces.Draw(shaped, outlined), _style.shadowColor, std::round(_style.shadowX * _scale),
          std::round(_style.shadowY * _scale));
    }
    if (outlined.outline > 0) put(1, _faces.Draw(shaped, outlined), _style.outlineColor);
    Rgba opaque = charStyle.color;
    opaque.a = 255;
    put(2, _faces.Draw(shaped, look), opaque);
  }

  std::vector<TextLayout::Layer> Take() { return _layers.Take(); }

 private:
  static constexpr float FarthestPixel = 1e6f;

  FontFaces& _faces;
  const TextStyle& _style;
  float _scale;
  GlyphLayers _layers;
};

// How much of the free space lies to the left of a text, or above it.
float PartBefore(HorizontalAlign align) {
  return align == HorizontalAlign::LEFT ? 0 : align == HorizontalAlign::CENTER ? 0.5f : 1;
}

float PartBefore(VerticalAlign align) {
  return align == VerticalAlign::TOP ? 0 : align == VerticalAlign::MIDDLE ? 0.5f : 1;
}

}  // namespace

TextLayout::TextLayout(Font& font, std::string_view text, const TextStyle& style, const Area& area, float pixelsPerUnit)
    : _pixelsPerUnit(pixelsPerUnit), _size(style.size) {
  if (text.empty() || !(pixelsPerUnit > 0)) return;
  FontFaces& faces = *font._faces;
  Typesetter typesetter(faces, text, style);
  if (style.bestFitMax > 0) _size = typesetter.BestSize(area);
  auto lines = typesetter.BreakLines(_size, style.overflow == TextOverflow::OVERFLOW ? INFINITY : area.width);
  if (style.overflow == TextOverflow::TRUNCATE) {
    while (lines.size() > 1 && !typesetter.FitsHeight(lines, area.height)) {
      lines.pop_back();
      _isTruncated = true;
    }
  }
  _lineCount = int(lines.size());

  float height = typesetter.Height(lines);
  float top = area.Top() - (area.height - height) * PartBefore(style.vertical);
  float left = INFINITY, right = -INFINITY;
  GlyphPlacer placer(faces, style, pixelsPerUnit);
  float lineTop = top;
  for (const TextLine& line : lines) {
    if (&line != lines.data()) lineTop -= typesetter.LineHeight(line) * (style.lineSpacing - 1);
    float x = area.x + (area.width - line.width) * PartBefore(style.horizontal);
    left = std::min(left, x);
    right = std::max(right, x + line.width);
    float penX = std::round(x * pixelsPerUnit);
    float penY = std::round((lineTop - line.size * faces.Ascent()) * pixelsPerUnit);
    for (const ShapedGlyph& glyph : typesetter.Glyphs(line)) {
      float size = typesetter.SizeOf(glyph.firstChar, _size);
      placer.Add(glyph, typesetter.StyleOf(glyph.firstChar), size, penX, penY);
      penX += glyph.advance * size * pixelsPerUnit;
    }
    lineTop -= typesetter.LineHeight(line);
  }
  _layers = placer.Take();
  _area = {left, top - height, right - left, height};
}

float TextLayout::PreferredWidth(Font& font, std::string_view text, const TextStyle& style) {
  if (text.empty()) return 0;
  float widest = 0;
  for (const auto& line : Typesetter(*font._faces, text, style).BreakLines(style.size, INFINITY)) {
    widest = std::max(widest, line.width);
  }
  return widest;
}

float TextLayout::PreferredHeight(Font& font, std::string_view text, const TextStyle& style, float width) {
  if (text.empty()) return 0;
  Typesetter typesetter(*font._faces, text, style);
  return typesetter.Height(
      typesetter.BreakLines(style.size, style.overflow == TextOverflow::OVERFLOW ? INFINITY : width));
}

std::vector<int> TextLayout::LineStarts(Font& font, std::string_view text, TextStyle style, float width) {
  style.hasTags = style.groupsDigits = false;
  Typesetter typesetter(*font._faces, text, style);
  std::vector<int> starts;
  std::string_view rest = text;
  std::size_t passed = 0;  // characters
  for (const TextLine& line :
       typesetter.BreakLines(style.size, style.overflow == TextOverflow::OVERFLOW ? INFINITY : width)) {
    while (passed < line.from) passed += !IsDropped(TakeCharacter(rest));
    starts.push_back(static_cast<int>(text.size() - rest.size()));
  }
  return starts;
}

}  // namespace velden
