// Every shot of the generated rig, with generated figures: its subject is visible, and no camera runs into anything.
#include "battle/testing/preview_stage.h"
#include "engine/motion/camera.h"
#include "engine/space/skinned_mesh_renderer.h"
#include "engine/ui/canvas.h"
#include "models/character/model_fade.h"

namespace velden {
namespace {

class BattleShotsTest : public PreviewStage {
 protected:
  static constexpr float MessageTop = 0.18f, ButtonsTop = 0.25f, TagViewTop = 0.48f, GaugesBottom = 0.88f,
                         FreeRadius = 14.5f;

  void SetEnemies(std::array<int, 3> monsters) {
    for (int place = 0; place < 3; ++place) preview->SetUnit(3 + place, 0, monsters[place]);
    AwaitModels();
  }
  Camera& ShownCamera() const {
    return **std::ranges::find_if(Camera::All(), [](const Camera* camera) { return !camera->targetTexture; });
  }

  void ExpectCameraInTheOpen(const std::string& name) {
    Vector3 eye = ShownCamera().transform().WorldPosition();
    EXPECT_LT(std::hypot(eye.x, eye.z), FreeRadius) << name << ": in the scenery";
    EXPECT_GT(eye.y, 0.4f) << name;
    for (SkinnedMeshRenderer* mesh : stage.world.FindAll<SkinnedMeshRenderer>()) {
      auto* fade = mesh->gameObject().GetInParents<ModelFade>();
      if (fade && fade->state() == ModelFade::State::TRANSPARENT) continue;
      EXPECT_FALSE(mesh->WorldBounds().Contains(eye)) << name << ": inside " << mesh->gameObject().Path().str();
    }
  }

  // By the hips and heads of the figures on these slots.
  void ExpectSeen(const std::string& name, const std::vector<int>& slots, float above) {
    for (int slot : slots)
      for (const char* place : {"RiderPos", "TavrinPos", "MonsterPos"})
        for (const char* boneName : {"_j000", "_j004"}) {
          GameObject* model = ModelAt(HomeOfSlot(slot), place);
          GameObject* bone = model ? model->FindDeep(boneName) : nullptr;
          if (!bone) continue;
          Vector3 at = ShownCamera().WorldToViewport(bone->transform.WorldPosition());
          EXPECT_TRUE(at.z > 0 && at.x > 0.03f && at.x < 0.97f && at.y > above && at.y < GaugesBottom)
              << name << ": " << boneName << " of " << model->name.str() << " is at " << at.x << ", " << at.y;
        }
  }

  void Shoot(const std::string& name, SHOT_TYPE shot, int subject, const std::vector<int>& seen,
             float above = ButtonsTop) {
    director->StartShot(shot, subject, /*isForced=*/true);
    for (int frame = 0; !director->HasEnded(); ++frame) {
      ASSERT_LT(frame, 200) << name;
      stage.Step(1, 1.0 / 30);
      ExpectCameraInTheOpen(name);
      if (frame % 40 == 39) Album::TakePicture(Format("shot_{0}_{1}", String(name), frame / 40).str());
    }
    stage.Step(3, 0.1);
    ExpectSeen(name, seen, above);
    if (name.find_first_of("1257") == name.npos && !name.starts_with("tall"))
      Album::TakePicture("shot_" + name);  // a few are enough
  }

  void ShootTurn(const std::string& cast, const std::vector<int>& allies, const std::vector<int>& enemies) {
    using enum SHOT_TYPE;
    auto with = [&](int slot) {
      std::vector<int> slots = enemies;
      slots.push_back(slot);
      return slots;
    };
    std::vector<int> all = allies;
    all.insert(all.end(), enemies.begin(), enemies.end());
    Shoot(cast + "_all", TURN_START, 0, all, MessageTop);
    for (int slot : allies) {
      std::string number = std::to_string(slot);
      Shoot(cast + "_command" + number, COMMAND_SELECT, slot, enemies, TagViewTop);
      Shoot(cast + "_solo" + number, SKILL_ACTIVATE, slot, {slot}, MessageTop);
      Shoot(cast + "_attack" + number, ATTACK, slot, with(slot));
    }
    for (int slot : enemies) Shoot(cast + "_enemy" + std::to_string(slot), SKILL_ACTIVATE, slot, {slot}, MessageTop);
    Shoot(cast + "_target_enemy", TARGET_SELECT, 1, enemies);
    Shoot(cast + "_target_party", TARGET_SELECT, 0, allies);
    Shoot(cast + "_hit_party", DAMAGE, static_cast<int>(DAMAGE_CAMERA::PLAYER_ALL), allies, MessageTop);
    Shoot(cast + "_hit_enemies", DAMAGE, static_cast<int>(DAMAGE_CAMERA::ENEMY_ALL), enemies, MessageTop);
  }
};

TEST_F(BattleShotsTest, FramesAUsualBattleFromItsStartToItsEndings) {
  Open("BattlePreview");
  Shoot("usual_start", SHOT_TYPE::BATTLE_START, 0, {0, 1, 2, 3, 4, 5});
  ShootTurn("usual", {0, 1, 2}, {3, 4, 5});
  Shoot("usual_party_down", SHOT_TYPE::PLAYER_ALL_DEAD, 2, {});
  Shoot("usual_enemy_down", SHOT_TYPE::ENEMY_ALL_DEAD, 3, {});
  Shoot("usual_win", SHOT_TYPE::WIN, 0, {});
}

TEST_F(BattleShotsTest, FramesADragonAndThenASlime) {
  Open("BattlePreview");
  SetEnemies({Wolf, Dragon, Golem});
  Shoot("big_boss", SHOT_TYPE::BOSS_APPEAR, 4, {4});
  ShootTurn("big", {0, 1, 2}, {3, 4, 5});
  Shoot("big_down", SHOT_TYPE::ENEMY_ALL_DEAD, 4, {});
  Show(SHOT_TYPE::TURN_START);
  SetEnemies({0, Slime, 0});
  ShootTurn("small", {0, 1, 2}, {4});
  preview->SetUnit(2, 0, 0);
  AwaitModels();
  Shoot("small_hit_pair", SHOT_TYPE::DAMAGE, static_cast<int>(DAMAGE_CAMERA::PLAYER_ALL), {0, 1}, MessageTop);
}

TEST_F(BattleShotsTest, KeepsItsWidthOnALongPhone) {
  Interface::SetScreenSize(Album::Width, Album::TallHeight);
  Open("BattlePreview");
  ShootTurn("tall", {0, 1, 2}, {3, 4, 5});
  stage.Look("battle_shots");
}

TEST_F(BattleShotsTest, FramesARaid) {
  Open("RaidPreview");
  Shoot("raid_start", SHOT_TYPE::RAID_BATTLE_START, 0, {});
  Shoot("raid_boss", SHOT_TYPE::RAID_TURN_START_LOOKAT_ENEMY, 0, {});
  Shoot("raid_turn", SHOT_TYPE::RAID_TURN_START_LOOKAT_PLAYER, 0, {0, 1, 2, 4, 6, 7, 8});
  ShootTurn("raid", {0, 1, 2, 6, 7, 8}, {4});
  Shoot("raid_down", SHOT_TYPE::ENEMY_ALL_DEAD, 4, {});
  Shoot("raid_win", SHOT_TYPE::RAID_WIN, 0, {});

  for (int friendly : {6, 7, 8}) preview->SetUnit(friendly, 0, 0);
  AwaitModels();
  Shoot("raid_alone_hit_party", SHOT_TYPE::DAMAGE, static_cast<int>(DAMAGE_CAMERA::PLAYER_ALL), {0, 1, 2}, MessageTop);
}

}  // namespace
}  // namespace velden
