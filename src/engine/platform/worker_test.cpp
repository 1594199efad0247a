#include "engine/platform/worker.h"

#include <gmock/gmock.h>

#include <atomic>
#include <thread>

#include "engine/objects/world.h"

namespace velden {
namespace {

struct Asker : Component {
  Task Ask(int number) {
    try {
      answer = co_await Worker::Run([number] {
        if (number < 0) throw std::runtime_error("no root");
        return number * number;
      });
    } catch (const std::exception& error) {
      problem = error.what();
    }
  }
  int answer = 0;
  std::string problem;
};

TEST(WorkerTest, ResultsComeBackToTheMainThreadInTheNextFrame) {
  World world;
  auto main = std::this_thread::get_id();
  std::thread::id worked, continued;
  Worker::Run([] { return std::this_thread::get_id(); },
              [&](std::thread::id id) {
                worked = id;
                continued = std::this_thread::get_id();
              });
  auto* asker = world.Create<Asker>("asker");
  asker->StartTask(asker->Ask(7));
  asker->StartTask(asker->Ask(-1));
  Worker::WaitForAll();
  EXPECT_EQ(continued, std::thread::id());
  world.Frame(0.01);
  EXPECT_EQ(continued, main);
  EXPECT_NE(worked, main);
  EXPECT_EQ(asker->answer, 49);
  EXPECT_EQ(asker->problem, "no root");
}

TEST(WorkerTest, WhatWorkThrowsIsLoggedAndNotContinued) {
  World world;
  std::vector<std::string> logged;
  Log::OnMessage().Add([&](LogKind, const String& text) { logged.push_back(text.str()); });
  Worker::Run([]() -> int { throw std::runtime_error("disk full"); }, [](int) { FAIL(); });
  Worker::WaitForAll();
  world.Frame(0.01);
  EXPECT_THAT(logged, testing::ElementsAre(testing::HasSubstr("disk full")));
}

// Counts itself if it is released on the main thread.
struct Witness {
  std::atomic<int>& onMain;
  std::thread::id main = std::this_thread::get_id();
  ~Witness() { onMain += std::this_thread::get_id() == main; }
};

TEST(WorkerTest, TheWorldWaitsForWorkThatHasBegunAndDropsTheRest) {
  std::atomic<int> begun = 0, done = 0, letGoOnMain = 0;
  const int jobs = Worker::ThreadCount() * 20;
  {
    World world;
    for (int i = 0; i < jobs; ++i) {
      Worker::Run(
          [&, witness = New<Witness>(letGoOnMain)] {
            ++begun;
            std::this_thread::sleep_for(std::chrono::milliseconds(20));
            return ++done;
          },
          [](int) { FAIL(); });
    }
    while (!begun) std::this_thread::yield();
  }
  EXPECT_EQ(done, begun);
  EXPECT_LT(done, jobs);
  EXPECT_EQ(letGoOnMain, jobs);
}

}  // namespace
}  // namespace velden
