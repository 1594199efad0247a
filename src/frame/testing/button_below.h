// A button below a window that a task waits for. No touch may reach it before the task has gone on.
//
//   ButtonBelow below(stage);
//   below.Await(manager->ShowPage(URL::URL_HELP));
//   stage.Tap("閉じる");
//   below.ExpectItsClickComesLater();
#pragma once
#include <gmock/gmock.h>

#include "engine/app/finder.h"
#include "engine/objects/templates.h"
#include "engine/ui/input/button.h"
#include "frame/testing/game_stage.h"

namespace velden {

class ButtonBelow {
 public:
  explicit ButtonBelow(GameStage& stage)
      : _stage(stage), _button(*Templates::Create("UI/Kit/Button", stage.canvas)->Get<Button>()) {
    _button.onClick.Add([this] { _clicks.push_back(*_hasGoneOn); });
  }
  bool IsCovered() const { return !WhyNoTouch(_button.gameObject()).IsNull(); }

  template <class Window>
  void Await(Window window) {
    *_hasGoneOn = false;
    _clicks.clear();
    _button.StartTask(GoOnAfter(std::move(window), _hasGoneOn));
  }

  void ExpectItsClickComesLater() {
    _stage.WaitUntil([this] { return !IsCovered(); });
    _stage.PressAt(_stage.MiddleOf(_button));
    _stage.Release();
    _stage.Wait(0.5);
    EXPECT_TRUE(*_hasGoneOn);
    EXPECT_THAT(_clicks, testing::ElementsAre(true));
  }

 private:
  template <class Window>
  static Task GoOnAfter(Window window, Ref<bool> hasGoneOn) {
    co_await std::move(window);
    *hasGoneOn = true;
  }

  GameStage& _stage;
  Button& _button;
  Ref<bool> _hasGoneOn = New<bool>(false);
  std::vector<bool> _clicks;  // whether the task had gone on by then
};

}  // namespace velden
