#include "storage/assets/resource_common.h"

#include <gtest/gtest.h>

#include "engine/testing/stage.h"
#include "master/enums/items.h"
#include "master/items/currencies.h"
#include "master/items/emblems.h"
#include "master/items/tickets.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/fill_table.h"

namespace velden {
namespace {

using R = ResourceCommon;

class ResourceCommonTest : public testing::Test {
 protected:
  ResourceCommonTest() {
    FillTable<MasterRider>("Id | MasterRiderCategoryId | MasterRiderRarityId\naoi_5 | aoi | 5");
    FillTable<MasterRiderCategory>(
        "Id | DisplayName | Epithet | ResourceId | MasterRiderColorId\n"
        "aoi | アオイ | (夏) | 001 | 2\nren | レン | | 002 | 1");
    FillTable<MasterTavrin>(
        "Id | MasterTavrinCategoryId | MasterTavrinRarityId\nhomura_4 | homura | 4\nyoru_4 | yoru | 4");
    FillTable<MasterTavrinCategory>(
        "Id | DisplayName | ResourceId | MasterTavrinColorId | UniqueRiderName | UiDisplayType\n"
        "homura | ホムラ | 010 | 0 | AOI | egg\nyoru | ヨル | 011 | 9 | | whistle");
    FillTable<MasterTavrinUiDisplayType>("Id | EggHatchEffectType\negg | 1\nwhistle | 2");
    FillTable<MasterItemOrb>(
        "OsType | PayType | DisplayName | ThumbnailId\n1 | 1 | 宝石 | UI/free\n1 | 2 | 有償宝石 | UI/paid");
    FillTable<MasterItemEmblem>("Id | DisplayName | Description\ne | 紋章 | 説明");
    FillTable<MasterItemStamina>("Id | End\nbread | 1800000000\nalways | 0\nlate | 4000000000");
  }
  Stage stage;
};

TEST_F(ResourceCommonTest, PicturesLieInAFolderForTheirColor) {
  auto aoi = MasterRiderCategory::Instance().Get("aoi"), ren = MasterRiderCategory::Instance().Get("ren");
  auto homura = MasterTavrinCategory::Instance().Get("homura"), yoru = MasterTavrinCategory::Instance().Get("yoru");
  for (auto [path, expected] : {
           std::pair{R::GetRiderIconPath(ren), "Rider/pl_002/Atlas/mini_n_pl_002"},
           {R::GetRiderIconPath(aoi), "Rider/pl_001/FIRE/Atlas_FIRE/mini_n_pl_001_FIRE"},
           {R::GetRiderFull2DPath("001", 2), "Rider/pl_001/FIRE/Full2D/Atlas_FIRE/full_pl_001_FIRE"},
           {R::GetRiderFull2DPath("001", 2, true), "Rider/pl_001/FIRE/Full2D/Atlas_FIRE"},
           {R::GetRiderGachaPrefabPath(aoi, "appear"), "Rider/pl_001/FIRE/gachaprefab_FIRE/appear_FIRE"},
           {R::GetRiderModelPath("001"), "Rider/pl_001/Res/pl_001"},
           {R::GetTavrinEggIconPath(homura), "Monster/mo_010/AOI/Atlas_AOI/egg_mo_010_AOI"},
           {R::GetTavrinFacePath(homura), "Monster/mo_010/Face/Atlas/icon_mo_010_D"},
           {R::GetTavrinIconPath(yoru), "Monster/mo_011/9/Atlas_9/mini_n_mo_011_9"},
           {R::GetTavrinFull2DPath("011", 6), "Monster/mo_011/DRAGON/Full2D/Atlas_DRAGON/full_mo_011_D_DRAGON"},
           {R::GetEnemyFacePath(yoru), "Monster/mo_011/9/FaceEnemy/Atlas_9/icon_mo_011_E"},
           {R::GetTavrinModelPath(homura), "Monster/mo_010/Res/mo_010_D"},
           {R::GetBackgroundBannerPath("forest"), "UI/QuestScenarioBanner/100/Atlas/forest_quest"},
       })
    EXPECT_EQ(path, String(expected));
}

TEST_F(ResourceCommonTest, DescribesItemsOfAnyKind) {
  struct Case {
    EnumItemType type;
    const char *id, *icon, *name, *description;
  };
  using enum EnumItemType;
  for (const Case& item : {
           Case{RIDER, "aoi_5", "Rider/pl_001/FIRE/Atlas_FIRE/mini_n_pl_001_FIRE", "★5アオイ(夏)",
                "★5アオイ(夏)です。"},
           {RIDER_SCALE, "aoi_5", "Rider/pl_001/FIRE/Atlas_FIRE/item_potential_pl_001_FIRE", "★5アオイ(夏)の花鱗",
            "★5アオイ(夏)の潜在能力の開花に\n使用することができる花鱗です。"},
           {TRUST_GIFT, "ren", "Rider/pl_002/Atlas/item_gift_pl_002", "レンへの想い",
            "レンの\n信頼度を向上させることができる\n想いの結晶です。"},
           {TAVRIN_EGG, "homura_4", "Monster/mo_010/AOI/Atlas_AOI/egg_mo_010_AOI", "★4ホムラのタマゴ",
            "★4ホムラのタマゴです。"},
           {TAVRIN_EGG, "yoru_4", "Monster/mo_011/9/Atlas_9/egg_mo_011_9", "★4ヨルの呼び笛", "★4ヨルの呼び笛です。"},
           {ORB, "2", "UI/paid", "宝石", ""},
           {ORB, "1", "UI/free", "宝石", ""},
           {EMBLEM, "e", "", "紋章", "説明"},
           {RIDER, "nobody", "", "終了したアイテム", ""},
           {POINT, "", "", "", ""},
       }) {
    EXPECT_EQ(R::GetItemIconPath(item.type, item.id), String(item.icon));
    EXPECT_EQ(R::GetItemName(item.type, item.id), String(item.name));
    EXPECT_EQ(R::GetItemDescription(item.type, item.id), String(item.description));
  }
  stage.ExpectLog(LogKind::WARNING, "Items of type POINT have no texts: ");
  EXPECT_EQ(R::GetItemEnd(STAMINA, "bread"), 1800000000u);
  for (const char* id : {"always", "late", "nothing"}) EXPECT_EQ(R::GetItemEnd(STAMINA, id), 0u);
}

}  // namespace
}  // namespace velden
