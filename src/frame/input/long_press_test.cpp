#include "frame/input/long_press.h"

#include <gmock/gmock.h>

#include "engine/testing/stage.h"
#include "engine/ui/image.h"
#include "engine/ui/input_dispatcher.h"
#include "frame/input/input_locks.h"
#include "frame/input/long_touch_trigger.h"
#include "frame/input/task_button.h"

namespace velden {
namespace {

using ExEventTrigger::LongTouchTrigger;
using testing::ElementsAre;
using testing::IsEmpty;

class LongPressTest : public testing::Test {
 protected:
  template <class T>
  T* New(const char* name, GameObject* parent, Vector2 size = {200, 100}) {
    GameObject* object = parent->NewChild(name);
    object->transform.sizeDelta = size;
    object->Add<Image>();
    return object->Add<T>();
  }
  LongPressButton* NewButton(GameObject* parent) {
    auto* button = New<LongPressButton>("Button", parent);
    Hear(button->onPointerDownEvent, "down");
    Hear(button->onPointerUpEvent, "up");
    Hear(button->onClickEvent, "click");
    Hear(button->onLongPressStart, "start");
    Hear(button->onLongPress, "repeat");
    Hear(button->onLongPressEnd, "end");
    Hear(button->onCancelEvent, "cancel");
    Hear(button->onPointerDownWhileDisabled, "barred down");
    Hear(button->onPointerUpWhileDisabled, "barred up");
    return button;
  }
  void Hear(Event<>& event, const char* name) {
    event.Add([this, name] { heard.push_back(name); });
  }
  std::vector<std::string> Heard() { return std::exchange(heard, {}); }

  std::vector<std::string> heard;
  Stage stage;
};

TEST_F(LongPressTest, TheTimeTellsATapFromALongPress) {
  LongPressButton* button = NewButton(stage.canvas);
  stage.world.timeScale = 0;  // it counts real time
  stage.Hold("Button", 0.4);
  EXPECT_THAT(Heard(), ElementsAre("down", "up", "click"));
  stage.Hold("Button", 0.57);
  EXPECT_THAT(Heard(), ElementsAre("down", "start", "up"));
  stage.Hold("Button", 0.85);
  EXPECT_THAT(Heard(), ElementsAre("down", "start", "repeat", "repeat", "up"));
  EXPECT_FALSE(button->IsLongPressing);
  button->IsDisabled = true;
  stage.Hold("Button", 1);
  EXPECT_THAT(Heard(), ElementsAre("barred down", "barred up"));
  button->IsDisabled = false;
  stage.Press("Button");
  button->IsDisabled = true;  // under the finger
  stage.Release();
  stage.Wait(1);
  EXPECT_THAT(Heard(), ElementsAre("down", "barred up"));
}

TEST_F(LongPressTest, OnceItsOwnerEndsItNobodyHearsOfTheFinger) {
  LongPressButton* button = NewButton(stage.canvas);
  Ptr<GameObject> cover;
  button->SetLongPressEndCheck([] { return true; });
  button->onLongPressEnd.Add([&] {
    button->gameObject().SetActive(false);  // another screen takes its place
    cover = &NewButton(stage.canvas)->gameObject();
  });
  for (bool isExitDisable : {false, true}) {
    button->gameObject().SetActive(true);
    button->keepsPressOutside = isExitDisable;
    stage.Press("Button");
    stage.Wait(2);
    EXPECT_THAT(Heard(), ElementsAre("down", "start", "repeat", "end"));
    EXPECT_FALSE(InputDispatcher::IsEnabled());
    stage.Release();
    EXPECT_TRUE(InputDispatcher::IsEnabled());
    stage.Tap(*cover);
    EXPECT_THAT(Heard(), ElementsAre("down", "up", "click"));
    cover->Destroy();
    stage.Step();
  }
}

TEST_F(LongPressTest, AFingerThatLeavesGivesNoTap) {
  LongPressButton* button = NewButton(stage.canvas);
  stage.Press("Button");
  stage.Move({0, 300});
  EXPECT_THAT(Heard(), ElementsAre("down", "up"));
  stage.Release();
  EXPECT_THAT(Heard(), IsEmpty());

  button->keepsPressOutside = true;
  stage.Press("Button");
  stage.Move({0, 300});
  stage.Wait(0.55);
  EXPECT_THAT(Heard(), ElementsAre("down", "start"));
  InputDispatcher::SetEnabled(false);  // its release will never come
  stage.Release();
  stage.Step();
  EXPECT_THAT(Heard(), ElementsAre("up"));
  EXPECT_FALSE(button->IsLongPressing);
}

TEST_F(LongPressTest, APauseEndsALongPressOnce) {
  NewButton(stage.canvas);
  for (double held : {0.2, 0.6}) {
    stage.Press("Button");
    stage.Wait(held);
    Heard();
    stage.Pause();
    stage.Resume();
    stage.Wait(1);
    if (held < 0.5)
      EXPECT_THAT(Heard(), IsEmpty());
    else
      EXPECT_THAT(Heard(), ElementsAre("cancel"));
  }
}

TEST_F(LongPressTest, AScrollViewTakesALongPressOver) {
  auto* scroll = New<LongPressScroll>("Scroll", stage.canvas, {300, 400});
  scroll->content->transform.SetSize({300, 1000});
  LongPressButton* button = NewButton(scroll->content.get());
  stage.Press("Button");
  stage.Wait(0.55);
  stage.Move({0, 60}, 3);
  EXPECT_THAT(Heard(), ElementsAre("down", "start", "up"));
  EXPECT_TRUE(button->IsLongPressing);
  stage.Wait(0.2);
  EXPECT_THAT(Heard(), ElementsAre("repeat", "repeat"));
  scroll->vertical = false;  // as screens do while something is chosen
  stage.Release();
  EXPECT_FALSE(button->IsLongPressing);
  EXPECT_TRUE(scroll->vertical);
  stage.Drag("Button", {0, -60});
  EXPECT_THAT(Heard(), ElementsAre("down", "up"));
}

Task DoAndWait(Action<> action) {
  action();
  co_await NextFrame(5);
}

Task DoAndFail(Action<> action) {
  action();
  co_await NextFrame();
  throw std::runtime_error("no answer");
}

TEST_F(LongPressTest, AnExButtonRunsItsTasksOnce) {
  auto* button = New<TaskButton>("Buy", stage.canvas);
  auto note = [this](const char* name) {
    return [this, name] { heard.push_back(std::string(name) + (TouchCover::IsUp() ? " blocked" : "")); };
  };
  button->RunWhenClicked([=] { return DoAndWait(note("buy")); }, [=] { return DoAndWait(note("after")); });
  button->OnPointerClick();
  button->OnPointerClick();
  stage.Wait(0.5);
  stage.Tap("Buy");
  stage.Wait(0.5);
  EXPECT_THAT(Heard(), ElementsAre("buy blocked", "after", "buy blocked", "after"));

  button->RunWhenClicked([=] { return DoAndFail(note("buy")); }, nullptr);
  for (int click = 0; click < 2; ++click) {
    stage.Tap("Buy");
    stage.Wait(0.1);
    stage.ExpectLog(LogKind::EXCEPTION, "no answer");
  }
  EXPECT_THAT(Heard(), ElementsAre("buy blocked", "buy blocked"));

  button->RunWhenClicked([=] { return DoAndWait(note("buy")); }, nullptr);
  button->OnPointerClick();
  button->gameObject().SetActive(false);  // in the middle of it
  EXPECT_FALSE(TouchCover::IsUp());
  button->gameObject().SetActive(true);
  button->interactable = false;
  button->OnPointerClick();
  button->interactable = true;
  button->RunWhenClicked(nullptr, nullptr);
  button->OnPointerClick();
  EXPECT_FALSE(TouchCover::IsUp());
  EXPECT_THAT(Heard(), ElementsAre("buy blocked"));
}

TEST_F(LongPressTest, ALongTouchTriggerCountsTheGamesTime) {
  auto* trigger = New<LongTouchTrigger>("Trigger", stage.canvas);
  Hear(trigger->onClickEvent, "click");
  Hear(trigger->onLongClickStartEvent, "start");
  Hear(trigger->onLongClickEndEvent, "end");
  Hear(trigger->onLongClickCancelEvent, "cancel");
  stage.Step();
  stage.ExpectLog(LogKind::WARNING, "ロングクリック終了条件デリゲートがヌルです");
  bool isOver = false;
  trigger->SetLongPressEndCheck([&] { return isOver; });
  stage.world.timeScale = 0;
  stage.Hold("Trigger", 1);
  EXPECT_THAT(Heard(), ElementsAre("click"));
  stage.world.timeScale = 1;
  stage.Hold("Trigger", 1);
  EXPECT_THAT(Heard(), ElementsAre("start", "cancel"));
  stage.Press("Trigger");
  trigger->gameObject().SetActive(false);
  stage.Release();
  trigger->gameObject().SetActive(true);
  stage.Wait(1);
  EXPECT_THAT(Heard(), IsEmpty());
  isOver = true;
  stage.Hold("Trigger", 1);
  EXPECT_THAT(Heard(), ElementsAre("start", "end"));
}

}  // namespace
}  // namespace velden
