#include <gtest/gtest.h>

#include "combat/testing/arena.h"
#include "state/testing/game.h"
#include "state/user_local_data.h"

namespace velden {
namespace {

TEST(BattleRounding, GoesTheGivenWayAndSaturates) {
  EXPECT_EQ(RoundTowardZero(-2.9), -2);
  EXPECT_EQ(RoundUp(10.01f), 11);
  EXPECT_EQ(RoundHalfToEven(2.5f), 2);
  EXPECT_EQ(RoundHalfToEven(-3.5f), -4);
  EXPECT_EQ(RoundToTenthThenDown(28.94f), 28);
  EXPECT_EQ(RoundToTenthThenDown(28.96f), 29);
  EXPECT_EQ(RoundUp(1e30f), INT32_MAX);
  EXPECT_EQ(RoundUp(-INFINITY), INT32_MIN);
  EXPECT_EQ(RoundUp(NAN), 0);
}

TEST(FixedList, SortsStablyAndRefusesWhatDoesNotFit) {
  FixedList<int, 5> list{31, 10, 32, 21, 11};
  list.StableSort([](int a, int b) { return a / 10 > b / 10; });
  EXPECT_EQ(list, (FixedList<int, 5>{31, 32, 21, 10, 11}));
  EXPECT_ANY_THROW(list.Add(1));
  list.RemoveAt(1);
  list.RemoveAll([](int item) { return item == 10; });
  EXPECT_EQ(list, (FixedList<int, 5>{31, 21, 11}));
  EXPECT_ANY_THROW(list[3]);
}

TEST(BattleRandom, GoesOnAlikeFromItsStoredStateWhateverTheWorldDraws) {
  World world;
  BattleRandomGenerator first, resumed;
  first.InitState(-7);
  first.DrawFloat();
  auto [s0, s1, s2, s3] = first.RandomState();
  resumed.RestoreState(static_cast<int>(s0), static_cast<int>(s1), static_cast<int>(s2), static_cast<int>(s3));
  for (int i = 0; i < 20; ++i) {
    int drawn = first.DrawInt(0, 1000);
    world.random.Next();
    EXPECT_EQ(resumed.DrawInt(0, 1000), drawn);
  }
}

TEST(BattleRandom, TheHighestDrawIsItsUpperBound) {
  BattleRandomGenerator random;
  random.RestoreState(0, 0, 0, 0x7FFFF0);  // the next draw is the highest
  EXPECT_EQ(BattleRandomGenerator(random).DrawFloat(), 1);
  EXPECT_EQ(random.DrawFloat(0.09f, 0.91f), 0.91f);  // 0.09 + (0.91 - 0.09) is a little more
}

TEST(BattleRandom, ATutorialDrawsFromTheWorld) {
  Arena arena;
  BattleRandomGenerator& chances = arena.battle.random;
  chances.worldRandom = &World::Current().random;
  auto own = chances.RandomState();
  Random worlds = World::Current().random;
  EXPECT_EQ(chances.DrawFloat(), worlds.Fraction());
  EXPECT_EQ(chances.RandomState(), own);
}

TEST(BattleCommon, AnswersFromTheSavedOptionsBetweenBattles) {
  Game game;
  auto options = UserLocalData::Load();
  options->SpeedType = 2;
  UserLocalData::Save(options);
  {
    Arena arena;
    BattleCommon::MenuSettings = BattleMenuSettings{.speedId = 1};
    EXPECT_EQ(BattleCommon::CurrentMenuSettings().speedId, 1u);
  }
  EXPECT_EQ(BattleCommon::Battle, nullptr);
  EXPECT_EQ(BattleCommon::CurrentMenuSettings().speedId, 2u);
}

}  // namespace
}  // namespace velden
