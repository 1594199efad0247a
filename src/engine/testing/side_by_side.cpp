#include "engine/testing/side_by_side.h"

#include <gtest/gtest.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <cstdio>
#include <new>
#include <thread>

namespace velden {
namespace {

void* MapShared(std::size_t size) {
  void* mapped = mmap(nullptr, size, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  if (mapped == MAP_FAILED) throw std::bad_alloc();
  return mapped;
}

int FailuresOfTest() {
  const testing::TestInfo* test = testing::UnitTest::GetInstance()->current_test_info();
  return test ? test->result()->total_part_count() : 0;
}

// Ends the copy without calling destructors, because their objects belong to the original process.
[[noreturn]] void WorkAsACopy(int count, std::atomic<int>& next, const std::function<void(int)>& work) {
  bool hasThrown = false;
  int earlierFailures = FailuresOfTest();  // failures copied from the original process
  try {
    for (int number; FailuresOfTest() == earlierFailures && (number = next++) < count;) work(number);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    hasThrown = true;
  }
  std::fflush(nullptr);
  _exit(hasThrown || FailuresOfTest() != earlierFailures);
}

}  // namespace

SharedMemory::SharedMemory(std::size_t size) : _size(size + 1), _start(MapShared(_size)) {}
SharedMemory::~SharedMemory() { munmap(_start, _size); }

void WorkSideBySide(int count, const std::function<void(int)>& work) {
  SharedMemory shared(sizeof(std::atomic<int>));
  auto& next = *new (shared.Start()) std::atomic<int>(0);
  std::fflush(nullptr);
  std::vector<pid_t> copies;
  for (int i = std::min(count, static_cast<int>(std::thread::hardware_concurrency())); i > 0; --i) {
    pid_t copy = fork();
    if (copy == 0) WorkAsACopy(count, next, work);
    if (copy > 0) copies.push_back(copy);
  }
  EXPECT_FALSE(copies.empty() && count > 0) << "no copy of the process could be made";
  for (pid_t copy : copies) {
    int status = 0;
    waitpid(copy, &status, 0);
    EXPECT_EQ(status, 0) << "what was done side by side has failed";
  }
}

}  // namespace velden
