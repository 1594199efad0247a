#pragma once
#include <memory>
#include <string>
#include <vector>

namespace velden {

class FontFaces;

struct FontFile {
  std::string path;
  int index = 0;  // in a collection
};

struct FontSettings {
  // Tried in order: the first that opens and has a character gives it.
  std::vector<FontFile> regular;
  std::vector<FontFile> bold;   // where none has it, the regular one is made bolder
  bool usesSystemFonts = true;  // after these: the usual places of Japanese fonts
  // Told once of every file that is missing or broken.
  void (*log)(const std::string& line) = nullptr;
};

// Opens its files when the first text asks for a glyph. Without a readable file every glyph is a box; it never fails.
class Font {
 public:
  explicit Font(FontSettings settings = {});
  ~Font();
  Font(const Font&) = delete;
  Font& operator=(const Font&) = delete;

  std::string MissingCharacters(std::string_view text);  // those that would be drawn as boxes

 private:
  friend class TextLayout;
  std::unique_ptr<FontFaces> _faces;
};

}  // namespace velden
