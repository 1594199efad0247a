// What the app ships, read as it lies in the folder content/.
#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace velden {

// Paths are resource paths, "UI/Popup/Normal.json": whoever asks may write large letters small. From any thread.
struct Content {
  static std::optional<std::string> Read(std::string_view path);
  static std::filesystem::path Locate(std::string_view path);      // empty: not there
  static std::vector<std::string> Names(std::string_view folder);  // of its files and folders, sorted

  static const std::filesystem::path& Root();
  static void SetRoot(std::filesystem::path root);  // before anything is read
};

}  // namespace velden
