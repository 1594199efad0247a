// Faces, blinking and the motions of home and talks, on assembled figures.
#include <gmock/gmock.h>

#include <set>

#include "engine/motion/animator.h"
#include "engine/space/skinned_mesh_renderer.h"
#include "models/character/monster_blinking.h"
#include "models/character/motion_managers.h"
#include "models/character/rider_face.h"
#include "models/testing/figure_stage.h"

namespace velden {
namespace {

using testing::ElementsAre;
using Eye = EyeShape;
using Mouth = MouthShape;

TEST(FaceCellTest, EveryMouthIsReadBackFromItsCell) {
  for (int id = 0; id < 32; ++id) EXPECT_EQ(FaceCell::OfMouth(Mouth{id}).ToMouth(), Mouth{id});
  EXPECT_EQ(FaceCell::OfMouth(Mouth::CHEWING_OPEN), (FaceCell{1, 5}));
  EXPECT_EQ(FaceCell::OfMouth(Mouth::EX12), (FaceCell{1, 7}));
  EXPECT_EQ(FaceCell::OfBoneScale({75, 12.5f}).ToMouth(), Mouth::SPECIAL2);
}

TEST(FaceCellTest, OnlyOpenEyesLookAside) {
  using enum RiderGaze;
  EXPECT_EQ(FaceCell::OfEye(Eye::ANGRY, UP), (FaceCell{1, 6}));
  EXPECT_EQ(FaceCell::OfEye(Eye::ANGRY_HALF, UP), (FaceCell{1, 1}));
  EXPECT_EQ(FaceCell::OfEye(Eye::EX2, UP), (FaceCell{2, 5}));
  FaceCell aside = FaceCell::OfBonePosition({-2.5f, -5}), special = FaceCell::OfBonePosition({-7.5f, -5});
  EXPECT_EQ(std::pair(aside.ToEye(), aside.ToEyeDirection()), std::pair(Eye::ANGRY, RIGHT));
  EXPECT_EQ(std::pair(special.ToEye(), special.ToEyeDirection()), std::pair(Eye::SPECIAL5, STRAIGHT));
}

class TalkingRiderTest : public FigureStage {
 protected:
  // The cells that a material shows in the next seconds, as "column,row".
  std::set<std::string> CellsOf(const char* material, double seconds) {
    auto& materials = face.Get<SkinnedMeshRenderer>()->SharedMaterials();
    Ref<Material> shown = *std::ranges::find(materials, String(material), [](auto& each) { return each->name; });
    std::set<std::string> cells;
    for (int frame = 0; frame < seconds * 60; ++frame) {
      stage.Step();
      Vector2 offset = shown->GetTextureOffset();
      cells.insert(Format("{0},{1}", static_cast<int>(offset.x * 4), static_cast<int>(offset.y * -8)).str());
    }
    return cells;
  }

  GameObject& rider = Rider("rider_aoi", RiderType::TALK);
  RiderFace& face = *rider.GetInChildren<RiderFace>().at(0);
};

TEST_F(TalkingRiderTest, AFaceHoldsUntilItIsReleasedAndItsOpenEyesBlink) {
  face.SetFace(RiderFace::FACE::SAD);
  face.SetEyes(Eye::NONE);
  face.BlinksByItself = true;
  EXPECT_THAT(CellsOf("eye", 4.6), ElementsAre("2,0"));
  EXPECT_THAT(CellsOf("eye", 5.2), ElementsAre("2,0", "2,1", "2,2"));
  face.SetEyes(Eye::SAD_HALF);
  EXPECT_THAT(CellsOf("eye", 6), ElementsAre("2,1"));

  face.SetFace(RiderFace::FACE::NONE);
  face.SetEyes(Eye::NONE);
  rider.Get<RiderTalkMotionManager>()->PlayMotion(RiderTalkMotionManager::MOTION_INDEX::ANGRY);
  stage.Wait(2);
  EXPECT_THAT(CellsOf("eye", 0.1), ElementsAre("1,0")) << "the motion's";
}

TEST_F(TalkingRiderTest, WithoutFacesOfItsOwnAFaceFollowsTheMotion) {
  face.SetFace(RiderFace::FACE::SAD);
  EXPECT_THAT(CellsOf("eye", 0.1), ElementsAre("2,0"));
  face.SetFace(RiderFace::FACE::NONE);
  face.SetEyes(Eye::NONE);
  face.LoadFacialPreset("pl_999_999");
  LoadUntil([&] { return !face.facialPreset; });
  face.SetFace(RiderFace::FACE::SAD);
  rider.Get<RiderTalkMotionManager>()->PlayMotion(RiderTalkMotionManager::MOTION_INDEX::ANGRY);
  stage.Wait(2);
  EXPECT_THAT(CellsOf("eye", 0.1), ElementsAre("1,0"));

  auto* bone = stage.world.New("Bone");  // its place chooses the eyes: the first cell
  face.SetFaceBone(bone);
  EXPECT_THAT(CellsOf("eye", 0.1), ElementsAre("0,0"));
}

TEST_F(TalkingRiderTest, LipsMoveWithinTheirKindOfMouth) {
  face.SetMouth(Mouth::UNKNOWN);
  face.StartLipSyncing();
  stage.Step(2);
  EXPECT_THAT(CellsOf("mouth", 1), ElementsAre("2,3", "2,4", "2,5"));
  face.FreezeFace();
  EXPECT_EQ(CellsOf("mouth", 1).size(), 1u);
  face.UnfreezeFace();
  face.StopLipSyncing();
  EXPECT_THAT(CellsOf("mouth", 1), ElementsAre("2,3"));

  face.SetMouth(Mouth::NONE);
  rider.Get<RiderTalkMotionManager>()->PlayMotion(RiderTalkMotionManager::MOTION_INDEX::ANGRY);
  stage.Wait(2);
  for (int again = 0; again < 2; ++again) {
    face.StartLipSyncing();
    stage.Step(2);
    EXPECT_THAT(CellsOf("mouth", 1), ElementsAre("1,0", "1,1", "1,2")) << "the motion's kind";
  }
}

using MotionManagerTest = FigureStage;

TEST_F(MotionManagerTest, EveryMoodOfATalkGoesOnIntoItsLoop) {
  using Talk = RiderTalkMotionManager;
  auto& talk = *Rider("rider_gaku", RiderType::TALK).Get<Talk>();
  stage.Step();
  EXPECT_TRUE(talk.IsInState("wait5"));
  talk.PlayMotion(Talk::MOTION_INDEX::SAD, EnumRiderPersonality::HOT_BLOOD);
  EXPECT_EQ(talk.GetMotionNumber(), 33);
  for (auto [mood, loop] : {std::pair{1, "gladLoop"}, {2, "angryLoop"}, {3, "sadLoop"}, {4, "shockLoop"}}) {
    talk.PlayMotion(Talk::MOTION_INDEX{mood});
    stage.Wait(1.5);
    EXPECT_TRUE(talk.IsInState(loop) && talk.IsInMotion(Talk::MOTION_INDEX{mood})) << loop;
  }
  talk.SetSpecialMotion(Talk::SPECIAL_MOTION_INDEX::OBJECTION);
  stage.Step();
  EXPECT_TRUE(talk.IsInState("objection") && !talk.IsInMotion(Talk::MOTION_INDEX::SHOCK));
  EXPECT_THAT(stage.Logged(LogKind::ERROR), testing::IsEmpty());
}

TEST_F(MotionManagerTest, AtHomeARiderGreetsAndPlaysEachPatternOnce) {
  auto& home = *Rider("rider_suzu", RiderType::HOME).Get<RiderHomeMotionManager>();
  EXPECT_TRUE(home.IsInState("Start"));
  stage.Wait(2);
  EXPECT_TRUE(home.IsInState("HomeWait"));
  for (int pattern = 1; pattern <= 12; ++pattern) {
    home.PlayMotion(RiderHomeMotionManager::MOTION_INDEX{pattern});
    stage.Step(4);
    EXPECT_TRUE(home.IsInState(Format("Pattern{0}", pattern).view()));
    stage.Step(40, 0.1);
    EXPECT_TRUE(home.IsInState(Format("Rest{0}", pattern).view()));
  }
  EXPECT_THAT(stage.Logged(LogKind::ERROR), testing::IsEmpty());
}

TEST_F(MotionManagerTest, AtHomeATavrinBlinksLooksAroundAndSleeps) {
  GameObject& fox = Monster("0001", MONSTER_TYPE::TAVRIN, MonsterType::HOME);
  auto& home = *fox.Get<MonsterHomeMotionManager>();
  auto isShut = [&] { return fox.Find("lidon")->activeSelf() && !fox.Find("lidoff")->activeSelf(); };
  int shutFrames = 0;
  for (int frame = 0; frame < 14 * 60; ++frame) {
    stage.Step();
    shutFrames += isShut();
    ASSERT_FALSE(home.IsInState("Search")) << "not before five loops";
  }
  EXPECT_THAT(shutFrames, testing::AllOf(testing::Ge(2 * 9), testing::Le(3 * 10)));
  stage.WaitUntil([&] { return home.IsInState("Search"); }, 60);

  float awake = BonePosition(fox, "_j004").y;
  home.PlayMotion(MonsterHomeMotionManager::MOTION_INDEX::SLEEP);
  stage.Wait(6);
  EXPECT_TRUE(isShut());
  EXPECT_LT(BonePosition(fox, "_j004").y, awake - 0.2);
  home.PlayMotion(MonsterHomeMotionManager::MOTION_INDEX::HOME_WAIT);
  stage.Wait(0.1);
  EXPECT_TRUE(isShut());
  stage.Wait(0.1);
  EXPECT_FALSE(isShut());
}

TEST(MonsterBlinkTest, LidsOfOtherVariantsAreHiddenForGood) {
  Stage stage;
  GameObject& tavrin = *stage.world.New("Tavrin");
  for (const char* name : {"lid", "lid_D", "lid_E", "lid_B"}) tavrin.NewChild(name)->Add<SkinnedMeshRenderer>();
  auto& blink = *tavrin.Add<MonsterBlinking>();
  blink.Init(false);
  stage.Wait(6);
  EXPECT_THAT(tavrin.GetInChildren<SkinnedMeshRenderer>(), testing::IsEmpty());
  blink.HoldLids(/*areShut=*/true);
  std::string shown;
  for (auto* lid : tavrin.GetInChildren<SkinnedMeshRenderer>()) shown += lid->gameObject().name.str() + " ";
  EXPECT_EQ(shown, "lid lid_D ");
}

}  // namespace
}  // namespace velden
