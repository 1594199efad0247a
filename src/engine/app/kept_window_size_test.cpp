#include "engine/app/kept_window_size.h"

#include <gtest/gtest.h>

#include <fstream>

#include "engine/testing/temporary_folder.h"

namespace velden {
namespace {

TEST(KeptWindowSize, OpensAsItWasLeftUnlessTheFileIsDamaged) {
  TemporaryFolder home;
  setenv("VELDEN_HOME", home.path.c_str(), 1);
  std::filesystem::create_directories(home.path / "data");
  EXPECT_FALSE(KeptWindowSize::Load());
  KeptWindowSize::Save({600, 1003});
  EXPECT_EQ(KeptWindowSize::Load(), (WindowSize{600, 1003}));
  for (const char* damaged : {"", "600", "0x960", "600x-1", "\xff\xff"}) {
    std::ofstream(home.path / "data/window.txt") << damaged;
    EXPECT_FALSE(KeptWindowSize::Load()) << damaged;
  }
  unsetenv("VELDEN_HOME");
}

}  // namespace
}  // namespace velden
