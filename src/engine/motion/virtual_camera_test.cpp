#include "engine/motion/virtual_camera.h"

#include <gtest/gtest.h>

#include "engine/motion/camera.h"
#include "engine/motion/timeline_player.h"
#include "engine/objects/templates.h"
#include "engine/space/geometry.h"
#include "engine/testing/stage.h"

namespace velden {
namespace {

class VirtualCameraTest : public testing::Test {
 protected:
  template <class T>
  T& Part(const char* name) {
    return *rig.Find(name)->Get<T>();
  }
  Vector3 PlaceAfter(double seconds) {
    stage.Step(1, seconds);
    return camera.transform().WorldPosition();
  }

  Stage stage;
  GameObject& rig = *Templates::Create(Templates::Parse("Rig", R"({"children": {
      "Main": {"components": {"Camera": {"cullingMask": 1}, "CameraBrain": {}, "ImpulseSource": {}}},
      "Left": {"position": [-3, 0, 0]}, "Right": {"position": [5, 1, 2], "rotation": [0, 90, 0]},
      "Group": {"components": {"TargetGroup": {"members": ["Left", "Right"], "radius": 0}}},
      "Far": {"position": [0, 0, -20], "components": {"VirtualCamera": {"fieldOfView": 20}}},
      "Near": {"active": false, "position": [0, 0, -10], "components": {"VirtualCamera": {"fieldOfView": 60}}},
      "Aside": {"layer": "Command", "components": {"VirtualCamera": {"priority": 99}}},
      "Blend": {"active": false, "components": {"TimelinePlayer": {"wrap": "HOLD", "timeline": {"tracks": [
        {"object": "../Main", "clips": [{"duration": 1, "shot": {}}, {"duration": 1, "shot": {}}]}]}}}}}})"));
  Camera& camera = Part<Camera>("Main");
};

TEST_F(VirtualCameraTest, TheForemostOneOnTheCamerasLayersIsShown) {
  EXPECT_EQ(PlaceAfter(0.1).z, -20);
  rig.Find("Near")->SetActive(true);
  EXPECT_EQ(PlaceAfter(0.1).z, -10);
  Part<CameraBrain>("Main").blendTime = 1;
  Part<VirtualCamera>("Far").priority = 11;
  EXPECT_EQ(PlaceAfter(0.5).z, -15);
  EXPECT_EQ(PlaceAfter(0.5).z, -20);
}

TEST_F(VirtualCameraTest, OverlappingShotsBlend) {
  auto& blend = Part<TimelinePlayer>("Blend");
  blend.Bind(blend.asset()->tracks[0].clips[0], rig.Find("Far"));
  blend.Bind(blend.asset()->tracks[0].clips[1], rig.Find("Near"));
  blend.gameObject().SetActive(true);
  EXPECT_EQ(PlaceAfter(0.5).z, -15);
  EXPECT_EQ(camera.fieldOfView.value, 40);
  EXPECT_EQ(PlaceAfter(3).z, -10);
  blend.gameObject().SetActive(false);
  EXPECT_EQ(PlaceAfter(0.1).z, -20);
}

TEST_F(VirtualCameraTest, WithinItsReachItShowsAsMuch) {
  auto& far = Part<VirtualCamera>("Far");
  far.lookAt.Set(rig.Find("Group"));
  rig.Find("Group")->Get<TargetGroup>()->targets.clear();
  far.distanceLimit = 10;
  EXPECT_NEAR(PlaceAfter(0.1).z, -10, 0.001);
  EXPECT_NEAR(std::tan(ToRadians(camera.fieldOfView / 2)), 2 * std::tan(ToRadians(10)), 0.001);
  far.distanceLimit = 30;
  EXPECT_EQ(PlaceAfter(0.1).z, -20);
  EXPECT_EQ(camera.fieldOfView.value, 20);
}

TEST_F(VirtualCameraTest, ItFollowsAimsAndFramesAGroup) {
  auto& far = Part<VirtualCamera>("Far");
  far.follow.Set(rig.Find("Right"));
  far.followOffset = Vector3{0, 2, 4};
  far.lookAt.Set(rig.Find("Left"));
  EXPECT_NEAR((PlaceAfter(0.1) - Vector3{9, 3, 2}).Length(), 0, 1e-4);
  EXPECT_NEAR((camera.WorldToViewport({-3, 0, 0}) * Vector3{1, 1, 0} - Vector3{0.5f, 0.5f, 0}).Length(), 0, 1e-4);

  far.follow.Set(nullptr);
  far.lookAt.Set(rig.Find("Group"));
  far.framingSize = 0.8f;
  PlaceAfter(0.1);
  float left = camera.WorldToViewport({-3, 0, 0}).x, right = camera.WorldToViewport({5, 1, 2}).x;
  EXPECT_NEAR(std::max(0.5f - left, right - 0.5f), 0.4f, 1e-3);
  EXPECT_TRUE(left < 0.15f && right > 0.85f);
}

TEST_F(VirtualCameraTest, AnImpulseDiesAway) {
  Part<ImpulseSource>("Main").GenerateImpulse();
  EXPECT_GT(std::abs(PlaceAfter(0.001).y), 0.05);
  EXPECT_EQ(PlaceAfter(0.5), (Vector3{0, 0, -20}));
}

}  // namespace
}  // namespace velden
