#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/font.h"
#include "engine/draw/glyph_atlas.h"

namespace velden {

// One glyph of a shaped text. Lengths are fractions of the text's size.
struct ShapedGlyph {
  std::uint32_t firstChar = 0;  // the first character that it shows
  std::uint32_t glyph = 0;
  std::uint16_t face = 0;
  bool isMadeBold = false;  // there is no bold face for it
  float advance = 0;
  float dx = 0, dy = 0;
};

// How a glyph is to be drawn, in pixels.
struct GlyphLook {
  float size = 0;
  float outline = 0;  // 0: the glyph itself; else everything within this distance of it
  bool isItalic = false;
  int quarterPixels = 0;  // offset to the right
};

// The files behind a Font, opened one by one as characters ask for them.
class FontFaces {
 public:
  static constexpr float LargestSize = 200;  // pixels; larger glyphs are drawn enlarged

  explicit FontFaces(const FontSettings& settings);
  ~FontFaces();

  // A line's extent above and below its baseline, for size 1.
  float Ascent();
  float Descent();

  bool Has(char32_t c) { return FaceWith(c, _regular) != BoxFace; }

  // Appends the glyphs of chars[from, to), which share one style.
  void ShapeText(std::u32string_view chars, std::size_t from, std::size_t to, bool isBold,
                 std::vector<ShapedGlyph>& glyphs);
  const AtlasGlyph& Draw(const ShapedGlyph& glyph, const GlyphLook& look);

 private:
  class Face;
  struct Choice {
    std::uint16_t face;
    bool isMadeBold;
    bool operator==(const Choice&) const = default;
  };
  struct Weight {
    std::vector<std::string> waiting;  // files that are not opened yet, in order
    std::vector<std::uint16_t> opened;
  };
  static constexpr std::uint16_t BoxFace = 0xFFFF;  // for characters that no file has

  Choice Choose(char32_t c, bool isBold);
  std::uint16_t FaceWith(char32_t c, Weight& weight);
  void MeasureLine();
  void Log(const std::string& line) const;

  void (*_log)(const std::string& line);
  struct Library;
  std::unique_ptr<Library> _library;
  std::vector<std::unique_ptr<Face>> _faces;
  Weight _regular;
  Weight _bold;
  float _ascent = 0;
  float _descent = 0;
  GlyphAtlas _atlas;
};

}  // namespace velden
