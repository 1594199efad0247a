#include "engine/app/hurry.h"

#include <gtest/gtest.h>

#include <chrono>
#include <optional>

#include "engine/objects/world.h"
#include "engine/platform/worker.h"

namespace velden {
namespace {

using Clock = std::chrono::steady_clock;

class HurryTest : public testing::Test {
 protected:
  // Runs frames as the app does, with a picture every half second.
  int FramesUntil(const Func<bool>& isOver) {
    int frames = 0;
    for (auto last = Clock::now(), due = last + std::chrono::milliseconds(500); !isOver(); ++frames) {
      auto now = Clock::now();
      auto seconds = [](auto time) { return std::chrono::duration<double>(time).count(); };
      world.Frame(seconds(now - std::exchange(last, now)));
      if (!Hurry::WaitInsteadOfDrawing(seconds(due - Clock::now()))) {
        ++pictures;
        due = Clock::now() + std::chrono::milliseconds(500);
      }
    }
    return frames;
  }
  World world;
  int pictures = 0;
};

TEST_F(HurryTest, WhatIsLoadedStepByStepWaitsForNoPicture) {
  struct Loader : Component {
    Task Load() {
      for (int i = 0; i < 5; ++i) {
        co_await Worker::Run([] { return 1; });
        co_await NextFrame(3);
      }
      isLoaded = true;
    }
    bool isLoaded = false;
  };
  auto* loader = world.Create<Loader>("Loader");
  Hurry hurry;
  loader->StartTask(loader->Load());
  FramesUntil([&] { return loader->isLoaded; });
  EXPECT_LE(pictures, 1);
}

TEST_F(HurryTest, WhereNothingComesTheWorldRests) {
  EXPECT_FALSE(Hurry::WaitInsteadOfDrawing(10)) << "nobody is in a hurry";
  Hurry hurry;
  EXPECT_LT(FramesUntil([&] { return pictures == 2; }), 200);
  SteadyPace pace;
  EXPECT_FALSE(Hurry::WaitInsteadOfDrawing(10));
}

}  // namespace
}  // namespace velden
