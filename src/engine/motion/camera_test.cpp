#include "engine/motion/camera.h"

#include <gmock/gmock.h>

#include "engine/draw/picture.h"
#include "engine/draw/renderer.h"
#include "engine/draw/texture.h"
#include "engine/motion/screen_painter.h"
#include "engine/objects/world.h"
#include "engine/testing/offscreen_window.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"

namespace velden {
namespace {

void ExpectNear(Vector3 got, Vector3 wanted, const char* what) {
  EXPECT_LT((got - wanted).Length(), 0.001f) << what << ": " << got.x << ", " << got.y << ", " << got.z;
}

TEST(Camera, ConvertsPoints) {
  World world;
  Interface::SetScreenSize(1000, 2000);
  auto* camera = world.Create<Camera>("Main Camera");
  EXPECT_EQ(Camera::Main(), camera);
  camera->transform().SetPosition({0, 1, -10});
  const struct {
    const char* what;
    bool isOrthographic;
    Vector3 turn, world, screen;
    Vector2 shift;
  } cases[] = {
      {"middle", false, {}, {0, 1, 0}, {500, 1000, 10}, {}},
      {"upper edge", false, {}, {0, 11, 0}, {500, 2000, 10}, {}},
      {"right edge", false, {}, {5, 1, 0}, {1000, 1000, 10}, {}},
      {"twice as far", false, {}, {5, 1, 10}, {750, 1000, 20}, {}},
      {"shifted", false, {}, {0, 1, 0}, {400, 1200, 10}, {0.1f, -0.1f}},
      {"level", true, {}, {2.5f, 6, 30}, {1000, 2000, 40}, {}},
      {"turned to the right", true, {0, 90, 0}, {7, 1, -12.5f}, {1000, 1000, 7}, {}},
  };
  for (auto& c : cases) {
    camera->fieldOfView = 90;
    camera->isOrthographic = c.isOrthographic;
    camera->lensShift = c.shift;
    camera->transform().rotation = Quaternion::FromEuler(c.turn);
    ExpectNear(camera->WorldToScreen(c.world), c.screen, c.what);
    ExpectNear(camera->ScreenToWorld(c.screen), c.world, c.what);
  }
  camera->SetEnabled(false);
  EXPECT_FALSE(Camera::Main());
}

class SceneryTest : public testing::Test {
 protected:
  SceneryTest() {
    Interface::SetScreenSize(200, 200);
    camera->isOrthographic = true;
    camera->orthographicSize = 1;  // 100 pixels a unit
    camera->transform().SetPosition({0, 0, -10});
  }
  SpriteRenderer& Add(const char* name, Vector3 place, int order = 0) {
    auto* renderer = world.Create<SpriteRenderer>(name);
    renderer->sprite = New<Sprite>();
    renderer->sprite->width = 100;
    renderer->sprite->height = 50;
    renderer->sortingOrder = order;
    renderer->transform().SetPosition(place);
    return *renderer;
  }
  // Lower left corners, back to front.
  std::vector<std::pair<int, int>> Drawn() {
    DrawList list;
    list.Begin(200, 200);
    DrawSprites(*camera, list);
    std::vector<std::pair<int, int>> corners;
    for (std::size_t i = 0; i + 3 < list.Vertices().size(); i += 4) {
      auto corner = std::pair(1000, 1000);
      for (std::size_t j = i; j < i + 4; ++j)
        corner = std::min(corner, {static_cast<int>(std::lround(list.Vertices()[j].x)),
                                   static_cast<int>(std::lround(list.Vertices()[j].y))});
      corners.push_back(corner);
    }
    return corners;
  }
  World world;
  Camera* camera = world.Create<Camera>("Main Camera");
};

TEST_F(SceneryTest, DrawsSpritesBackToFront) {
  Add("near", {0, 0, 0});
  Add("far", {0.1f, 0, 5});
  Add("in front", {0.2f, 0, 5}, 1);
  Add("behind the camera", {0, 0, -20});
  Add("switched off", {0, 0, 0}).SetEnabled(false);
  Add("left out", {0, 0, 0}).gameObject().layer = static_cast<int>(Layer::UI);
  camera->cullingMask = ~(1 << static_cast<int>(Layer::UI));
  EXPECT_THAT(Drawn(), testing::ElementsAre(std::pair(60, 75), std::pair(50, 75), std::pair(70, 75)));
}

TEST_F(SceneryTest, MasksHide) {
  Add("plain", {0, 0, 0}, 0);
  Add("masked", {0, 0, 0}, 1).isMasked = true;
  Add("masked too", {0, 0, 0}, 2).isMasked = true;
  auto* mask = world.Create<SpriteMask>("mask");
  mask->sprite = world.FindOne<SpriteRenderer>()->sprite;
  DrawList list;
  list.Begin(200, 200);
  DrawSprites(*camera, list);
  std::vector<int> levels;
  for (const DrawList::Command& command : list.Commands())
    if (command.state.stencil == DrawList::Stencil::SHOW) levels.push_back(command.state.maskLevel);
  EXPECT_EQ(levels.front(), 0);
  EXPECT_EQ(levels.back(), 1);
}

// A camera draws into a texture, and a canvas shows it. This really draws, into a window that needs no screen.
TEST_F(SceneryTest, TexturesShowWhatTheirCameraSees) {
  OffscreenWindow();
  Renderer renderer;
  Interface::SetScreenSize(200, 200);
  camera->targetTexture = std::make_shared<RenderTarget>(100, 100);
  camera->backgroundColor = Color{0, 0, 1, 1};
  Picture white(1, 1);
  white.pixels.assign(4, 255);
  SpriteRenderer& sprite = Add("red", {0, 0, 0});
  sprite.sprite->texture = std::make_shared<Texture>(white);
  sprite.color = Color{1, 0, 0, 1};

  auto newCanvas = [&](const char* name) {
    GameObject* canvas = world.New(name);
    canvas->Add<Canvas>()->referenceSize = {200, 200};
    return canvas;
  };
  GameObject* shown = newCanvas("Screen")->NewChild("View");
  shown->transform.sizeDelta = {100, 100};
  shown->Add<RawImage>()->texture = camera->targetTexture;
  GameObject* drawnThere = newCanvas("In the texture");
  drawnThere->Get<Canvas>()->worldCamera = camera;
  GameObject* mark = drawnThere->NewChild("Mark");
  mark->transform.anchoredPosition = {0, 75};
  mark->transform.sizeDelta = {200, 50};
  mark->Add<Image>()->color = Color{0, 1, 0, 1};

  ScreenPainter painter(renderer);
  painter.Draw(200, 200);
  camera->targetTexture->Release();
  painter.Draw(200, 200);
  Picture picture = renderer.ReadPicture(200, 200);
  auto color = [&](int x, int y) {
    const std::uint8_t* pixel = picture.At(x, y);
    return std::string() + (pixel[0] > 128 ? "r" : "") + (pixel[1] > 128 ? "g" : "") + (pixel[2] > 128 ? "b" : "");
  };
  EXPECT_EQ(color(10, 10), "") << "no camera looks at the screen";
  EXPECT_EQ(color(100, 100), "r") << "the sprite, half as large";
  EXPECT_EQ(color(100, 140), "b") << "the camera's background";
  EXPECT_EQ(color(100, 55), "g") << "the canvas that was given the camera";
}

}  // namespace
}  // namespace velden
