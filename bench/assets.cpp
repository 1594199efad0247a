// A list's cell from its template, beside the same objects made by hand; the interface's atlas from a bundle, beside a
// copy of its pixels.
#include <benchmark/benchmark.h>

#include "engine/assets/asset_bundle.h"
#include "engine/assets/bundle_format.h"
#include "engine/assets/shipped.h"
#include "engine/assets/sprite_atlas.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/text_element.h"

namespace velden {
namespace {

void CellByHand(benchmark::State& state) {
  World world;
  GameObject& list = world.Create<Canvas>("Canvas")->gameObject();
  for (auto _ : state) {
    GameObject* cell = list.NewChild("Cell");
    cell->transform.sizeDelta = {580, 96};
    auto* background = cell->Add<Image>();
    background->sprite = Shipped::GetSprite("UI/Common/Atlas/card");
    background->type = ImageType::SLICED;
    for (const char* name : {"_nameText", "_levelText", "_rarityText"}) {
      auto* text = cell->NewChild(name)->Add<TextElement>();
      text->transform().Stretch(100);
      text->fontSize = 24;
      text->text = "火";
    }
    cell->Destroy();
    if (list.ChildCount() == 1000) state.PauseTiming(), world.Frame(0.1), state.ResumeTiming();
  }
}
BENCHMARK(CellByHand);

void CellFromTemplate(benchmark::State& state) {
  World world;
  GameObject& list = world.Create<Canvas>("Canvas")->gameObject();
  TemplateFile cell = Templates::Parse("Cell", R"({
    "rect": {"size": [580, 96]},
    "components": {"Image": {"sprite": "UI/Common/Atlas/card", "type": "SLICED"}},
    "children": {
      "_nameText": {"rect": {"anchor": "stretch", "margins": [100, 0, 0, 0]},
                    "components": {"TextElement": {"text": "火", "fontSize": 24}}},
      "_levelText": {"rect": {"anchor": "stretch", "margins": [100, 0, 0, 0]},
                     "components": {"TextElement": {"text": "火", "fontSize": 24}}},
      "_rarityText": {"rect": {"anchor": "stretch", "margins": [100, 0, 0, 0]},
                      "components": {"TextElement": {"text": "火", "fontSize": 24}}}}})");
  for (auto _ : state) {
    Templates::Create(cell, &list)->Destroy();
    if (list.ChildCount() == 1000) state.PauseTiming(), world.Frame(0.1), state.ResumeTiming();
  }
}
BENCHMARK(CellFromTemplate);

std::string MakeAtlasBundle() {
  std::vector<std::string> problems;
  return WriteBundle(Shipped::ReadSources("UI/Common/Atlas", "", problems));
}

void CopyPixels(benchmark::State& state) {
  std::vector<std::string> problems;
  std::string pixels = Shipped::ReadSources("UI/Common/Atlas", "", problems).at(0).bytes;
  for (auto _ : state) benchmark::DoNotOptimize(std::string(pixels));
}
BENCHMARK(CopyPixels);

void AtlasFromBundle(benchmark::State& state) {
  World world;
  std::string bytes = MakeAtlasBundle();
  for (auto _ : state) AssetBundle::FromBytes(bytes, "atlas")->LoadAsset<SpriteAtlas>("SpriteAtlas");
}
BENCHMARK(AtlasFromBundle);

void AtlasFromContent(benchmark::State& state) {  // as at every start
  for (auto _ : state) {
    World world;
    Shipped::GetSprite("UI/Common/Atlas/card");
  }
}
BENCHMARK(AtlasFromContent);

}  // namespace
}  // namespace velden

BENCHMARK_MAIN();
