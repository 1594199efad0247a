#include "modes/raid/raid_blessings.h"

#include <gtest/gtest.h>

#include "api/testing/tower_game.h"
#include "master/enums/items.h"
#include "master/items/tower_items.h"
#include "master/tower/tower_lotteries.h"

namespace velden {
namespace {

class RaidBlessingsTest : public testing::Test, protected TowerGame {
 protected:
  RaidBlessingsTest() {
    FillTable<MasterTower>("Id | TowerBlessSet\nspire | lights");
    FillTable<MasterTowerBlessSet>("Id | Idx | ItemType | ItemId\nlights | 1 | 33 | torch");
    FillTable<MasterItemTowerBless>("Id | Value\ntorch | 1590");
  }
  void Hold(std::uint32_t amount) {
    state.itemDict[EnumItemType::TOWER_BLESS] = Dictionary<String, std::uint32_t>::Empty();
    state.itemDict[EnumItemType::TOWER_BLESS].Add("torch", amount);
  }
  static RaidBlessings Opened(bool isSolo, std::uint32_t limit) {
    RaidBlessings blessings(isSolo);
    blessings.Load();
    blessings.SetLimit(limit);
    return blessings;
  }
};

TEST_F(RaidBlessingsTest, TheLastChoiceIsKeptForEachKindOfDragon) {
  constexpr std::uint32_t Any = 99;
  const struct {
    bool isSolo;
    std::uint32_t kept, held, limit, chosen, keptAfterwards;
  } cases[] = {{false, 5, 2, 3, 2, 2},
               {false, 9, 7, 5, 5, 5},
               {false, 4, 0, 5, 0, 0},
               {true, 9, 7, 5, 5, 5},
               {true, 4, 0, 5, 0, 4}};
  for (auto& each : cases) {
    SCOPED_TRACE(&each - cases);
    auto [isSolo, kept, held, limit, chosen, keptAfterwards] = each;
    Hold(Any);
    for (bool solo : {false, true}) {
      auto before = Opened(solo, Any);
      before.Choose(solo == isSolo ? kept : 11);
      before.Save();
    }
    Hold(held);
    auto now = Opened(isSolo, limit);
    EXPECT_EQ(now.Chosen(), chosen);
    EXPECT_EQ(now.DamagePercent(), chosen * 15);
    now.Save();
    Hold(Any);
    EXPECT_EQ(Opened(isSolo, Any).Chosen(), keptAfterwards);
    EXPECT_EQ(Opened(!isSolo, Any).Chosen(), 11u);
  }
}

}  // namespace
}  // namespace velden
