// A frame in which a list of 10,000 rows scrolls, without drawing: the world's frame and the cells that come into view.
#include <benchmark/benchmark.h>

#include "engine/objects/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/text_element.h"
#include "frame/lists/vertical_view.h"

namespace velden {
namespace {

class RowCell : public TableViewCellBase<int> {
 public:
  void ShowItem(const int& item) override {
    for (const char* part : {"Name", "Level", "Note"})
      gameObject().Find(part)->Get<TextElement>()->text = Format("{0} {1}", part, item);
  }
};

class RowList : public VerticalViewController<int> {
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

struct Scene {
  World world;
  RowList* list;
  Scene() {
    auto* canvas = world.Create<Canvas>("Canvas");
    GameObject* object = canvas->gameObject().NewChild("List");
    object->transform.sizeDelta = {1000, 1728};
    list = object->Add<RowList>();
    list->RefreshItems();
    world.Frame(1.0 / 60);
  }
};

// `range`: units a frame. 288 is a flick of 100 rows a second, 100,000 a jump.
void Scroll(benchmark::State& state) {
  Scene scene;
  float step = static_cast<float>(state.range(0)), way = step;
  Vector2& place = scene.list->scrollRect().content->transform.anchoredPosition;
  int cells = 0, furthest = 0;
  for (auto _ : state) {
    place.y += way;
    if (place.y > 1'000'000) way = -step;
    if (place.y < step) way = step;
    scene.world.Frame(1.0 / 60);
    cells = std::max(cells, scene.list->_cellList.Count());
    furthest = std::max(furthest, scene.list->FirstShownIndex());
  }
  state.counters["cells"] = cells;
  state.counters["furthest"] = furthest;
}
BENCHMARK(Scroll)->Arg(20)->Arg(288)->Arg(100'000)->Unit(benchmark::kMicrosecond);

void Refill(benchmark::State& state) {
  Scene scene;
  for (auto _ : state) {
    scene.list->RefreshItems();
    scene.world.Frame(1.0 / 60);
  }
}
BENCHMARK(Refill)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace velden

BENCHMARK_MAIN();
