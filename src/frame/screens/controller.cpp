#include "frame/screens/controller.h"

#include "frame/input/input_locks.h"

namespace velden {

void VeldenBaseController::Created() { Initialize(); }
void VeldenBaseController::FirstFrame() { Setup(); }

void VeldenBaseController::Update() {
  if (std::exchange(_isBegun, true)) UpdateFrame();
}

void VeldenBaseController::Destroyed() { Kill(); }

Task VeldenBaseController::WaitCoroutines(Tasks tasks, Action<> finishedCallback) {
  return WaitCoroutines(this, std::move(tasks), std::move(finishedCallback));
}

Task VeldenBaseController::WaitCoroutines(Ptr<Component> owner, Tasks tasks, Action<> finishedCallback) {
  TouchBlock block;
  co_await owner->Together(std::move(tasks));
  block.Release();
  finishedCallback();
}

Task VeldenBaseController::WaitCoroutinesExecute(Tasks tasks, Action<> finishedCallback) {
  TouchBlock block;
  for (Task& task : tasks) co_await StartTask(std::move(task));
  block.Release();
  finishedCallback();
}

}  // namespace velden
