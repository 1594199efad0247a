#include "roster/thumbnails/any_thumbnail.h"

#include <gmock/gmock.h>

#include "api/box/accessories.h"
#include "engine/testing/stage.h"
#include "engine/ui/canvas.h"
#include "master/accessories/accessories.h"
#include "master/items/emblems.h"
#include "master/riders/riders.h"
#include "master/system/constants.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/fill_table.h"
#include "roster/thumbnails/accessory_thumbnail.h"
#include "roster/thumbnails/egg_thumbnail.h"
#include "roster/thumbnails/emblem_thumbnail.h"
#include "roster/thumbnails/item_thumbnail.h"
#include "roster/thumbnails/item_thumbnail_list.h"
#include "roster/thumbnails/rider_thumbnail.h"
#include "roster/thumbnails/tag_thumbnail.h"
#include "roster/thumbnails/tavrin_thumbnail.h"
#include "state/economy/item_info.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using testing::ElementsAre;

class AllThumbnailTest : public testing::Test {
 protected:
  using enum EnumItemType;
  AllThumbnailTest() {
    FillTable<MasterItemMisc>(
        "Id | ThumbnailId\nbook | UI/Common/Atlas/star\nsnack | UI/Common/Atlas/circle\nbread | UI/Common/Atlas/ring");
    FillTable<MasterRider>("Id | MasterRiderCategoryId | MasterRiderRarityId\naoi | aoi | 3");
    FillTable<MasterRiderCategory>("Id | ResourceId\naoi |");
    FillTable<MasterRiderRarity>("Id | DisplayName\n3 | R");
    FillTable<MasterTavrin>("Id | MasterTavrinCategoryId\nhomura | homura");
    FillTable<MasterTavrinCategory>("Id | ResourceId | UiDisplayType\nhomura | | whistle");
    FillTable<MasterTavrinUiDisplayType>("Id | EggHatchEffectType\nwhistle | 2");
    FillTable<MasterAccessory>("Id | ThumbnailId | Rarity\nring | UI/Common/Atlas/ring | 2");
    FillTable<MasterItemEmblem>("Id | DisplayName | EmblemResourcePath\nhero | 勇者 | UI/Common/Atlas/badge");
    std::string header = Format("{0}", static_cast<int>(EnumDefine::ACCESSORY_UNIQUE_ID_HEADER)).str();
    FillTable<MasterDefine>("ConstName | ValueText\n" + header + " | own_");
    GameObject* object = stage.canvas->NewChild("Container");
    object->transform.sizeDelta = {150, 150};
    thumbnails = object->Add<AnyThumbnail>();
  }
  float Opacity(GameObject& object) { return object.GetOrAdd<CanvasGroup>()->alpha; }
  Stage stage;
  AnyThumbnail* thumbnails;
};

TEST_F(AllThumbnailTest, TheSameThingKeepsItsThumbnail) {
  Ptr<GameObject> first = thumbnails->Set(MISC, "book", 5);
  EXPECT_FALSE(stage.IsShown("Container"));
  stage.WaitUntil([&] { return stage.IsShown("Container"); });
  EXPECT_EQ(stage.TextOf("_itemAmount"), "×5");
  EXPECT_EQ(thumbnails->Set(MISC, "book", 7, {.showsAmount = false}), first);
  EXPECT_TRUE(stage.IsShown("Container"));
  EXPECT_FALSE(stage.IsShown("_itemAmount"));
  EXPECT_NE(thumbnails->Set(MISC, "snack", 7), first);
  stage.Step();
  EXPECT_EQ(thumbnails->gameObject().ChildCount(), 1);
  EXPECT_EQ(thumbnails->Set(NONE, "", 1), nullptr);
  stage.Step();

  for (auto [rate, increase, isRated] : {std::tuple(1, 0, false), {2, 0, true}, {0, 1, true}}) {
    thumbnails->Set(MISC, "book", 7, {.dropFactor = std::uint32_t(rate), .pointIncrease = std::uint32_t(increase)});
    EXPECT_EQ(stage.Get<TextElement>("_itemAmount").color->b > 0, isRated);
  }
}

TEST_F(AllThumbnailTest, EachKindHasItsOwn) {
  auto set = [this](EnumItemType type, const char* id, std::uint32_t amount, AnyThumbnailOptions options = {}) {
    GameObject& made = *thumbnails->Set(type, id, amount, options);
    stage.WaitUntil([&] { return stage.IsShown("Container"); });
    return &made;
  };
  EXPECT_TRUE(set(RIDER, "aoi", 1)->Get<RiderThumbnail>());
  EXPECT_EQ(stage.TextOf("_blockRarity"), "R");
  EXPECT_TRUE(set(TAVRIN_EGG, "homura", 2, {.showsType = true})->Get<EggThumbnail>());
  EXPECT_EQ(stage.TextOf("_itemAmount"), "呼び笛×2");
  set(TAVRIN_EGG, "homura", 9);
  EXPECT_EQ(stage.TextOf("_itemAmount"), "×9");
  EXPECT_EQ(Opacity(*thumbnails->GetThumbnail()), 1) << "it loads its pictures once";
  EXPECT_TRUE(set(EMBLEM, "hero", 1)->Get<EmblemThumbnail>());
  EXPECT_EQ(stage.TextOf("_mainInfoText"), "勇者");

  auto owned = New<CommonBoxAccessory>();
  owned->AccessoryId = "own_1";
  owned->MasterAccessoryId = "ring";
  owned->EquippedPartyArray = Array<Ref<CommonPartyEquippedPartyAccessory>>::OfLength(1);
  VeldenManager::state->roster->accessoryList.Add(owned);
  set(ACCESSORY, "own_1", 1, {.showsAmount = false});
  EXPECT_TRUE(stage.IsShown("_equipmentAnotherObj"));
  set(ACCESSORY, "ring", 3);
  EXPECT_FALSE(stage.IsShown("_equipmentAnotherObj"));
  EXPECT_EQ(stage.TextOf("_itemAmount"), "×3");
}

TEST_F(AllThumbnailTest, SeveralTakeTurns) {
  List<Ref<ItemInfo>> items{New<ItemInfo>(MISC, "book", 1u), New<ItemInfo>(MISC, "snack", 2u),
                            New<ItemInfo>(MISC, "bread", 3u)};
  auto made = thumbnails->ShowInTurn(items);
  stage.WaitUntil([&] { return stage.IsShown("Container"); });
  auto opacities = [&] { return std::vector{Opacity(*made[0]), Opacity(*made[1]), Opacity(*made[2])}; };
  stage.Step();
  EXPECT_THAT(opacities(), ElementsAre(1, 0, 0));
  stage.Wait(2.05);
  EXPECT_GT(opacities()[1], 0);
  EXPECT_LT(opacities()[1], 1);
  stage.Wait(0.5);
  EXPECT_THAT(opacities(), ElementsAre(0, 1, 0));
  stage.Wait(4.5);
  EXPECT_THAT(opacities(), ElementsAre(1, 0, 0));
  thumbnails->ShowOrderMark(true);  // there is no single one
  stage.ExpectLog(LogKind::ERROR, "サムネイルコントローラーが生成されておりません");
  items.RemoveAt(0);
  thumbnails->ShowInTurn(items);
  stage.Wait(5);
  thumbnails->CreateThumbnailFromMasterId(TOWER_STAMINA, "x", 1, true, false);
  stage.ExpectLog(LogKind::DEBUG, "EnumItemType = [ TOWER_STAMINA ] itemId = [ x ]");
}

TEST_F(AllThumbnailTest, ATagIsMadeOfWhatThereIs) {
  auto rider = New<MasterRiderCategoryRecord>();
  auto tavrin = New<MasterTavrinCategoryRecord>();
  auto make = [&](const char* riderArt, const char* tavrinArt) {
    rider->ResourceId = riderArt;
    tavrin->ResourceId = tavrinArt;
    thumbnails->ShowTag(rider, tavrin);
    stage.Step();
    return thumbnails->gameObject().Child(0);
  };
  EXPECT_TRUE(make("", "010")->Get<TavrinThumbnail>());
  EXPECT_TRUE(make("001", "")->Get<RiderThumbnail>());
  EXPECT_TRUE(make("001", "010")->Get<TagThumbnail>());
}

TEST_F(AllThumbnailTest, AListShowsItemsInRows) {
  auto* list = Templates::Create(Templates::Parse("test", R"({
    "rect": {"size": [480, 400]},
    "components": {
      "ThumbnailVerticalViewController": {
        "_Column": 3, "_baseCellPrefabBase": {"rect": {"size": [150, 150]}, "components": {"AllThumbnailController": {}}}
      }
    }
  })"),
                                 stage.canvas)
                   ->Get<ItemThumbnailList>();
  auto items = List<Ref<CommonAllItem>>::Empty();
  for (int i = 0; i < 30; ++i)
    items.Add(New<CommonAllItem>(static_cast<std::uint32_t>(MISC), i % 2 ? "book" : "snack", 1u));
  list->SetEntries(items, true);
  stage.Step(3);
  EXPECT_EQ(list->gameObject().GetInChildren<ItemThumbnail>().size(), 9u);
  list->scrollRect().SetVerticalNormalizedPosition(0.5f);
  stage.Step();
  list->SetEntries(items, false);
  EXPECT_NEAR(list->scrollRect().NormalizedPosition().y, 0.5f, 1e-3f);
  list->SetEntries(List<Ref<CommonAllItem>>::Empty(), true);
  stage.Step();
  EXPECT_TRUE(list->gameObject().GetInChildren<ItemThumbnail>().empty());
}

}  // namespace
}  // namespace velden
