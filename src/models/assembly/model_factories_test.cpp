// Every rider, tavrin and enemy of the tables, assembled; and what the factories do when files are missing.
#include <gmock/gmock.h>

#include "engine/space/mesh_renderer.h"
#include "engine/space/skinned_mesh_renderer.h"
#include "engine/testing/near.h"
#include "master/tavrins/tavrins.h"
#include "models/assembly/monster_settings.h"
#include "models/assembly/rider_model.h"
#include "models/assembly/weapon_model_factory.h"
#include "models/chain/swinging_chain.h"
#include "models/character/model_fade.h"
#include "models/character/model_states.h"
#include "models/character/motion_managers.h"
#include "models/character/rider_face.h"
#include "models/character/rider_weapons.h"
#include "models/character/riding.h"
#include "models/render/effect_anchors.h"
#include "models/render/material_animation.h"
#include "models/testing/figure_stage.h"
#include "models/timeline/monster_motion_player.h"
#include "sound/audio.h"
#include "sound/audio_access.h"
#include "state/home/home_character.h"
#include "storage/assets/resource_loading.h"
#include "storage/assets/resource_manager.h"

namespace velden {
namespace {

using testing::IsEmpty;

class ModelCreateTest : public FigureStage {
 protected:
  // Plays each motion to its end; no bone strays from the figure meanwhile.
  template <class Id, class Player>
  void ExpectEveryMotionPlays(Player& player, Id last) {
    GameObject& figure = player.gameObject();
    for (int id = 0; id <= static_cast<int>(last); ++id) {
      bool hasEnded = false;
      player.PlayMotion(Id{id}, [&] { hasEnded = true; });
      ASSERT_FALSE(hasEnded) << id;
      for (int frame = 0; frame < 120 && !hasEnded; ++frame) stage.Step(1, 1.0 / 30);
      EXPECT_TRUE(hasEnded) << id;
      for (auto& bone : figure.GetInChildren<SkinnedMeshRenderer>().front()->bones)
        EXPECT_LT(bone->transform.WorldPosition().Length(), bone->name == "_j200" ? 20 : 6) << id << bone->name.str();
    }
  }
  template <class T>
  Ref<T> Shared(const String& path) {
    return ResourceLoading::LoadNow<T>(path);
  }
  template <class T>
  void Provide(const String& path, const Ref<T>& asset) {
    Dictionary<String, Asset> cache = ResourceManager::Instance()->ObjectCache();
    cache.Add(ResourceLoading::GetBundleName(path).ToLower() + "@" + ResourceLoading::GetAssetName(path), asset);
  }
};

TEST_F(ModelCreateTest, EveryRiderStandsArmedOnHisShadowAndPlaysHisMotions) {
  for (const auto& row : MasterRider::Instance().Records()) {
    SCOPED_TRACE(row.Id.str());
    GameObject& rider = Rider(row.Id, RiderType::BATTLE);
    auto& motions = WithMotions<RiderMotionPlayer>(rider);
    stage.Wait(0.5);
    EXPECT_EQ(rider.name, "pl_" + MasterRiderResource::Instance().Get(row.MasterRiderResourceId)->ResourceId);
    auto& weapons = *rider.Get<RiderWeapons>();
    EXPECT_LT((weapons.mainWeaponModel->transform.WorldPosition() - BonePosition(rider, "_j100")).Length(), 0.15);
    if (weapons.subWeaponModel) {  // the arrow lies in the quiver, the sheath hangs at the hip
      bool isArrow = row.WeaponId.StartsWith("bow"), isSheath = row.WeaponId.StartsWith("swo");
      const char* bone = isArrow ? "_j002" : isSheath ? "_j000" : "_j101";
      auto fromBone = weapons.subWeaponModel->transform.WorldPosition() - BonePosition(rider, bone);
      EXPECT_LT(fromBone.Length(), isSheath ? 0.2 : 0.07);
    }
    EXPECT_NEAR(std::min(BonePosition(rider, "_j016").y, BonePosition(rider, "_j019").y), 0.1, 0.05)
        << "on the ground at any height";
    EXPECT_NEAR(BonePosition(rider, "Shadow").z, BonePosition(rider, "_j000").z, 0.01);
    EXPECT_NEAR(rider.Find("Shadow")->GetInChildren<MeshRenderer>().at(0)->WorldBounds().Extents().x, 0.5, 0.05);
    EXPECT_TRUE(rider.Get<SoundPlayer>()->Sounds());

    rider.Get<ModelFade>()->SetAlpha(0.5f);
    auto blade = weapons.mainWeaponModel->GetInChildren<MeshRenderer>().at(0)->SharedMaterial();
    EXPECT_EQ(blade->GetColor("_FinalBaseColor").a, 0.5f);
    ExpectEveryMotionPlays(motions, RiderMotionPlayer::RIDER_MOTION_ID::WIN);
    rider.Destroy();
  }
  EXPECT_THAT(stage.Logged(LogKind::ERROR), IsEmpty());
  EXPECT_THAT(stage.Logged(LogKind::WARNING), IsEmpty());
}

TEST_F(ModelCreateTest, ARiderAppearsWithHisWeaponsInHand) {
  for (const auto& row : MasterRider::Instance().Records()) {
    auto handle = RiderModelFactory::CreateModel({MasterRider::Instance().Get(row.Id), RiderType::BATTLE});
    for (int frame = 0; frame < 300 && !handle->IsCompleted(); ++frame) {
      stage.Step();
      if (handle->IsCompleted()) break;
      for (auto* part : stage.world.FindAll<SpaceRenderer>())
        EXPECT_FALSE(part->enabled()) << row.Id.str() << " " << part->gameObject().Path().str();
    }
    ASSERT_TRUE(handle->IsCompleted());
    EXPECT_TRUE(handle->Model()->GetInChildren<SkinnedMeshRenderer>().at(0)->enabled());
    handle->Model()->Destroy();
  }
}

TEST_F(ModelCreateTest, EveryMonsterStandsInEveryRoleAndPlaysItsMotions) {
  FillFromContent<MasterTavrinCategory>();
  for (const auto& row : MasterTavrinCategory::Instance().Records())
    for (auto role : {MONSTER_TYPE::TAVRIN, MONSTER_TYPE::ENEMY, MONSTER_TYPE::RAID}) {
      SCOPED_TRACE(row.Id.str() + NameOf(role).str());
      GameObject& monster = Monster(row.ResourceId, role);
      EXPECT_EQ(bool(monster.FindDeep("saddle001")), role == MONSTER_TYPE::TAVRIN);
      EXPECT_TRUE(monster.Find("Shadow") && monster.Get<EffectAnchors>()->anchors);
      EXPECT_TRUE(monster.Find("lidoff")->activeSelf() && !monster.Find("lidon")->activeSelf());
      if (role == MONSTER_TYPE::ENEMY)
        ExpectEveryMotionPlays(WithMotions<MonsterMotionPlayer>(monster),
                               MonsterMotionPlayer::MONSTER_MOTION_ID::ST_CHANGE_DIE);
      monster.Destroy();
    }
  stage.Step();
  EXPECT_FALSE(stage.world.Find("saddle001"));
  EXPECT_THAT(stage.Logged(LogKind::ERROR), IsEmpty());
}

TEST_F(ModelCreateTest, ARiderGetsWhatHisScreenNeeds) {
  using enum RiderType;
  for (auto [type, expected] : {std::pair{HOME, "shadow home"},
                                {TALK, "talk"},
                                {BATTLE, "shadow weapons"},
                                {BATTLE_COMMAND, "weapons"},
                                {BATTLE_STAGED, "shadow weapons ride"},
                                {DETAIL, "shadow weapons"}}) {
    GameObject& rider = Rider("rider_aoi", type);
    std::string has;
    if (rider.Find("Shadow")) has += " shadow";
    if (rider.Get<RiderHomeMotionManager>() && rider.Get<HomeCharacter>()) has += " home";
    if (rider.Get<RiderTalkMotionManager>()) has += " talk";
    if (rider.Get<RiderWeapons>() && rider.Get<RiderMotionPlayer>()) has += " weapons";
    if (rider.Get<RiderMounting>()) has += " ride";
    EXPECT_EQ(has.substr(1), expected);
    EXPECT_TRUE(rider.Get<ModelFade>());
  }
}

TEST_F(ModelCreateTest, HairSwingsWhileItIsSeen) {
  GameObject& rider = Rider("rider_aoi", RiderType::TALK);
  auto tip = [&] { return rider.FindDeep("_j004")->transform.FromWorld(BonePosition(rider, "_j112")); };
  stage.Wait(2);
  Vector3 hanging = tip();
  for (int frame = 1; frame <= 8; ++frame) {
    rider.transform.SetPosition({0.06f * static_cast<float>(frame), 0, 0});
    stage.Step();
  }
  EXPECT_LT(tip().x, hanging.x - 0.04f) << "it stays behind";
  stage.Wait(2);
  EXPECT_THAT(tip(), IsNear(hanging, 0.04f));

  auto& model = *rider.Get<RiderModel>();
  ASSERT_EQ(model.chains.size(), 2u);
  stage.world.timeScale = 5;
  stage.Step();
  EXPECT_FALSE(model.chains[0]->enabled());
  stage.world.timeScale = 1;
  stage.Step();
  EXPECT_TRUE(model.chains[0]->enabled());
  model.SetVisible(false);
  stage.Step();
  EXPECT_FALSE(model.chains[0]->enabled());
  model.SetSwingsOnlyWhenSeen(false);
  stage.Step();
  EXPECT_TRUE(model.chains[0]->enabled());
}

TEST_F(ModelCreateTest, TailsAndHairStayWhereTheyGrowHoweverLongACommandIsThoughtOver) {
  constexpr Vector3 CommandView{0.5f, -2000, 0.3f};
  camera.transform().SetPosition(CommandView + Vector3{0, 1, -12});
  GameObject& rider = Rider("rider_suzu", RiderType::BATTLE_COMMAND);
  GameObject& bird = Monster("0003", MONSTER_TYPE::TAVRIN, MonsterType::BATTLE_COMMAND);
  WithMotions<RiderMotionPlayer>(rider).PlayMotion(RiderMotionPlayer::RIDER_MOTION_ID::COMMAND_WAIT);
  WithMotions<MonsterMotionPlayer>(bird);
  Transform &hair = rider.FindDeep("_j130")->transform, &tail = bird.FindDeep("_j110")->transform;
  Vector3 hairRoot = hair.Position(), tailRoot = tail.Position();
  for (GameObject* figure : {&rider, &bird}) figure->transform.SetPosition(CommandView);
  stage.Wait(60);
  EXPECT_THAT(hair.Position(), IsNear(hairRoot, 0.002f));
  EXPECT_THAT(tail.Position(), IsNear(tailRoot, 0.002f));
}

TEST_F(ModelCreateTest, ARaidBossIsMeasuredAgainstTheCommonEnemy) {
  Shared<MonsterModelSettingAsset>("Monster/mo_0102/Model/mo_0102_E_ms")->monsterScale = 2;
  Shared<MonsterModelSettingAsset>("Monster/mo_0102/Model/mo_0102_R_ms")->monsterScale = 3;
  EXPECT_EQ(Monster("0102", MONSTER_TYPE::RAID).transform.scale.y, 3);
  auto staged = Built(MonsterModelFactory::CreateModel({"0102", MONSTER_TYPE::RAID, MonsterType::BATTLE}, true));
  EXPECT_EQ(staged->transform.scale.y, 2);
  auto& setting = *staged->Get<MonsterSettings>();
  EXPECT_EQ(setting.asset->sizeAgainstCommonEnemy, 1.5f);
  EXPECT_NEAR(setting.HitSize().y, 4.5, 0.1);
}

TEST_F(ModelCreateTest, AMonstersColorIsItsOwn) {
  auto coatOf = [](GameObject& monster) {
    return monster.Find("body")->Get<SkinnedMeshRenderer>()->SharedMaterial()->GetColor("_ColorMaskColor_R");
  };
  GameObject& plain = Monster("0102", MONSTER_TYPE::ENEMY);
  auto dark = Built(MonsterModelFactory::CreateModel(
      {"0102", MONSTER_TYPE::ENEMY, MonsterType::BATTLE, EnumMonsterColorAttribute::DRAGON}));
  dark->Get<MonsterColorSetting>()->SetMonsterColor(EnumMonsterColorAttribute::NONE);
  stage.ExpectLog(LogKind::ERROR, "色設定でなしを設定しないでください");
  EXPECT_EQ(coatOf(*dark), dark->Get<MonsterColorSetting>()->colorSettingAsset->colorVariants.at(5).colorOfRedMask);
  EXPECT_EQ(coatOf(plain), Color());
}

TEST_F(ModelCreateTest, ADyeGivesEveryCoatTheSameColor) {
  auto dyed = [this](const char* id, Color coat) {
    auto monster = Built(MonsterModelFactory::CreateModel(
        {id, MONSTER_TYPE::ENEMY, MonsterType::BATTLE, EnumMonsterColorAttribute::FIRE}));
    Color factor = monster->Find("body")->Get<SkinnedMeshRenderer>()->SharedMaterial()->GetColor("_ColorMaskColor_R");
    return Vector3{coat.r * factor.r, coat.g * factor.g, coat.b * factor.b};
  };
  Vector3 slime = dyed("0101", {0.3f, 0.78f, 0.72f}), wolf = dyed("0102", {0.56f, 0.59f, 0.67f});
  EXPECT_GT(slime.x, 2 * slime.y) << "red, although its own coat has little of that";
  EXPECT_LT((slime - wolf).Length(), 0.05f);
}

TEST_F(ModelCreateTest, AStateMovesItsMaterialsAndIsHeard) {
  Provide("Effect/glow", New<TemplateFile>(Templates::Parse("Effect/glow", R"({"children": {
      "head": {"components": {"MaterialAnim": {"color": "#ff0000"}}}}})")));
  Provide("Monster/mo_0102/Model/mo_0102_sc",
          New<StateChangeAssets>(StateChangeAssets{{{.stateName = "calm"}, {.materialAnimation = "Effect/glow"}}}));
  Provide(
      "Monster/mo_0102/Model/mo_0102_snd_sc",
      New<StateChangeSoundAssets>(StateChangeSoundAssets{
          {{}, {{.soundNumber = 76}, {.category = static_cast<int>(AUDIO_CATEGORY::MONSTER), .soundNumber = 77}}}}));
  GameObject& wolf = Monster("0102", MONSTER_TYPE::ENEMY);
  wolf.Get<ModelStates>()->ChangeState(1);
  stage.Step();
  for (const Ref<Material>& material : wolf.Find("body")->Get<SkinnedMeshRenderer>()->SharedMaterials())
    EXPECT_EQ(material->GetColor("_FinalBaseColor").g == 0, material->name == "head") << material->name.str();
  EXPECT_TRUE(Audio::RequestedSounds().Contains("mo_0102_E 77"));
  EXPECT_FALSE(Audio::RequestedSounds().Contains("mo_0102_E 76")) << "it has no category";

  wolf.Get<ModelStates>()->ChangeState("calm");
  stage.Step();
  EXPECT_THAT(wolf.GetInChildren<MaterialAnimation>(/*inactiveToo=*/true), IsEmpty());
}

TEST_F(ModelCreateTest, WhatIsMissingIsNamedAndShowsAPlaceholder) {
  auto merged = New<MasterRiderResourceRecord>(MasterRiderResourceRecord{.ResourceId = "501_001"});
  for (auto type : {RiderType::HOME, RiderType::TALK, RiderType::BATTLE_STAGED}) {
    Ptr<GameObject> rider = Built(RiderModelFactory::CreateModel({merged, type, "x"}));
    stage.Step(3);
    EXPECT_TRUE(rider->Find("Placeholder") && rider->Get<ModelFade>());
    stage.ExpectLog(LogKind::ERROR, "Rider/pl_501_001/Model/pl_501_001_Model");
    stage.ExpectLog(LogKind::DEBUG, "設定ファイルが読み込めませんでした\nRider/pl_501_001/Model/pl_501_001_ms");
    stage.ExpectLog(LogKind::ERROR, "の身長がマスターに正しく設定されていません。");
  }
  GameObject& boss = Monster("0999", MONSTER_TYPE::RAID);
  EXPECT_TRUE(boss.Find("Placeholder"));
  EXPECT_TRUE(WithMotions<MonsterMotionPlayer>(boss).HasLoaded());

  auto aoi = MasterRiderResource::Instance().Get(MasterRider::Instance().Get("rider_aoi")->MasterRiderResourceId);
  auto rider = Built(RiderModelFactory::CreateModel({aoi, RiderType::BATTLE, "lan999"}));
  EXPECT_EQ(rider->Get<RiderWeapons>()->subWeaponModel->name, "sld999");
}

TEST_F(ModelCreateTest, AFigureWithoutAShadowCanStillFade) {
  AssetBundleManager::readsContent = false;  // and nothing was downloaded
  for (GameObject* figure : {&Rider("rider_aoi", RiderType::BATTLE), &Monster("0101", MONSTER_TYPE::ENEMY)}) {
    EXPECT_FALSE(figure->Find("Shadow"));
    EXPECT_TRUE(figure->Get<ModelFade>());
  }
  stage.ExpectLog(LogKind::DEBUG, "影が読み込めませんでした");
}

TEST_F(ModelCreateTest, AMergedRiderNeedsHisSettingsAndSwingsByHisParts) {
  String base = "Rider/pl_501_001/Model/pl_501_001";
  Provide(base + "_Model", New<TemplateFile>(Templates::Parse(base, R"({"children": {"skin": {"children": {
      "body": {}, "hair": {}, "face": {"model": "Rider/pl_001_001/Model/pl_001_001_mesh"}}}}})")));
  auto row = New<MasterRiderResourceRecord>(
      MasterRiderResourceRecord{.Gender = 2, .Personality = 1, .Height = 5, .ResourceId = "501_001"});
  EXPECT_FALSE(Built(RiderModelFactory::CreateModel({row, RiderType::BATTLE, "one001"})));

  Provide(base + "_ms", Shared<RiderModelSettingAsset>("Rider/pl_001_001/Model/pl_001_001_ms"));
  Ptr<GameObject> rider = Built(RiderModelFactory::CreateModel({row, RiderType::TALK}));
  EXPECT_EQ(rider->Find("skin/body")->Get<SwingingChain>()->ChainAsset()->name, "pl_001_001_bd");
  EXPECT_EQ(rider->Find("skin/hair")->Get<SwingingChain>()->ChainAsset()->name, "pl_001_001_hr");
  EXPECT_TRUE(rider->Find("skin/face")->GetInChildren<RiderFace>().at(0)->facialPreset);
}

TEST_F(ModelCreateTest, ARaidBossMakesDoWithEitherOfItsSettings) {
  Provide("Monster/mo_0998/Model/mo_0998_R_ms", Shared<MonsterModelSettingAsset>("Monster/mo_0102/Model/mo_0102_R_ms"));
  Provide("Monster/mo_0999/Model/mo_0999_E_ms", Shared<MonsterModelSettingAsset>("Monster/mo_0101/Model/mo_0101_E_ms"));
  auto settingOf = [this](const char* id) { return Monster(id, MONSTER_TYPE::RAID).Get<MonsterSettings>(); };
  auto* own = settingOf("0998");
  EXPECT_EQ(own->asset->sizeAgainstCommonEnemy, own->asset->monsterScale);
  EXPECT_EQ(settingOf("0999")->monsterSizeType(), MONSTER_SIZE_TYPE::SMALL);
}

TEST_F(ModelCreateTest, ABuildEndsWithItsSceneAndTheNextBeginsAnew) {
  Ref<ModelHandle> cutOff = MonsterModelFactory::CreateModel({"0101", MONSTER_TYPE::ENEMY, MonsterType::BATTLE});
  Ptr builder = stage.world.Find("MonsterModelBuilder");
  builder->SetActive(false);
  builder->Destroy();
  EXPECT_TRUE(Monster("0101", MONSTER_TYPE::ENEMY).Find("body"));
  EXPECT_FALSE(cutOff->IsCompleted());
}

}  // namespace
}  // namespace velden
