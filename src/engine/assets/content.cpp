#include "engine/assets/content.h"

#include <algorithm>
#include <array>
#include <fstream>

namespace velden {
namespace fs = std::filesystem;

namespace {
// The nearest folder content/ beside the program or above it. The working directory isn't searched: a content/ there
// could be anybody's.
fs::path FindContent() {
  std::error_code error;
  fs::path folder = fs::read_symlink("/proc/self/exe", error).parent_path();
  for (; folder.has_relative_path(); folder = folder.parent_path())
    if (fs::is_directory(folder / "content", error))
      return fs::equivalent(folder, ".", error) ? fs::path("content") : folder / "content";
  return "content";
}
fs::path& ContentRoot() {
  static fs::path root = FindContent();
  return root;
}

bool IsSameName(std::string_view a, std::string_view b) {
  return std::ranges::equal(a, b, [](char left, char right) {
    auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; };
    return lower(left) == lower(right);
  });
}

std::array<fs::path, 2> Roots() { return {Content::Root(), Content::BuildFolder() / "made"}; }

fs::path LocateBelow(fs::path at, std::string_view path) {
  std::error_code error;
  while (!path.empty()) {
    std::size_t slash = std::min(path.find('/'), path.size());
    std::string_view name = path.substr(0, slash);
    path.remove_prefix(std::min(slash + 1, path.size()));
    if (name.empty() || name == "." || name == ".." || name.find('\0') != name.npos) return {};
    if (fs::exists(at / name, error)) {
      at /= name;
      continue;
    }
    auto entries = fs::directory_iterator(at, error);
    auto found = std::find_if(begin(entries), end(entries),
                              [&](auto& entry) { return IsSameName(entry.path().filename().native(), name); });
    if (found == end(entries)) return {};
    at = found->path();
  }
  return at;
}
}  // namespace

const fs::path& Content::Root() { return ContentRoot(); }
fs::path Content::BuildFolder() { return Root().parent_path() / "build"; }
void Content::SetRoot(fs::path root) { ContentRoot() = std::move(root); }

fs::path Content::Locate(std::string_view path) {
  for (const fs::path& root : Roots())
    if (fs::path found = LocateBelow(root, path); !found.empty()) return found;
  return {};
}

std::string Content::SpellingOnDisk(std::string_view path) {
  for (const fs::path& root : Roots())
    if (fs::path found = LocateBelow(root, path); !found.empty()) return found.lexically_relative(root);
  return std::string(path);
}

std::optional<std::string> Content::Read(std::string_view path) { return ReadLocated(Locate(path)); }

std::optional<std::string> Content::ReadLocated(const fs::path& file) {
  std::error_code error;
  if (file.empty() || !fs::is_regular_file(file, error)) return std::nullopt;
  std::ifstream in(file, std::ios::binary);
  std::string bytes(fs::file_size(file, error), '\0');
  if (error || !in.read(bytes.data(), static_cast<std::streamsize>(bytes.size()))) return std::nullopt;
  return bytes;
}

std::vector<fs::path> Content::EntriesIn(std::string_view folder) {
  std::vector<fs::path> entries;
  std::error_code error;
  for (const fs::path& root : Roots())
    for (auto& entry : fs::directory_iterator(LocateBelow(root, folder), error)) entries.push_back(entry.path());
  auto nameOf = [](const fs::path& entry) {
    std::string_view path = entry.native();
    return path.substr(path.rfind('/') + 1);
  };
  std::ranges::stable_sort(entries, {}, nameOf);
  auto repeated = std::ranges::unique(entries, {}, nameOf);  // keeps the one from the first root
  entries.erase(repeated.begin(), repeated.end());
  return entries;
}

std::vector<std::string> Content::NamesIn(std::string_view folder) {
  std::vector<std::string> names;
  for (const fs::path& entry : EntriesIn(folder)) names.push_back(entry.filename());
  return names;
}

std::vector<std::string> Content::PathsBelow(const std::string& folder, std::string_view ending) {
  std::vector<std::string> paths;
  for (const std::string& name : NamesIn(folder)) {
    std::size_t dot = name.find('.');
    std::string path = folder + "/" + name.substr(0, dot);
    if (dot == name.npos)
      std::ranges::move(PathsBelow(path, ending), std::back_inserter(paths));
    else if (name.substr(dot) == ending)
      paths.push_back(path);
  }
  return paths;
}

}  // namespace velden
