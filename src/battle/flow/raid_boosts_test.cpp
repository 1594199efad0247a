// The battle of a raid must keep what the screen before it promises.
#include <gtest/gtest.h>

#include "api/tower/raid.h"
#include "battle/testing/quest_play.h"
#include "engine/testing/side_by_side.h"

namespace velden {
namespace {

struct Boost {
  std::uint32_t damageBonusRate = 0, torches = 0;  // for three times the stamina; for blessings of 15 % each
};

double DamageOfABattle(int seed, std::uint32_t level, const Boost& boost) {
  constexpr std::uint32_t Endless = 50'000'000;
  PlaySetup::SetParty(
      {{"rider_aoi", "★3_homura", level}, {"rider_ren", "★3_shizuku", level}, {"rider_mio", "★5_hikari", level}});
  PlaySetup::SetRaid("ember_guardian", /*level=*/10, Endless, /*isSolo=*/false);
  OutputRaidBattleStart& start = *QuestManager::Current()->RaidBattleInfo;
  start.DamageBonusRate = boost.damageBonusRate;
  if (boost.torches)
    start.ActiveBlessListArray = {
        New<CommonTowerActiveBless>(CommonTowerActiveBless{.ItemId = "bless_torch", .Amount = boost.torches})};
  QuestPlay play({.seed = seed});
  play.Finish();
  return play.conductor.GetBattle().missions.DamageTakenBy(*QuestPlay::Units().EnemyList[0]);
}

double DamageOfBattles(std::uint32_t level, const Boost& boost) {
  constexpr int Tries = 40;
  double sum = 0;
  for (double damage : SideBySide<double>(Tries, [&](int seed) { return DamageOfABattle(seed, level, boost); }))
    sum += damage;
  return sum;
}

// Boosts are added to the party's own rises, so each percent adds less than a hundredth of the usual damage, but the
// last adds as much as the first.
TEST(RaidBoosts, RaiseTheDamageAsPromised) {
  ContentGame game;
  for (std::uint32_t level : {30, 80}) {
    SCOPED_TRACE(level);
    double usual = DamageOfBattles(level, {});
    auto kept = [&](const Boost& boost) {
      double promised = boost.damageBonusRate / 10000.0 + 0.15 * boost.torches;
      return (DamageOfBattles(level, boost) / usual - 1) / promised;
    };
    double few = kept({.torches = 3});
    EXPECT_GT(few, 0.8);
    EXPECT_LE(few, 1);
    EXPECT_NEAR(kept({20000, 7}), few, 0.01);
    EXPECT_NEAR(kept({20000, 9}), few, 0.01);
  }
}

}  // namespace
}  // namespace velden
