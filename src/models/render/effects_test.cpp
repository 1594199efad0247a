#include <gmock/gmock.h>

#include "engine/assets/asset.h"
#include "engine/assets/content.h"
#include "engine/motion/camera.h"
#include "engine/testing/near.h"
#include "engine/testing/stage.h"
#include "master/enums/characters.h"
#include "master/enums/skills.h"
#include "models/assembly/rider_traits.h"
#include "models/render/bone_mover.h"
#include "models/render/effect_anchors.h"
#include "models/render/effect_placing.h"
#include "models/render/joint_updater.h"
#include "models/render/material_animation.h"
#include "models/render/touch_effect.h"

namespace velden {
namespace {

class EffectTest : public testing::Test {
 protected:
  GameObject& Place(const EffectAnchor& setting, bool isOnPlayersSide = true, const GameObject* rider = nullptr) {
    GameObject* effect = stage.world.New("Effect");
    EffectPlacing::PutOnBone(&bone, effect, setting, isOnPlayersSide, &camera, rider);
    stage.Step();
    return *effect;
  }
  Stage stage;
  GameObject& bone = *stage.world.New("_j000");
  Camera& camera = *stage.world.Create<Camera>("Camera");
};

TEST_F(EffectTest, OutcomesFindTheirBones) {
  using SkillType = EnumBattleSkillType;
  using Range = EnumBattleSkillRange;
  using Kind = SkillEffectKind;
  auto& settings = *bone.Add<EffectAnchors>();
  ReadAsset(
      {.kind = "effects", .bytes = R"({"default": {"id": ""}, "CRITICAL_LONG": {"id": "3"}, "HEAL": {"id": "Head"},
             "HIT_OVER_TIME": {"id": "12"}, "ICE": {"id": "1234"}, "BLASTING": {"id": "_j010"}})"},
      settings.anchors);
  const std::pair<const BattleEffectAnchor*, const char*> cases[] = {
      {settings.GetHitAnchor(SkillType::DAMAGE, Range::NONE, false, true), "_j003"},
      {settings.GetHitAnchor(SkillType::DAMAGE, Range::SHORT, true, false), "_j000"},
      {settings.GetHitAnchor(SkillType::SP_HEAL, Range::LONG, false, false), "none"},
      {settings.GetHitAnchor(Kind::RELEASE), "Head"},
      {settings.GetHitAnchor(Kind::DAMAGE_ICE), "_j012"},
      {settings.GetHitAnchor(Kind{13}), "none"},
      {settings.GetAttributeHitAnchor(EnumAttribute::ICE), "_j1234"},
      {settings.GetAttributeHitAnchor(EnumAttribute::NORMAL), "none"},
      {settings.GetAnomalyAnchor(EnumBattleAnomaly::BLAST), "_j010"},
      {settings.GetAnomalyAnchor(EnumBattleAnomaly::MARKING), "none"},
  };
  for (auto [found, name] : cases) EXPECT_EQ(found ? found->anchor.BoneName().str() : "none", name);
}

TEST_F(EffectTest, FollowsStaysOrKeepsItsRotation) {
  bone.transform.scale = {2, 2, 2};
  EffectAnchor own{.offset = {0, 0, 1}};
  own.riderOffsets->Add({"pl_004_001", {0, 1, 0}});
  auto* rider = stage.world.Create<RiderTraits>("Rider");
  rider->resourceId = "004_001";
  GameObject& follower = Place(own, true, &rider->gameObject());
  GameObject& stranger = Place(own, true, stage.world.New("pl"));
  GameObject& pinned = Place({.offset = {0, 0, 1}, .staysInPlace = true});
  GameObject& upright = Place({.rotation = {0, 30, 0}, .keepsRotation = true}, false);

  bone.transform.SetPosition({5, 0, 0});
  bone.transform.rotation = Quaternion::FromEuler({0, 90, 0});
  stage.Step();
  EXPECT_THAT(follower.transform.WorldPosition(), IsNear({7, 2, 0}));
  EXPECT_THAT(stranger.transform.WorldPosition(), IsNear({7, 0, 0}));
  EXPECT_THAT(pinned.transform.WorldPosition(), IsNear({0, 0, 2}));
  EXPECT_NEAR(upright.transform.WorldRotation().ToEuler().y, 210, 0.01f);

  pinned.SetActive(false);
  pinned.SetActive(true);
  stage.Step();
  EXPECT_THAT(pinned.transform.WorldPosition(), IsNear({7, 0, 0}));

  Place({.staysInPlace = true, .keepsRotation = true});
  EXPECT_FALSE(EffectPlacing::PutOnBone(&bone, nullptr, {}, true, &camera, nullptr));
  EXPECT_EQ(bone.ChildCount(), 5) << "one parent for each that was placed";
}

TEST_F(EffectTest, AChaserAddsToTheRestPoseAndShowsItsEndOnce) {
  bone.transform.SetPosition({0, 1, 0});
  bone.transform.scale = {2, 2, 2};
  BoneMover mover;
  mover.SetRestPoses({BonePose::Of(bone)});
  auto asset = New<BoneMove>(BoneMove{.bone = "_j000", .pos = {0, 0.5f, 0}, .scale = {1.5f, 1, 1}});
  mover.SetMove(asset, &bone);
  stage.Step(1, 0.3);
  auto heightAfter = [&](bool isImmediate) {
    mover.Apply(isImmediate);
    return bone.transform.Position().y;
  };
  EXPECT_EQ(heightAfter(false), 1);
  EXPECT_EQ(heightAfter(true), 1.5f);
  EXPECT_EQ(bone.transform.scale.x, 3);

  *asset = {.bone = "_j000", .isAnimated = true, .endPos = {0, 5, 0}, .animationFrames = 15, .isLoop = true};
  for (float height : {4.f, 6.f, 4.f}) EXPECT_FLOAT_EQ(heightAfter(false), height);
  mover.SetPaused(true);
  mover.SetTimeRatio(0.2f);
  EXPECT_FLOAT_EQ(heightAfter(false), 2);
  mover.ResetBone();
  EXPECT_EQ(bone.transform.Position().y, 1);
}

TEST_F(EffectTest, JointOffsetsDoNotPileUp) {
  JointUpdater updater;
  updater.Update();
  stage.ExpectLog(LogKind::ERROR, "JointInfoが設定されていません。");
  const Ptr<GameObject> joints[] = {&bone};
  const JointOffset offsets[] = {{"_j000", {}, {1, 0, 0}}, {"_j009", {}, {}}, {"_j000", {}, {0, 2, 0}}};
  updater.SetJoints(joints);
  updater.SetOffsets(offsets);
  updater.Update();
  updater.Update();
  EXPECT_THAT(bone.transform.Position(), IsNear({0, 2, 0}));
}

TEST_F(EffectTest, AMaterialAnimationKeepsTheToonValuesThatItFound) {
  auto toon = New<Material>(), glow = New<Material>("velden/Obj_Blend");
  toon->SetFloat("_1st_ShadeColor_Step", 0.2f);
  Color shade = toon->GetColor("_Final_1st_ShadeColor");
  for (auto [material, type] : {std::pair{toon, MaterialAnimation::SHADER_TYPE::NEW_TOON_SHADER},
                                {glow, MaterialAnimation::SHADER_TYPE::ADD}}) {
    auto& anim = *bone.Add<MaterialAnimation>();
    anim.materials = {nullptr, material};
    anim.SetShaderType(type);
    anim.color = Color{1, 0.5f, 0, 0.8f};
    anim.intensity = 2;
  }
  stage.Step();
  EXPECT_EQ(toon->GetColor("_FinalBaseColor"), (Color{2, 1, 0, 0.8f}));
  EXPECT_EQ(toon->GetColor("_Final_1st_ShadeColor"), shade);
  EXPECT_EQ(toon->GetFloat("_1st_ShadeColor_Step"), 0.2f);
  EXPECT_EQ(glow->GetFloat("_Intensity"), 2);
  EXPECT_FALSE(glow->HasProperty("_BaseColor"));
}

TEST_F(EffectTest, TouchesSparkleUnderTheFingerTenAtATime) {
  GameObject& manager = TouchEffects::Instance()->gameObject();
  stage.world.timeScale = 0;  // a paused battle
  for (int touch = 0; touch < 11; ++touch) {
    stage.PressAt({100, 300});
    stage.Release();
  }
  EXPECT_EQ(manager.ChildCount(), 10);
  Vector3 last = manager.Child(9)->transform.WorldPosition();
  EXPECT_THAT(manager.Get<Camera>()->WorldToScreen(last), IsNear({100, 300, 10}, 0.1f));
  stage.Wait(1);
  for (TouchEffect* effect : manager.GetInChildren<TouchEffect>()) EXPECT_TRUE(effect->HasEnded());
}

// An effect's root says whether it lasts, so its owner needs to ask no other system.
TEST_F(EffectTest, EveryBattleEffectShowsSomethingAndEndsUnlessItLoops) {
  for (const std::string& folder : Content::NamesIn("Effect/ef_bl"))
    for (const std::string& file : Content::NamesIn("Effect/ef_bl/" + folder)) {
      String path = String("Effect/ef_bl/" + folder + "/" + file).Replace(".json", "");
      auto& root = *Templates::Create(path)->Get<ParticleSystem>();
      root.Simulate(0.2f);
      EXPECT_TRUE(std::ranges::any_of(root.gameObject().GetInChildren<ParticleSystem>(), [](auto* system) {
        return !system->Particles().empty();
      })) << file;
      root.Simulate(4);
      EXPECT_EQ(root.IsAlive(), root.isLooping.value) << file;
    }
}

}  // namespace
}  // namespace velden
