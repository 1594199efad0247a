#include "engine/ui/input/scroll_rect.h"

#include <gmock/gmock.h>

#include "engine/testing/stage.h"

namespace velden {
namespace {

// 400 high, its content 1000.
class ScrollRectTest : public testing::Test {
 protected:
  ScrollRectTest() {
    GameObject* object = stage.canvas->NewChild("List");
    object->transform.sizeDelta = {300, 400};
    list = object->Add<ScrollRect>();
    content = &list->content->transform;
    content->sizeDelta.y = 1000;
    list->onValueChanged.Add([this](Vector2 position) { told.push_back(position.y); });
    stage.Step();
    told.clear();
  }
  float Scrolled() const { return content->anchoredPosition.y; }
  Stage stage;
  ScrollRect* list;
  Transform* content;
  std::vector<float> told;
};

TEST_F(ScrollRectTest, TellsEveryChangeOfThePositionAlsoByCodeAndNothingElse) {
  stage.Step(5);
  EXPECT_TRUE(told.empty());
  content->anchoredPosition.y = 300;
  stage.Step(3);
  list->SetVerticalNormalizedPosition(0);
  stage.Step(3);
  EXPECT_THAT(told, testing::ElementsAre(0.5f, 0));
  EXPECT_FLOAT_EQ(Scrolled(), 600);
}

TEST_F(ScrollRectTest, TheContentFollowsTheFingerAndCoastsUntilItIsTouched) {
  stage.Press("List");
  stage.Move({0, 120}, 6);
  EXPECT_FLOAT_EQ(Scrolled(), 120);
  stage.Release();
  stage.Wait(0.1);
  float coasted = Scrolled();
  EXPECT_GT(coasted, 150);
  stage.Press("List");
  EXPECT_FLOAT_EQ(Scrolled(), coasted);
  stage.Release();
  stage.Wait(0.2);
  EXPECT_FLOAT_EQ(Scrolled(), coasted);
}

TEST_F(ScrollRectTest, WhereCodeMovesItWhileItCoastsItStays) {
  stage.Drag("List", {0, 120});
  stage.Step(2);
  ASSERT_NE(list->velocity.y, 0);
  content->anchoredPosition.y = 400;
  stage.Wait(0.2);
  EXPECT_FLOAT_EQ(Scrolled(), 400);
}

TEST_F(ScrollRectTest, PulledOverItsEdgeItGivesWayAndComesBackAsItsKindSays) {
  struct {
    ScrollMovement kind;
    float least, most, after;
  } cases[] = {{ScrollMovement::ELASTIC, -100, -50, 0},
               {ScrollMovement::CLAMPED, 0, 0, 0},
               {ScrollMovement::UNRESTRICTED, -150, -150, -150}};
  for (auto& [kind, least, most, after] : cases) {
    list->movementType = kind;
    list->inertia = false;
    stage.Press("List");
    stage.Move({0, -150}, 3);
    EXPECT_GE(Scrolled(), least - 0.01f) << NameOf(kind).str();
    EXPECT_LE(Scrolled(), most + 0.01f) << NameOf(kind).str();
    stage.Release();
    stage.Wait(1.5);
    EXPECT_NEAR(Scrolled(), after, 0.01f) << NameOf(kind).str();
    told.clear();
    stage.Step(10);
    EXPECT_TRUE(told.empty()) << NameOf(kind).str();
  }
}

TEST_F(ScrollRectTest, ContentThatFitsStaysAtItsStart) {
  content->sizeDelta.y = 100;
  stage.Drag("List", {0, -80});
  stage.Wait(1.5);
  EXPECT_NEAR(Scrolled(), 0, 0.01f);
  EXPECT_EQ(list->NormalizedPosition().y, 1);
  list->SetVerticalNormalizedPosition(0);
  stage.Wait(1);
  EXPECT_NEAR(Scrolled(), 0, 0.01f);
}

TEST_F(ScrollRectTest, SwitchedOffInADragItLetsGo) {
  stage.Press("List");
  stage.Move({0, 60}, 3);
  list->SetEnabled(false);
  stage.Move({0, 60}, 3);
  EXPECT_FLOAT_EQ(Scrolled(), 60);
  list->SetEnabled(true);
  stage.Wait(0.5);
  EXPECT_FLOAT_EQ(Scrolled(), 60);
}

TEST_F(ScrollRectTest, TheWheelMovesItButNotBeyondItsEnds) {
  stage.TurnWheel({0, -2}, "List");
  EXPECT_FLOAT_EQ(Scrolled(), 120);
  stage.TurnWheel({0, 50}, "List");
  EXPECT_FLOAT_EQ(Scrolled(), 0);
}

TEST(ScrollRect, AndItsBarMoveEachOther) {
  Stage stage;
  GameObject* barObject = stage.canvas->NewChild("Bar");
  auto* bar = barObject->Add<Scrollbar>();
  bar->direction = TrackDirection::BOTTOM_TO_TOP;
  barObject->transform.anchoredPosition = {300, 0};
  GameObject* object = stage.canvas->NewChild("List");
  object->SetActive(false);
  object->transform.sizeDelta = {300, 400};
  auto* list = object->Add<ScrollRect>();
  list->verticalScrollbar.Set(bar);
  list->content->transform.sizeDelta.y = 1600;
  object->SetActive(true);
  stage.Step();
  EXPECT_FLOAT_EQ(bar->Size(), 0.25f);
  EXPECT_FLOAT_EQ(bar->Value(), 1);
  bar->SetValue(0.5f);
  EXPECT_FLOAT_EQ(list->content->transform.anchoredPosition.y, 600);
}

}  // namespace
}  // namespace velden
