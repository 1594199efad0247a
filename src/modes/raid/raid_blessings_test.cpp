#include "modes/raid/raid_blessings.h"

#include <gtest/gtest.h>

#include "api/shared/item.h"
#include "api/testing/tower_game.h"
#include "master/enums/items.h"
#include "master/items/tower_items.h"
#include "master/tower/tower_lotteries.h"
#include "state/items_state.h"

namespace velden {
namespace {

class RaidBlessingsTest : public testing::Test, protected TowerGame {
 protected:
  RaidBlessingsTest() {
    FillTable<MasterTower>("Id | TowerBlessSet\nspire | lights");
    FillTable<MasterTowerBlessSet>(
        "Id | Idx | ItemType | ItemId\nlights | 1 | 33 | torch\nlights | 2 | 33 | ember\nlights | 3 | 33 | stone");
    FillTable<MasterItemTowerBless>(
        "Id | Value | Effect:EnumTowerBlessEffect\ntorch | 1590 | ATTACK_DAMAGE\nember | 2000 | FIRE_DAMAGE\n"
        "stone | 1 | MEMORY_STONE");
  }
  void Hold(std::uint32_t amount) { Hold({{"torch", amount}}); }
  void Hold(std::initializer_list<std::pair<String, std::uint32_t>> kinds) {
    auto& held = state.items->amountsByType[EnumItemType::TOWER_BLESS] = Dictionary<String, std::uint32_t>::Empty();
    for (auto& [kind, amount] : kinds) held.Add(kind, amount);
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

TEST_F(RaidBlessingsTest, AnyKindThatIsHeldCanBeChosenAndIsKept) {
  Hold({{"torch", 4}, {"ember", 2}, {"stone", 3}});
  auto blessings = Opened(false, 3);
  EXPECT_EQ(blessings.HeldKinds().Count(), 3);
  blessings.Choose(3);
  blessings.ChooseKind("ember");
  EXPECT_EQ(blessings.Chosen(), 2u);
  EXPECT_EQ(blessings.DamagePercent(), 0u) << "only fire gains by them";
  blessings.Save();
  EXPECT_EQ(Opened(false, 3).HeldItem().ItemId, "ember");
  EXPECT_EQ(Opened(true, 3).HeldItem().ItemId, "torch") << "for the bosses of floors";
  blessings.ChooseKind("stone");
  EXPECT_EQ(blessings.ChosenItems()[0]->Amount, 1u) << "a second one would do nothing";
  blessings.Save();
  Hold({{"torch", 4}});
  EXPECT_EQ(Opened(false, 3).HeldItem().ItemId, "torch");
}

}  // namespace
}  // namespace velden
