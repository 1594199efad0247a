#include "combat/testing/arena.h"

#include <gtest/gtest-spi.h>
#include <gtest/gtest.h>

namespace velden {
namespace {

TEST(Arena, DictatedDrawsMustBeMadeAndNoOthers) {
  Arena arena;
  UnitPlayer& hero = arena.AddPlayer({.attack = 200});
  UnitEnemy& wolf = arena.AddEnemy({.defense = 99});
  arena.DictateDraws({0.5f, 0.9f, 1});
  EXPECT_EQ(arena.Hit(hero, wolf).damage, 400);
  EXPECT_TRUE(arena.complaints.empty());

  EXPECT_NONFATAL_FAILURE(arena.battle.random.DrawFloat(), "was not dictated");
  arena.DictateDraws({0.5f});
  EXPECT_NONFATAL_FAILURE(arena.DictateDraws({}), "were not made");
}

}  // namespace
}  // namespace velden
