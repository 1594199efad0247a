// The director's protocol, and where it places units, on the generated rig.
#include "battle/testing/preview_stage.h"
#include "combat/testing/arena.h"
#include "engine/draw/texture.h"
#include "engine/motion/camera.h"
#include "engine/motion/virtual_camera.h"
#include "engine/space/post_processing.h"
#include "engine/testing/near.h"
#include "frame/platform/eco_performance_manager.h"
#include "models/character/model_fade.h"
#include "storage/assets/asset_bundle_manager.h"

namespace velden {
namespace {

class ShotDirectorTest : public PreviewStage {
 protected:
  using enum SHOT_TYPE;
  using State = ShotDirector::STATE;
  using Position = UNIT_POSITION_TYPE;

  // From here on the test plays the conductor.
  void Conduct(const char* scene) {
    Open(scene);
    preview->SetEnabled(false);
  }
  int FramesToReady(SHOT_TYPE shot, int subject = 0) {
    director->StartShot(shot, subject, /*isForced=*/true);
    int frames = 0;
    for (; !director->IsReady() && frames < 600; ++frames) stage.Step();
    return frames;
  }
  std::string RiderAt(Position position) const {
    GameObject* rider = ModelAt(position, "RiderPos");
    return rider ? rider->name.str() : "";
  }
  float YawOf(Position position) const {
    return std::remainder(director->UnitPivots()[position]->transform.rotation.ToEuler().y, 360.f);
  }
  std::vector<int> FadedSlots() {
    stage.Wait(0.4);
    std::vector<int> slots;
    for (int slot = 0; slot < UnitSlotCount; ++slot)
      if (GameObject* rider = ModelAt(HomeOfSlot(slot), "RiderPos"))
        if (rider->Get<ModelFade>()->state() == ModelFade::State::TRANSPARENT) slots.push_back(slot);
    return slots;
  }
};

TEST_F(ShotDirectorTest, GoesFromSetOverReadyAndPlayToItsEnd) {
  Conduct("BattlePreview");
  director->StartDamageShot(4);
  EXPECT_FALSE(director->Play());
  stage.ExpectLog(LogKind::WARNING, "まだカメラの準備ができていません。TO_BEGIN\nDAMAGE");
  stage.Step();
  EXPECT_TRUE(director->Play());
  stage.Step(2);
  EXPECT_TRUE(director->HasEnded());
  director->StartDamageShot(4);
  EXPECT_TRUE(director->HasEnded() && director->IsReady()) << "the same shot passes straight through";
  EXPECT_FALSE(director->Play());

  EXPECT_NEAR(FramesToReady(TURN_START), 31, 2) << "a blend";
  EXPECT_EQ(FramesToReady(TURN_START), 2) << "from a camera to itself";
  EXPECT_NEAR(FramesToReady(COMMAND_SELECT, 1), 47, 3) << "by way of the look at the enemies";
  EXPECT_TRUE(ModelAt(Position::TAG_VIEW, "RiderPos")->parent()->Find("pl_001_002")->activeSelf());
  FramesToReady(TARGET_SELECT, 1);
  EXPECT_NEAR(FramesToReady(COMMAND_SELECT, 1), 16, 2);

  EXPECT_EQ(FramesToReady(BATTLE_START), 1);
  director->Play();
  stage.Wait(1);
  EXPECT_EQ(director->State(), State::PLAYS);
  AwaitEnd();
  EXPECT_EQ(FramesToReady(TURN_START), 1) << "a cut";

  EXPECT_EQ(FramesToReady(DAMAGE, static_cast<int>(DAMAGE_CAMERA::NONE)), 1);
  stage.ExpectLog(LogKind::DEBUG, "カメラがうまく設定されませんでした");
  FramesToReady(ATTACK, 4);
  EXPECT_TRUE(director->HasEnded());
  stage.ExpectLog(LogKind::DEBUG, "タイムライン情報がnullです:ATTACK");
  director->StartSkillShot(4);
  EXPECT_EQ(std::pair(director->PreviousShotType(), director->ShotType()), std::pair(ATTACK, SKILL_ACTIVATE));
}

TEST_F(ShotDirectorTest, EndsEveryShotWithoutARig) {
  director = stage.world.Create<ShotDirector>("Director");
  AssetBundleManager::readsContent = false;  // and nothing was downloaded
  GameObject* monster = stage.world.New("monster");
  bool isPlaced = false;
  director->Init(/*isRaidBattle=*/true, [&] {
    director->SetUnitModels(nullptr, monster, nullptr, nullptr, 4);
    director->ArrangeEnemies();
    director->ArrangeForRaid();
    isPlaced = true;
  });
  Await([&] { return isPlaced; });
  stage.ExpectLog(LogKind::DEBUG, "うまく読み込めていません");
  for (SHOT_TYPE shot = NONE; shot <= RAID_WIN; shot = NthFrom(shot, 1))
    for (int subject : {-1, 0, 4, 99}) {
      EXPECT_LT(FramesToReady(shot, subject), 3) << NameOf(shot).str();
      director->Play();
      stage.Step(2);
      EXPECT_TRUE(director->HasEnded()) << NameOf(shot).str();
    }
  director->PlayRaidSmoke();
  EXPECT_TRUE(director->IsRaidSmokeStill());
}

TEST_F(ShotDirectorTest, SpreadsPartiesByTheirSizes) {
  Open("BattlePreview");  // a slime, a golem and a wolf
  EXPECT_NEAR(YawOf(Position::PLAYER_1), 15, 0.01);
  EXPECT_NEAR(YawOf(Position::ENEMY_1), -12.5, 0.01);
  EXPECT_NEAR(YawOf(Position::ENEMY_3), 15, 0.01);
  auto topOfMiddle = [&] { return director->HolderAt(4)->Find("Atari/Top")->transform.WorldPosition().y; };
  float usualTop = topOfMiddle();
  preview->SetUnit(4, 0, Dragon);
  AwaitModels();
  EXPECT_GT(topOfMiddle(), 3);
  preview->SetUnit(4, 0, Slime);
  AwaitModels();
  EXPECT_FLOAT_EQ(topOfMiddle(), usualTop) << "the dragon's height goes with it";
  preview->SetUnit(4, 0, 0);
  EXPECT_NEAR(YawOf(Position::ENEMY_1), -5, 0.01);
}

TEST_F(ShotDirectorTest, ShowsAllButTheVanishedAndLetsTheLastActorLeadTheWin) {
  Open("BattlePreview");
  Arena arena;
  arena.AddPlayer();
  arena.AddPlayer();
  arena.units.LatestActingPlayer = &arena.AddPlayer();
  arena.AddEnemy().UnitStatus.SetStatusBit(UNIT_STATUS::VANISH);
  GameObject *fled = ModelAt(Position::ENEMY_1, "MonsterPos"), *last = ModelAt(Position::ENEMY_2, "MonsterPos");

  Show(ENEMY_ALL_DEAD, 4);
  EXPECT_EQ(ModelAt(Position::STATE_CHANGE_ENEMY, "MonsterPos"), last);
  EXPECT_FALSE(ModelAt(Position::PLAYER_1, "RiderPos")->activeSelf());
  Show(LOSE);
  EXPECT_EQ(ModelAt(Position::ENEMY_2, "MonsterPos"), last);
  EXPECT_TRUE(ModelAt(Position::PLAYER_1, "RiderPos")->activeSelf());
  EXPECT_FALSE(fled->activeSelf());

  Show(WIN);
  EXPECT_FALSE(last->activeSelf());
  EXPECT_EQ(RiderAt(Position::WIN_PLAYER_1), "pl_002_001");
  EXPECT_EQ(RiderAt(Position::WIN_PLAYER_2), "pl_001_001");
  EXPECT_EQ(RiderAt(Position::WIN_PLAYER_3), "pl_001_002");
  EXPECT_FALSE(ModelAt(Position::WIN_PLAYER_2, "RiderPos")->activeInHierarchy());
  const Transform& camera = director->UnitHolders()[Position::WIN_PLAYER_1]->FindDeep("AnimationCamera")->transform;
  Vector3 place = camera.Position();
  stage.Wait(0.5);
  EXPECT_THAT(camera.Position(), IsNear(place)) << "the height's correction doesn't pile up";
}

TEST_F(ShotDirectorTest, EveryShotOfASmallPartysWinHasSomebodyInIt) {
  Conduct("BattlePreview");
  Arena arena;
  auto &first = arena.AddPlayer(), &second = arena.AddPlayer(), &third = arena.AddPlayer();
  auto ridersShown = [this] {
    std::vector<std::string> names;
    director->StartShot(WIN, 0, /*isForced=*/true);
    while (!director->IsReady()) {
      stage.Step(1, 0.1);
      GameObject* holder = director->MainCamera()->parent()->FindDeep("AnimationCameraParent")->parent();
      const GameObject* rider = holder->Find("RiderPos")->ChildCount() ? holder->Find("RiderPos")->Child(0) : nullptr;
      std::string name = rider && rider->activeInHierarchy() ? rider->name.str() : "nobody";
      if (names.empty() || names.back() != name) names.push_back(name);
    }
    FramesToReady(TURN_START);
    return names;
  };
  preview->SetUnit(second.PosNo, 0, 0);
  arena.units.LatestActingPlayer = &third;
  EXPECT_THAT(ridersShown(), testing::ElementsAre("pl_002_001", "pl_001_001", "pl_002_001"));
  preview->SetUnit(third.PosNo, 0, 0);
  arena.units.LatestActingPlayer = &first;
  EXPECT_THAT(ridersShown(), testing::ElementsAre("pl_001_001"));
}

TEST_F(ShotDirectorTest, TheEcoModeShrinksTheTagViewAndTurnsBloomOff) {
  using enum ScreenResolution;
  Open("BattlePreview");
  const Camera& tagView = *director->MainCamera()->parent()->Find("TagView/SubCamera")->Get<Camera>();
  const PostProcessingProfile& profile = *director->MainCamera()->Get<PostProcessingBehaviour>()->profile;
  auto choose = [](auto type) { EcoPerformanceManager::Instance()->SetResolution(type); };
  choose(VERY_LOW);
  EXPECT_LT(tagView.targetTexture->Width(), 720);
  EXPECT_FALSE(profile.bloom.enabled);
  choose(HIGH);
  EXPECT_EQ(tagView.targetTexture->Width(), 1440);
  EXPECT_TRUE(profile.bloom.enabled);

  EcoPerformanceManager::Instance()->gameObject().KeepAcrossScenes();
  choose(VERY_LOW);
  OpenScene("Startup");  // an error has ended the laps
  choose(HIGH);
  Open("BattlePreview");
  EXPECT_TRUE(director->MainCamera()->Get<PostProcessingBehaviour>()->profile->bloom.enabled);
}

TEST_F(ShotDirectorTest, StagesARaid) {
  Conduct("RaidPreview");
  FramesToReady(ATTACK, 1);
  EXPECT_THAT(FadedSlots(), testing::ElementsAre(0, 2, 6, 7, 8));
  FramesToReady(TARGET_SELECT, 1);
  EXPECT_THAT(FadedSlots(), testing::ElementsAre(0, 1, 2, 6, 7, 8));
  FramesToReady(TURN_START);
  EXPECT_THAT(FadedSlots(), testing::IsEmpty());
  director->SetAllCamerasActive(false);
  director->MainCamera()->transform.SetWorldPosition(
      ModelAt(Position::FRIEND_1, "TavrinPos")->transform.ToWorld({0, 0.8f, 0}));
  EXPECT_THAT(FadedSlots(), testing::Contains(6)) << "the camera is inside";

  const auto& offset = stage.world.FindAll<CameraBrain>()[0]
                           ->gameObject()
                           .parent()
                           ->Find("CM_WinEnd")
                           ->Get<VirtualCamera>()
                           ->followOffset;
  Vector3 own = offset;
  FramesToReady(ENEMY_ALL_DEAD, 4);
  Vector3 scaled = offset;
  EXPECT_GT(scaled.Length(), own.Length() * 1.1f);
  FramesToReady(ENEMY_ALL_DEAD, 4);
  EXPECT_THAT(offset.value, IsNear(scaled)) << "once";

  int ofSix = FramesToReady(RAID_WIN);
  EXPECT_EQ(RiderAt(Position::RAID_WIN_PLAYER_AND_FRIEND_4), "pl_003_001");
  FramesToReady(TURN_START);
  for (int slot : {1, 6, 7, 8}) preview->SetUnit(slot, 0, 0);
  stage.Step();
  EXPECT_NEAR(FramesToReady(RAID_WIN), ofSix, 2) << "a shorter row takes as long";

  director->PlayRaidSmoke();
  stage.Step();
  EXPECT_FALSE(director->IsRaidSmokeStill());
  stage.Wait(2);
  Album::TakePicture("shot_raid_smoke");
  Await([this] { return director->IsRaidSmokeStill(); });
}

}  // namespace
}  // namespace velden
