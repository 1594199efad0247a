#include "engine/draw/font_faces.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H
#include FT_TRUETYPE_TABLES_H
#include <hb-ot.h>
#include <hb.h>

#include <algorithm>
#include <cmath>
#include <span>

#include "engine/draw/line_break.h"
#include "engine/values/utf8.h"

namespace velden {
namespace {

// Characters that have no glyph of their own. They are shaped together with the character before them.
bool IsInvisible(char32_t c) {
  return c < 0x20 || (c >= 0x200B && c <= 0x200F) || (c >= 0xFE00 && c <= 0xFE0F) || c == 0x2060 || c == 0xFEFF;
}

float BoxAdvance(char32_t c) { return IsEastAsian(c) || c >= 0x2100 ? 1.f : 0.5f; }

GlyphBitmap BoxBitmap(float advance, float size) {
  GlyphBitmap box;
  int line = std::max(1, int(size / 16));
  box.left = line;
  box.width = std::max(1, int(advance * size) - 2 * line);
  box.height = box.top = std::max(1, int(0.8f * size));
  box.pixels.assign(std::size_t(box.width) * box.height, 255);
  for (int y = line; y < box.height - line; ++y) {
    for (int x = line; x < box.width - line; ++x) box.pixels[std::size_t(y) * box.width + x] = 0;
  }
  return box;
}

}  // namespace

struct FontFaces::Library {
  FT_Library library = nullptr;
  FT_Stroker stroker = nullptr;
  hb_buffer_t* buffer = hb_buffer_create();

  Library() {
    if (FT_Init_FreeType(&library) || FT_Stroker_New(library, &stroker)) throw std::bad_alloc();
  }
  ~Library() {
    hb_buffer_destroy(buffer);
    FT_Stroker_Done(stroker);
    FT_Done_FreeType(library);
  }
};

class FontFaces::Face {
 public:
  // Both libraries read the same mapped file.
  Face(FT_Library library, const std::string& file) : _blob(hb_blob_create_from_file_or_fail(file.c_str())) {
    if (!_blob) return;
    unsigned size = 0;
    const char* bytes = hb_blob_get_data(_blob, &size);
    if (FT_New_Memory_Face(library, reinterpret_cast<const FT_Byte*>(bytes), long(size), 0, &_face)) {
      _face = nullptr;
      return;
    }
    hb_face_t* face = hb_face_create(_blob, 0);
    _font = hb_font_create(face);
    _unitsPerEm = float(std::max(1u, hb_face_get_upem(face)));
    hb_face_destroy(face);
  }
  Face(const Face&) = delete;
  ~Face() {
    hb_font_destroy(_font);
    if (_face) FT_Done_Face(_face);
    hb_blob_destroy(_blob);
  }

  bool IsOpen() const { return _font && FT_IS_SCALABLE(_face) && _face->num_glyphs > 0; }
  bool Has(char32_t c) const {
    hb_codepoint_t glyph = 0;
    return hb_font_get_nominal_glyph(_font, c, &glyph) && glyph != 0;
  }
  hb_font_t* ForShaping() const { return _font; }
  float UnitsPerEm() const { return _unitsPerEm; }

  // Kanji fill the font's em box. Extra space that the font asks for is divided evenly above and below, so that a line
  // in the middle of a button looks centered.
  void MeasureLine(float& ascent, float& descent) const {
    ascent = _face->ascender / _unitsPerEm;
    descent = -_face->descender / _unitsPerEm;
    auto* os2 = static_cast<TT_OS2*>(FT_Get_Sfnt_Table(_face, FT_SFNT_OS2));
    if (os2 && os2->sTypoAscender - os2->sTypoDescender == int(_unitsPerEm)) {
      float beyond = std::max(0.f, ascent + descent - 1) / 2;
      ascent = os2->sTypoAscender / _unitsPerEm + beyond;
      descent = -os2->sTypoDescender / _unitsPerEm + beyond;
    }
    if (!(ascent + descent > 0.5f && ascent + descent < 4)) {
      ascent = 0.9f;
      descent = 0.3f;
    }
  }

  GlyphBitmap Draw(const ShapedGlyph& shaped, const GlyphLook& look, FT_Stroker stroker) const {
    GlyphBitmap bitmap;
    if (FT_Set_Char_Size(_face, 0, FT_F26Dot6(look.size * 64), 72, 72)) return bitmap;
    // Light hinting moves edges up and down only: strokes get sharp, advances stay.
    if (FT_Load_Glyph(_face, shaped.glyph, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT)) return bitmap;
    if (_face->glyph->format != FT_GLYPH_FORMAT_OUTLINE) return bitmap;
    FT_Outline& outline = _face->glyph->outline;
    if (shaped.isMadeBold) FT_Outline_Embolden(&outline, FT_Pos(look.size * 64 / 24));
    if (look.isItalic) {
      FT_Matrix slant{0x10000, 0x3000, 0, 0x10000};
      FT_Outline_Transform(&outline, &slant);
    }
    FT_Outline_Translate(&outline, look.quarterPixels * 16, 0);
    FT_BBox box;
    FT_Outline_Get_CBox(&outline, &box);
    constexpr FT_Pos LargestExtent = GlyphAtlas::LargestGlyph * 64;  // a broken font may ask for gigabytes
    if (box.xMax - box.xMin > LargestExtent || box.yMax - box.yMin > LargestExtent) return bitmap;

    FT_Glyph glyph = nullptr;
    if (FT_Get_Glyph(_face->glyph, &glyph)) return bitmap;
    if (look.outline > 0) {
      FT_Stroker_Set(stroker, FT_Fixed(look.outline * 64), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
      FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
    }
    if (!FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true)) {
      auto* drawn = reinterpret_cast<FT_BitmapGlyph>(glyph);
      bitmap = {drawn->left, drawn->top, int(drawn->bitmap.width), int(drawn->bitmap.rows), {}};
      for (int y = 0; y < bitmap.height; ++y) {
        const std::uint8_t* row = drawn->bitmap.buffer + std::ptrdiff_t(y) * drawn->bitmap.pitch;
        bitmap.pixels.insert(bitmap.pixels.end(), row, row + bitmap.width);
      }
    }
    FT_Done_Glyph(glyph);
    return bitmap;
  }

 private:
  hb_blob_t* _blob = nullptr;
  FT_Face _face = nullptr;
  hb_font_t* _font = nullptr;
  float _unitsPerEm = 1;
};

FontFaces::FontFaces(const FontSettings& settings)
    : _log(settings.log), _regular{settings.regular, {}}, _bold{settings.bold, {}} {}

FontFaces::~FontFaces() = default;

float FontFaces::Ascent() {
  MeasureLine();
  return _ascent;
}

float FontFaces::Descent() {
  MeasureLine();
  return _descent;
}

void FontFaces::MeasureLine() {
  if (_ascent != 0) return;
  std::uint16_t face = FaceWith(U'あ', _regular);
  if (face == BoxFace && !_regular.opened.empty()) face = _regular.opened.front();
  if (face == BoxFace) {
    Log("no font has Japanese characters: texts are shown as boxes; install fonts-noto-cjk");
    _ascent = 1;
    _descent = 0.3f;
  } else {
    _faces[face]->MeasureLine(_ascent, _descent);
  }
}

void FontFaces::ShapeText(std::u32string_view chars, std::size_t from, std::size_t to, bool isBold,
                          std::vector<ShapedGlyph>& glyphs) {
  while (from < to) {
    Choice choice = Choose(chars[from], isBold);
    std::size_t end = from + 1;
    while (end < to && (IsInvisible(chars[end]) || Choose(chars[end], isBold) == choice)) ++end;
    if (choice.face == BoxFace) {
      for (; from < end; ++from) {
        bool isBlank = chars[from] == ' ' || chars[from] == U'\u3000' || IsInvisible(chars[from]);
        float advance = IsInvisible(chars[from]) ? 0 : BoxAdvance(chars[from]);
        glyphs.push_back({std::uint32_t(from), isBlank ? 0u : advance == 1 ? 2u : 1u, BoxFace, false, advance});
      }
      continue;
    }
    Face& face = *_faces[choice.face];
    hb_buffer_t* buffer = _library->buffer;
    hb_buffer_reset(buffer);
    hb_buffer_add_utf32(buffer, reinterpret_cast<const std::uint32_t*>(chars.data()), int(chars.size()), unsigned(from),
                        int(end - from));
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    hb_buffer_set_language(buffer, hb_language_from_string("ja", 2));
    hb_buffer_guess_segment_properties(buffer);
    hb_shape(face.ForShaping(), buffer, nullptr, 0);
    unsigned count = 0;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(buffer, &count);
    float unit = 1 / face.UnitsPerEm();
    for (unsigned i = 0; i < count; ++i) {
      glyphs.push_back({infos[i].cluster, infos[i].codepoint, choice.face, choice.isMadeBold,
                        positions[i].x_advance * unit, positions[i].x_offset * unit, positions[i].y_offset * unit});
    }
    from = end;
  }
}

const AtlasGlyph& FontFaces::Draw(const ShapedGlyph& glyph, const GlyphLook& look) {
  auto size = std::uint64_t(look.size * 4 + 0.5f), outline = std::uint64_t(look.outline * 4 + 0.5f);
  std::uint64_t key = std::uint64_t(glyph.glyph & 0xFFFF) | std::uint64_t(glyph.face) << 16 | (size & 0xFFF) << 32 |
                      (outline & 0xFF) << 44 | std::uint64_t(look.quarterPixels & 3) << 52 |
                      std::uint64_t(glyph.isMadeBold) << 54 | std::uint64_t(look.isItalic) << 55;
  if (const AtlasGlyph* known = _atlas.Find(key)) return *known;
  if (glyph.face == BoxFace) return _atlas.Add(key, glyph.glyph ? BoxBitmap(glyph.advance, look.size) : GlyphBitmap{});
  GlyphLook rounded{size / 4.f, outline / 4.f, look.isItalic, look.quarterPixels};
  return _atlas.Add(key, _faces[glyph.face]->Draw(glyph, rounded, _library->stroker));
}

FontFaces::Choice FontFaces::Choose(char32_t c, bool isBold) {
  if (isBold) {
    if (std::uint16_t face = FaceWith(c, _bold); face != BoxFace) return {face, false};
  }
  std::uint16_t face = FaceWith(c, _regular);
  return {face, isBold && face != BoxFace};
}

std::uint16_t FontFaces::FaceWith(char32_t c, Weight& weight) {
  for (std::uint16_t face : weight.opened) {
    if (_faces[face]->Has(c)) return face;
  }
  while (!weight.waiting.empty()) {
    std::string file = std::move(weight.waiting.front());
    weight.waiting.erase(weight.waiting.begin());
    if (!_library) _library = std::make_unique<Library>();
    auto face = std::make_unique<Face>(_library->library, file);
    if (!face->IsOpen()) {
      Log("font " + file + ": missing, or no font that can be scaled");
      continue;
    }
    _faces.push_back(std::move(face));
    weight.opened.push_back(std::uint16_t(_faces.size() - 1));
    if (_faces.back()->Has(c)) return weight.opened.back();
  }
  return BoxFace;
}

void FontFaces::Log(const std::string& line) const {
  if (_log) _log(line);
}

Font::Font(const FontSettings& settings) : _faces(std::make_unique<FontFaces>(settings)) {}
Font::~Font() = default;

std::string Font::MissingCharacters(std::string_view text) {
  std::string missing;
  while (!text.empty())
    if (char32_t c = TakeCharacter(text); !IsInvisible(c) && !_faces->Has(c)) AppendCharacter(missing, c);
  return missing;
}

}  // namespace velden
