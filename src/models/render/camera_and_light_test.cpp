#include <gmock/gmock.h>

#include "engine/assets/shipped.h"
#include "engine/motion/camera.h"
#include "engine/space/lighting.h"
#include "engine/testing/near.h"
#include "engine/testing/stage.h"
#include "engine/ui/canvas.h"
#include "frame/platform/eco_performance_manager.h"
#include "models/render/camera_aspect_resolver.h"
#include "models/render/camera_offset.h"
#include "models/render/depth_of_field.h"
#include "models/render/light_manager.h"
#include "models/render/stencil_outline_filter.h"
#include "models/unused/ambient_light_setting.h"

namespace velden {
namespace {

TEST(AmbientLightSettingTest, LightsAllScenesUntilItIsTakenBack) {
  Stage stage;
  AmbientLightSetting dusk{._skyColor = {1, 0, 0, 1}, ._horizonColor = {0, 1, 0, 1}, ._groundColor = {0, 0, 1, 1}};
  dusk.ApplyToCurrentScene();
  const RenderSettings& scene = RenderSettings::Current();
  EXPECT_EQ(scene.ambientMode, AmbientMode::TRILIGHT);
  EXPECT_EQ(scene.ambientSkyColor.r + scene.ambientEquatorColor.g + scene.ambientGroundColor.b, 3);
  dusk.RevertToDefault();
  EXPECT_EQ(scene.ambientMode, AmbientMode::SKYBOX);
}

TEST(LightManager, ATimelinesLightTakesOverWhileTheStagesAreOff) {
  using enum LightSide;
  Stage stage;
  LightManager& lights = *LightManager::Instance();
  GameObject &turned = *stage.world.New("Stage"), &hero = *stage.world.New("Hero"), &foe = *stage.world.New("Foe");
  turned.transform.rotation = Quaternion::FromEuler({0, 90, 0});
  foe.layer = static_cast<int>(Layer::Enemy);
  auto first = lights.Create(PLAYER, LightOrigin::STAGE, {}, &turned);
  auto second = lights.Create(PLAYER, LightOrigin::STAGE, {}, &turned);
  auto enemy = lights.Create(ENEMY, LightOrigin::STAGE, {}, &turned);
  auto timeline = lights.Create(PLAYER, LightOrigin::TIMELINE, {}, nullptr);
  EXPECT_THAT(first->lightObject->transform.WorldRotation().Rotate({0, 0, 1}), IsNear({-0.683f, -0.259f, -0.683f}));

  lights.SetStageLightActive(false, PLAYER);
  EXPECT_EQ(timeline->light, Light::For(hero));
  EXPECT_EQ(enemy->light, Light::For(foe));
  lights.SetStageLightActive(true, PLAYER);
  EXPECT_EQ(first->light, Light::For(hero));

  lights.RemoveLight(first);
  EXPECT_EQ(second->light, Light::For(hero));
  EXPECT_EQ(lights.GetStageLight(PLAYER), second);
  turned.Destroy();
  stage.Step();
  EXPECT_FALSE(lights.GetStageLight(PLAYER));
}

TEST(CameraAspectResolver, TallScreensKeepTheWidthAndWideOnesTheHeight) {
  Stage stage;
  Camera& camera = *stage.world.Create<Camera>("Camera");
  camera.gameObject().Add<CameraAspectResolver>();
  auto viewOn = [&](int width, int height) {
    Interface::SetScreenSize(width, height);
    stage.Step();
    return camera.HalfViewAt(1);
  };
  Vector2 usual = viewOn(1080, 1920);
  EXPECT_EQ(camera.gateFit, GateFit::HORIZONTAL);
  EXPECT_FLOAT_EQ(viewOn(1080, 2400).x, usual.x);
  EXPECT_FLOAT_EQ(viewOn(1080, 1900).y, usual.y);
}

TEST(CameraOffset, MovesTheCameraInItsOwnFrame) {
  Stage stage;
  auto& rig = *Templates::Create<CameraOffset>(Templates::Parse("Rig", R"({"children": {
    "Camera": {"position": [0, 1, 5], "rotation": [0, 90, 0], "components": {"Camera": {}}}}})"));
  Transform& camera = rig.gameObject().Find("Camera")->transform;
  rig.SetOffset({}, {20, 170, 0});
  EXPECT_THAT(camera.WorldPosition(), IsNear({0, 1, 5}));
  EXPECT_THAT(camera.WorldRotation().ToEuler() * Vector3({1, 1, 0}), IsNear({20, 260, 0}, 0.01f));

  rig.StartOffsetAnimation({}, {}, {0, 0, 2}, {}, 1);
  stage.Step(1, 0.5);
  EXPECT_THAT(camera.WorldPosition(), IsNear({1, 1, 5}));
  EXPECT_FALSE(rig.HasAnimationEnded());
  rig.StartOffsetAnimation({}, {}, {0, 0, 2}, {}, 0);
  stage.Step(1, 0);
  EXPECT_THAT(camera.WorldPosition(), IsNear({2, 1, 5}));
  EXPECT_TRUE(rig.HasAnimationEnded());
}

TEST(DepthOfField, FollowsTheResolutionAtTheStart) {
  Stage stage;
  EcoPerformanceManager::Instance()->SetResolution(ScreenResolution::MIDDLE_HIGH);
  auto& filters = *Templates::Create<PostProcessingBehaviour>(Templates::Parse("Camera", R"({"components": {
    "PostProcessingBehaviour": {"profile": "PostProcessingProfile/VeldenHome"},
    "DepthOfFieldResolver": {"_editParamList": [{"aperture": 1}, {"aperture": 2}, {"aperture": 3}]}}})"));
  stage.Step();
  EXPECT_EQ(filters.profile->depthOfField.settings.aperture, 2);

  DepthOfFieldOffTable table{{{.Name = "mo_012"}, {.Name = ""}}};
  EXPECT_EQ(table.Find("mo_012_001(Clone)"), &table.rows[0]);
  EXPECT_EQ(table.Find("mo_013"), &table.rows[1]);
}

TEST(StencilOutlineFilter, IsBuiltAnewOnlyWhenAValueChanges) {
  Stage stage(1080, 1920);
  Camera& camera = *stage.world.Create<Camera>("Camera");
  auto& filter = *camera.gameObject().Add<StencilOutlineFilter>();
  filter.profile = New<StencilOutlineProfile>();
  stage.Step(2);
  auto pass = camera.outline;
  EXPECT_NEAR(pass->material->GetColor("_TexelSize").g, 0.0015625f, 1e-5f);
  EXPECT_NEAR(pass->material->GetColor("_DentOutlineParams").g, 2000, 0.01f);
  stage.Step();
  EXPECT_EQ(camera.outline, pass);

  filter.profile->OutlineFadeOutEnd = filter.profile->OutlineFadeOutStart;
  stage.Step();
  EXPECT_FLOAT_EQ(camera.outline->material->GetColor("_OutlineFadeOutParams").g, 10000);
  filter.profile = Shipped::Load<StencilOutlineProfile>("PostProcessingProfile/VeldenStencilOutlineProfile");
  stage.Step();
  EXPECT_FALSE(camera.outline->hasDentLine);
  filter.profile = nullptr;
  stage.Step();
  EXPECT_FALSE(camera.outline);
}

}  // namespace
}  // namespace velden
