#include <gmock/gmock.h>

#include "engine/testing/stage.h"
#include "engine/ui/text_element.h"
#include "frame/lists/horizontal_list.h"
#include "frame/lists/vertical_list.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class NumberCell : public ListCellOf<int> {
 public:
  int shown = -1, times = 0;
  void ShowItem(const int& item) override {
    shown = item;
    ++times;
  }
};

template <class Direction>
class Numbers : public ListOf<int, Direction> {
 public:
  using Direction::_cellList, Direction::_padding, Direction::_spacingHeight, Direction::_spacingWidth,
      Direction::RecycleAfterScroll, Direction::UpdateVisibleRect;
  void Fill(int count) {
    this->_itemDataList.Clear();
    for (int i = 0; i < count; ++i) this->_itemDataList.Add(i);
    this->RefreshItems();
  }
  void Add(int item) { this->_itemDataList.Add(item), this->RefreshItems(); }
  float CellHeightAtIndex(std::int32_t index) override { return heightOf ? heightOf(index) : 100; }
  float CellWidthAtIndex(std::int32_t) override { return 100; }
  void PrepareCell(GameObject& cell) override { cell.GetOrAdd<NumberCell>(); }
  void OnCellsShown() override { ++fills; }

  // What the player sees: "3@-40": the item 3, its start 40 above the view's.
  std::vector<std::string> Seen() {
    std::vector<std::string> seen;
    Vector2 scrolled = this->scrollRect().content->transform.anchoredPosition;
    float view = IsRow ? this->transform().Size().x : this->transform().Size().y;
    for (auto& cell : _cellList) {
      Vector2 place = cell->topLeft() + scrolled;
      float from = IsRow ? place.x : -place.y;
      if (!cell->gameObject().activeSelf() || from >= view || from + 100 <= 0) continue;
      int column = IsRow ? 0 : static_cast<int>(place.x / 100);
      seen.push_back(std::to_string(static_cast<NumberCell&>(*cell).shown) + "@" +
                     std::to_string(static_cast<int>(std::lround(from))) +
                     (column ? "+" + std::to_string(column) : ""));
    }
    return seen;
  }
  Func<float, int> heightOf;
  int fills = 0;

 private:
  static constexpr bool IsRow = std::is_same_v<Direction, HorizontalList>;
};

class Column : public Numbers<VerticalList> {
 public:
  using VerticalList::_Column;
};
using Row = Numbers<HorizontalList>;

class RecyclingListTest : public testing::Test {
 protected:
  template <class T>
  T& New(Vector2 size) {
    GameObject* object = stage.canvas->NewChild("List");
    object->transform.sizeDelta = size;
    return *object->Add<T>();
  }
  Stage stage;
};

TEST_F(RecyclingListTest, AFewCellsShowTenThousandItems) {
  Column& list = New<Column>({300, 250});
  list._spacingHeight = 10;
  list._padding = Padding{.top = 20, .bottom = 30};
  list.Fill(10'000);
  EXPECT_THAT(list.Seen(), ElementsAre("0@20", "1@130", "2@240"));
  EXPECT_EQ(list.scrollRect().content->transform.Size().y, 20 + 10'000 * 110 - 10 + 30);

  stage.Step();
  std::size_t cells = 0;
  for (int i = 0; i < 300; ++i) {
    list.scrollRect().content->transform.anchoredPosition.y += 37;
    stage.Step();
    if (i == 10) cells = list._cellList.Count();
  }
  EXPECT_EQ(list._cellList.Count(), cells);
  EXPECT_THAT(list.Seen(), ElementsAre("100@-80", "101@30", "102@140"));
  EXPECT_EQ(list.FirstShownIndex(), 100);
  while (list.FirstShownIndex() > 50) {
    list.scrollRect().content->transform.anchoredPosition.y -= 41;
    stage.Step();
    ASSERT_GE(list.Seen().size(), 3u);
  }
  list.scrollRect().SetVerticalNormalizedPosition(0);
  stage.Step();
  EXPECT_THAT(list.Seen(), ElementsAre("9998@10", "9999@120"));
  EXPECT_LE(list._cellList.Count(), 5);
}

// Whatever happens to the items while the player is far down, the view stays covered.
TEST_F(RecyclingListTest, AListMayChangeWhileItIsScrolled) {
  Column& list = New<Column>({300, 250});
  list.Fill(100);
  auto scrollTo = [&](float y) {
    list.scrollRect().content->transform.anchoredPosition.y = y;
    stage.Step();
  };
  scrollTo(5000);
  list.Add(100);
  EXPECT_THAT(list.Seen(), ElementsAre("50@0", "51@100", "52@200"));

  list.Fill(20);  // too short for its position: it scrolls back to its end
  stage.Wait(2);
  EXPECT_THAT(list.Seen(), ElementsAre("17@-50", "18@50", "19@150"));

  list.heightOf = [](int index) { return index % 2 ? 50.0f : 150.0f; };
  list.Fill(100);
  list.ScrollToStart();
  stage.Step();
  EXPECT_THAT(list.Seen(), ElementsAre("0@0", "1@150", "2@200"));

  list.ScrollToStart();  // already there: the next scroll counts all the same
  list.Fill(100);
  scrollTo(2050);
  EXPECT_THAT(list.Seen(), ElementsAre("20@-50", "21@100", "22@150"));
  list.ScrollToStart();
  list.ScrollToLastPosition();  // thinks better of it
  stage.Step();
  EXPECT_THAT(list.Seen(), ElementsAre("20@-50", "21@100", "22@150"));

  scrollTo(2050);
  list.Fill(2);  // all of it fits
  stage.Step(2);
  EXPECT_THAT(list.Seen(), ElementsAre("0@0", "1@150"));
  EXPECT_FALSE(list.scrollRect().enabled());
  int fills = list.fills;
  list.Fill(0);
  EXPECT_THAT(list.Seen(), IsEmpty());
  EXPECT_EQ(list.fills, fills + 1);
}

TEST_F(RecyclingListTest, ACellIsGivenEachItemOnce) {
  Column& list = New<Column>({300, 250});
  list.Fill(1000);
  auto given = [&] {
    int times = 0;
    for (auto& cell : list._cellList) times += static_cast<NumberCell&>(*cell).times;
    return times;
  };
  stage.Step(3);
  EXPECT_EQ(given(), 3);
  list.scrollRect().content->transform.anchoredPosition.y = 90'000;  // past all that lies between
  stage.Step();
  EXPECT_LE(given(), 7);
}

TEST_F(RecyclingListTest, AGridKeepsItsColumns) {
  Column& list = New<Column>({300, 200});
  list._Column = 3;
  list.Fill(7);
  EXPECT_THAT(list.Seen(), ElementsAre("0@0", "1@0+1", "2@0+2", "3@100", "4@100+1", "5@100+2"));
  EXPECT_EQ(list._cellList.Count(), 9);  // the last row is filled up with hidden ones
  EXPECT_EQ(list.scrollRect().content->transform.Size(), (Vector2{300, 300}));
  list.heightOf = [](int index) { return index == 6 ? 150.0f : 100.0f; };
  list.Fill(7);
  EXPECT_EQ(list.scrollRect().content->transform.Size().y, 350) << "the high one can be scrolled to";
  list.heightOf = nullptr;
  list.Fill(7);
  auto& content = list.scrollRect().content->transform;
  for (float y : {130.0f, 100.0f, 0.0f}) {  // pulled over the end, and back
    content.anchoredPosition.y = y;
    list.UpdateVisibleRect();
    list.RecycleAfterScroll(y > 100 ? 1 : -1);
  }
  EXPECT_THAT(list.Seen(), ElementsAre("0@0", "1@0+1", "2@0+2", "3@100", "4@100+1", "5@100+2"));
  list.Fill(300);
  content.anchoredPosition.y = 2050;
  stage.Step();
  EXPECT_THAT(list.Seen(), ElementsAre("60@-50", "61@-50+1", "62@-50+2", "63@50", "64@50+1", "65@50+2", "66@150",
                                       "67@150+1", "68@150+2"));
}

TEST_F(RecyclingListTest, ARowIsCoveredToItsRightEdge) {
  Row& row = New<Row>({250, 100});
  row._padding = Padding{.left = 10};
  row._spacingWidth = 5;
  row.Fill(40);
  EXPECT_THAT(row.Seen(), ElementsAre("0@10", "1@115", "2@220"));
  for (float x : {-60.0f, -1100.0f, -1000.0f}) {
    row.scrollRect().content->transform.anchoredPosition.x = x;
    stage.Step();
  }
  EXPECT_THAT(row.Seen(), ElementsAre("9@-45", "10@60", "11@165"));
}

TEST_F(RecyclingListTest, AFingerScrolls) {
  Column& list = New<Column>({300, 250});
  list.Fill(100);
  stage.Step(2);
  stage.Drag(list, {0, 200});
  stage.Wait(3);
  EXPECT_GT(list.FirstShownIndex(), 0);
  EXPECT_GE(list.Seen().size(), 3u);
}

}  // namespace
}  // namespace velden
