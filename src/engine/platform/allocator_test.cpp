#include "engine/platform/allocator.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <vector>

namespace velden {

TEST(AllocatorTest, LargePagesGoBackAndTheirNeighborsStay) {
  constexpr std::size_t Megabyte = 1 << 20;
  std::vector<std::uint8_t> memory(16 * Megabyte, 1);
  std::span<std::uint8_t> freed = std::span(memory).subspan(5 * Megabyte + 1, 6 * Megabyte);
  ReturnLargePages(freed.first(Megabyte));  // too small to hold one
  EXPECT_EQ(std::ranges::count(memory, 1), std::ssize(memory));
  ReturnLargePages(freed);
  EXPECT_GE(std::ranges::count(freed, 0), 4 * Megabyte);  // a page is empty when it is new
  EXPECT_EQ(std::ranges::count(memory, 0), std::ranges::count(freed, 0));
}

}  // namespace velden
