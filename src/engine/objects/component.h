// The base of all that gives an object its behavior.
#pragma once
#include "engine/objects/task.h"

namespace velden {

class FieldBase;
class GameObject;
class Transform;

class Component {
 public:
  Component();
  Component(const Component&) = delete;
  virtual ~Component();

  const Ref<Life>& life() const { return _life; }
  GameObject& gameObject() const { return *_object; }
  Transform& transform() const;
  template <class T>
  T* Get() const;  // another component of this object; defined in game_object.h

  bool enabled() const { return _enabled; }
  void SetEnabled(bool on);
  bool IsActive() const;  // enabled, and its object and all objects above that are active

  // Runs the first step at once. The task is cut off when the component ends or its object is switched off. On an
  // object that is already off, it is cut off before it begins.
  StartedTask StartTask(Task task);
  Task Together(Tasks tasks);  // starts them all, and waits until the last one is over
  void StopTasks();

  // Binds a button's click to a member function or a lambda, for as long as this component lives. If that returns a
  // Task, the task is started on this component, and further clicks are ignored until it has ended.
  //
  //   OnClick(_receiveButton, &PresentBox::Receive);
  //   OnClick(_nextButton, [this] { TurnPage(1); });
  template <class Clicked, class Function>
  void OnClick(const Clicked& button, Function function);
  template <class Clicked, class Result, class Self>
  void OnClick(const Clicked& button, Result (Self::*member)()) {
    OnClick(button, [self = static_cast<Self*>(this), member] { return (self->*member)(); });
  }

  // The calls of the engine, in the order in which a component meets them.
  virtual void Created() {}
  virtual void Enabled() {}
  virtual void FirstFrame() {}
  virtual void Update();      // each frame
  virtual void Animate();     // after the frame tasks
  virtual void LateUpdate();  // after everything has moved
  virtual void Disabled() {}
  virtual void Destroyed() {}
  virtual void Paused(bool) {}  // true: the app went to the background; false: it came back

  void LogCaught(const char* call) const;  // call it inside a catch: logs the exception, and who threw it

  virtual void CopyState(const Component&) {}  // called on a copy: takes from the original what isn't a field

  FieldBase* fields = nullptr;
  // The kinds of interface element that it is, set by its constructor (engine/ui/elements.h). Elements are visited
  // several times a frame, so asking for their type each time would be too slow.
  std::uint16_t elementKinds = 0;

 private:
  friend class World;
  friend class GameObject;
  static constexpr int StageCount = 3;
  void SetRunning(bool on);
  Ref<Life> _life;
  GameObject* _object = nullptr;
  int _callIndices[StageCount] = {-1, -1, -1};  // its index in each of the world's call lists
  bool _isNotOverridden[StageCount] = {};       // this call is not overridden, and is skipped
  int _taskCount = 0;
  bool _enabled = true, _created = false, _hasHadFirstFrame = false, _running = false;
};

template <class Clicked, class Function>
void Component::OnClick(const Clicked& button, Function function) {
  Action<> click;
  if constexpr (std::is_void_v<std::invoke_result_t<Function&>>) {
    click = Guard(this, std::move(function));
  } else {
    click = Guard(this, [this, function, running = StartedTask()]() mutable {
      if (running.IsOver()) running = StartTask(function());
    });
  }
  if constexpr (requires { button->onClick; })
    button->onClick.Add(std::move(click));
  else
    button->onClickEvent.Add(std::move(click));
}

}  // namespace velden
