#include "storage/unused/asset_path_loading.h"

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

TEST(AssetPathLoadingTest, ListsTheSourcesOfATree) {
  using testing::ElementsAre;
  World world;
  TemporaryHome home;
  for (const char* file : {"Stage/st_010_001/Res/st_010_001_a.prefab", "Stage/st_010_001/Res/st_010_001_a_bg.png",
                           "Rider/pl_001/Res/tl_walk.prefab", "Rider/pl_001/Res/pl_001_far_away.prefab",
                           "Monster/mo_010/Res/tl_bite.prefab", "Saddle/sd_002/x", "Saddle/sd_001/x",
                           "Saddle/notes.txt", "Weapon/one/one003/x"}) {
    auto path = home.folder() / "Assets/BundlizeTarget" / file;
    std::filesystem::create_directories(path.parent_path());
    std::ofstream(path) << "x";
  }
  auto all = [](const List<String>& texts) { return std::vector<String>(texts.begin(), texts.end()); };
  auto from = std::filesystem::current_path();
  std::filesystem::current_path(home.folder());
  auto stages = P::LoadStagePath();
  auto saddles = P::LoadSaddleDirectoryPath();
  auto weapons = P::LoadWeaponDirectoryPath();
  auto riderTimelines = P::LoadRiderTimelinePrefabPath(), tavrinTimelines = P::LoadMonsterTimelinePrefabPath();
  std::filesystem::current_path(from);

  ASSERT_EQ(stages.Count(), 1);
  EXPECT_EQ(P::GetScrIconPath(stages[0]), "Assets/BundlizeTarget/Stage/st_010_001/Res/st_010_001_a_bg.png");
  EXPECT_THAT(all(P::GetDirectoryNameList(saddles)), ElementsAre("sd_001", "sd_002"));
  EXPECT_THAT(all(P::GetDirectoryPathList(saddles)),
              ElementsAre("Assets/BundlizeTarget/Saddle/sd_001", "Assets/BundlizeTarget/Saddle/sd_002"));
  ASSERT_EQ(weapons.Length(), 15);
  EXPECT_THAT(all(P::GetDirectoryNameList(weapons[1])), ElementsAre("one003"));
  EXPECT_EQ(weapons[0].Count() + weapons[2].Count(), 0);
  EXPECT_THAT(all(riderTimelines), ElementsAre("Assets/BundlizeTarget/Rider/pl_001/Res/tl_walk.prefab"));
  EXPECT_THAT(all(tavrinTimelines), ElementsAre("Assets/BundlizeTarget/Monster/mo_010/Res/tl_bite.prefab"));
}

TEST(AssetPathLoadingTest, NamesSources) {
  const DirectoryInformation folder{"a/mo_010", "mo_010"};
  auto tavrin = New<MasterTavrinCategoryRecord>(MasterTavrinCategoryRecord{.ResourceId = "010"});
  auto rider = New<MasterRiderResourceRecord>(MasterRiderResourceRecord{.ResourceId = "001"});
  for (auto [path, expected] : {
           std::pair{P::NameToPath("st_010_001_a"), "Stage/st_010_001/Res/st_010_001_a"},
           {P::NameToPath("st_010"), ""},
           {P::NameToPath("a/b"), "a/b"},
           {P::GetMainWeaponPath(11, "sou012"), "Assets/BundlizeTarget/Weapon/sou/sou012/Model/sou_l012.fbx"},
           {P::GetSubWeaponPath(1, "one003"), "Assets/BundlizeTarget/Weapon/one/one003/Model/sld003.fbx"},
           {P::GetMonsterCustomModelSettingAssetPath("010", MONSTER_TYPE::RAID),
            "Assets/BundlizeTarget/Monster/mo_010/Model/mo_010_R_cms.asset"},
           {P::GetMainWeaponModelSettingAssetPath(1, "one003"),
            "Assets/BundlizeTarget/Weapon/one/one003/Model/one003_ms.asset"},
           {P::GetSubWeaponStateChangeAssetPath(1, "one003"),
            "Assets/BundlizeTarget/Weapon/one/one003/Model/sld003_sc.asset"},
           {P::GetMonsterFbxPath(tavrin, MONSTER_TYPE::RAID),
            "Assets/BundlizeTarget/Monster/mo_010/Model/mo_010_E.fbx"},
           {P::GetMonsterModelPath(folder, MONSTER_TYPE::RAID), "a/mo_010/Model/mo_010.fbx"},
           {P::GetMonsterModelPrefabPath(folder, MONSTER_TYPE::TAVRIN), "a/mo_010/Res/mo_010_D.prefab"},
           {P::GetMonsterHitEffectSettingAssetPath(folder), "a/mo_010/Model/mo_010_EffSetting.asset"},
           {P::GetCharaIconPath(folder), "a/mo_010/Res/icon_mo_010.png"},
           {P::GetRiderModelSettingPath(rider), "Assets/BundlizeTarget/Rider/pl_001/Model/pl_001_ms.asset"},
           {P::GetRiderStateChangePath(rider), "Assets/BundlizeTarget/Rider/pl_001/Model/pl_001_sc.asset"},
           {P::GetRiderFacialPresetPath(rider), "Assets/BundlizeTarget/Rider/pl_001/Model/pl_001_fa.asset"},
           {P::GetRiderFbxPath(rider), "Assets/BundlizeTarget/Rider/pl_001/Model/pl_001.fbx"},
           {P::GetRiderModelPrefabPath({"a/pl_001", "pl_001"}), "a/pl_001/Res/pl_001.prefab"},
           {P::GetMonsterStateChangeSettingAssetPath(tavrin),
            "Assets/BundlizeTarget/Monster/mo_010/Model/mo_010_sc.asset"},
           {P::GetMonsterColorSettingAssetPath(tavrin), "Assets/BundlizeTarget/Monster/mo_010/Model/mo_010_cs.asset"},
           {P::GetMainWeaponStateChangeAssetPath(11, "sou012"),
            "Assets/BundlizeTarget/Weapon/sou/sou012/Model/sou_l012_sc.asset"},
           {P::GetSubWeaponModelSettingAssetPath(1, "one003"),
            "Assets/BundlizeTarget/Weapon/one/one003/Model/sld003_ms.asset"},
           {P::WeaponTypeOf(8), ""},
           {P::WeaponTypeOf(12), ""},
       })
    EXPECT_EQ(path, String(expected));
}

}  // namespace
}  // namespace velden
