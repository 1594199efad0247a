#include "engine/motion/pose_mixer.h"

#include <gtest/gtest.h>

#include "engine/motion/animator.h"
#include "engine/motion/timeline_player.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"

namespace velden {
namespace {

// Raises its bone after the poses, as corrections do.
class BoneLifter : public Component {
  void LateUpdate() override { transform().SetPosition(transform().Position() + Vector3{0, 1, 0}); }
};

class PoseMixerTest : public testing::Test {
 protected:
  static Ref<const MotionClip> Clip(const char* bone, BoneProperty property, BoneValue from, BoneValue to) {
    return New<MotionClip>(MotionClip{"clip", 1, {{bone, property, false, {0, 1}, {from, to}}}});
  }
  static Ref<const MotionClip> StandAt(const char* bone, float x) {
    return Clip(bone, BoneProperty::POSITION, {x}, {x});
  }
  Ref<PoseLayer> Play(const Ref<const MotionClip>& clip, float weight, int rank = 0) {
    Ref<PoseLayer> layer = PoseMixer::AddLayer(model, clip, rank);
    layer->weight = weight;
    return layer;
  }
  float HipsAfter(double seconds = 0.1) {
    world.Frame(seconds);
    return hips.transform.Position().x;
  }

  World world;
  GameObject& model = *world.New("Model");
  GameObject& hips = *model.NewChild("null")->NewChild("hips");
};

TEST_F(PoseMixerTest, LaterLayersLieOverEarlierOnesAndOverRest) {
  hips.transform.SetPosition({2, 0, 0});
  auto low = Play(StandAt("hips", 4), 0.5f);
  EXPECT_EQ(HipsAfter(), 3);
  auto top = Play(StandAt("hips", 11), 0.25f, 1);
  EXPECT_EQ(HipsAfter(), 5);
  auto middle = Play(StandAt("hips", 7), 1);
  EXPECT_EQ(HipsAfter(), 8);

  auto other = Play(StandAt("null", 1), 1);
  low = middle = top = nullptr;
  EXPECT_EQ(HipsAfter(), 2) << "back to rest";
  hips.transform.SetPosition({9, 0, 0});
  EXPECT_EQ(HipsAfter(), 9) << "and then left alone";
}

TEST_F(PoseMixerTest, RotationsMixTheShortWay) {
  auto turn = [](float degrees) {
    Quaternion q = Quaternion::FromEuler({0, degrees, 0});
    return BoneValue{q.x, q.y, q.z, q.w};
  };
  auto layer = Play(Clip("hips", BoneProperty::ROTATION, turn(350), turn(30)), 1);
  layer->time = 0.5f;
  HipsAfter();
  EXPECT_NEAR(hips.transform.rotation.ToEuler().y, 10, 0.01);
  auto over = Play(Clip("hips", BoneProperty::ROTATION, turn(50), turn(50)), 0.5f);
  HipsAfter();
  EXPECT_NEAR(hips.transform.rotation.ToEuler().y, 30, 0.01);
}

TEST_F(PoseMixerTest, ARiderInTheSaddleKeepsItsOwnBones) {
  GameObject& rider = *hips.NewChild("Rider");
  rider.Add<Animator>();
  GameObject &ridersTail = *rider.NewChild("tail"), &tail = *hips.NewChild("tail");
  auto layer = Play(StandAt("tail", 3), 1);
  HipsAfter();
  EXPECT_EQ(tail.transform.Position().x, 3);
  EXPECT_EQ(ridersTail.transform.Position().x, 0);
}

TEST_F(PoseMixerTest, TimelinesBlendAndCorrectionsDoNotPileUpWhileTheyAreHeld) {
  hips.Add<BoneLifter>();
  auto asset = TimelineAsset::Parse(R"({"tracks": [{"clips": [
      {"duration": 2, "motion": {"bones": {"hips": {"position": [4, 0, 0]}}}},
      {"start": 1, "duration": 2, "motion": {"bones": {"hips": {"position": [8, 0, 0]}}}}]}]})");
  auto play = [&](float blendIn) {
    auto* player = world.Create<TimelinePlayer>("Timeline");
    player->wrap = TimelineWrap::HOLD;
    player->blendIn = blendIn;
    player->SetAsset(asset);
    player->Bind(asset->tracks[0], &model);
    return player;
  };
  TimelinePlayer* first = play(0);
  EXPECT_EQ(HipsAfter(1.5), 6) << "half through the overlap";
  first->Pause();
  for (int i = 0; i < 3; ++i) HipsAfter();
  EXPECT_EQ(hips.transform.Position(), (Vector3{6, 1, 0}));
  first->Play();
  EXPECT_EQ(HipsAfter(5), 8);

  TimelinePlayer* second = play(1);
  EXPECT_EQ(HipsAfter(0.5), 6) << "half over the first player, whose asset it shares";
  second->time = 1;
  second->Evaluate();
  EXPECT_EQ(hips.transform.Position().x, 4);
}

TEST_F(PoseMixerTest, AnAnimatorsStatesPlayTheirClipsAndBlend) {
  GameObject& fox = *Templates::Create("Monster/mo_0001/Model/mo_0001_D");
  Transform& body = fox.FindDeep("_j000")->transform;
  auto* animator = fox.GetOrAdd<Animator>();
  animator->SetAnimation(New<Animation>(Animation::Read(R"({"layers": {
      "Base Layer": {"states": {
        "Wait": {"clip": "Monster/mo_0001/Motion/mo_0001_motions#wait", "loop": true,
                 "on": {"Lie": {"to": "Down", "blend": 0.4}}},
        "Down": {"clip": "Monster/mo_0001/Motion/mo_0001_motions#dead"}}},
      "Eye Layer": {"states": {"Open": {}, "Lost": {"clip": "Monster/mo_0001/Motion/mo_0001_motions#none"}}}}})")));
  auto heightAfter = [&](double seconds) {
    world.Frame(seconds);
    return body.Position().y;
  };
  float standing = heightAfter(0.5);
  EXPECT_EQ(animator->CurrentState().length, MotionClip::Load("Monster/mo_0001/Motion/mo_0001_motions#wait")->length);
  animator->SetTrigger("Lie");
  EXPECT_NEAR(heightAfter(0.001), standing, 0.01);
  float halfWay = heightAfter(0.2), lying = heightAfter(9);
  ASSERT_GT(standing - lying, 0.1);
  EXPECT_NEAR(halfWay, (standing + lying) / 2, 0.04);

  animator->Play("Lost", animator->LayerIndex("Eye Layer"));
  heightAfter(9);
  body.SetPosition({0, 7, 0});
  EXPECT_EQ(heightAfter(0.1), lying) << "a state that has ended is still written";
}

}  // namespace
}  // namespace velden
