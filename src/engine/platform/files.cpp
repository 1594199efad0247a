#include "engine/platform/files.h"

#include <cstdio>

namespace velden {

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
