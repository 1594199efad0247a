// How long a frame takes to draw. With --picture=FILE it saves the scene that it draws instead, as PNG, to be looked
// at.
#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <fstream>

#include "engine/draw/app_window.h"
#include "engine/draw/font.h"
#include "engine/draw/picture.h"
#include "engine/draw/renderer.h"
#include "engine/draw/text_layout.h"
#include "engine/draw/texture.h"

namespace velden {
namespace {

// A rounded plate with a light edge, 48 pixels wide, its corners 16.
Picture MakePlate() {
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

class SampleDrawing {
 public:
  explicit SampleDrawing(AppWindow& window)
      : _window(window), _scale(std::min(window.Width() / 1080.f, window.Height() / 1920.f)) {}

  void Begin() {
    _list.Begin(_window.Width(), _window.Height());
    _list.SetCanvas(_scale);
  }

  void AddText(const Area& area, const char* text, const TextStyle& style, DrawMode mode = DrawMode::NORMAL) {
    _list.AddQuad(area, nullptr, {}, {255, 255, 255, 24});
    _list.Add(TextLayout(_font, text, style, area, _scale), {}, {}, mode);
  }

  const DrawList& BuildShowcase() {
    Begin();
    auto plate = std::make_shared<Texture>(MakePlate());
    Border border{16, 16, 16, 16}, uvBorder{1 / 3.f, 1 / 3.f, 1 / 3.f, 1 / 3.f};
    _list.Add(SlicedShape({-511, 691, 1022, 245}, {0, 0, 1, 1}, border, uvBorder), plate);
    AddText(
        {-482, 706, 965, 216},
        "竜と共に空を駆ける<color=#ffe400>騎手</color>たちの物語。「こんにちは、世界！」と<b>太字</b>、<i>斜体</i>、"
        "<size=58>大きな文字</size>。HP 1,200 / 3,400 を50%回復する。",
        {.size = 37});
    AddText({-511, 576, 490, 86}, "中央 Center gjpqy",
            {.size = 40, .horizontal = HorizontalAlign::CENTER, .vertical = VerticalAlign::MIDDLE});
    AddText({22, 576, 490, 86}, "右下 26 units",
            {.size = 26, .horizontal = HorizontalAlign::RIGHT, .vertical = VerticalAlign::BOTTOM});
    AddText({-511, 418, 1022, 144}, "縁取り Outline",
            {.size = 104,
             .horizontal = HorizontalAlign::CENTER,
             .outlineColor = {180, 40, 40, 255},
             .outlineWidth = 4,
             .shadowColor = {0, 0, 0, 160},
             .shadowX = 4,
             .shadowY = -6});
    AddText({-511, 331, 1022, 72}, "小さな縁取りの文字 The quick brown fox 0123456789",
            {.size = 35, .horizontal = HorizontalAlign::CENTER, .outlineWidth = 2});
    AddText({-511, 274, 1022, 52}, "23: 体力と攻撃力が上がる。 The quick brown fox jumps over the lazy dog. 0123456789",
            {.size = 23});
    AddText({-511, 130, 490, 130},
            "切り詰め：この文章は長すぎて三行には入りませんので、途中で終わるはずです。もう少し続きます。",
            {.size = 32, .overflow = TextOverflow::TRUNCATE});
    AddText({22, 130, 490, 130}, "枠に合わせる大きさ",
            {.horizontal = HorizontalAlign::CENTER,
             .vertical = VerticalAlign::MIDDLE,
             .overflow = TextOverflow::OVERFLOW,
             .bestFitMin = 10,
             .bestFitMax = 115});

    Shape round = FilledShape({-101, -101, 202, 202}, {0, 0, 1, 1}, {FillMethod::RADIAL_360, FillOrigin::TOP, 0.7f});
    Affine left = Affine::Move(-403, 0), middle = Affine::Move(-158, 0), right = Affine::Move(86, 0);
    _list.Add(round, plate, left);
    _list.Add(round, plate, middle, {}, DrawMode::GRAY);
    _list.BeginMask();
    _list.AddQuad({-101, -101, 202, 202}, plate, right);
    _list.BeginMaskedContent();
    for (int i = -5; i < 5; ++i)
      _list.AddQuad({-144, i * 29.f, 288, 14}, nullptr, right * Affine::Turn(30), {90, 200, 255, 255});
    AddText({0, -29, 288, 86}, "マスクされた文字", {.size = 43});
    _list.EndMask();
    _list.Add(TextLayout(_font, "回転した文字", {.size = 43}, {-101, -29, 288, 58}, _scale),
              Affine::Move(389, 0) * Affine::Turn(25));

    _list.Add(TiledShape({-511, -288, 490, 158}, {0, 0, 1, 1}, 48, 48), plate);
    _list.PushClip({22, -288, 490, 158});
    _list.AddQuad({22, -432, 490, 432}, nullptr, {}, {60, 90, 60, 255});
    AddText({36, -490, 461, 360}, "切り抜き：一覧の行は\n枠の中だけに見える。\n三行目\n四行目\n五行目", {.size = 43});
    _list.PopClip();
    _list.Add(
        TextLayout(_font, "灰色のボタン", {.size = 49, .color = {255, 160, 40, 255}}, {-511, -403, 490, 86}, _scale),
        {}, {}, DrawMode::GRAY);
    return _list;
  }

  // 2,000 elements side by side, every fourth a text.
  const DrawList& BuildElements() {
    if (_texts.empty()) {
      _plate = std::make_shared<Texture>(MakePlate());
      for (const char* text : {"竜", "騎", "空", "火", "風"}) {
        _texts.emplace_back(_font, text, TextStyle{.size = 26}, Area{0, 0, CellWidth, CellHeight}, _scale);
      }
    }
    Begin();
    for (int i = 0; i < 2000; ++i) {
      Affine transform = Affine::Move(i % 40 * CellWidth - 540, i / 40 * CellHeight - 960);
      if (i % 4 == 0) {
        _list.Add(_texts[i % _texts.size()], transform);
      } else {
        _list.AddQuad({0, 0, CellWidth, CellHeight}, _plate, transform);
      }
    }
    return _list;
  }

 private:
  static constexpr float CellWidth = 1080 / 40.f, CellHeight = 1920 / 50.f;

  AppWindow& _window;
  float _scale;
  Font _font;
  DrawList _list;
  std::shared_ptr<Texture> _plate;
  std::vector<TextLayout> _texts;
};

constexpr Rgba Background{40, 44, 60, 255};

void DrawElements(benchmark::State& state) {
  AppWindow window({.title = "bench", .hasVsync = false});
  Renderer renderer;
  SampleDrawing drawing(window);
  for (auto _ : state) {
    renderer.Draw(drawing.BuildElements(), Background);
    glFinish();
    window.Present(0);
  }
  state.counters["calls"] = renderer.DrawCallCount();
}
BENCHMARK(DrawElements)->Unit(benchmark::kMillisecond);

void BuildDrawList(benchmark::State& state) {
  AppWindow window({.title = "bench", .hasVsync = false});
  SampleDrawing drawing(window);
  for (auto _ : state) benchmark::DoNotOptimize(drawing.BuildElements().Vertices().data());
}
BENCHMARK(BuildDrawList)->Unit(benchmark::kMillisecond);

// Lays out a text that has changed, with glyphs that the font has drawn before.
void LayOutText(benchmark::State& state) {
  Font font;
  for (auto _ : state) {
    TextLayout layout(font, "竜と共に空を駆ける<color=#ffe400>騎手</color>たちの物語。HP 1,200 / 3,400", {},
                      {0, 0, 300, 200});
    benchmark::DoNotOptimize(layout.Layers().data());
  }
}
BENCHMARK(LayOutText)->Unit(benchmark::kMicrosecond);

void SavePicture(const std::string& path) {
  AppWindow window({.title = "scene"});
  Renderer renderer;
  SampleDrawing drawing(window);
  renderer.Draw(drawing.BuildShowcase(), Background);
  auto png = renderer.ReadPicture(window.Width(), window.Height()).EncodePng();
  std::ofstream(path, std::ios::binary).write(reinterpret_cast<const char*>(png.data()), std::streamsize(png.size()));
}

}  // namespace
}  // namespace velden

int main(int count, char** arguments) {
  constexpr std::string_view PictureOption = "--picture=";
  if (count == 2 && std::string_view(arguments[1]).starts_with(PictureOption)) {
    velden::SavePicture(arguments[1] + PictureOption.size());
    return 0;
  }
  benchmark::Initialize(&count, arguments);
  benchmark::RunSpecifiedBenchmarks();
}
