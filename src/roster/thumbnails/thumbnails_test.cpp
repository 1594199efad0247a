#include <gmock/gmock.h>

#include "basics/date_time.h"
#include "engine/ui/canvas.h"
#include "frame/screens/open_list.h"
#include "frame/testing/game_stage.h"
#include "master/enums/items.h"
#include "master/items/tickets.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/links.h"
#include "roster/thumbnails/item_thumbnail.h"
#include "roster/thumbnails/rider_thumbnail.h"
#include "roster/thumbnails/tag_thumbnail.h"
#include "state/economy/item_info.h"
#include "state/items_state.h"
#include "state/roster/roster.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

class ThumbnailsTest : public testing::Test {
 protected:
  using enum EnumItemType;
  ThumbnailsTest() {
    FillAllFromContent();
    VeldenManager::state->tutorialStep = 1300;
  }
  template <class Thumbnail>
  Thumbnail& Create(const char* name) {
    GameObject* object = Templates::Create(String("UI/Thumbnail/Prefab/") + name, stage.canvas);
    object->name = "Thumbnail";
    return *object->Get<Thumbnail>();
  }
  void Load(const IconThumbnail& thumbnail) {
    stage.WaitUntil([&] { return thumbnail.IsDone; });
  }
  std::string Background() { return stage.Get<AtlasImage>("_bg").spriteName().str(); }
  static auto Rider(const char* id) { return MasterRiderCategory::Instance().Get(id); }
  GameStage stage;
};

TEST_F(ThumbnailsTest, AnItemShowsItsAmountAndRarity) {
  struct Case {
    EnumItemType type;
    const char* id;
    std::uint32_t amount;
    ItemThumbnailOptions options;
    const char *text, *background;
  };
  auto& item = Create<ItemThumbnail>("ItemThumbnail");
  for (const Case& each : std::initializer_list<Case>{
           {TAVRIN_GEM, "★5_yoru", 5, {.showsType = true}, "宝珠×5", "bg_base_rarity05"},
           {TAVRIN_GEM, "★5_yoru", 0, {.showsPlainNumber = true, .showsRarity = false}, "0", "bg_base_rarity00"},
           {RIDER_GEM, "rider_aoi", 5, {.showsType = true}, "×5", "bg_base_rarity03"},
           {STAMINA, "stamina_bread", 0, {}, "", "bg_base_rarity00"}}) {
    item.Set(each.type, each.id, each.amount, each.options);
    EXPECT_FALSE(item.IsDone);
    Load(item);
    EXPECT_EQ(stage.IsShown("_itemAmount") ? stage.TextOf("_itemAmount") : "", each.text);
    EXPECT_EQ(Background(), each.background);
  }

  item.SetBigAmount(false);
  item.Set(STAMINA, "stamina_bread", 7);
  EXPECT_TRUE(item.IsDone);
  EXPECT_EQ(stage.TextOf("_mainInfoText"), "×7");
  EXPECT_FALSE(stage.IsShown("_itemAmount"));
}

TEST_F(ThumbnailsTest, ARefillDuringALoadShowsTheNewPicture) {
  auto& rider = Create<RiderThumbnail>("RiderThumbnail");
  rider.Set("rider_aoi", Rider("aoi"));
  stage.Step();
  ASSERT_FALSE(rider.IsDone);
  rider.Set("rider_kuro", Rider("kuro"));
  Load(rider);
  stage.Wait(0.5);
  EXPECT_EQ(Background(), "bg_base_rarity05");
  EXPECT_THAT(stage.Get<AtlasImage>("_iconImg").spriteName().str(), testing::EndsWith(Rider("kuro")->ResourceId.str()));
  rider.gameObject().SetActive(false);

  auto& item = Create<ItemThumbnail>("ItemThumbnail");
  item.Set(RIDER_GEM, "rider_mio", 1);
  stage.Step();
  item.SetBookItem(New<ItemInfo>(MEMORY_STONE, "stone_valley", 0u), ItemPictureBookType::MEMORY_STONE, {});
  EXPECT_TRUE(item.IsDone);
  stage.Wait(0.5);
  EXPECT_EQ(Background(), "bg_base_book");
  EXPECT_FALSE(stage.IsShown("_iconImg"));
}

TEST_F(ThumbnailsTest, ALongPressOpensAnItemsDetailsAfterTheTutorialsFirstSteps) {
  MasterItemStamina::Instance().Get("stamina_bread")->End = DateTime::At(2027, 5, 31, 23, 59).unixSeconds;
  VeldenManager::state->items->amountsByType[STAMINA] = {{"stamina_bread", 12}};
  stage.canvas->Get<Canvas>()->sortingOrder = 300;
  OpenList::EntryOf(*stage.canvas);
  auto& item = Create<ItemThumbnail>("ItemThumbnail");
  item.Set(STAMINA, "stamina_bread", 3);
  Load(item);
  EXPECT_TRUE(stage.IsShown("_limitedTimeBlock"));
  stage.Hold("Thumbnail", 1.2);
  stage.Look("item_detail");
  EXPECT_THAT(stage.Texts(), testing::IsSupersetOf({"旅人のパン", "12", "2027/05/31", "23:59まで"}));
  EXPECT_EQ(stage.Get<Canvas>("ThumbnailDetailModal").sortingOrder, 301);
  item.OpenDetailModal();
  stage.ExpectLog(LogKind::DEBUG, "既に詳細画面が開かれているので無視");
  stage.Tap("閉じる");
  stage.Wait(1);
  EXPECT_FALSE(stage.world.Find("ThumbnailDetailModal"));
  item.gameObject().SetActive(false);

  VeldenManager::state->tutorialStep = 1299;
  auto& early = Create<ItemThumbnail>("ItemThumbnail");
  early.Set(STAMINA, "stamina_stew", 3);
  Load(early);
  EXPECT_FALSE(stage.IsShown("_limitedTimeBlock"));
  stage.Hold("Thumbnail", 1.2);
  EXPECT_FALSE(stage.world.Find("ThumbnailDetailModal"));
}

TEST_F(ThumbnailsTest, ARiderWhomTheBookLacksIsAQuestionMark) {
  auto& rider = Create<RiderThumbnail>("RiderThumbnail");
  auto entry = New<RiderInfo>(RiderInfo{.MasterRiderCategoryId = "aoi", .Rider = "rider_aoi"});
  rider.SetBookRider(entry);
  Load(rider);
  EXPECT_EQ(Background(), "bg_base_book");
  EXPECT_FALSE(stage.IsShown("_iconImg"));

  entry->Rarity = 3;
  rider.SetBookRider(entry);
  Load(rider);
  EXPECT_EQ(stage.TextOf("_rarityText"), "3");
  EXPECT_TRUE(stage.IsShown("_iconImg"));
}

TEST_F(ThumbnailsTest, ATagIsLaidOutByItsTavrin) {
  auto& tag = Create<TagThumbnail>("TagThumbnail");
  auto tavrin = MasterTavrinCategory::Instance().Get("homura");
  tag.Set(Rider("aoi"), tavrin);
  Load(tag);
  EXPECT_TRUE(stage.IsShown("_rider") && stage.IsShown("_tavrinHead"));

  MasterTavrinUiDisplayType::Instance().Get(tavrin->UiDisplayType)->TagDisplayType =
      static_cast<std::uint32_t>(EnumTavrinTagDisplayType::SHAKE_SMALL);
  tag.Set(Rider("aoi"), tavrin);
  Load(tag);
  EXPECT_TRUE(stage.IsShown("_versatileNormalRider") && stage.IsShown("_versatileMiniTavrin"));
  EXPECT_FALSE(stage.IsShown("_rider") || stage.IsShown("_tavrinHead"));

  tag.Set(nullptr, nullptr);
  EXPECT_TRUE(tag.IsDone);
  EXPECT_FALSE(stage.IsShown("_versatileNormalRider") || stage.IsShown("_bg"));
}

}  // namespace
}  // namespace velden
