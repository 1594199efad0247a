#include "engine/draw/glyph_atlas.h"

#include <algorithm>

namespace velden {

// Glyphs of similar height share a shelf. Only rows that belong to a shelf take memory: creating a whole page at once
// would cost a frame several milliseconds.
class GlyphAtlas::Page : public Texture {
 public:
  Page() : Texture(PageSize, PageSize, PixelKind::COVERAGE) { _pixels.reserve(PageSize * PageSize); }

  bool TakeRoom(int width, int height, int& x, int& y) {
    for (Shelf& shelf : _shelves) {
      if (height <= shelf.height && height * 5 >= shelf.height * 4 && shelf.used + width <= PageSize) {
        x = shelf.used;
        y = shelf.y;
        shelf.used += width;
        return true;
      }
    }
    int y0 = _shelves.empty() ? 0 : _shelves.back().y + _shelves.back().height;
    int shelfHeight = std::min((height + 3) / 4 * 4, PageSize - y0);
    if (height > shelfHeight) return false;
    _shelves.push_back({y0, shelfHeight, width});
    _pixels.resize(std::size_t(y0 + shelfHeight) * PageSize);
    NoteChangedRows(y0, y0 + shelfHeight);  // also the empty pixels around the glyphs
    x = 0;
    y = y0;
    return true;
  }

  void Write(int x, int y, const GlyphBitmap& bitmap) {
    for (int row = 0; row < bitmap.height; ++row) {
      std::copy_n(bitmap.pixels.data() + std::size_t(row) * bitmap.width, bitmap.width,
                  _pixels.data() + std::size_t(y + bitmap.height - 1 - row) * PageSize + x);
    }
    NoteChangedRows(y, y + bitmap.height);
  }

 private:
  void NoteChangedRows(int from, int to) {
    bool isUpToDate = _changedFrom >= _changedTo;
    _changedFrom = isUpToDate ? from : std::min(_changedFrom, from);
    _changedTo = isUpToDate ? to : std::max(_changedTo, to);
  }
  struct Shelf {
    int y, height, used;
  };
  std::vector<Shelf> _shelves;
};

const AtlasGlyph* GlyphAtlas::Find(std::uint64_t key) const {
  auto found = _glyphs.find(key);
  return found == _glyphs.end() ? nullptr : &found->second;
}

const AtlasGlyph& GlyphAtlas::Add(std::uint64_t key, const GlyphBitmap& bitmap) {
  AtlasGlyph glyph{nullptr, bitmap.left, bitmap.top, bitmap.width, bitmap.height, {}};
  if (bitmap.width > 0 && bitmap.height > 0 && bitmap.width <= LargestGlyph && bitmap.height <= LargestGlyph) {
    int x = 0, y = 0;
    // One empty pixel to the right and above keeps neighbors from showing when a text is drawn enlarged or rotated.
    auto page = PageWithRoom(bitmap.width + 1, bitmap.height + 1, x, y);
    page->Write(x, y, bitmap);
    constexpr float Pixel = 1.f / PageSize;
    glyph.uv = {x * Pixel, y * Pixel, bitmap.width * Pixel, bitmap.height * Pixel};
    glyph.page = std::move(page);
  }
  return _glyphs.insert_or_assign(key, std::move(glyph)).first->second;
}

std::shared_ptr<GlyphAtlas::Page> GlyphAtlas::PageWithRoom(int width, int height, int& x, int& y) {
  for (auto page = _pages.rbegin(); page != _pages.rend(); ++page) {
    if ((*page)->TakeRoom(width, height, x, y)) return *page;
  }
  if (_pages.size() == MostPages) {
    std::erase_if(_glyphs, [&](const auto& entry) { return entry.second.page == _pages.front(); });
    _pages.erase(_pages.begin());
  }
  auto page = _pages.emplace_back(std::make_shared<Page>());
  page->TakeRoom(width, height, x, y);
  return page;
}

}  // namespace velden
