#pragma once
#include "engine/platform/platform.h"
#include "engine/testing/temporary_folder.h"

namespace velden {

// Gives the world its own folders, which are removed after the test.
class TemporaryHome {
 public:
  TemporaryHome() {
    AppPaths& paths = Platform::Current().paths;
    paths = {(folder() / "data").string(), (folder() / "cache").string(), (folder() / "shipped").string()};
    for (const String& path : {paths.persistent, paths.cache, paths.shipped})
      std::filesystem::create_directory(path.str());
  }
  const std::filesystem::path& folder() const { return _folder.path; }

 private:
  TemporaryFolder _folder;
};

}  // namespace velden
