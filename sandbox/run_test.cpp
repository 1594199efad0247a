// The script ./run, up to where it would build.
#include <gtest/gtest.h>
#include <stdlib.h>

#include "engine/assets/content.h"
#include "engine/objects/world.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/testing/temporary_folder.h"
#include "sandbox/game_servers.h"

namespace velden {
namespace {

namespace fs = std::filesystem;

// A checkout whose scripts only note that they were called.
class RunTest : public testing::Test {
 protected:
  RunTest() {
    for (const char* name : {"HOME", "XDG_DATA_HOME", "VELDEN_HOME", "VELDEN_PLAYER", "VELDEN_PRESET"}) {
      const char* value = getenv(name);
      before.emplace_back(name, value ? std::optional<std::string>(value) : std::nullopt);
      Set(name, std::nullopt);
    }
    Set("HOME", folder.path.string());
    fs::create_directories(checkout / "scripts");
    fs::create_directories(checkout / "build/play");
    fs::copy_file(Content::Root().parent_path() / "run", checkout / "run");
    for (const char* program : {"scripts/build", "scripts/publish", "build/play/sandbox"}) {
      ReplaceFile((checkout / program).string(), "#!/bin/sh\necho \"${0##*/}\" >> called\n");
      fs::permissions(checkout / program, fs::perms::owner_all);
    }
  }
  ~RunTest() {
    for (auto& [name, value] : before) Set(name, value);
  }
  static void Set(const char* name, const std::optional<std::string>& value) {
    value ? setenv(name, value->c_str(), 1) : unsetenv(name);
  }
  // Returns which programs were called. None: it refused.
  std::string Run(const fs::path& script) {
    fs::remove(checkout / "called");
    int status = std::system(("cd / && " + script.string() + " 2>/dev/null").c_str());
    std::string called = ReadFile((checkout / "called").string()).value_or("");
    EXPECT_EQ(status == 0, !called.empty());
    return called;
  }

  TemporaryFolder folder;
  const fs::path checkout = folder.path / "checkout";
  std::vector<std::pair<const char*, std::optional<std::string>>> before;
};

TEST_F(RunTest, BuildsNothingBelowAnOpenGame) {
  World world;
  for (const char* home : {"HOME", "XDG_DATA_HOME", "VELDEN_HOME"}) {  // each overrides those before it
    SCOPED_TRACE(home);
    Set(home, (folder.path / home).string());
    String data = AppPaths::Find().persistent;
    EXPECT_NE(Run(checkout / "run"), "") << "nobody has played yet";
    fs::create_directories(data.str());
    {
      GameServers open("");
      open.KeepPlayerIn(data + "/sandbox_player.json");
      EXPECT_EQ(Run(checkout / "run"), "");
    }
    EXPECT_NE(Run(checkout / "run"), "") << "it was closed";
  }
}

TEST_F(RunTest, IsFoundThroughLinks) {
  fs::create_symlink(checkout / "run", folder.path / "first");
  fs::create_symlink("first", folder.path / "second");
  EXPECT_EQ(Run(folder.path / "second"), "build\npublish\nsandbox\n");
}

}  // namespace
}  // namespace velden
