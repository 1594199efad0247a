#include "engine/platform/files.h"

#include <cstdio>

namespace velden {

std::optional<std::string> ReadFile(const String& path) {
  std::FILE* file = std::fopen(path.str().c_str(), "rbe");
  if (!file) return std::nullopt;
  std::string bytes;
  std::size_t size = 0, wanted = 4096;
  do {
    bytes.resize(size + wanted);
    std::size_t read = std::fread(bytes.data() + size, 1, wanted, file);
    size += read;
    wanted = read < wanted ? 0 : size;
  } while (wanted);
  bytes.resize(size);
  bool isWhole = !std::ferror(file);
  std::fclose(file);
  return isWhole ? std::optional(std::move(bytes)) : std::nullopt;
}

bool ReplaceFile(const String& path, std::string_view bytes) {
  std::string target = path.str(), draft = target + ".new";
  std::FILE* file = std::fopen(draft.c_str(), "wbe");
  if (!file) return false;
  bool isWhole = std::fwrite(bytes.data(), 1, bytes.size(), file) == bytes.size();
  isWhole = !std::fclose(file) && isWhole;
  if (isWhole && !std::rename(draft.c_str(), target.c_str())) return true;
  std::remove(draft.c_str());
  return false;
}

}  // namespace velden
