#include "storage/assets/asset_path_loading.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

#include "engine/objects/world.h"
#include "engine/testing/temporary_home.h"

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
  for (auto [path, expected] : {
           std::pair{P::NameToPath("st_010_001_a"), "Stage/st_010_001/Res/st_010_001_a"},
           {P::NameToPath("st_010"), ""},
           {P::NameToPath("a/b"), "a/b"},
           {P::GetMainWeaponPath(11, "sou012"), "Assets/BundlizeTarget/Weapon/sou/sou012/Model/sou_l012.fbx"},
           {P::GetSubWeaponPath(1, "one003"), "Assets/BundlizeTarget/Weapon/one/one003/Model/sld003.fbx"},
           {P::GetMonsterCustomModelSettingAseetPath("010", P::MONSTER_TYPE::RAID),
            "Assets/BundlizeTarget/Monster/mo_010/Model/mo_010_R_cms.asset"},
           {P::GetTimelineWeaponId(8), ""},
           {P::GetTimelineWeaponId(12), ""},
       })
    EXPECT_EQ(path, String(expected));
}

}  // namespace
}  // namespace velden
