// What the screen before a raid promises comes true in its battle.
#include <gtest/gtest.h>

#include "api/tower/raid.h"
#include "battle/testing/quest_play.h"
#include "engine/testing/side_by_side.h"

namespace velden {
namespace {

struct Boost {
  std::uint32_t damageBonusRate = 0, torches = 0;  // of three times the stamina, and of blessings of 15 % each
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
  return play.battle.State().missions.GetTotalUnitReceiveDamageNum(*QuestPlay::Units().EnemyList[0]);
}

double DamageOfBattles(std::uint32_t level, const Boost& boost) {
  constexpr int Tries = 40;
  double sum = 0;
  for (double damage : SideBySide<double>(Tries, [&](int seed) { return DamageOfABattle(seed, level, boost); }))
    sum += damage;
  return sum;
}

// The party's own rises are added to them, and so count for a little less.
TEST(RaidBoosts, RaiseTheDamageAsPromised) {
  ContentGame game;
  for (std::uint32_t level : {30, 80}) {
    double usual = DamageOfBattles(level, {});
    for (const Boost& boost : {Boost{.torches = 3}, Boost{20000, 7}, Boost{20000, 9}}) {
      double promised = 1 + boost.damageBonusRate / 10000.0 + 0.15 * boost.torches;
      double kept = DamageOfBattles(level, boost) / usual / promised;
      EXPECT_GT(kept, 0.85) << "level " << level << ", " << promised;
      EXPECT_LT(kept, 1.02) << "level " << level << ", " << promised;
    }
  }
}

}  // namespace
}  // namespace velden
