#include "engine/testing/side_by_side.h"

#include <gtest/gtest-spi.h>
#include <gtest/gtest.h>

namespace velden {
namespace {

TEST(SideBySide, GivesEachResultInItsPlaceAndLeavesNothingElse) {
  static int touched = 0;
  auto squares = SideBySide<int>(100, [](int number) {
    ++touched;
    return number * number;
  });
  for (int i = 0; i < 100; ++i) EXPECT_EQ(squares[i], i * i);
  EXPECT_EQ(touched, 0);
}

TEST(SideBySide, AThrowInACopyFailsTheTest) {
  EXPECT_NONFATAL_FAILURE(WorkSideBySide(1, [](int) { throw std::runtime_error("as intended"); }), "has failed");
}

}  // namespace
}  // namespace velden
