// The two developer scenes, by touches.
#include "battle/testing/preview_stage.h"
#include "engine/motion/camera.h"
#include "models/timeline/staged_action.h"
#include "models/timeline/staged_action_asset.h"

namespace velden {
namespace {

class DevScenesTest : public PreviewStage {
 protected:
  Dropdown& ListOf(const char* name) { return stage.Get<Dropdown>(name); }
  void Choose(const char* name, const String& entry) {
    Dropdown& list = ListOf(name);
    int index = 0;
    while (list.Options()[index] != entry) ++index;
    stage.Tap(list);
    GameObject& content = *list.List()->content;
    GameObject& row = *content.Child(index);
    float hidden = content.transform.Size().y - list.List()->transform().Size().y;
    content.transform.anchoredPosition.y = std::min(-row.transform.anchoredPosition.y, hidden);  // scrolls to it
    stage.Tap(row);
    stage.Step();
  }
  void AwaitCopies(std::string_view timeline) {
    Await([&] {
      auto playing = stage.world.FindAll<StagedAction>();
      return playing.size() == 6 && playing[5]->actionAsset->name.Contains(timeline);
    });
  }
};

TEST_F(DevScenesTest, ThePreviewStagesTheChosenFiguresAndScene) {
  Open("BattlePreview");
  EXPECT_EQ(director->ShotType(), SHOT_TYPE::TURN_START);
  stage.Tap("SafeAreaPanel/Button");
  stage.Look("battle_preview");

  Choose("ScrollSelect", "st_004_001_A");
  Choose("MonsterSelect", "mo_0005");
  Choose("UnitNoSelect", "ENEMY_2");
  Choose("MonsterSelect", "mo_0104");
  AwaitModels();
  EXPECT_EQ(ModelAt(UNIT_POSITION_TYPE::PLAYER_1, "TavrinPos")->name, "mo_0005_D");
  GameObject* dragon = ModelAt(UNIT_POSITION_TYPE::ENEMY_2, "MonsterPos");
  EXPECT_EQ(dragon->name, "mo_0104_E");
  EXPECT_EQ(dragon->parent()->ChildCount(), 1);
  EXPECT_TRUE(stage.world.Find("st_004_001_A") && !stage.world.Find("st_001_001_A"));

  Choose("SceneSelect", "DAMAGE");
  Choose("PatternSelect", "Enemy");
  stage.Tap("StageButton");
  using Motion = MonsterMotionPlayer::MONSTER_MOTION_ID;
  EXPECT_TRUE(dragon->Get<MonsterMotionPlayer>()->IsInMotion(Motion::DAMAGE_S));
  EXPECT_TRUE(ModelAt(UNIT_POSITION_TYPE::PLAYER_1, "TavrinPos")->Get<MonsterMotionPlayer>()->IsInMotion(Motion::WAIT));
  AwaitEnd();

  Choose("SceneSelect", "COMMAND_SELECT");
  stage.Tap("StageButton");
  AwaitEnd();
  stage.Tap("SafeAreaPanel/Button");
  EXPECT_FALSE(stage.IsShown("StageButton"));
  stage.Look("battle_preview_command");
}

TEST_F(DevScenesTest, LookDevelopmentPlaysATimelineOnSixCopies) {
  OpenScene("Lookdev");
  AwaitCopies("tl_pl_");
  stage.Tap("SafeAreaPanel/Button");
  stage.Look("lookdev");

  Choose("CharaTypeSelect", "MONSTER");
  Choose("CharaSelect", "mo_0006");  // before the copies of the first one have loaded
  AwaitCopies("mo_0006");
  EXPECT_FALSE(stage.world.Find("mo_0001_D"));
  Choose("EffectSelect", "orbit");
  Choose("TimelineSelect", "tl_mo_0006_waza_m_1011");
  EXPECT_FALSE(stage.IsShown("TimelineSelect"));
  AwaitCopies("waza_m_1011");
  stage.Wait(0.5);
  stage.Look("lookdev_skill");

  stage.Tap("SafeAreaPanel/Button");
  Choose("CameraSelect", "タイムライン");
  EXPECT_EQ(Camera::All().size(), 2u);
  stage.Tap("ModeButton");
  stage.Look("lookdev_camera");
  Vector3 before = Camera::Main()->transform().Position();
  stage.Hold("Up", 0.2);
  stage.Wait(0.2);
  EXPECT_NEAR((Camera::Main()->transform().Position() - before).Length(), 2, 0.4);
}

}  // namespace
}  // namespace velden
