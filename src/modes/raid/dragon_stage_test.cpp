#include "modes/raid/dragon_stage.h"

#include <gtest/gtest.h>

#include "api/tower/raid_groups.h"
#include "engine/objects/templates.h"
#include "engine/platform/worker.h"
#include "engine/testing/album.h"
#include "frame/testing/game_stage.h"
#include "master/raid/guardian_dragons.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/fill_table.h"
#include "models/timeline/monster_motion_player.h"
#include "sound/audio.h"
#include "storage/assets/asset_bundle_manager.h"

namespace velden {
namespace {

using Motion = MonsterMotionPlayer::MONSTER_MOTION_ID;

class Opener : public Component {
 public:
  bool isDone = false;
  Task Open(Ptr<DragonStage> stage, Ref<CommonRaidBossInfo> boss) {
    co_await stage->Load(boss, "st_004_001_A");
    isDone = true;
  }
};

class DragonStageTest : public testing::Test {
 protected:
  DragonStageTest() {
    Album::Open();
    AssetBundleManager::readsContent = true;
    FillFromContent<MasterTavrinCategory, MasterRaidGuardianDragon>();
  }
  GameStage stage;
  DragonStage& Open(const Ref<CommonRaidBossInfo>& boss) {
    auto* dragon = Templates::Create<DragonStage>(DragonStage::PREFAB);
    auto* opener = stage.world.Create<Opener>("Opener");
    opener->StartTask(opener->Open(dragon, boss));
    stage.WaitUntil([&] {
      Worker::WaitForAll();
      return opener->isDone;
    });
    return *dragon;
  }
};

TEST_F(DragonStageTest, TheDragonRoarsOnceAndWaits) {
  DragonStage& dragon =
      Open(New<CommonRaidBossInfo>(CommonRaidBossInfo{.MasterRaidBossId = "ember_guardian", .RaidBossLevel = 12}));
  ASSERT_TRUE(dragon.HasDragon());
  auto* motions = stage.world.FindAll<MonsterMotionPlayer>().at(0);
  EXPECT_TRUE(motions->IsInMotion(Motion::WAIT));
  dragon.Roar(/*isSilent=*/false);
  EXPECT_TRUE(motions->IsInMotion(Motion::WIN));
  stage.Wait(0.7);
  stage.Look("dragon_stage");
  stage.WaitUntil([&] { return motions->IsInMotion(Motion::WAIT); }, 30);
  stage.Look("dragon_stage_waiting");
}

// Even if the stage is loaded after them, or one of the two closes.
TEST_F(DragonStageTest, AFlatBackgroundTakesItsPlaceBehindFullScreens) {
  GameObject* screens[] = {stage.world.New("Party"), stage.world.New("SupportingParty")};
  for (GameObject* screen : screens) OpenList::EntryOf(*screen).stage = false;
  Open(nullptr);
  for (GameObject* screen : screens) {
    stage.Step();
    EXPECT_FALSE(stage.world.Find("st_004_001_A"));
    EXPECT_TRUE(stage.world.Find("TowerBg"));
    screen->Destroy();
  }
  stage.Step(2);
  EXPECT_TRUE(stage.world.Find("st_004_001_A"));
  EXPECT_FALSE(stage.world.Find("TowerBg"));
}

TEST_F(DragonStageTest, ItsRoarIsFadedOut) {
  DragonStage& dragon =
      Open(New<CommonRaidBossInfo>(CommonRaidBossInfo{.MasterRaidBossId = "ember_guardian", .RaidBossLevel = 12}));
  auto isHeard = [] { return std::ranges::any_of(Audio::GetAudioManager()->SeVoices(), &SeVoice::isInUse); };
  dragon.Roar(/*isSilent=*/false);
  stage.WaitUntil(isHeard);
  dragon.FadeOutRoar();
  stage.Wait(0.5);
  EXPECT_FALSE(isHeard());
}

TEST_F(DragonStageTest, WithoutABossTheStageStandsEmpty) {
  DragonStage& dragon = Open(nullptr);
  EXPECT_FALSE(dragon.HasDragon());
  dragon.Roar(/*isSilent=*/false);
  EXPECT_TRUE(stage.world.Find("st_004_001_A"));
  EXPECT_FALSE(Open(New<CommonRaidBossInfo>(CommonRaidBossInfo{.MasterRaidBossId = "unknown"})).HasDragon());
}

}  // namespace
}  // namespace velden
