#include "models/motion_paths.h"

#include <gtest/gtest.h>

#include "models/assembly/model_settings.h"
#include "models/assembly/rider_traits.h"
#include "models/assembly/weapon_settings.h"
#include "models/character/rider_weapons.h"
#include "state/testing/game.h"

namespace velden {
namespace {

TEST(MotionDefineTest, MotionsLieByWeaponBuildAndPersonality) {
  Game game;
  using Motion = Common::MotionPaths;
  using WEAPON = WeaponKind;
  Ptr<RiderWeapons> weapons = game.world.Create<RiderWeapons>("rider");
  weapons->weaponType = WEAPON::CHARGE_AXE;
  const String common = Motion::CommonRiderMotionDirectoryPath;
  EXPECT_EQ(Motion::BattleWaitPath(weapons), common + "0114/tl_pl_com_btl_0114");
  EXPECT_EQ(Motion::CommandWaitPath(weapons), common);
  auto* setting = game.world.Create<WeaponSettings>("weapon");
  weapons->mainWeaponModel = &setting->gameObject();
  EXPECT_EQ(Motion::CommandWaitPath(weapons), common + "0914/tl_pl_com_btl_0914");
  auto asset = New<WeaponModelSettingAsset>();
  setting->Setup(asset);
  asset->overrideCommandSelectMotionId = "0950_1";
  EXPECT_EQ(Motion::CommandWaitPath(weapons), common + "0950_1/tl_pl_com_btl_0950_1");
  asset->overrideCommandSelectMotionId = "0950_12";
  EXPECT_EQ(Motion::CommandWaitPath(weapons), common + "0914/tl_pl_com_btl_0914");

  EXPECT_EQ(Motion::RideStartPath(EnumRiderHeight::COMMON_CHILD), common + "4105/tl_pl_com_btl_4105");
  EXPECT_EQ(Motion::WinPath(EnumRiderGender::FEMALE, EnumRiderPersonality::BOYISH),
            "Rider/Rider_Common/f/data/timeline/btl/3105/tl_pl_f_btl_3105");
  EXPECT_EQ(Motion::WinPath(EnumRiderGender::MALE, static_cast<EnumRiderPersonality>(7)),
            "Rider/Rider_Common/m/data/timeline/btl/3100/tl_pl_m_btl_3100");
  Ptr<RiderTraits> rider = game.world.Create<RiderTraits>("rider");
  rider->RiderGender = EnumRiderGender::FEMALE;
  EXPECT_TRUE(Motion::DamagePath(rider, WEAPON::BOW).EndsWith("tl_pl_f_btl_2000l"));
  EXPECT_TRUE(Motion::DamagePath(rider, WEAPON::TWIN_SWORDS).EndsWith("tl_pl_f_btl_2000r"));

  weapons->weaponType = WEAPON::SLASH_AXE;
  EXPECT_EQ(Motion::WeaponCodeOf(weapons), "");
  EXPECT_EQ(Motion::WeaponCodeOf(WEAPON::SLASH_AXE), "com");
  EXPECT_EQ(Motion::WeaponCodeIn("1010_one_0"), "one");
  EXPECT_EQ(Motion::WeaponCodeIn("なし"), "なし");
}

}  // namespace
}  // namespace velden
