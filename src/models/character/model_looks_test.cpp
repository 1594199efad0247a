// A model's states, and the colors of bystanders.
#include <gmock/gmock.h>

#include "engine/assets/asset.h"
#include "engine/space/particle_system.h"
#include "engine/space/skinned_mesh_renderer.h"
#include "engine/testing/near.h"
#include "models/chain/swinging_chain.h"
#include "models/character/model_fade.h"
#include "models/character/model_states.h"
#include "models/character/rider_face.h"
#include "models/testing/figure_stage.h"
#include "models/timeline/monster_motion_player.h"
#include "models/unused/bystander_look.h"

namespace velden {
namespace {

class ModelLooksTest : public FigureStage {
 protected:
  static SkinnedMeshRenderer& AddMesh(GameObject& parent, const char* name,
                                      std::vector<const char*> materialNames = {}) {
    std::vector<Ref<Material>> materials;
    for (const char* each : materialNames) materials.emplace_back(New<Material>())->name = each;
    auto& mesh = *parent.NewChild(name)->Add<SkinnedMeshRenderer>();
    mesh.SetSharedMaterials(materials);
    return mesh;
  }
  template <class T>
  static Ref<T> StatesOf(const char* text) {
    Ref<T> asset;
    ReadAsset({.kind = "states", .bytes = text}, asset);
    return asset;
  }
  std::string Shown() const {
    std::string names;
    for (auto* mesh : model.GetInChildren<SkinnedMeshRenderer>()) names += mesh->gameObject().name.str() + " ";
    return names;
  }
  GameObject& model = *stage.world.New("Model");
};

TEST_F(ModelLooksTest, AStateSwitchesMeshesMovesBonesAndEndsTheOneBefore) {
  for (const char* name : {"horn", "scarf_D", "scar_E", "virus_E"}) AddMesh(model, name);
  Transform& jaw = model.NewChild("_j005")->transform;
  jaw.SetPosition({0, 1, 0});
  auto& states = *model.Add<MonsterModelStates>();
  states.monsterType = MONSTER_TYPE::RAID;
  states.ChangeState(1);
  EXPECT_EQ(states.StateIndex, -1) << "not before Init";
  states.Init({StatesOf<StateChangeAssets>(R"([
      {"stateName": "calm", "meshActiveDataList": [{"name": "horn", "isActive": false}]},
      {"stateName": "wild", "meshActiveDataList": [{"name": "horn", "isActive": true}, {"name": "scarf_D", "isActive": true}],
       "boneTransInfoList": [{"bone": "_j005", "isAnimate": true, "endPos": [2, 0, 0], "animationFrame": 60}]},
      {"stateName": "worn"}])"),
               StatesOf<StateChangeEffectAssets>(
                   R"([[], [{"_effectPrefab": "Effect/none", "_effectTrans": {"bone": "_j005"}}]])")});
  EXPECT_EQ(Shown(), "scar_E ");

  states.ChangeState("wild");
  stage.Wait(1);
  EXPECT_EQ(Shown(), "horn scar_E ");
  EXPECT_THAT(jaw.Position(), IsNear({1, 1, 0}, 0.05f));
  EXPECT_TRUE(model.Find("_j005/none/Placeholder"));
  states.ChangeState("unknown");
  states.ChangeState(1);
  EXPECT_NEAR(states.BoneTime(), 1, 0.1);
  states.ChangeState(1, true);
  EXPECT_NEAR(states.BoneTime(), 0, 0.1);
  states.SetBonesPaused(true);
  stage.Wait(0.5);
  EXPECT_NEAR(states.BoneTime(), 0, 0.1);
  states.SetBonesPaused(false);
  states.SetBoneProgress(0.5f);
  EXPECT_NEAR(states.BoneTime(), 1, 0.1);
  states.SetBoneTime(2);
  stage.Step();
  EXPECT_THAT(jaw.Position(), IsNear({2, 1, 0}, 0.05f));

  states.ChangeState(3);
  stage.ExpectLog(LogKind::DEBUG, "input parameter is out of range");
  EXPECT_EQ(states.StateIndex, 1);
  states.ChangeState("worn");
  stage.Step();
  EXPECT_EQ(Shown(), "horn scar_E ");
  EXPECT_THAT(jaw.Position(), IsNear({0, 1, 0}));
  EXPECT_EQ(jaw.gameObject().ChildCount(), 0);
  states.SetEffectsEnabled(false);
  states.ChangeState("wild");
  stage.Step();
  EXPECT_EQ(jaw.gameObject().ChildCount(), 0);
  EXPECT_TRUE(states.HasBone("_j005") && !states.HasBone("_j006"));
}

TEST_F(ModelLooksTest, AMonsterTakesOnItsAuraInTheMiddleOfItsChange) {
  GameObject& golem = Monster("0103", MONSTER_TYPE::ENEMY);
  WithMotions<MonsterMotionPlayer>(golem).PlayMotion(MonsterMotionPlayer::MONSTER_MOTION_ID::ST_CHANGE_ON, 1, nullptr);
  stage.Wait(0.5);
  EXPECT_FALSE(golem.FindDeep("aura"));
  stage.Wait(4);
  EXPECT_THAT(Ptr(golem.FindDeep("Flames"))->Get<ParticleSystem>()->Particles(), testing::Not(testing::IsEmpty()));
}

TEST_F(ModelLooksTest, ABystanderTakesHisOwnFaceAndColors) {
  GameObject& skin = *model.NewChild("skin");
  GameObject& head = *model.NewChild("null")->NewChild("_j004");
  auto& face = AddMesh(*skin.NewChild("face"), "f_fa001", {"eye", "other", "mouth"});
  auto& bare = AddMesh(*skin.NewChild("body"), "_p001_h0", {"skin", "cloth"});
  auto& mask = AddMesh(*skin.NewChild("mask"), "fox", {"mask_make", "red_e"});
  constexpr Color Skin{1, 0, 0}, Eyes{0, 1, 0}, Cloth{0, 0, 1}, Glow{1, 1, 0};
  auto data = New<MargeNPCMaterialData>(MargeNPCMaterialData{.showsOwnHead = false,
                                                             .mouthMaterial = New<Material>(),
                                                             .muscleMatCol = Skin,
                                                             .eyeMatCol = Eyes,
                                                             .bodyMainCol = Cloth,
                                                             .maskMatColSub = Glow});
  data->mouthMaterial->name = "mouth_own";
  model.Add<BystanderLook>()->margeNPCMatAsset = data;
  stage.Step();

  auto redOf = [](auto& mesh, std::size_t i) { return mesh.SharedMaterials().at(i)->GetColor("_ColorMaskColor_R"); };
  EXPECT_EQ(head.transform.scale.y, 0.94f);
  ASSERT_EQ(face.SharedMaterials().size(), 2u);
  EXPECT_EQ(face.SharedMaterials()[0]->GetColor("_ColorMaskColor_G"), Eyes);
  EXPECT_EQ(face.SharedMaterials()[1]->name, "mouth_own");
  EXPECT_THAT((std::array{redOf(face, 1), redOf(bare, 0), redOf(mask, 0)}), testing::Each(Skin));
  EXPECT_NE(data->mouthMaterial->GetColor("_ColorMaskColor_R"), Skin) << "the asset's stays as it is";
  EXPECT_EQ(redOf(bare, 1), Cloth);
  EXPECT_EQ(mask.SharedMaterials()[1]->GetColor("_Color"), Glow);
  EXPECT_FALSE(bare.gameObject().activeSelf());
}

TEST_F(ModelLooksTest, DepthCopiesBendWithTheRiderAndBringNoSecondFaceOrChain) {
  GameObject& rider = Rider("rider_aoi", RiderType::BATTLE);
  auto counts = [&] {
    return std::array{rider.GetInChildren<RiderFace>().size(), rider.GetInChildren<SwingingChain>().size()};
  };
  auto before = counts();
  SkinnedMeshRenderer& skin = *rider.GetInChildren<SkinnedMeshRenderer>().front();
  rider.Get<ModelFade>()->SetInsideHidden(true);
  rider.FindDeep("_j002")->transform.SetPosition({0, 3, 0});
  EXPECT_EQ(counts(), before);
  Ptr copy = skin.gameObject().parent()->Find((skin.gameObject().name + "_zPre").view());
  EXPECT_THAT(copy->Get<SkinnedMeshRenderer>()->WorldBounds().Center(), IsNear(skin.WorldBounds().Center()));
}

}  // namespace
}  // namespace velden
