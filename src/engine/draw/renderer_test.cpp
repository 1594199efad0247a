#include "engine/draw/renderer.h"

#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include <csignal>

#include "engine/assets/sprite_atlas.h"
#include "engine/draw/font.h"
#include "engine/draw/picture.h"
#include "engine/draw/text_layout.h"
#include "engine/draw/texture.h"
#include "engine/testing/offscreen_window.h"

namespace velden {
namespace {

constexpr int Side = 100;

// Really draws, with the software renderer, into a window that needs no screen.
class RendererTest : public testing::Test {
 protected:
  static void SetUpTestSuite() {
    OffscreenWindow();
    renderer = new Renderer();
  }
  static void TearDownTestSuite() { delete renderer; }

  RendererTest() { list.Begin(Side, Side); }
  static std::shared_ptr<Texture> Filled(Rgba color) {
    Picture picture(2, 2);
    for (std::size_t i = 0; i < picture.pixels.size(); i += 4) {
      picture.pixels[i] = color.r;
      picture.pixels[i + 1] = color.g;
      picture.pixels[i + 2] = color.b;
      picture.pixels[i + 3] = color.a;
    }
    return std::make_shared<Texture>(picture);
  }
  void Draw(RenderTarget* target = nullptr) {
    renderer->Draw(list, Black, target);
    picture = renderer->ReadPicture(Side, Side, target);
  }
  // Coordinates start in the middle, as on the canvas.
  Rgba At(int x, int y) const {
    const std::uint8_t* pixel = picture.At(Side / 2 + x, Side / 2 - 1 - y);
    return {pixel[0], pixel[1], pixel[2], pixel[3]};
  }

  static constexpr Rgba Black{0, 0, 0, 255}, Red{255, 0, 0, 255}, White{};
  static inline Renderer* renderer;
  DrawList list;
  Picture picture;
};

TEST_F(RendererTest, BlendsEachMode) {
  auto half = Filled({200, 100, 0, 128});
  list.AddQuad({-50, 0, 10, 10}, half);
  list.AddQuad({-40, 0, 10, 10}, half, {}, {}, {0, 0, 1, 1}, DrawMode::GRAY);
  list.AddQuad({-30, 0, 20, 10}, nullptr, {}, {100, 100, 100, 255});
  list.AddQuad({-20, 0, 10, 10}, half, {}, {}, {0, 0, 1, 1}, DrawMode::ADDITIVE);
  list.AddQuad({0, 0, 10, 10}, nullptr, {}, Red, {0, 0, 1, 1}, DrawMode::GRAY);
  list.AddQuad({10, 0, 10, 10}, half, {}, {0, 0, 200, 255}, {0, 0, 1, 1}, DrawMode::FLAT);
  Draw();
  EXPECT_EQ(At(-45, 5), (Rgba{100, 50, 0, 255}));
  EXPECT_EQ(At(-35, 5), (Rgba{59, 59, 59, 255}));
  EXPECT_EQ(At(-25, 5), (Rgba{100, 100, 100, 255}));
  EXPECT_EQ(At(-15, 5), (Rgba{200, 150, 100, 255}));
  EXPECT_EQ(At(5, 5), (Rgba{76, 76, 76, 255}));
  EXPECT_EQ(At(15, 5), (Rgba{0, 0, 100, 255}));
  EXPECT_EQ(At(-45, -5), Black);
}

TEST_F(RendererTest, TexturesStandUpright) {
  Picture half(1, 2);
  half.pixels = {255, 0, 0, 255, 255, 255, 255, 255};  // red above white
  auto texture = std::make_shared<Texture>(half, TextureFilter::NEAREST);
  list.AddQuad({0, 0, 10, 20}, texture);
  list.AddQuad({20, 0, 10, 20}, texture, {}, {}, {0, 0, 1, 0.5f});
  Draw();
  EXPECT_EQ(At(5, 15), Red);
  EXPECT_EQ(At(5, 5), White);
  EXPECT_EQ(At(25, 15), White);
}

TEST_F(RendererTest, FromAfarAPictureIsSmooth) {
  Picture stripes(64, 24);
  for (int y = 0; y < stripes.height; ++y)
    for (int x = 0; x < stripes.width; ++x) {
      std::uint8_t* pixel = stripes.At(x, y);
      pixel[0] = x % 8 ? 0 : 255;
      pixel[1] = x < 32 ? 200 : 0;
      pixel[3] = 255;
    }
  list.AddQuad({0, 0, 8, 3}, std::make_shared<Texture>(stripes, TextureFilter::MIPMAP));
  list.AddQuad({0, 10, 8, 3}, std::make_shared<Texture>(stripes));
  Draw();
  for (int x = 0; x < 8; ++x)
    for (int y : {1, 11}) {
      EXPECT_NEAR(At(x, y).r, 255 / 8, 2);
      EXPECT_NEAR(At(x, y).g, x < 4 ? 200 : 0, 2);
    }
}

TEST_F(RendererTest, AFilmDrawnSmallGoesOn) {
  struct Film : Texture {
    Film() : Texture(64, 64, PixelKind::COLOR) {}
    void Set(std::uint8_t gray) {
      _pixels.assign(std::size_t(64) * 64 * 4, gray);
      _changedTo = 64;
    }
  };
  auto film = std::make_shared<Film>();
  for (std::uint8_t gray : {50, 100, 150}) {
    film->Set(gray);
    list.Begin(Side, Side);
    list.AddQuad({0, 0, 20, 20}, film);
    Draw();
    EXPECT_EQ(At(10, 10).r, gray);
  }
}

TEST_F(RendererTest, DrawnSmallAnAtlasesPicturesStayApart) {
  Picture red(31, 31), green(31, 31);
  for (std::size_t i = 0; i < red.pixels.size(); i += 4)
    red.pixels[i] = green.pixels[i + 1] = red.pixels[i + 3] = green.pixels[i + 3] = 255;
  auto sprites = UnpackAtlas(PackAtlas({{"green", green, {}}, {"red", red, {}}}));
  for (int i = 0; i < 8; ++i) {
    float x = -40 + i * 10.125f;  // its edges cut the pixels at various places
    for (int row = 0; row < 4; ++row) {
      const Sprite& sprite = sprites[row % 2];
      float side = row < 2 ? 8 : 5;  // at a half and a quarter of the atlas
      list.AddQuad({x, x / 10 + row * 10, side, side}, sprite.texture, {}, {}, sprite.uv);
    }
  }
  Draw();
  int mixed = 0;
  for (int x = -45; x < 45; ++x)
    for (int y = -10; y < 40; ++y) mixed += At(x, y).r && At(x, y).g;
  EXPECT_EQ(mixed, 0);
}

TEST_F(RendererTest, TiltedEdgesShowNoSteps) {
  Shape sliced = SlicedShape({-20, -20, 40, 40}, {0, 0, 1, 1}, {5, 5, 5, 5}, {0.25f, 0.25f, 0.25f, 0.25f});
  for (bool isSliced : {false, true}) {
    list.Begin(Side, Side);
    if (isSliced)
      list.Add(sliced, Filled(White), Affine::Turn(6));
    else
      list.AddQuad({-20, -20, 40, 40}, Filled(White), Affine::Turn(6));
    Draw();
    int steps = 0;
    for (int x = -15; x < 15; ++x)
      for (int y = 10; y < 30; ++y) steps += At(x, y) == White && At(x, y + 1) == Black;
    EXPECT_EQ(steps, 0);
    EXPECT_EQ(At(0, 0), White);
  }
}

TEST_F(RendererTest, MasksNestAndEnd) {
  auto red = Filled(Red);
  list.BeginMask();
  list.AddQuad({-40, -40, 60, 60}, nullptr);
  list.AddQuad({-40, -40, 30, 30}, nullptr);  // where a mask overlaps itself, it counts once
  list.AddQuad({20, 20, 10, 10}, nullptr, {}, {255, 255, 255, 100});
  list.BeginMaskedContent();
  list.BeginMask();
  list.AddQuad({0, 0, 50, 50}, red);
  list.BeginMaskedContent();
  list.AddQuad({-50, -50, 100, 100}, red);
  list.EndMask();
  list.AddQuad({-50, -50, 100, 50}, nullptr);
  list.EndMask();
  list.AddQuad({40, 40, 10, 10}, red);
  Draw();
  EXPECT_EQ(At(10, 10), Red);
  EXPECT_EQ(At(25, 25), Black);
  EXPECT_EQ(At(-20, 10), Black);
  EXPECT_EQ(At(-30, -30), White);
  EXPECT_EQ(At(-45, -30), Black);
  EXPECT_EQ(At(45, 45), Red);
}

TEST_F(RendererTest, ClipsCut) {
  list.PushClip({0, 0, 20, 20});
  list.AddQuad({-50, -50, 100, 100}, nullptr);
  list.PopClip();
  Draw();
  EXPECT_EQ(At(19, 0), White);
  EXPECT_EQ(At(20, 0), Black);
  EXPECT_EQ(At(0, -1), Black);
}

TEST_F(RendererTest, TargetIsDrawnIntoAndThenDrawn) {
  auto target = std::make_shared<RenderTarget>(Side, Side);
  list.AddQuad({0, 0, 50, 50}, nullptr, {}, {255, 0, 0, 128});
  renderer->Draw(list, Rgba{0, 0, 0, 0}, target.get());
  picture = renderer->ReadPicture(Side, Side, target.get());
  EXPECT_EQ(At(10, 10), (Rgba{255, 0, 0, 128}));

  list.Begin(Side, Side);
  list.AddQuad({-50, -50, 100, 100}, target);
  Draw();
  EXPECT_EQ(At(10, 10), (Rgba{128, 0, 0, 255}));
  EXPECT_EQ(At(-10, 10), Black);
}

TEST_F(RendererTest, GlyphsThatComeLaterReachTheirPage) {
  Font boxes({.regular = {}, .bold = {}});
  TextStyle style{.size = 20};
  auto show = [&](const char* text) {
    list.Begin(Side, Side);
    list.Add(TextLayout(boxes, text, style, {-50, -50, 100, 100}), {}, Red);
    Draw();
    int red = 0;
    for (std::size_t i = 0; i < picture.pixels.size(); i += 4) red += picture.pixels[i] == 255;
    return red;
  };
  int wide = show("あ");
  EXPECT_GT(wide, 20);
  EXPECT_GT(show("あa"), wide + 10);
}

TEST(AppWindow, AClosedTerminalAsksTheAppToEnd) {
  AppWindow& window = OffscreenWindow();
  window.Poll();
  std::raise(SIGHUP);
  EXPECT_TRUE(window.Poll().asksToClose);
}

TEST(AppWindow, KnowsTheSizeThatThePlayerHasDrawn) {
  AppWindow& window = OffscreenWindow();
  auto draw = [&](int width, int height) {
    SDL_Event event{.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_RESIZED}};
    event.window.data1 = width;
    event.window.data2 = height;
    SDL_PushEvent(&event);
    window.Poll();
  };
  EXPECT_FALSE(window.SizeSetByPlayer());
  draw(600, 1000);
  EXPECT_EQ(window.SizeSetByPlayer(), (WindowSize{600, 1000}));
  window.Resize(window.Width(), window.Height());
  draw(1600, 900);
  EXPECT_FALSE(window.SizeSetByPlayer()) << "it is the editor's";
}

TEST(AppWindow, SuitsTheScreen) {
  constexpr WindowSize Phone{540, 960};
  struct {
    WindowSize wanted, screen;
    bool grows;
    WindowSize size;
  } cases[] = {
      {Phone, {3840, 2120}, true, {954, 1696}},        // four fifths of a 4K screen
      {Phone, {3840, 2120}, false, Phone},             // a requested size is kept
      {Phone, {1920, 1080}, true, Phone},              // nearly as high as the screen already
      {Phone, {1366, 728}, true, {368, 655}},          // room for the title bar
      {{1280, 720}, {1080, 1920}, true, {1080, 607}},  // no wider than the screen
  };
  for (auto& [wanted, screen, grows, size] : cases)
    EXPECT_EQ(wanted.FitInto(screen, grows), size) << screen.width << " " << grows;
}

}  // namespace
}  // namespace velden
