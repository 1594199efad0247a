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
  static std::optional<std::string> ReadFound(const std::filesystem::path& file);  // an entry of a folder, or located
  static std::filesystem::path Locate(std::string_view path);                      // empty: not there
  // All that is directly in a folder, sorted by name.
  static std::vector<std::filesystem::path> Entries(std::string_view folder);
  static std::vector<std::string> Names(std::string_view folder);
  // Of all files below a folder, at any depth, whose names have this ending from their first dot on; without it.
  static std::vector<std::string> PathsBelow(const std::string& folder, std::string_view ending);
  static std::string Spelling(std::string_view path);  // the path in the case that it has on the disk

  static const std::filesystem::path& Root();
  static std::filesystem::path BuildFolder();       // beside the root
  static void SetRoot(std::filesystem::path root);  // before anything is read
};

}  // namespace velden
