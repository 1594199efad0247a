// A frame in which a list of 10,000 rows scrolls, without drawing: the world's work, and the cells that come into view.
#include <benchmark/benchmark.h>

#include "engine/objects/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/text_element.h"
#include "frame/lists/vertical_list.h"

namespace velden {
namespace {

class RowCell : public ListCellOf<int> {
 public:
  void ShowItem(const int& item) override {
    for (const char* part : {"Name", "Level", "Note"})
      gameObject().Find(part)->Get<TextElement>()->text = Format("{0} {1}", part, item);
  }
};

class RowList : public VerticalListOf<int> {
 public:
  RowList() {
    _Column = 1;
    _spacingHeight = 12;
    for (int i = 0; i < 10'000; ++i) _itemDataList.Add(i);
  }
  using VerticalList::_cellList, VerticalList::RefreshItems;
  float CellHeightAtIndex(std::int32_t) override { return 138; }
  void PrepareCell(GameObject& cell) override {
    cell.Add<Image>();
    for (const char* part : {"Name", "Level", "Note"}) cell.NewChild(part)->Add<TextElement>();
    for (int i = 0; i < 6; ++i) cell.NewChild("Icon")->Add<Image>();
    cell.Add<RowCell>();
  }
};

struct ListScene {
  World world;
  RowList* list;
  ListScene() {
    auto* canvas = world.Create<Canvas>("Canvas");
    GameObject* object = canvas->gameObject().NewChild("List");
    object->transform.sizeDelta = {1000, 1728};
    list = object->Add<RowList>();
    list->RefreshItems();
    world.Frame(1.0 / 60);
  }
};

// `range`: units per frame. 288 is a flick of 100 rows a second, 100,000 a jump.
void Scroll(benchmark::State& state) {
  ListScene scene;
  float step = static_cast<float>(state.range(0)), distance = step;
  Vector2& position = scene.list->scrollRect().content->transform.anchoredPosition;
  int cells = 0, furthestRow = 0;
  for (auto _ : state) {
    position.y += distance;
    if (position.y > 1'000'000) distance = -step;
    if (position.y < step) distance = step;
    scene.world.Frame(1.0 / 60);
    cells = std::max(cells, scene.list->_cellList.Count());
    furthestRow = std::max(furthestRow, scene.list->FirstShownIndex());
  }
  state.counters["cells"] = cells;
  state.counters["furthest"] = furthestRow;
}
BENCHMARK(Scroll)->Arg(20)->Arg(288)->Arg(100'000)->Unit(benchmark::kMicrosecond);

void Refill(benchmark::State& state) {
  ListScene scene;
  for (auto _ : state) {
    scene.list->RefreshItems();
    scene.world.Frame(1.0 / 60);
  }
}
BENCHMARK(Refill)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace velden

BENCHMARK_MAIN();
