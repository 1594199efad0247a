#pragma once
#include <stdlib.h>

#include <filesystem>

#include "engine/platform/platform.h"

namespace velden {

// Gives the world folders of its own, which go with the test.
class TemporaryHome {
 public:
  TemporaryHome() {
    std::string name = (std::filesystem::temp_directory_path() / "velden-XXXXXX").string();
    _folder = mkdtemp(name.data());
    AppPaths& paths = Platform::Current().paths;
    paths = {(_folder / "data").string(), (_folder / "cache").string(), (_folder / "shipped").string()};
    for (const String& path : {paths.persistent, paths.cache, paths.shipped})
      std::filesystem::create_directory(path.str());
  }
  TemporaryHome(const TemporaryHome&) = delete;
  ~TemporaryHome() {
    std::error_code error;
    std::filesystem::remove_all(_folder, error);
  }
  const std::filesystem::path& folder() const { return _folder; }

 private:
  std::filesystem::path _folder;
};

}  // namespace velden
