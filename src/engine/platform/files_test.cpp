#include "engine/platform/files.h"

#include <gmock/gmock.h>
#include <sys/syscall.h>
#include <unistd.h>

#include "engine/objects/world.h"
#include "engine/testing/temporary_home.h"

namespace {
thread_local std::vector<std::string>* syncedNames = nullptr;
}

// Replaces the system's own function, to see what is synced and in which order.
extern "C" int fsync(int file) {
  if (syncedNames)
    syncedNames->push_back(std::filesystem::read_symlink("/proc/self/fd/" + std::to_string(file)).filename());
  return static_cast<int>(syscall(SYS_fsync, file));
}

namespace velden {
namespace {

TEST(FilesTest, OnlyASecretFileIsSyncedAndKeptFromOthers) {
  using std::filesystem::perms;
  World world;
  TemporaryHome home;
  std::string path = home.folder() / "data/key";
  std::vector<std::string> synced;
  syncedNames = &synced;
  EXPECT_TRUE(ReplaceFile(path, "open"));
  EXPECT_TRUE(ReplaceFile(path + ".new", "left by a run that was killed"));
  EXPECT_THAT(synced, testing::IsEmpty());

  EXPECT_TRUE(ReplaceSecretFile(path, "secret"));
  syncedNames = nullptr;
  EXPECT_THAT(synced, testing::ElementsAre("key.new", "data"));
  EXPECT_EQ(ReadFile(path), "secret");
  EXPECT_EQ(std::filesystem::status(path).permissions(), perms::owner_read | perms::owner_write);
  EXPECT_FALSE(ReplaceSecretFile(path + "/below", ""));
}

}  // namespace
}  // namespace velden
