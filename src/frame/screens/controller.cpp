#include "frame/screens/controller.h"

#include "frame/input/input_locks.h"

namespace velden {

void VeldenBaseController::Created() { Initialize(); }
void VeldenBaseController::FirstFrame() { Setup(); }

void VeldenBaseController::Update() {
  if (std::exchange(_isBegun, true)) UpdateFrame();
}

void VeldenBaseController::Destroyed() { CleanUp(); }

Task VeldenBaseController::RunTogether(Tasks tasks, Action<> finishedCallback) {
  return RunTogether(this, std::move(tasks), std::move(finishedCallback));
}

Task VeldenBaseController::RunTogether(Ptr<Component> owner, Tasks tasks, Action<> finishedCallback) {
  TouchBlock block;
  co_await owner->Together(std::move(tasks));
  block.Release();
  finishedCallback();
}

Task VeldenBaseController::RunInTurn(Tasks tasks, Action<> finishedCallback) {
  TouchBlock block;
  for (Task& task : tasks) co_await StartTask(std::move(task));
  block.Release();
  finishedCallback();
}

}  // namespace velden
