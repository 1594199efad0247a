#pragma once
#include <memory>
#include <string>
#include <vector>

namespace velden {

class FontFaces;

struct FontSettings {
  // Files, tried in order: the first that opens and has a character gives it.
  std::vector<std::string> regular{"/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc",
                                   "/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf"};
  // If none of these has the character, the regular glyph is made bolder.
  std::vector<std::string> bold{"/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc"};
  // Called once for every file that is missing or broken.
  void (*log)(const std::string& line) = nullptr;
};

// Opens its files when a text first needs a glyph. Never fails: without a readable file every glyph is a box.
class Font {
 public:
  explicit Font(const FontSettings& settings = {});
  ~Font();
  Font(const Font&) = delete;
  Font& operator=(const Font&) = delete;

  std::string MissingCharacters(std::string_view text);  // those that would be drawn as boxes

 private:
  friend class TextLayout;
  std::unique_ptr<FontFaces> _faces;
};

}  // namespace velden
