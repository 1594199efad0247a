#include "engine/ui/layout.h"

#include <gtest/gtest.h>

#include "engine/objects/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/text_element.h"

namespace velden {
namespace {

class LayoutTest : public testing::Test {
 protected:
  static GameObject* AddBox(GameObject& parent, float width, float height) {
    GameObject* box = parent.NewChild("Box");
    box->transform.sizeDelta = {width, height};
    return box;
  }
  // From the parent's upper left corner: x to the right, y down.
  static Rect PlaceOf(const GameObject& object) {
    const Transform& outer = object.parent()->transform;
    Vector3 position = object.transform.Position();
    Rect own = object.transform.LocalRect(), around = outer.LocalRect();
    return {position.x + own.x - around.x, around.y + around.height - position.y - own.y - own.height, own.width,
            own.height};
  }
  static std::vector<Rect> PlacesIn(GameObject& parent) {
    LayoutController::Rebuild(parent.transform);
    std::vector<Rect> places;
    for (auto& child : parent.children()) places.push_back(PlaceOf(*child));
    return places;
  }

  World world;
  GameObject& root = world.Create<Canvas>("Canvas")->gameObject();
  GameObject* home = AddBox(root, 300, 100);
};

TEST_F(LayoutTest, RowsAndColumnsShareTheirRoom) {
  auto* row = home->Add<HorizontalLayoutGroup>();
  row->padding = Padding{10, 20, 5, 15};
  row->spacing = 10;
  AddBox(*home, 50, 40)->transform.pivot = {1, 0};
  AddBox(*home, 100, 20);
  EXPECT_EQ(PlacesIn(*home), (std::vector<Rect>{{10, 5, 50, 40}, {70, 5, 100, 20}}));
  row->childAlignment = ChildAlignment::LOWER_RIGHT;  // 110 and 40 units are left
  EXPECT_EQ(PlacesIn(*home), (std::vector<Rect>{{120, 45, 50, 40}, {180, 65, 100, 20}}));

  row->childAlignment = ChildAlignment::UPPER_LEFT;
  row->controlWidth = row->controlHeight = row->expandHeight = true;
  auto* first = home->Child(0)->Add<LayoutElement>();
  auto* second = home->Child(1)->Add<LayoutElement>();
  first->minWidth = 20;
  first->preferredWidth = 60;
  second->flexibleWidth = 1;
  EXPECT_EQ(PlacesIn(*home), (std::vector<Rect>{{10, 5, 60, 80}, {80, 5, 200, 80}}));
  first->flexibleWidth = 3;
  EXPECT_EQ(PlacesIn(*home), (std::vector<Rect>{{10, 5, 210, 80}, {230, 5, 50, 80}}));
  home->transform.sizeDelta.x = 80;  // leaves 40 for both, half of what they want
  second->preferredWidth = 0;
  EXPECT_EQ(PlacesIn(*home), (std::vector<Rect>{{10, 5, 40, 80}, {60, 5, 0, 80}}));

  second->ignoreLayout = true;
  home->Child(1)->transform.anchoredPosition = {7, -3};
  home->Child(0)->SetActive(false);
  PlacesIn(*home);
  EXPECT_EQ(home->Child(1)->transform.anchoredPosition, (Vector2{7, -3}));
}

TEST_F(LayoutTest, GridsFillFromAnyCorner) {
  auto* grid = home->Add<GridLayoutGroup>();
  grid->cellSize = {50, 20};
  grid->spacing = {10, 5};
  for (int i = 0; i < 5; ++i) AddBox(*home, 1, 1);
  struct Case {
    GridConstraint constraint;
    GridAxis axis;
    GridCorner corner;
    Vector2 second, last;
  };
  home->transform.sizeDelta = {175, 80};
  for (const Case& c : {
           Case{GridConstraint::FLEXIBLE, GridAxis::HORIZONTAL, GridCorner::UPPER_LEFT, {60, 0}, {60, 25}},
           {GridConstraint::FIXED_COLUMN_COUNT, GridAxis::HORIZONTAL, GridCorner::UPPER_RIGHT, {0, 0}, {60, 50}},
           {GridConstraint::FIXED_ROW_COUNT, GridAxis::VERTICAL, GridCorner::UPPER_LEFT, {0, 25}, {120, 0}},
           {GridConstraint::FIXED_COLUMN_COUNT, GridAxis::VERTICAL, GridCorner::LOWER_LEFT, {0, 25}, {60, 25}},
       }) {
    grid->constraint = c.constraint;
    grid->startAxis = c.axis;
    grid->startCorner = c.corner;
    auto places = PlacesIn(*home);
    SCOPED_TRACE(testing::Message() << static_cast<int>(c.constraint) << static_cast<int>(c.corner));
    EXPECT_EQ(places[1], (Rect{c.second.x, c.second.y, 50, 20}));
    EXPECT_EQ(places[4], (Rect{c.last.x, c.last.y, 50, 20}));
  }
}

TEST_F(LayoutTest, ContentGrowsWithWhatIsInIt) {
  home->Add<VerticalLayoutGroup>()->controlHeight = true;
  home->Get<VerticalLayoutGroup>()->controlWidth = true;
  home->Get<VerticalLayoutGroup>()->expandWidth = true;
  home->Add<ContentSizeFitter>()->verticalFit = FitMode::PREFERRED_SIZE;
  home->transform.sizeDelta = {100, 0};
  auto* text = home->NewChild("Text")->Add<TextElement>();
  text->fontSize = 20;
  text->text = "一二三四五";
  GameObject* list = home->NewChild("List");
  auto* grid = list->Add<GridLayoutGroup>();
  grid->cellSize = {40, 30};
  for (int i = 0; i < 5; ++i) list->NewChild("Cell");
  LayoutController::Rebuild(home->transform);
  float line = text->PreferredHeight();
  EXPECT_GT(line, 20);
  EXPECT_NEAR(home->transform.Size().y, line + 90, 0.01f) << "five cells, two beside each other";

  text->text = "一二三四五六七八";  // now it needs two lines
  list->Child(0)->Destroy();
  LayoutController::Rebuild(home->transform);
  EXPECT_NEAR(home->transform.Size().y, 2 * line + 60, 0.01f) << "the destroyed cell counts no longer";
}

TEST_F(LayoutTest, ChildKeepsThePlaceThatCodeGaveIt) {
  home->Add<HorizontalLayoutGroup>();
  GameObject* first = AddBox(*home, 50, 50);
  GameObject* second = AddBox(*home, 50, 50);
  PlacesIn(*home);
  second->transform.anchoredPosition.x = 0;  // as if it slid in
  PlacesIn(*home);
  EXPECT_EQ(second->transform.anchoredPosition.x, 0);
  first->transform.sizeDelta.x = 60;
  EXPECT_EQ(PlacesIn(*home)[1].x, 60);

  // A new child gets its place even if it has the same address as a former one.
  for (int i = 0; i < 8; ++i) {
    home->Child(1)->Destroy();
    world.Frame(0);
    GameObject* next = AddBox(*home, 50, 50);
    next->transform.anchorMin = next->transform.anchorMax = {0, 1};
    ASSERT_EQ(PlacesIn(*home)[1].x, 60);
  }
}

TEST_F(LayoutTest, KeepsProportions) {
  GameObject* box = AddBox(*home, 10, 10);
  auto* fitter = box->Add<AspectRatioFitter>();
  fitter->aspectRatio = 2;
  struct Case {
    AspectMode mode;
    Rect place;
  };
  for (const Case& c : {Case{AspectMode::FIT_IN_PARENT, {50, 0, 200, 100}},
                        {AspectMode::ENVELOPE_PARENT, {0, -25, 300, 150}},
                        {AspectMode::WIDTH_CONTROLS_HEIGHT, {0, -25, 300, 150}}}) {
    fitter->aspectMode = c.mode;
    EXPECT_EQ(PlacesIn(*home)[0], c.place) << static_cast<int>(c.mode);
  }
}

}  // namespace
}  // namespace velden
