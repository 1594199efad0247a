// A seasoned player looks through the item box, sorts and filters it, and finds it the same after a restart.
#include <gmock/gmock.h>

#include "client/testing/road.h"
#include "engine/app/finder.h"
#include "engine/assets/content.h"
#include "frame/lists/list_cell.h"
#include "master/accessories/accessories.h"
#include "master/items/currencies.h"
#include "master/items/emblems.h"
#include "master/items/item_kinds.h"
#include "master/items/materials.h"
#include "master/items/tower_items.h"
#include "master/quests/event_points.h"
#include "master/testing/links.h"
#include "storage/assets/resource_common.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::IsSupersetOf;

void ExpectPicture(const String& path) { EXPECT_TRUE(Content::Read(path.str() + ".png")) << path.view(); }

template <class... Items>
void ExpectPicturesOfRows() {
  auto expect = [](auto& row) {
    if (!NamesNothing(row.ThumbnailId)) ExpectPicture(row.ThumbnailId);
  };
  (std::ranges::for_each(Items::Instance().Records(), expect), ...);
}

TEST(ItemPictures, AreThereAlsoForWhatTheSeasonedPlayerDoesNotHold) {
  World world;
  FillAllFromContent();
  ExpectPicturesOfRows<MasterItemOrb, MasterItemZuvePoint, MasterEventPoint, MasterItemFake, MasterAccessory,
                       MasterItemAccessoryPouchExpansion, MasterItemTowerBless, MasterItemTowerRegularTagUp>();
}

class ItemBoxRoad : public Road {
 protected:
  void OpenBox() {
    OpenMenu();
    Touch("_boxButton");
    WaitFor("ItemsTab");
  }
  void Choose(std::initializer_list<std::string> options) {
    Touch("_sortButton");
    for (auto& option : options) Touch(("Window/" + option).c_str());
    Touch("OK");
    WaitFor("ItemsTab");
    app->stage.Wait(0.5);
  }
  std::vector<std::string> Amounts() const {  // in the order of the grid
    auto cells = app->stage.Find("_itemBoxAwakeListController").GetInChildren<ListCell>();
    std::ranges::sort(cells, {}, &ListCell::_dataIndex);
    std::vector<std::string> amounts;
    for (auto* cell : cells)
      if (cell->IsActive()) amounts.push_back(app->stage.TextOf(*cell->gameObject().FindDeep("_mainInfoText")).str());
    return amounts;
  }
};

TEST_F(ItemBoxRoad, EveryPageShowsItsItemsWithTheirPictures) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  OpenBox();
  Look("item_box_items");
  EXPECT_THAT(app->stage.Texts(), IsSupersetOf({"通貨", "スタミナ回復薬", "チケット"}));
  for (std::string page : {"Buildup", "RiderGems", "TavrinGems", "Trust", "Scales", "Stones"}) {
    Touch((page + "Tab").c_str());
    Look("item_box_" + String(page).ToLower().str());
    EXPECT_EQ(app->stage.IsShown("_sortButton"), page != "Buildup" && page != "Stones") << page;
    EXPECT_EQ(app->stage.IsShown("_blockFilter"), page.ends_with("Gems") || page == "Scales") << page;
  }
  for (auto& item : app->server.game.player.items)  // also those that are scrolled out of view
    ExpectPicture(ResourceCommon::GetItemIconPath(item->type, item->id));
  std::vector<std::string> held;
  for (auto& item : app->server.game.player.items)
    if (item->type == EnumItemType::MEMORY_STONE) held.push_back(Format("×{0}", item->amount).str());
  EXPECT_THAT(Amounts(), testing::UnorderedElementsAreArray(held));
  app->stage.Tap(app->stage.Get<ListCell>("_itemBoxAwakeListController"));
  WaitFor("閉じる");
  Look("item_box_detail");
  Touch("閉じる");
  Touch("ItemsTab");
  app->stage.Wait(0.5);
  app->stage.Tap(*FindShown(app->stage.world, "ItemLine/ItemThumbnail").front());
  WaitFor("閉じる");
}

TEST_F(ItemBoxRoad, ASortStaysWithinItsGroupsAndIsKeptWithItsFilters) {
  using enum EnumItemType;
  StartAs(SeasonedPlayer);
  app->server.game.Change([](SandboxPlayer& player) {
    player.items.RemoveAll([](auto& item) { return NameOf(item->type).StartsWith("RIDER_"); });
    player.Give({{RIDER_GEM, "rider_aoi", 9},
                 {RIDER_GEM, "rider_suzu", 2},
                 {RIDER_GEM, "rider_mio", 4},
                 {RIDER_GEM, "rider_ren", 1},
                 {RIDER_TRUE_GEM, "rider_mio", 30}});
    player.Take({{RIDER_GEM, "rider_ren", 1}});
  });
  ArriveAtHome();
  OpenBox();
  Touch("RiderGemsTab");
  app->stage.Wait(0.5);
  EXPECT_THAT(Amounts(), ElementsAre("×4", "×2", "×9", "×30"));
  Choose({"所持数"});
  EXPECT_THAT(Amounts(), ElementsAre("×9", "×4", "×2", "×30"));
  Choose({"ID順", "★5真宝珠", "★4宝珠", "★3宝珠"});
  EXPECT_THAT(Amounts(), ElementsAre("×9", "×2", "×30"));

  Stop();
  Start();
  ArriveAtHome();
  OpenBox();
  Touch("RiderGemsTab");
  app->stage.Wait(0.5);
  EXPECT_THAT(Amounts(), ElementsAre("×9", "×2", "×30"));
  EXPECT_THAT(app->stage.Texts(), IsSupersetOf({"ID順", "ON"}));
  Touch("_sortButton");
  WaitFor("リセット");
  Look("sort_modal");
  Touch("OK");

  Choose({"_btnReset", "★5幻宝珠"});
  Look("item_box_empty");
  EXPECT_THAT(app->stage.Texts(), IsSupersetOf({"レアリティ", "フィルターの条件に\n合うものがありません"}));
}

TEST_F(ItemBoxRoad, WhatIsEatenFromTheHeaderHasLeftTheBox) {
  StartAs(SeasonedPlayer);
  app->server.game.Change([](SandboxPlayer& player) { player.Give({{EnumItemType::STAMINA, "stamina_bread", 57}}); });
  ArriveAtHome();
  OpenBox();
  EXPECT_THAT(app->stage.Texts(), testing::Contains("×77"));
  Touch("_staminaButton");
  Touch("_itemUseButton");
  Touch("回復する");
  Touch("OK");
  WaitFor("_orbUseButton");
  app->stage.PressBack();
  WaitFor("ItemsTab");
  EXPECT_THAT(app->stage.Texts(), testing::Contains("×76"));
}

}  // namespace
}  // namespace velden
