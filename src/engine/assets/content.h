// What the app ships, read straight from the folder content/ and, for files missing there, from build/made, which holds
// generated pictures, models and sounds.
#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace velden {

// Paths are resource paths such as "UI/Popup/Normal.json", and not case-sensitive. Callable from any thread.
struct Content {
  static std::optional<std::string> Read(std::string_view path);
  static std::optional<std::string> ReadLocated(const std::filesystem::path& file);  // a path from Locate or EntriesIn
  static std::filesystem::path Locate(std::string_view path);                        // empty: not there
  // Everything directly in a folder, sorted by name.
  static std::vector<std::filesystem::path> EntriesIn(std::string_view folder);
  static std::vector<std::string> NamesIn(std::string_view folder);
  // The paths, without the ending, of all files below a folder whose names end so. An ending begins at the first dot.
  static std::vector<std::string> PathsBelow(const std::string& folder, std::string_view ending);
  static std::string SpellingOnDisk(std::string_view path);  // the path in the upper and lower case used on disk

  static const std::filesystem::path& Root();
  static std::filesystem::path BuildFolder();       // beside the root
  static void SetRoot(std::filesystem::path root);  // before anything is read
};

}  // namespace velden
