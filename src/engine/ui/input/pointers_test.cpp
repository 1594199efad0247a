#include <gmock/gmock.h>

#include "engine/testing/stage.h"
#include "engine/ui/image.h"
#include "engine/ui/input/event_trigger.h"
#include "engine/ui/input_dispatcher.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

std::vector<std::string> heard;
std::vector<std::string> Heard() { return std::exchange(heard, {}); }

void Hear(Component& who, const char* what) { heard.push_back(who.gameObject().name.str() + " " + what); }

// Like a button, it takes touches, but leaves drags to others.
struct Pressable : Component,
                   PointerDownHandler,
                   PointerUpHandler,
                   PointerClickHandler,
                   PointerEnterHandler,
                   PointerExitHandler {
  void OnPointerDown(PointerEvent&) override {
    Hear(*this, "down");
    if (onDown) onDown();
  }
  void OnPointerUp(PointerEvent&) override { Hear(*this, "up"); }
  void OnPointerClick(PointerEvent&) override { Hear(*this, "click"); }
  void OnPointerEnter(PointerEvent&) override { Hear(*this, "enter"); }
  void OnPointerExit(PointerEvent&) override { Hear(*this, "exit"); }
  void Paused(bool on) override { Hear(*this, on ? "paused" : "resumed"); }
  Action<> onDown;
};

struct Draggable : Component, DragHandler {
  void OnPotentialDrag(PointerEvent&) override { Hear(*this, "touched"); }
  void OnBeginDrag(PointerEvent&) override { Hear(*this, "begin"); }
  void OnDrag(PointerEvent&) override { Hear(*this, "drag"); }
  void OnEndDrag(PointerEvent&) override { Hear(*this, "end"); }
};

// "Cell" lies on "List", which can be dragged; "Other" beside them.
class PointersTest : public testing::Test {
 protected:
  PointersTest() {
    heard.clear();
    GameObject* list = New("List", stage.canvas, {0, 0});
    list->Add<Draggable>();
    list->transform.sizeDelta = {600, 600};
    cell = New("Cell", list, {0, 0})->Add<Pressable>();
    other = New("Other", stage.canvas, {0, 500})->Add<Pressable>();
    stage.Step();
  }
  static GameObject* New(const char* name, GameObject* parent, Vector2 place) {
    GameObject* object = parent->NewChild(name);
    object->Add<Image>();
    object->transform.anchoredPosition = place;
    return object;
  }
  Stage stage;
  Pressable *cell, *other;
};

TEST_F(PointersTest, ATapIsDownUpAndClickOnTheFrontElementOrTheNearestAboveThatCares) {
  New("Icon", &cell->gameObject(), {0, 0});
  stage.Tap("Icon");
  EXPECT_THAT(Heard(), ElementsAre("Cell enter", "Cell down", "List touched", "Cell up", "Cell click", "Cell exit"));
}

TEST_F(PointersTest, AClickNeedsTheFingerLiftedWhereItWentDown) {
  stage.Press("Other");
  stage.Move({0, -100});
  EXPECT_THAT(Heard(), ElementsAre("Other enter", "Other down", "Other exit"));
  stage.Release();
  EXPECT_THAT(Heard(), ElementsAre("Other up"));
}

TEST_F(PointersTest, ADragTakesThePressAwayFromTheElementItBeganOn) {
  stage.Press("Cell");
  stage.Move({4, 0});  // too short for a drag: no finger is quite still
  EXPECT_THAT(Heard(), ElementsAre("Cell enter", "Cell down", "List touched"));
  stage.Move({30, 0});
  EXPECT_THAT(Heard(), ElementsAre("List begin", "Cell up", "List drag"));
  stage.Step();
  stage.Release();
  EXPECT_THAT(Heard(), ElementsAre("List end", "Cell exit"));
}

TEST_F(PointersTest, NoDragBeginsBelowWhatHasOpenedSinceThePress) {
  stage.Press("Cell");
  New("Window", stage.canvas, {0, 0})->transform.sizeDelta = {900, 900};
  stage.Move({60, 0}, 3);
  stage.Release();
  EXPECT_THAT(Heard(), ElementsAre("Cell enter", "Cell down", "List touched", "Cell exit", "Cell up"));
}

TEST_F(PointersTest, EveryFingerIsFollowedByItself) {
  stage.Press("Cell", 0);
  stage.Press("Other", 1);
  stage.Move({0, 30}, 1, 0);
  Heard();
  stage.Release(1);
  EXPECT_THAT(Heard(), ElementsAre("Other up", "Other click", "Other exit"));
  stage.Release(0);
  EXPECT_THAT(Heard(), ElementsAre("List end", "Cell exit"));
}

TEST_F(PointersTest, SwitchedOffTheDispatcherDropsWhatIsUnderWayAndAHeldFingerStaysUnheard) {
  stage.Press("Other");
  stage.Press("Cell", 1);
  stage.Move({30, 0}, 1, 1);
  Heard();
  InputDispatcher::SetEnabled(false);
  EXPECT_THAT(Heard(), IsEmpty());  // whoever switches it off gets no calls during that
  stage.Step();
  EXPECT_THAT(Heard(), ElementsAre("Other exit", "List end", "Cell exit"));
  InputDispatcher::SetEnabled(true);
  stage.Move({0, 10});
  stage.Release();
  stage.Release(1);
  EXPECT_THAT(Heard(), IsEmpty());
  stage.Tap("Other");
  EXPECT_THAT(Heard(), ElementsAre("Other enter", "Other down", "Other up", "Other click", "Other exit"));
}

TEST_F(PointersTest, OffAndOnWithinACallbackDropsThePressToo) {
  other->onDown = [] {
    InputDispatcher::SetEnabled(false);
    InputDispatcher::SetEnabled(true);
  };
  stage.Tap("Other");
  EXPECT_THAT(Heard(), ElementsAre("Other enter", "Other down", "Other exit"));
}

TEST_F(PointersTest, APressedElementThatGoesHearsNoClick) {
  for (bool isDestroyed : {false, true}) {
    stage.Press("Other");
    Heard();
    if (isDestroyed)
      other->gameObject().Destroy();
    else
      other->gameObject().SetActive(false);
    stage.Step();
    if (!isDestroyed) other->gameObject().SetActive(true);
    stage.Release();
    EXPECT_THAT(Heard(), testing::Not(testing::Contains(testing::AnyOf("Other up", "Other click"))));
  }
}

TEST_F(PointersTest, PausingCutsTouchesOffAfterEverybodyKnowsOfThePause) {
  stage.Press("Other");
  Heard();
  stage.Pause();
  EXPECT_THAT(Heard(), ElementsAre("Cell paused", "Other paused", "Other exit"));
  stage.Resume();
  EXPECT_THAT(Heard(), ElementsAre("Cell resumed", "Other resumed"));
}

TEST_F(PointersTest, AHandlerThatThrowsStopsNobodyElse) {
  other->onDown = [] { throw std::runtime_error("no luck"); };
  stage.Tap("Other");
  stage.Tap("Cell");
  stage.ExpectLog(LogKind::EXCEPTION, "no luck");
  EXPECT_THAT(Heard(), testing::Contains("Cell click"));
}

TEST_F(PointersTest, ATriggerTakesOnlyTheDragsItHasCallbacksFor) {
  auto* trigger = cell->gameObject().Add<EventTrigger>();
  stage.Drag("Cell", {50, 0});
  EXPECT_THAT(Heard(), testing::Contains("List begin"));
  int drags = 0;
  trigger->onDrag.Add([&](PointerEvent&) { ++drags; });
  stage.Drag("Cell", {50, 0}, 5);
  EXPECT_THAT(Heard(), testing::Not(testing::Contains("List begin")));
  EXPECT_GT(drags, 2);
}

TEST(Touches, TellWhatHasMovedAndWhichKeysWentDownInThisFrameAlone) {
  Stage stage;
  stage.PressAt({100, 100});
  stage.Move({7, -3});
  ASSERT_EQ(Input::TouchCount(), 1);
  EXPECT_EQ(Input::Movement(0), (Vector2{7, -3}));
  stage.PressBack();
  EXPECT_TRUE(Input::IsBackKeyDown());
  EXPECT_EQ(Input::Movement(0), Vector2());
  stage.world.Frame(0.1);  // a frame without new input
  EXPECT_FALSE(Input::IsBackKeyDown());
  EXPECT_EQ(Input::ThisFrame().touches[0].phase, TouchPhase::STATIONARY);
  stage.Release();
  EXPECT_EQ(Input::ThisFrame().touches[0].phase, TouchPhase::ENDED);
  stage.world.Frame(0.1);
  EXPECT_EQ(Input::TouchCount(), 0);
}

}  // namespace
}  // namespace velden
