// The app may be killed at any moment, even while it writes a file.
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <array>
#include <filesystem>
#include <functional>
#include <latch>
#include <random>
#include <thread>

#include "engine/objects/world.h"
#include "engine/testing/temporary_home.h"
#include "engine/values/md5.h"
#include "storage/download/download_lists.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

class InterruptedWritingTest : public testing::Test {
 protected:
  static constexpr std::size_t Writers = 50, Rounds = 4;
  using Step = std::function<void(std::size_t writer)>;

  // A separate process writes until it is killed; then `look` checks what it left. Starting one takes long, so it has
  // many writers, each with its own files, and each is interrupted at another point.
  void KillWriters(const Step& write, const Step& look) {
    std::mt19937 random(7);
    for (std::size_t round = 0; round < Rounds; ++round) {
      int begun[2];
      ASSERT_EQ(pipe(begun), 0);
      pid_t process = fork();
      if (!process) WriteForever(write, begun[1]);
      close(begun[1]);
      char sign;
      ASSERT_EQ(read(begun[0], &sign, 1), 1);
      close(begun[0]);
      usleep(random() % 1000);
      kill(process, SIGKILL);
      int status = 0;
      waitpid(process, &status, 0);
      ASSERT_TRUE(WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL);
      for (std::size_t i = 0; i < Writers; ++i) ASSERT_NO_FATAL_FAILURE(look(i));
    }
  }

  World world;
  TemporaryHome home;

 private:
  [[noreturn]] static void WriteForever(const Step& write, int begun) {
    pthread_attr_t stack;  // a large one takes the sanitizers longer than all the rest
    pthread_attr_init(&stack);
    pthread_attr_setstacksize(&stack, 1 << 18);
    pthread_setattr_default_np(&stack);
    std::latch all(Writers);
    std::vector<std::thread> writers;
    for (std::size_t i = 0; i < Writers; ++i)
      writers.emplace_back([&, i] {
        all.arrive_and_wait();
        write(i);
        if (i == 0 && ::write(begun, "!", 1) != 1) _exit(1);
        while (true) write(i);
      });
    while (true) pause();
  }
};

TEST_F(InterruptedWritingTest, ALocalFileIsTheOldOneOrTheNewOne) {
  auto payload = [](char number) { return std::string(std::size_t(number) * 20011 % 30000, number); };
  auto nameOf = [](std::size_t i) { return Format("{0}.dat", i); };
  std::array<char, Writers> numbers{};
  auto write = [&](std::size_t i) {
    numbers[i] = static_cast<char>(numbers[i] % 100 + 1);
    LocalSaveManager::Save(nameOf(i), payload(numbers[i]));
  };
  for (std::size_t i = 0; i < Writers; ++i) write(i);
  int unfinished = 0;
  KillWriters(write, [&](std::size_t i) {
    std::string left = LocalSaveManager::Load(nameOf(i));
    ASSERT_FALSE(left.empty());
    ASSERT_EQ(left, payload(left[0]));
    numbers[i] = left[0];
    unfinished += std::filesystem::exists(home.folder() / "data" / (nameOf(i) + ".new").str());
  });
  EXPECT_GT(unfinished, 0);  // of 200: nearly all where all cores are free, and few on a busy machine
}

TEST_F(InterruptedWritingTest, TheListOfDownloadedFilesLosesNothing) {
  auto fileOf = [](int number) {
    std::string name = "part" + std::to_string(number);
    return New<ListedFile>(ListedFile{name, DigestText(name), number});
  };
  std::array<DownloadLists, Writers> folders;
  for (std::size_t i = 0; i < Writers; ++i) {
    folders[i].root = Format("{0}/data/{1}/", home.folder().string(), i);
    std::filesystem::create_directory(folders[i].root.str());
  }
  auto write = [&](std::size_t i) {  // as a download does: one by one, and now and then the whole
    auto& lists = folders[i];
    int count = lists.localFiles.Count();
    auto file = fileOf(count);
    lists.localFiles[file->File] = file;
    count % 10 ? lists.AppendToLocalList({{file->File, file}}) : lists.SaveLocalList();
  };
  int added = 0;
  KillWriters(write, [&](std::size_t i) {
    auto& lists = folders[i];
    int before = lists.localFiles.Count();
    lists.LoadLocalList();
    ASSERT_GE(lists.localFiles.Count(), before);
    added += lists.localFiles.Count() - before;
    for (auto& [name, file] : lists.localFiles) {
      ASSERT_EQ(name, file->File);
      ASSERT_EQ(file->Digest, String(DigestText(name.view())));
    }
    ASSERT_TRUE(lists.SaveLocalList());  // the next start does so
  });
  EXPECT_GT(added, 20);  // the writers were at work
}

}  // namespace
}  // namespace velden
