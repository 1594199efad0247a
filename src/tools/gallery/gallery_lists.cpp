#include "engine/ui/image.h"
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"
#include "frame/input/long_press.h"
#include "frame/lists/auto_scroll.h"
#include "frame/lists/horizontal_list.h"
#include "frame/lists/vertical_list.h"
#include "storage/assets/resource_loading.h"

namespace velden {

namespace {
constexpr const char* GalleryNames[] = {"アオイ", "レン", "スズ", "ガク", "ミオ", "クロ"};
}

class GalleryCell : public ListCellOf<int> {
 public:
  void ShowItem(const int& item) override {
    int person = item % static_cast<int>(std::size(GalleryNames));
    _nameText->text = GalleryNames[person];
    _numberText->text = Format("No.{0}", item + 1);
    ResourceLoading::FetchSprite(Ptr<Image>(_icon), Format("Rider/pl_00{0}_001/Atlas/mini_n_pl_00{0}_001", person + 1));
  }

 private:
  Part<TextElement> _nameText{this, "_nameText"}, _numberText{this, "_numberText"};
  Part<Image> _icon{this, "_icon"};
};
VELDEN_COMPONENT(GalleryCell)

template <class Direction>
class GalleryList : public ListOf<int, Direction> {
 public:
  void Setup() override {
    for (int i = 0; i < count; ++i) this->_itemDataList.Add(i);
    this->RefreshItems();
  }
  Setting<std::int32_t> count{this, "count", 10'000};
};

class GalleryRow : public GalleryList<HorizontalList> {};
VELDEN_COMPONENT(GalleryRow)

class GalleryGrid : public GalleryList<VerticalList> {};
VELDEN_COMPONENT(GalleryGrid)

class GalleryColumn : public GalleryList<VerticalList> {
 public:
  void Initialize() override {
    VerticalList::Initialize();
    _farButton->onClick.Add(Guard(this, [this] {
      StartTask(ScrollToRowOf(4999, Get<LongPressScroll>(), {.count = count, .height = CellHeightAtIndex(0)},
                              /*seconds=*/1, this));
    }));
  }

 private:
  Part<Button> _farButton{this, "_farButton"};
};
VELDEN_COMPONENT(GalleryColumn)

}  // namespace velden
