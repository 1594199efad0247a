// A frame of 2,000 visible elements without the renderer: the world's frame, layout, and the list of what to draw.
#include <benchmark/benchmark.h>

#include "engine/draw/draw_list.h"
#include "engine/draw/picture.h"
#include "engine/draw/texture.h"
#include "engine/objects/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/layout.h"
#include "engine/ui/text_element.h"

namespace velden {
namespace {

// 20 elements: a faded frame, four cells in a column with a frame, a picture and two texts each, and three badges. 100
// panels cover the canvas once.
void AddPanel(GameObject& parent, int panelIndex, const Ref<Sprite>& sprite) {
  GameObject* panel = parent.NewChild("Panel");
  panel->transform.sizeDelta = {108, 192};
  panel->transform.anchoredPosition = {-486 + 108.0f * static_cast<float>(panelIndex % 10),
                                       -864 + 192.0f * static_cast<float>(panelIndex / 10)};
  panel->Add<CanvasGroup>()->alpha = 0.9f;
  auto* background = panel->Add<Image>();
  background->sprite = sprite;
  background->type = ImageType::SLICED;
  GameObject* column = panel->NewChild("Row");
  column->transform.Stretch();
  column->Add<VerticalLayoutGroup>();
  for (int i = 0; i < 4; ++i) {
    GameObject* cell = column->NewChild("Cell");
    cell->transform.sizeDelta = {108, 48};
    auto* frame = cell->Add<Image>();
    frame->sprite = sprite;
    frame->type = ImageType::SLICED;
    cell->NewChild("Icon")->Add<Image>()->sprite = sprite;
    cell->Child(0)->transform.sizeDelta = {44, 44};
    for (const char* words : {"Lv.50", "強化素材"}) {
      auto* text = cell->NewChild("Text")->Add<TextElement>();
      text->text = words;
      text->fontSize = 20;
      text->transform().Stretch(44);
    }
  }
  for (int i = 0; i < 3; ++i) panel->NewChild("Badge")->Add<Image>()->transform().sizeDelta = {14, 14};
}

void Frame(benchmark::State& state) {
  World world;
  auto* canvas = world.Create<Canvas>("Canvas");
  auto texture = std::make_shared<Texture>(Picture(64, 64));
  auto sprite = New<Sprite>(Sprite{.texture = texture, .width = 64, .height = 64, .border = {8, 8, 8, 8}});
  for (int i = 0; i < 100; ++i) AddPanel(canvas->gameObject(), i, sprite);
  DrawList list;
  Interface::Draw(list, 1080, 1920);
  for (auto _ : state) {
    world.Frame(1.0 / 60);
    Interface::Draw(list, 1080, 1920);
  }
  state.counters["elements"] = static_cast<double>(world.FindAll<Graphic>().size());
  state.counters["vertices"] = static_cast<double>(list.Vertices().size());
  state.counters["commands"] = static_cast<double>(list.Commands().size());
}
BENCHMARK(Frame)->Unit(benchmark::kMicrosecond);

void HitTest(benchmark::State& state) {
  World world;
  auto* canvas = world.Create<Canvas>("Canvas");
  for (int i = 0; i < 100; ++i) AddPanel(canvas->gameObject(), i, nullptr);
  for (auto _ : state) benchmark::DoNotOptimize(Interface::HitTest({100, 100}));
}
BENCHMARK(HitTest)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace velden

BENCHMARK_MAIN();
