#include "frame/screens/screen_controller.h"

#include "frame/input/input_locks.h"

namespace velden {

void ScreenController::Created() { Initialize(); }
void ScreenController::FirstFrame() { Setup(); }

void ScreenController::Update() {
  if (std::exchange(_isBegun, true)) UpdateFrame();
}

void ScreenController::Destroyed() { CleanUp(); }

Task ScreenController::RunTogether(Tasks tasks, Action<> finishedCallback) {
  return RunTogether(this, std::move(tasks), std::move(finishedCallback));
}

Task ScreenController::RunTogether(Ptr<Component> owner, Tasks tasks, Action<> finishedCallback) {
  TouchBlock block;
  co_await owner->Together(std::move(tasks));
  block.Release();
  finishedCallback();
}

Task ScreenController::RunInTurn(Tasks tasks, Action<> finishedCallback) {
  TouchBlock block;
  for (Task& task : tasks) co_await StartTask(std::move(task));
  block.Release();
  finishedCallback();
}

}  // namespace velden
