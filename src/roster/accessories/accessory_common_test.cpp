#include "roster/accessories/accessory_common.h"

#include <gmock/gmock.h>

#include "api/box/accessories.h"
#include "master/accessories/accessories.h"
#include "master/accessories/accessory_growth.h"
#include "master/enums/items.h"
#include "master/items/materials.h"
#include "master/system/constants.h"
#include "master/testing/fill_table.h"
#include "state/economy/shop_item.h"
#include "state/items_state.h"
#include "state/roster/accessory_data.h"
#include "state/roster_state.h"
#include "state/testing/game.h"

namespace velden {
namespace {

class AccessoryCommonTest : public testing::Test, protected Game {
 protected:
  AccessoryCommonTest() {
    FillTable<MasterDefine>(R"(
      ConstName:EnumDefine             | Value | ValueText
      ACCESSORY_AMOUNT_MAX             | 100   |
      ACCESSORY_AMOUNT_MAX_EXPANSION   | 50    |
      ACCESSORY_UNIQUE_ID_HEADER       | 0     | own_
      ACCESSORY_COMBAT_POWER_INCLUDING | 2     |)");
  }
  void Own(const char* id, std::uint32_t combatPower) {
    state.roster->accessoryList.Add(New<CommonBoxAccessory>(
        CommonBoxAccessory{.AccessoryId = id, .MasterAccessoryId = "ring", .CombatPower = combatPower}));
  }
};

TEST_F(AccessoryCommonTest, AnOwnIdLeadsToItsKind) {
  FillTable<MasterAccessory>("Id | ParameterTable\nring | stats");
  FillTable<MasterAccessoryParameterTable>("Id | Lv\nstats | 5\nstats | 1");
  Own("own_1", 0);
  EXPECT_EQ(AccessoryCommon::KindIdOf("own_1"), "ring");
  EXPECT_EQ(AccessoryCommon::KindIdOf("own_2"), "");
  EXPECT_EQ(AccessoryCommon::KindIdOf("charm"), "charm");
  EXPECT_EQ(AccessoryCommon::GetAccessoryLevelMax(state.roster->accessoryList[0]), 5u);
}

TEST_F(AccessoryCommonTest, ThePouchGrowsUpToItsCeiling) {
  constexpr auto Expansion = EnumItemType::ACCESSORY_POUCH_EXPANSION;
  FillTable<MasterItemAccessoryPouchExpansion>("Id | ExpandAmount\nなし | 7\npatch | 10");
  state.items->amountsByType[Expansion] = {{"なし", 1u}, {"patch", 3u}};
  EXPECT_EQ(AccessoryCommon::GetAccessoryPouchCapacity(), 130);
  EXPECT_EQ(AccessoryCommon::PouchCapacityWithout({Expansion, "patch", 2}), 110);
  EXPECT_EQ(AccessoryCommon::PouchCapacityWithout({Expansion, "patch", 9}), 100);
  EXPECT_EQ(AccessoryCommon::PouchCapacityWithout({EnumItemType::MISC, "patch", 2}), 130);
  state.items->amountsByType[Expansion]["patch"] = 4'000'000'000;
  EXPECT_EQ(AccessoryCommon::GetAccessoryPouchCapacity(), 150);
}

TEST_F(AccessoryCommonTest, TheStrongestCountForCombatPower) {
  auto marks = [] {
    std::string text;
    for (auto& data : AccessoryCommon::ListAccessories()) text += data->countsForTotalPower ? '*' : '-';
    return text;
  };
  Own("own_1", 5);
  EXPECT_EQ(marks(), "*");
  Own("own_2", 5);
  Own("own_3", 9);
  EXPECT_EQ(marks(), "*-*");
}

}  // namespace
}  // namespace velden
