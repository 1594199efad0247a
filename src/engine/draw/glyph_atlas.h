#pragma once
#include <cstdint>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/draw/shapes.h"
#include "engine/draw/texture.h"

namespace velden {

// Coverage, one byte per pixel, from the top row down. (left, top) is the upper left corner relative to the pen.
struct GlyphBitmap {
  int left = 0, top = 0;
  int width = 0, height = 0;
  std::vector<std::uint8_t> pixels;
};

struct AtlasGlyph {
  std::shared_ptr<Texture> page;  // null: nothing to draw, such as for a space
  int left = 0, top = 0;
  int width = 0, height = 0;
  Area uv;
};

// Glyphs side by side on pages. When a page is full, a new one begins. Beyond MostPages the oldest is dropped here, but
// lives on with the texts that show it.
class GlyphAtlas {
 public:
  static constexpr int PageSize = 1024;
  static constexpr int LargestGlyph = 512;
  static constexpr std::size_t MostPages = 24;

  const AtlasGlyph* Find(std::uint64_t key) const;
  const AtlasGlyph& Add(std::uint64_t key, const GlyphBitmap& bitmap);

 private:
  class Page;
  std::shared_ptr<Page> PageWithRoom(int width, int height, int& x, int& y);

  std::vector<std::shared_ptr<Page>> _pages;
  std::unordered_map<std::uint64_t, AtlasGlyph> _glyphs;
};

}  // namespace velden
