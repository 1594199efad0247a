// The app may be killed at any moment, also in the middle of writing a file.
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <functional>
#include <random>

#include "engine/objects/world.h"
#include "engine/testing/temporary_home.h"
#include "engine/values/md5.h"
#include "storage/download/download_lists.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

class InterruptedWritingTest : public testing::Test {
 protected:
  // A process of its own writes until it is killed; then `look` checks what it left.
  void KillWriters(const std::function<void()>& write, const std::function<void()>& look) {
    std::mt19937 random(7);
    int begun[2];
    ASSERT_EQ(pipe(begun), 0);
    for (int i = 0; i < 150 && !HasFailure(); ++i) {
      pid_t writer = fork();
      if (!writer) {
        try {
          write();
          if (::write(begun[1], "!", 1) == 1)
            while (true) write();
        } catch (...) {
        }
        _exit(1);
      }
      char sign;
      ASSERT_EQ(read(begun[0], &sign, 1), 1);
      usleep(random() % 500);
      kill(writer, SIGKILL);
      int status = 0;
      waitpid(writer, &status, 0);
      ASSERT_TRUE(WIFSIGNALED(status));
      look();
    }
  }
  World world;
  TemporaryHome home;
};

TEST_F(InterruptedWritingTest, ALocalFileIsTheOldOneOrTheNewOne) {
  auto payload = [](int number) { return std::string(std::size_t(number) * 20011 % 30000, char(number)); };
  int number = 1;
  LocalSaveManager::Save("a.dat", payload(number));
  auto write = [&] { LocalSaveManager::Save("a.dat", payload(number = number % 100 + 1)); };
  int changed = 0;
  KillWriters(write, [&] {
    std::string left = LocalSaveManager::Load("a.dat");
    ASSERT_FALSE(left.empty());
    ASSERT_EQ(left, payload(left[0]));
    changed += std::exchange(number, left[0]) != left[0];
  });
  EXPECT_GT(changed, 75);  // the writers were at work
}

TEST_F(InterruptedWritingTest, TheListOfDownloadedFilesLosesNothing) {
  auto fileOf = [](int number) {
    std::string name = "part" + std::to_string(number);
    return New<DLFileData>(DLFileData{name, DigestText(name), number});
  };
  DownloadLists lists;
  lists.root = (home.folder() / "data/").string();
  int count = 0;
  for (; count < 50; ++count) lists.localFileDictionary["part" + std::to_string(count)] = fileOf(count);
  lists.SaveLocalList();
  auto write = [&] {  // as a download does: one by one, and now and then the whole
    auto file = fileOf(count++);
    lists.localFileDictionary[file->File] = file;
    count % 20 ? lists.AppendToLocalList({{file->File, file}}) : lists.SaveLocalList();
  };
  KillWriters(write, [&] {
    lists.LoadLocalList();
    ASSERT_GE(lists.localFileDictionary.Count(), count);
    count = lists.localFileDictionary.Count();
    for (auto& [name, file] : lists.localFileDictionary) {
      ASSERT_EQ(name, file->File);
      ASSERT_EQ(file->CRC, String(DigestText(name.view())));
    }
    if (count > 1000) lists.localFileDictionary.Clear(), count = 0;
    ASSERT_TRUE(lists.SaveLocalList());  // the next start does so
  });
  EXPECT_NE(count, 50);
}

}  // namespace
}  // namespace velden
