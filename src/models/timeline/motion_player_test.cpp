// The motion players, with the made models and timelines.
#include <gmock/gmock.h>

#include "engine/assets/content.h"
#include "engine/assets/shipped.h"
#include "engine/motion/camera.h"
#include "engine/motion/timeline_clips.h"
#include "engine/platform/worker.h"
#include "engine/testing/stage.h"
#include "master/battle/motions.h"
#include "master/testing/fill_table.h"
#include "models/assembly/rider_traits.h"
#include "models/assembly/weapon_settings.h"
#include "models/character/rider_weapons.h"
#include "models/timeline/monster_motion_player.h"
#include "models/timeline/rider_motion_player.h"
#include "models/timeline/staged_action.h"
#include "models/timeline/staged_action_asset.h"
#include "models/timeline/timeline_effects.h"
#include "models/timeline/timeline_phase.h"
#include "storage/assets/asset_bundle_manager.h"

namespace velden {
namespace {

using testing::IsEmpty;
using MonsterMotionId = MonsterMotionPlayer::MONSTER_MOTION_ID;

class MotionPlayerTest : public testing::Test {
 protected:
  MotionPlayerTest() { AssetBundleManager::readsContent = true; }

  template <class Player>
  Player& Load(Player& player, std::size_t motions) {
    Until loaded = player.LoadMotions(/*isOnPlayersSide=*/true);
    stage.WaitUntil([&] {
      Worker::WaitForAll();
      return loaded.IsOver() && !player.Blenders().empty() && player.Blenders().back().IsReady();
    });
    EXPECT_EQ(player.TimelinePaths().size(), motions);
    return player;
  }
  MonsterMotionPlayer& LoadMonster(GameObject& model, const char* monsterId) {
    auto& player = *model.Add<MonsterMotionPlayer>();
    player.monsterId = monsterId;
    return Load(player, 21);
  }
  MonsterMotionPlayer& Fox() { return LoadMonster(*Templates::Create("Monster/mo_0001/Model/mo_0001_D"), "0001"); }
  std::size_t TimelineCount() const { return stage.world.FindAll<StagedAction>(/*inactiveToo=*/true).size(); }

  // The paths of all made actions below a folder.
  static void FindActions(const std::string& folder, std::vector<std::string>& paths) {
    for (const std::string& name : Content::NamesIn(folder)) {
      if (name.ends_with(".action.json")) paths.push_back(folder + "/" + name.substr(0, name.find('.')));
      if (name.find('.') == name.npos) FindActions(folder + "/" + name, paths);
    }
  }

  Stage stage;
};

TEST_F(MotionPlayerTest, AnAttackComesInHitsAfterASecondAndReportsItsEnd) {
  auto& fox = Fox();
  EXPECT_TRUE(fox.IsInMotion(MonsterMotionId::WAIT));
  int ends = 0;
  fox.PlayMotion(MonsterMotionId::DAMAGE_L, [&] { ends += 100; });
  Ptr<TimelinePlayer> attack = fox.PlayMotion(MonsterMotionId::ATTACK,
                                              [&] {
                                                ++ends;
                                                fox.PlayMotion(MonsterMotionId::WAIT, [&] { ends += 10; });
                                              })
                                   ->TimelineOf(TimelineDefine::TIMELINE_TYPE::MOTION)
                                   .timelinePlayer;
  EXPECT_GT(attack->blendIn, 0);
  stage.Wait(0.95);
  EXPECT_EQ(attack->blendIn, 0);
  EXPECT_FALSE(fox.HasAttackLanded());
  stage.Wait(0.1);
  EXPECT_TRUE(fox.HasAttackLanded());
  stage.Wait(1);
  EXPECT_EQ(ends, 1);
  stage.Step(100, 0.11);
  EXPECT_EQ(ends, 11) << "a loop reports its first pass alone";

  EXPECT_EQ(TimelineCount(), 2u);
  fox.gameObject().Destroy();
  stage.Step();
  EXPECT_EQ(TimelineCount(), 0u);
}

TEST_F(MotionPlayerTest, TheSameMotionAskedForAgainComesInOverItself) {
  auto& fox = Fox();
  Transform& hips = fox.gameObject().FindDeep("_j000")->transform;
  Vector3 standing = hips.Position();
  fox.PlayMotion(MonsterMotionId::ANOMALY_SLEEP_LOOP);
  stage.Wait(1);
  float lying = (hips.Position() - standing).Length();
  ASSERT_GT(lying, 0.05);
  fox.PlayMotion(MonsterMotionId::ANOMALY_SLEEP_LOOP);
  for (int frame = 0; frame < 30; ++frame) {
    stage.Step();
    ASSERT_GT((hips.Position() - standing).Length(), lying * 0.7) << frame;
  }
  EXPECT_EQ(TimelineCount(), 1u);
}

TEST_F(MotionPlayerTest, NobodyWaitsForMotionsThatAreMissing) {
  auto& unknown = LoadMonster(*stage.world.New("Unknown"), "0071");
  EXPECT_THAT(unknown.TimelinePaths(),
              testing::Contains("Monster/mo_0071/data/timeline/btl/tl_mo_0071_btl_2218").Times(2));
  bool hasEnded = false;
  EXPECT_FALSE(unknown.PlayMotion(MonsterMotionId::ATTACK, [&] { hasEnded = true; }));
  EXPECT_TRUE(hasEnded);
  stage.ExpectLog(LogKind::DEBUG, "index 1タイムラインが見つかりません");
  EXPECT_TRUE(unknown.gameObject().FindDeep("Placeholder"));
}

TEST_F(MotionPlayerTest, EveryKindOfRiderHasAllItsMotions) {
  using enum WeaponKind;
  int kind = 0;
  for (auto weapon : {LARGE_SWORD, SMALL_SWORD, HAMMER, LANCE, HEAVY_BOWGUN, LIGHT_BOWGUN, BLADE, GUN_LANCE, BOW,
                      TWIN_SWORDS, FLUTE, BOW}) {
    GameObject& model = *Templates::Create("Rider/pl_001_001/Model/pl_001_001");
    auto* setting = model.GetOrAdd<RiderTraits>();
    setting->RiderGender = kind < 6 ? EnumRiderGender::FEMALE : EnumRiderGender::MALE;
    setting->RiderHeightType = static_cast<EnumRiderHeight>(kind % 11);
    setting->RiderPersonality = static_cast<EnumRiderPersonality>(++kind);
    auto* weapons = model.GetOrAdd<RiderWeapons>();
    weapons->weaponType = weapon;
    weapons->mainWeaponModel = model.NewChild("Weapon");
    weapons->mainWeaponModel->Add<WeaponSettings>();
    EXPECT_TRUE(Load(*model.Add<RiderMotionPlayer>(), 13).CurrentTimeline());
  }
  EXPECT_THAT(stage.Logged(LogKind::ERROR), IsEmpty());
  EXPECT_THAT(stage.Logged(LogKind::WARNING), testing::Not(testing::Contains("MotionBlend.Load : load failed")));
}

TEST_F(MotionPlayerTest, EveryActionFitsItsClipAndKeepsItsActorInView) {
  std::vector<std::string> paths;
  FindActions("Rider", paths);
  FindActions("Monster", paths);
  ASSERT_GT(paths.size(), 300u);
  for (const std::string& path : paths) {
    SCOPED_TRACE(path);
    auto action = Shipped::Load<StagedActionAsset>(path);
    ASSERT_TRUE(action);
    const TimelineClip& first = action->motionTimeline->tracks.at(0).clips.at(0);
    auto motion = MotionClip::Load(first.As<MotionClipAsset>()->path);
    ASSERT_TRUE(motion);
    if (!action->motionTimeline->FindTrack(TimelineDefine::EnemyCameraTrackName)) {
      EXPECT_NEAR(first.duration, motion->length, 0.02);
      continue;
    }
    bool isRiders = path.starts_with("Rider");
    std::string id = path.substr(8, 7);
    GameObject* model =
        Templates::Create(isRiders ? "Rider/pl_004_001/Model/pl_004_001" : Format("Monster/{0}/Model/{0}_E", id));
    TimelineCast cast{.side = PartySide::ENEMY};
    (isRiders ? cast.rider : cast.monster) = model;
    StagedAction* info = StagedActions::CreateAction(action, cast);
    info->Play();
    // One that flees is left out.
    for (int tenth = 0; tenth < first.duration * 10 && !action->name.Contains("_212"); ++tenth) {
      stage.Step(1, 0.1);
      Vector3 head =
          info->cameraObject->Get<Camera>()->WorldToViewport(model->FindDeep("_j004")->transform.WorldPosition());
      EXPECT_TRUE(head.z > 0.5 && Rect({0, 0, 1, 1}).Contains({head.x, head.y}))
          << tenth << ": " << head.x << " " << head.y;
    }
    info->DestroyTimeline(true);
    for (const TimelineEffect& effect : action->playerEffects->effects)
      for (const TimelineEffectVariant& variant : effect.variants)
        EXPECT_TRUE(Templates::Find(variant.effectTemplate.path).root);
  }
  EXPECT_THAT(stage.Logged(LogKind::ERROR), IsEmpty());
}

TEST_F(MotionPlayerTest, EverySkillMotionOfTheTablesIsThereInItsColors) {
  auto expectAction = [](const String& path, const auto& row) {
    auto attribute = static_cast<EnumSkillAttributeChange>(row.AttributeChangeId);
    auto action = Shipped::Load<StagedActionAsset>(path);
    ASSERT_TRUE(action) << path.view();
    for (const TimelineEffect& effect : action->playerEffects->effects)
      EXPECT_TRUE(effect.GetEffect(attribute, static_cast<std::int32_t>(row.AttributeLevel) - 1)) << path.view();
  };
  FillFromContent<MasterBattleTavrinMotion, MasterBattleRiderMotion>();
  for (const auto& row : MasterBattleTavrinMotion::Instance().Records())
    expectAction(Format("Monster/{0}/data/timeline/waza/{1}/tl_{2}", row.MotionId.Substring(0, 7),
                        row.MotionId.Substring(row.MotionId.Length() - 6), row.MotionId),
                 row);
  for (const auto& row : MasterBattleRiderMotion::Instance().Records()) {
    Array<String> parts = row.MotionId.Split("_");
    expectAction(
        Format("Rider/Rider_Common/com/data/timeline/waza/{0}/{1}/tl_pl_{2}", parts[1], parts[2], row.MotionId), row);
  }
}

}  // namespace
}  // namespace velden
