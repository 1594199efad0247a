// Stages with their fog and lights, and the small components that place a model or its camera.
#include "engine/assets/content.h"
#include "engine/testing/near.h"
#include "models/assembly/model_camera_placer.h"
#include "models/assembly/stage_settings.h"
#include "models/render/light_manager.h"
#include "models/testing/figure_stage.h"
#include "models/unused/model_grounding.h"
#include "models/unused/model_preview_camera.h"

namespace velden {
namespace {

class StageAndPlacementTest : public FigureStage {
 protected:
  using enum StageModelFactory::STAGE_MODEL_TYPE;
  Ptr<GameObject> Scenery(StageModelFactory::STAGE_MODEL_TYPE type, const String& name) {
    return Built(StageModelFactory::CreateModel({type, name}));
  }
  std::vector<std::string> Lights() const {
    std::vector<std::string> names;
    for (Light* light : stage.world.FindAll<Light>()) names.push_back(light->gameObject().name.str());
    return names;
  }
};

TEST_F(StageAndPlacementTest, AStageBringsItsFogAndLightsAndTakesTheLightsAlong) {
  Ptr<GameObject> cave = Scenery(BATTLE, "st_003_001_A");
  EXPECT_EQ(cave->name, "st_003_001_A");
  EXPECT_THAT(Lights(), testing::ElementsAre("player light", "enemy light"));
  cave->Destroy();
  stage.Step();
  EXPECT_FALSE(LightManager::Instance()->GetStageLight(LightSide::ENEMY));
  EXPECT_EQ(RenderSettings::Current().fogEndDistance, 90);

  Scenery(HOME, "hm_001_001_D");
  Scenery(GACHA, "st_007_001_D");
  EXPECT_THAT(Lights(), testing::ElementsAre("home light", "player light"));
  EXPECT_EQ(RenderSettings::Current().fogEndDistance, 160);

  for (const char* missing : {"st_999_001_A", "st"}) {
    EXPECT_TRUE(Scenery(BATTLE, missing)) << "a placeholder";
    stage.ExpectLog(LogKind::DEBUG, "モデルが読み込めませんでした");
  }
  EXPECT_EQ(Lights().size(), 2u);
}

TEST_F(StageAndPlacementTest, EveryMadeStageHasFogAndLight) {
  for (const std::string& base : Content::NamesIn("Stage"))
    for (const std::string& file : Content::NamesIn("Stage/" + base + "/Res")) {
      if (!file.ends_with(".json")) continue;
      Ptr<GameObject> scenery = Scenery(BATTLE, String(file).Replace(".json", ""));
      EXPECT_TRUE(scenery->Get<StageFogSetting>() && scenery->Get<StageLightSetting>() && scenery->Find("sky")) << file;
    }
}

TEST_F(StageAndPlacementTest, GroundingScalesLiftsAndCutsTowardsZero) {
  auto* grounding = stage.world.Create<ModelGrounding>("hips");
  grounding->gender = EnumRiderGender::MALE;
  grounding->typeId = 1;
  LoadUntil([&] { return grounding->scale != 1; });
  grounding->heelHeight = 0.05f;
  grounding->transform().SetPosition({1, 2, -0.0000017f});
  stage.Step();
  EXPECT_THAT(grounding->transform().Position(), IsNear({1.126f, 2.302f, 0}));
  EXPECT_FLOAT_EQ(grounding->transform().Position().z, -0.000001f);
}

TEST_F(StageAndPlacementTest, AProfileFramesEachTavrinByItsRow) {
  auto* view = stage.world.Create<ProfileModelCamera>("view");
  view->Setup({stage.world.New("mo_0104_D(Clone)"), &camera.gameObject(), {0, 1, 3}});
  EXPECT_GT(camera.transform().Position().z, 9);
  view->FrameModel(*stage.world.New("unknown"));
  EXPECT_THAT(camera.transform().ToWorld({0, 0, 1}), IsNear({0, 1, 2}));
}

TEST_F(StageAndPlacementTest, APreviewCameraFacesItsModelAndZoomsOneWayAtATime) {
  stage.world.Create<DetailViewParameters>("DetailViewParameters")->modelPath = "Monster/mo_0001/Model/mo_0001_D";
  auto* view = camera.gameObject().Add<ModelPreviewCamera>();
  std::string zooms;
  view->zoomInAction.Add([&] { zooms += "in "; });
  view->zoomOutAction.Add([&] { zooms += "out "; });
  LoadUntil([&] { return camera.transform().Position().z > 0; });
  EXPECT_THAT(camera.transform().ToWorld({0, 0, 1}), IsNear({0, 0, 4}));
  for (double seconds : {0.3, 0.3, 0.1}) {
    view->OnClickPreviewButton();
    stage.Wait(seconds);
  }
  EXPECT_EQ(zooms, "in out ");
}

}  // namespace
}  // namespace velden
