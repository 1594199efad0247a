// Riding, the height fix, and what a rider holds.
#include "models/character/riding.h"

#include <gmock/gmock.h>

#include "engine/space/geometry.h"
#include "engine/testing/near.h"
#include "models/assembly/monster_settings.h"
#include "models/assembly/rider_traits.h"
#include "models/character/rider_height_fix.h"
#include "models/character/rider_weapons.h"
#include "models/testing/figure_stage.h"
#include "models/timeline/monster_motion_player.h"

namespace velden {
namespace {

using RiderMotion = RiderMotionPlayer::RIDER_MOTION_ID;

class RidingTest : public FigureStage {
 protected:
  void Ride(GameObject& monster, RiderMotion motion) {
    rider.Get<RiderMounting>()->Ride(&monster, true, motion);
    LoadUntil([&] { return rider.Get<RiderMotionPlayer>()->IsInMotion(motion); });
  }
  GameObject& rider = Rider("rider_gaku", RiderType::BATTLE_STAGED);
};

TEST_F(RidingTest, ARiderMountsEveryTavrinAndStaysInTheSaddle) {
  for (const char* id : {"0001", "0002", "0003", "0004", "0005", "0006"}) {
    SCOPED_TRACE(id);
    GameObject& tavrin = Monster(id, MONSTER_TYPE::TAVRIN);
    auto& motions = WithMotions<MonsterMotionPlayer>(tavrin);
    auto fromSeat = [&] { return (BonePosition(rider, "_j000") - BonePosition(tavrin, "saddle001")).Length(); };
    Ride(tavrin, RiderMotion::RIDE_START);
    stage.Wait(0.25);
    EXPECT_GT(fromSeat(), 0.5);
    stage.Wait(1.2);
    EXPECT_LT(fromSeat(), 0.2);

    Ride(tavrin, RiderMotion::RIDE_WAIT);
    motions.PlayMotion(MonsterMotionPlayer::MONSTER_MOTION_ID::ATTACK);
    for (int frame = 0; frame < 100; ++frame) {
      stage.Step();
      ASSERT_LT(fromSeat(), 0.2);
    }
    EXPECT_NEAR(rider.FindDeep("_j004")->transform.WorldRotation().ToEuler().x, 9, 1);
    EXPECT_THAT(rider.transform.WorldScale(), IsNear({1, 1, 1}));
    rider.Get<RiderMounting>()->StopRide();
    EXPECT_EQ(tavrin.FindDeep("saddle001")->transform.rotation, Quaternion());
  }
}

TEST_F(RidingTest, TheSaddleTakesUpPartOfATiltUntilItIsTooMuch) {
  GameObject& tavrin = Monster("0001", MONSTER_TYPE::TAVRIN);
  Ride(tavrin, RiderMotion::RIDE_WAIT);
  auto saddleRollAt = [&](float roll, int frames) {
    tavrin.transform.rotation = Quaternion::FromEuler({0, 130, roll});
    stage.Step(frames);
    return std::remainder(tavrin.FindDeep("saddle001")->transform.rotation.ToEuler().z, 360.f);
  };
  EXPECT_NEAR(saddleRollAt(-30, 1), 15, 0.1);
  EXPECT_NEAR(saddleRollAt(-80, 1), 0, 0.1);
  EXPECT_NEAR(saddleRollAt(-30, 1), 1.5, 0.1);
  EXPECT_NEAR(saddleRollAt(-30, 10), 15, 0.1);
}

TEST_F(RidingTest, WithoutASaddleOrARideMotionNobodyIsSeated) {
  GameObject& wolf = Monster("0102", MONSTER_TYPE::ENEMY);
  wolf.Get<MonsterSettings>()->asset->rideParameter = New<RideParameter>();
  rider.Get<RiderMounting>()->Ride(&wolf, true, RiderMotion::WIN);
  stage.ExpectLog(LogKind::DEBUG, "ライド関連のモーションを設定してください");
  Ride(wolf, RiderMotion::RIDE_WAIT);
  stage.Step(3);
  wolf.Destroy();
  stage.Step(3);
  EXPECT_FALSE(rider.parent());
}

TEST(RiderHeightFixTest, EachPoseIsCorrectedOnce) {
  Stage stage;
  GameObject& rider = *stage.world.New("Rider");
  Transform& hips = rider.NewChild("_j000")->transform;
  rider.Add<RiderTraits>()->RiderHeightType = EnumRiderHeight::FEMALE_L_HEEL;
  auto& fix = *rider.Add<RiderHeightFix>();
  fix.Setup(&hips.gameObject());
  fix.fitsHeight = true;
  auto corrected = [&] {
    hips.SetPosition({1, 1, 1});
    stage.Step(5);
    return hips.Position();
  };
  EXPECT_THAT(corrected(), IsNear({1.038835f, 1.105835f, 1.038835f}));
  fix.scalesSteps = false;
  fix.SetFixWeight(0.5f);
  EXPECT_THAT(corrected(), IsNear({1, 1.052917f, 1}));
}

TEST(RiderWeaponManagerTest, GripsGoByTypeAndBodySize) {
  using enum WeaponKind;
  Stage stage;
  GameObject& rider = *stage.world.New("Rider");
  rider.NewChild("_j100");
  rider.NewChild("_j101");
  auto& setting = *rider.Add<RiderTraits>();
  auto& weapons = *rider.Add<RiderWeapons>();
  struct Case {
    WeaponKind type;
    EnumRiderHeight height;
    const char* parents;
    Vector3 main, sub;
  };
  for (const Case& each :
       {Case{TWIN_SWORDS, EnumRiderHeight::COMMON_S_HEEL, "_j100_j101", {0.01f, -0.007f, 0}, {0.01f, 0, 0}},
        Case{LARGE_SWORD, EnumRiderHeight::MALE_L, "_j100Rider", {0.015f, 0.015f, 0.13f}, {}},
        Case{LANCE, EnumRiderHeight::NONE, "_j100_j101", {}, {}},
        Case{MAX, EnumRiderHeight::MALE_L, "RiderRider", {}, {}}}) {
    Ptr<GameObject> before = weapons.mainWeaponModel;
    weapons.weaponType = each.type;
    setting.RiderHeightType = each.height;
    weapons.SetWeapons(stage.world.New("Main"), stage.world.New("Sub"));
    weapons.PutWeaponsInHands();
    stage.Step();
    EXPECT_FALSE(before);
    EXPECT_EQ(weapons.mainWeaponModel->parent()->name + weapons.subWeaponModel->parent()->name, each.parents);
    EXPECT_EQ(weapons.mainWeaponModel->transform.Position(), each.main);
    EXPECT_EQ(weapons.subWeaponModel->transform.Position(), each.sub);
  }
}

using ArcherTest = FigureStage;

TEST_F(ArcherTest, TheArrowLeavesItsQuiverForTheShot) {
  GameObject& archer = Rider("rider_ren", RiderType::BATTLE);
  WithMotions<RiderMotionPlayer>(archer).PlayMotion(RiderMotion::ATTACK);
  stage.Wait(0.9);
  EXPECT_THAT(BonePosition(archer, "ya001"), IsNear(BonePosition(archer, "_j100")));
  stage.Wait(0.3);
  EXPECT_THAT(BonePosition(archer, "ya001"), IsNear(BonePosition(archer, "_j002")));
}

}  // namespace
}  // namespace velden
