// What the app ships, read as it lies in the folder content/ and, behind that, in build/made, where the makers of
// pictures, models and sounds put theirs.
#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace velden {

// Paths are resource paths, "UI/Popup/Normal.json": not case-sensitive. From any thread.
struct Content {
  static std::optional<std::string> Read(std::string_view path);
  static std::optional<std::string> ReadLocated(const std::filesystem::path& file);  // by a path that one of these gave
  static std::filesystem::path Locate(std::string_view path);                        // empty: not there
  // All that is directly in a folder, sorted by name.
  static std::vector<std::filesystem::path> EntriesIn(std::string_view folder);
  static std::vector<std::string> NamesIn(std::string_view folder);
  // The paths, without the ending, of all files below a folder whose names have this ending from their first dot on.
  static std::vector<std::string> PathsBelow(const std::string& folder, std::string_view ending);
  static std::string SpellingOnDisk(std::string_view path);  // the path in the case that it has on the disk

  static const std::filesystem::path& Root();
  static std::filesystem::path BuildFolder();       // beside the root
  static void SetRoot(std::filesystem::path root);  // before anything is read
};

}  // namespace velden
