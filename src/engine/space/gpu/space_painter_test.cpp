#include "engine/space/gpu/space_painter.h"

#include <gmock/gmock.h>

#include "engine/draw/picture.h"
#include "engine/draw/renderer.h"
#include "engine/draw/texture.h"
#include "engine/motion/camera.h"
#include "engine/motion/screen_painter.h"
#include "engine/objects/world.h"
#include "engine/space/lighting.h"
#include "engine/space/mesh_renderer.h"
#include "engine/space/post_processing.h"
#include "engine/testing/near.h"
#include "engine/testing/offscreen_window.h"
#include "engine/ui/canvas.h"

namespace velden {
namespace {

// A camera that sees 2 meters to each side at a distance of 2, on a blue screen of 200 pixels.
class SpacePainterTest : public testing::Test {
 protected:
  static constexpr Vector3 Red{1, 0, 0}, Green{0, 1, 0}, Blue{0, 0, 1};
  SpacePainterTest() {
    Interface::SetScreenSize(200, 200);
    camera.fieldOfView = 90;
    camera.backgroundColor = Color{0, 0, 1};
  }

  MeshRenderer& Add(const char* primitive, Vector3 position, Vector3 color, const char* shader = "velden/Unlit") {
    MeshRenderer& made = MeshRenderer::Create(primitive, *world.New("Thing"), shader);
    made.transform().SetPosition(position);
    for (const char* property : {"_Color", "_FinalBaseColor"})
      made.SharedMaterial()->SetColor(property, {color.x, color.y, color.z});
    return made;
  }
  Vector3 SeenAt(int x = 100, int y = 100) {
    painter.Draw(200, 200);
    Picture picture = renderer.ReadPicture(200, 200);
    const std::uint8_t* pixel = picture.At(x, y);
    return Vector3{float(pixel[0]), float(pixel[1]), float(pixel[2])} * (1.f / 255);
  }
  static auto Looks(Vector3 color) { return IsNear(color, 0.03f); }

  AppWindow& window = OffscreenWindow();
  Renderer renderer;
  ScreenPainter painter{renderer};
  World world;
  Camera& camera = *world.Create<Camera>("Camera");
};

TEST_F(SpacePainterTest, HidesAndBlendsByDepthAndQueueOnEveryWay) {
  Add("Quad", {0, 0, 2}, Red);
  Add("Quad", {0, 0, 3}, Green).transform().scale = {4, 4, 4};
  Material& glass = *Add("Quad", {0.5f, 0, 1}, {}, "velden/VFX_Alpha").SharedMaterial();
  glass.SetColor("_Color", {1, 1, 1, 0.5f});
  for (auto [hasSmoothEdgesAndBloom, rows] : {std::pair{false, 0}, {true, 0}, {false, 100}}) {
    painter.Space().hasSmoothEdgesAndBloom = hasSmoothEdgesAndBloom;
    RenderSettings::Current().screenHeight = rows;
    EXPECT_THAT(SeenAt(90), Looks(Red));
    EXPECT_THAT(SeenAt(110), Looks({1, 0.5f, 0.5f}));
    EXPECT_THAT(SeenAt(50), Looks(Green));
    EXPECT_THAT(SeenAt(5), Looks(Blue));
  }
}

TEST_F(SpacePainterTest, ShadesToonSurfacesByTheLightOfTheirLayer) {
  MeshRenderer& ball = Add("Sphere", {0, 0, 1.5f}, {1, 1, 1}, "velden/NewToonShader");
  ball.SharedMaterial()->SetFloat("_Outline_Width", 6);
  Light& light = *world.Create<Light>("Light");
  light.transform().rotation = Quaternion::FromEuler({0, 90, 0});  // from the left
  light.color = Color{1, 1, 0};
  EXPECT_THAT(SeenAt(85), Looks({1, 1, 0}));
  EXPECT_THAT(SeenAt(115), Looks({0.9f, 0.8f, 0}));
  EXPECT_THAT(SeenAt(139), Looks({0.4f, 0.25f, 0})) << "the outline";
  light.cullingMask = MaskOf(Layer::Enemy);
  EXPECT_THAT(SeenAt(85), Looks({1, 1, 1}));
}

TEST_F(SpacePainterTest, FogsByDistance) {
  Add("Quad", {0, 0, 2}, Red);
  RenderSettings& settings = RenderSettings::Current();
  settings = {.hasFog = true, .fogColor = {0, 1, 0}, .fogDensity = 1, .fogStartDistance = 1, .fogEndDistance = 5};
  EXPECT_THAT(SeenAt(), Looks({0.75f, 0.25f, 0}));
  settings.fogMode = FogMode::EXPONENTIAL;
  EXPECT_THAT(SeenAt(), Looks({0.135f, 0.865f, 0}));
}

TEST_F(SpacePainterTest, BlursOnlyBehindTheFocus) {
  Add("Quad", {0, 0.5f, 2}, Red);
  Add("Quad", {0, -5, 20}, Red).transform().scale = {10, 10, 10};
  auto& profile = camera.gameObject().Add<PostProcessingBehaviour>()->profile = New<PostProcessingProfile>();
  profile->depthOfField = {true, {.focusDistance = 2}};
  EXPECT_THAT(SeenAt(123, 75), Looks(Red));
  EXPECT_GT(SeenAt(123, 125).z, 0.2f);
}

TEST_F(SpacePainterTest, DrawsLinesOnFiguresAlone) {
  Add("Quad", {0, 0.5f, 2}, Red, "velden/NewToonShader").SharedMaterial()->SetFloat("_Outline_Width", 0);
  Add("Quad", {0, -0.5f, 2}, Red);
  auto material = New<Material>("Hidden/StencilOutliineFilter");
  material->SetColor("_Outline_Color", {0, 1, 0});
  material->SetColor("_TexelSize", {0.02f, 0.02f});
  material->SetColor("_OutlineMinParams", {0.1f, 0.2f});
  auto pass = New<OutlinePass>(material);
  camera.outline = pass;
  EXPECT_THAT(SeenAt(123, 75), Looks(Green));
  EXPECT_THAT(SeenAt(123, 125), Looks(Red)) << "scenery";
  EXPECT_GT(SeenAt(100, 98).x, 0.9f) << "where both touch";
  pass->hasStencilLine = true;
  EXPECT_THAT(SeenAt(100, 98), Looks(Green));
}

TEST_F(SpacePainterTest, RendersOnDemandWithAlpha) {
  Add("Quad", {0, 0.5f, 2}, Red);
  camera.SetEnabled(false);
  camera.backgroundColor = Color{0, 0, 0, 0};
  camera.targetTexture = std::make_shared<RenderTarget>(40, 40);
  camera.Render();
  Picture picture = renderer.ReadPicture(40, 40, camera.targetTexture.get());
  EXPECT_THAT(std::span(picture.At(20, 15), 4), testing::ElementsAre(255, 0, 0, 255));
  EXPECT_EQ(picture.At(20, 25)[3], 0);
}

}  // namespace
}  // namespace velden
