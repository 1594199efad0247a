// How long a frame takes to draw. With --picture=FILE it saves the scene that it draws instead, as PNG, to be looked
// at.
#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <fstream>

#include "engine/draw/font.h"
#include "engine/draw/picture.h"
#include "engine/draw/renderer.h"
#include "engine/draw/text_layout.h"
#include "engine/draw/texture.h"
#include "engine/draw/window.h"

namespace velden {
namespace {

// A rounded plate with a light edge, 48 pixels wide, its corners 16.
Picture Plate() {
  Picture picture(48, 48);
  for (int y = 0; y < 48; ++y) {
    for (int x = 0; x < 48; ++x) {
      float dx = std::max({16.f - x - 0.5f, x + 0.5f - 32, 0.f}), dy = std::max({16.f - y - 0.5f, y + 0.5f - 32, 0.f});
      float inside = 16 - std::sqrt(dx * dx + dy * dy);
      float edge = std::clamp(inside - 3, 0.f, 1.f);
      Rgba color =
          Rgba::Of(0.95f - 0.75f * edge, 0.85f - 0.5f * edge, 0.5f + 0.1f * edge, std::clamp(inside, 0.f, 1.f));
      std::memcpy(picture.At(x, y), &color, 4);
    }
  }
  return picture;
}

class Scene {
 public:
  explicit Scene(Window& window)
      : _window(window), _scale(std::min(window.Width() / 750.f, window.Height() / 1334.f)) {}

  void Begin() {
    _list.Begin(_window.Width(), _window.Height());
    _list.SetCanvas(_scale);
  }

  void Text(const Area& area, const char* text, const TextStyle& style, DrawMode mode = DrawMode::NORMAL) {
    _list.AddQuad(area, nullptr, {}, {255, 255, 255, 24});
    _list.Add(TextLayout(_font, text, style, area, _scale), {}, {}, mode);
  }

  const DrawList& Showcase() {
    Begin();
    auto plate = std::make_shared<Texture>(Plate());
    Border border{16, 16, 16, 16}, uvBorder{1 / 3.f, 1 / 3.f, 1 / 3.f, 1 / 3.f};
    _list.Add(SlicedShape({-355, 480, 710, 170}, {0, 0, 1, 1}, border, uvBorder), plate);
    Text({-335, 490, 670, 150},
         "竜と共に空を駆ける<color=#ffe400>騎手</color>たちの物語。「こんにちは、世界！」と<b>太字</b>、<i>斜体</i>、"
         "<size=40>大きな文字</size>。HP 1,200 / 3,400 を50%回復する。",
         {.size = 26});
    Text({-355, 400, 340, 60}, "中央 Center gjpqy",
         {.size = 28, .horizontal = HorizontalAlign::CENTER, .vertical = VerticalAlign::MIDDLE});
    Text({15, 400, 340, 60}, "右下 18 units",
         {.size = 18, .horizontal = HorizontalAlign::RIGHT, .vertical = VerticalAlign::BOTTOM});
    Text({-355, 290, 710, 100}, "縁取り Outline",
         {.size = 72,
          .horizontal = HorizontalAlign::CENTER,
          .outlineColor = {180, 40, 40, 255},
          .outlineWidth = 4,
          .shadowColor = {0, 0, 0, 160},
          .shadowX = 4,
          .shadowY = -6});
    Text({-355, 230, 710, 50}, "小さな縁取りの文字 The quick brown fox 0123456789",
         {.size = 24, .horizontal = HorizontalAlign::CENTER, .outlineWidth = 2});
    Text({-355, 190, 710, 36}, "16: 体力と攻撃力が上がる。 The quick brown fox jumps over the lazy dog. 0123456789",
         {.size = 16});
    Text({-355, 90, 340, 90},
         "切り詰め：この文章は長すぎて三行には入りませんので、途中で終わるはずです。もう少し続きます。",
         {.size = 22, .overflow = TextOverflow::TRUNCATE});
    Text({15, 90, 340, 90}, "枠に合わせる大きさ",
         {.horizontal = HorizontalAlign::CENTER,
          .vertical = VerticalAlign::MIDDLE,
          .overflow = TextOverflow::OVERFLOW,
          .bestFitMin = 10,
          .bestFitMax = 80});

    Shape round = FilledShape({-70, -70, 140, 140}, {0, 0, 1, 1}, {FillMethod::RADIAL_360, FillOrigin::TOP, 0.7f});
    Affine left = Affine::Move(-280, 0), middle = Affine::Move(-110, 0), right = Affine::Move(60, 0);
    _list.Add(round, plate, left);
    _list.Add(round, plate, middle, {}, DrawMode::GRAY);
    _list.BeginMask();
    _list.AddQuad({-70, -70, 140, 140}, plate, right);
    _list.BeginMasked();
    for (int i = -5; i < 5; ++i)
      _list.AddQuad({-100, i * 20.f, 200, 10}, nullptr, right * Affine::Turn(30), {90, 200, 255, 255});
    Text({0, -20, 200, 60}, "マスクされた文字", {.size = 30});
    _list.EndMask();
    _list.Add(TextLayout(_font, "回転した文字", {.size = 30}, {-70, -20, 200, 40}, _scale),
              Affine::Move(270, 0) * Affine::Turn(25));

    _list.Add(TiledShape({-355, -200, 340, 110}, {0, 0, 1, 1}, 48, 48), plate);
    _list.PushClip({15, -200, 340, 110});
    _list.AddQuad({15, -300, 340, 300}, nullptr, {}, {60, 90, 60, 255});
    Text({25, -340, 320, 250}, "切り抜き：一覧の行は\n枠の中だけに見える。\n三行目\n四行目\n五行目", {.size = 30});
    _list.PopClip();
    _list.Add(
        TextLayout(_font, "灰色のボタン", {.size = 34, .color = {255, 160, 40, 255}}, {-355, -280, 340, 60}, _scale),
        {}, {}, DrawMode::GRAY);
    return _list;
  }

  // 2,000 elements side by side, every fourth a text.
  const DrawList& Elements() {
    if (_texts.empty()) {
      _plate = std::make_shared<Texture>(Plate());
      for (const char* text : {"竜", "騎", "空", "火", "風"}) {
        _texts.emplace_back(_font, text, TextStyle{.size = 18}, Area{0, 0, kWidth, kHeight}, _scale);
      }
    }
    Begin();
    for (int i = 0; i < 2000; ++i) {
      Affine place = Affine::Move(i % 40 * kWidth - 375, i / 40 * kHeight - 667);
      if (i % 4 == 0) {
        _list.Add(_texts[i % _texts.size()], place);
      } else {
        _list.AddQuad({0, 0, kWidth, kHeight}, _plate, place);
      }
    }
    return _list;
  }

 private:
  static constexpr float kWidth = 750 / 40.f, kHeight = 1334 / 50.f;

  Window& _window;
  float _scale;
  Font _font;
  DrawList _list;
  std::shared_ptr<Texture> _plate;
  std::vector<TextLayout> _texts;
};

constexpr Rgba kGround{40, 44, 60, 255};

void DrawElements(benchmark::State& state) {
  Window window({.title = "bench", .hasVsync = false});
  Renderer renderer;
  Scene scene(window);
  for (auto _ : state) {
    renderer.Draw(scene.Elements(), kGround);
    glFinish();
    window.Present(0);
  }
  state.counters["calls"] = renderer.CallCount();
}
BENCHMARK(DrawElements)->Unit(benchmark::kMillisecond);

void ListElements(benchmark::State& state) {
  Window window({.title = "bench", .hasVsync = false});
  Scene scene(window);
  for (auto _ : state) benchmark::DoNotOptimize(scene.Elements().Vertices().data());
}
BENCHMARK(ListElements)->Unit(benchmark::kMillisecond);

// Of a text that has changed; all its glyphs are known.
void SetText(benchmark::State& state) {
  Font font;
  for (auto _ : state) {
    TextLayout layout(font, "竜と共に空を駆ける<color=#ffe400>騎手</color>たちの物語。HP 1,200 / 3,400", {},
                      {0, 0, 300, 200});
    benchmark::DoNotOptimize(layout.Layers().data());
  }
}
BENCHMARK(SetText)->Unit(benchmark::kMicrosecond);

void SavePicture(const std::string& path) {
  Window window({.title = "scene"});
  Renderer renderer;
  Scene scene(window);
  renderer.Draw(scene.Showcase(), kGround);
  auto png = renderer.Read(window.Width(), window.Height()).EncodePng();
  std::ofstream(path, std::ios::binary).write(reinterpret_cast<const char*>(png.data()), std::streamsize(png.size()));
}

}  // namespace
}  // namespace velden

int main(int count, char** arguments) {
  constexpr std::string_view kPicture = "--picture=";
  if (count == 2 && std::string_view(arguments[1]).starts_with(kPicture)) {
    velden::SavePicture(arguments[1] + kPicture.size());
    return 0;
  }
  benchmark::Initialize(&count, arguments);
  benchmark::RunSpecifiedBenchmarks();
}
