#include "engine/assets/pack/download_list.h"

#include <algorithm>
#include <fstream>
#include <nlohmann/json.hpp>

#include "engine/platform/files.h"
#include "engine/values/json.h"
#include "engine/values/md5.h"

namespace velden {
namespace fs = std::filesystem;

namespace {
void AppendNumber(std::string& to, std::uint32_t value, int bytes) {
  while (bytes--) to += static_cast<char>(value >> 8 * bytes);
}
void AppendText(std::string& to, std::string_view text) {
  if (text.size() > 0xFFFF) throw std::runtime_error("a path is too long");
  AppendNumber(to, static_cast<std::uint32_t>(text.size()), 2);
  to += text;
}
}  // namespace

std::string FileListBytes(const std::vector<PublishedFile>& files) {
  std::string list;
  AppendNumber(list, 1, 4);
  AppendNumber(list, static_cast<std::uint32_t>(files.size()), 4);
  for (auto& file : files) {
    AppendText(list, file.path);
    AppendText(list, file.digest);
    AppendNumber(list, file.size, 4);
  }
  return list;
}

std::string HashCheckBytes(std::vector<PublishedFile> files) {
  std::ranges::sort(files, {}, [](auto& file) { return std::pair(file.path != "movie", std::string_view(file.path)); });
  return FileListBytes(files);
}

void Publish(const std::vector<PublishedFile>& files, const fs::path& from, const fs::path& root) {
  std::string hash = DigestText(HashCheckBytes(files)), version = hash.substr(0, 12);
  std::string info = Json{{"listver", version}, {"hash", hash}}.dump();
  auto isThere = [&](const PublishedFile& file) {
    std::error_code none;
    return fs::file_size(root / version / file.path, none) == file.size;
  };
  // If nothing has changed, leaves the files alone: a running game may be reading them.
  if (ReadFile((root / "DlListInfo.json").string()) == info && std::ranges::all_of(files, isThere)) return;

  fs::path next = root, former = root;
  next += ".next";  // `root` keeps the old files until the new ones are complete
  former += ".former";
  fs::remove_all(next);
  fs::remove_all(former);
  fs::create_directories(next / version);
  for (auto& file : files) {
    fs::path to = next / version / file.path;
    fs::create_directories(to.parent_path());
    LinkOrCopy(from / file.path, to);
  }
  auto write = [](const fs::path& file, const std::string& bytes) {
    if (!(std::ofstream(file, std::ios::binary) << bytes).flush())
      throw std::runtime_error(file.string() + " can't be written");
  };
  write(next / version / "DlFileList.dat", FileListBytes(files));
  write(next / "DlListInfo.json", info);
  if (fs::exists(root)) fs::rename(root, former);
  fs::rename(next, root);
  fs::remove_all(former);
}

}  // namespace velden
