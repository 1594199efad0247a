#include "storage/assets/asset_path_loading.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

#include "engine/objects/world.h"
#include "engine/testing/temporary_home.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"

namespace velden {
namespace {

using P = AssetPathLoading;

TEST(AssetPathLoadingTest, TimelinesAreSortedByTheirUse) {
  World world;
  TemporaryHome home;
  for (const char* file :
       {"Monster/mo_001/data/timeline/waza/fire/tl_fire.asset", "Monster/mo_001/data/timeline/waza/fire/tex_fire.asset",
        "Monster/mo_001/data/timeline/waza/fire/tl_fire.txt", "Monster/mo_001/data/timeline/btl/walk/tl_walk.asset",
        "Rider/Rider_Common/f/data/timeline/waza/one/cut/tl_cut.asset"}) {
    auto path = home.folder() / file;
    std::filesystem::create_directories(path.parent_path());
    std::ofstream(path) << "x";
  }
  auto names = [](const List<String>& paths) {
    std::vector<std::string> all;
    for (const String& path : paths) all.push_back(P::pathToName(path).str());
    return all;
  };
  String root = home.folder().string() + "/";
  EXPECT_THAT(names(P::GetMonsterNewTimeline("001", root)), testing::ElementsAre("tl_fire", "tl_walk"));
  EXPECT_THAT(names(P::GetRiderNewTimeline(P::COMMON_RIDER_TIMELINE_TYPE::FEMALE, root)),
              testing::ElementsAre("tl_cut"));
  EXPECT_EQ(P::GetMonsterNewTimeline("002", root).Count(), 0);
  EXPECT_EQ(P::GetAllTimelineAssetPath().Count(), 0);  // the tree isn't here
}

TEST(AssetPathLoadingTest, NamesSources) {
  const DirectoryInfomation folder{"a/mo_010", "mo_010"};
  auto tavrin = New<MasterTavrinCategoryRecord>(MasterTavrinCategoryRecord{.ResourceId = "010"});
  auto rider = New<MasterRiderResourceRecord>(MasterRiderResourceRecord{.ResourceId = "001"});
  for (auto [path, expected] : {
           std::pair{P::NameToPath("st_010_001_a"), "Stage/st_010_001/Res/st_010_001_a"},
           {P::NameToPath("st_010"), ""},
           {P::NameToPath("a/b"), "a/b"},
           {P::GetMainWeaponPath(11, "sou012"), "Assets/BundlizeTarget/Weapon/sou/sou012/Model/sou_l012.fbx"},
           {P::GetSubWeaponPath(1, "one003"), "Assets/BundlizeTarget/Weapon/one/one003/Model/sld003.fbx"},
           {P::GetMonsterCustomModelSettingAseetPath("010", P::MONSTER_TYPE::RAID),
            "Assets/BundlizeTarget/Monster/mo_010/Model/mo_010_R_cms.asset"},
           {P::GetMainWeaponModelSettingAssetPath(1, "one003"),
            "Assets/BundlizeTarget/Weapon/one/one003/Model/one003_ms.asset"},
           {P::GetSubWeaponStateChangeAssetPath(1, "one003"),
            "Assets/BundlizeTarget/Weapon/one/one003/Model/sld003_sc.asset"},
           {P::GetMonsterFbxPath(tavrin, P::MONSTER_TYPE::RAID),
            "Assets/BundlizeTarget/Monster/mo_010/Model/mo_010_E.fbx"},
           {P::GetMonsterModelPath(folder, P::MONSTER_TYPE::RAID), "a/mo_010/Model/mo_010.fbx"},
           {P::GetMonsterModelPrefabPath(folder, P::MONSTER_TYPE::BUDDY), "a/mo_010/Res/mo_010_D.prefab"},
           {P::GetMonsterHitEffectSettingAseetPath(folder), "a/mo_010/Model/mo_010_EffSetting.asset"},
           {P::GetCharaIconPath(folder), "a/mo_010/Res/icon_mo_010.png"},
           {P::GetRiderModelSettingPath(rider), "Assets/BundlizeTarget/Rider/pl_001/Model/pl_001_ms.asset"},
           {P::GetTimelineWeaponId(8), ""},
           {P::GetTimelineWeaponId(12), ""},
       })
    EXPECT_EQ(path, String(expected));
}

}  // namespace
}  // namespace velden
