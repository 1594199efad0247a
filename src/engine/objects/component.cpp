#include "engine/objects/component.h"

#include <cxxabi.h>

#include <cstdlib>
#include <typeinfo>

#include "engine/objects/world.h"

namespace velden {

Component::Component() : _life(New<Life>()) {}
Component::~Component() { _life->over = true; }

Transform& Component::transform() const { return _object->transform; }

// Only components that don't override these calls get here. They aren't called again.
void Component::Update() { _isNotOverridden[0] = true; }
void Component::Animate() { _isNotOverridden[1] = true; }
void Component::LateUpdate() { _isNotOverridden[2] = true; }

void Component::SetEnabled(bool on) {
  _enabled = on;
  if (_created) SetRunning(on && _object->activeInHierarchy());
}
bool Component::IsActive() const { return _enabled && _object->activeInHierarchy(); }

void Component::SetRunning(bool on) {
  if (_running == on) return;
  _running = on;
  World& world = _object->world();
  if (!_hasHadFirstFrame) {
    if (on) {
      _callIndices[0] = static_cast<int>(world._awaitingFirstFrame.size());
      world._awaitingFirstFrame.push_back(this);
    } else {
      world._awaitingFirstFrame[_callIndices[0]] = nullptr;
      _callIndices[0] = -1;
    }
  } else {
    for (int stage = 0; stage < StageCount; ++stage) {
      auto& list = world._callLists[stage].components;
      if (on && !_isNotOverridden[stage]) {
        _callIndices[stage] = static_cast<int>(list.size());
        list.push_back(this);
      } else if (!on && _callIndices[stage] >= 0) {
        list[_callIndices[stage]] = nullptr;
        _callIndices[stage] = -1;
      }
    }
  }
  try {
    on ? Enabled() : Disabled();
  } catch (...) {
    LogCaught(on ? "enabled" : "disabled");
  }
}

StartedTask Component::StartTask(Task task) {
  auto run = New<TaskRun>(this, std::move(task));
  if (!_object || !_object->activeInHierarchy()) {
    Log::Warning(Format("{0}: a task was started on an inactive object", _object ? _object->name : "no object"));
    run->Stop();  // also cuts off whatever awaits it
    return StartedTask(run);
  }
  run->Begin(run.block());
  if (!_object->activeInHierarchy()) run->Stop();  // its first step has switched the object off
  if (run->state() == TaskRun::State::WAITING) {
    ++_taskCount;
    // Comes after the tasks that it has started, so it sees at once what they have done.
    _object->world()._tasks.push_back(run);
  }
  return StartedTask(run);
}

Task Component::Together(Tasks tasks) {
  std::vector<StartedTask> started;
  for (Task& task : tasks) started.push_back(StartTask(std::move(task)));
  for (StartedTask& task : started) co_await task;
}

void Component::StopTasks() {
  if (!_taskCount) return;
  auto& tasks = _object->world()._tasks;
  for (std::size_t i = 0; i < tasks.size(); ++i)  // by index, because ending a task may start others
    if (tasks[i]->owner() == this) Ref<TaskRun>(tasks[i])->Stop();
}

void Component::LogCaught(const char* call) const {
  char* whole = abi::__cxa_demangle(typeid(*this).name(), nullptr, nullptr, nullptr);
  std::string_view type = whole ? whole : "?";
  type.remove_prefix(type.rfind(':') + 1);
  String who = Format("{0}: {1} {2}", _object->Path(), type, call);
  std::free(whole);
  velden::LogCaught(who.str().c_str());
}

}  // namespace velden
