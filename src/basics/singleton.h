// Managers that live for the whole run, one of each.
#pragma once
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/values/type_name.h"

namespace velden {

// Initialized once: when it is created, or earlier if somebody asks for it.
class SceneComponentWithInit : public Component {
 public:
  void InitIfNeeded() {
    if (_isInitialized) return;
    Init();
    _isInitialized = true;
  }
  virtual void Init() {}

 private:
  bool _isInitialized = false;
};

// A visible manager names its template: static constexpr auto PREFAB = "UI/...";
template <class T>
class SingletonSceneComponent : public SceneComponentWithInit {
 public:
  // Finds or creates the manager. Null for good once it has been destroyed.
  static Ptr<T> Instance() {
    State& state = *_state;
    if (state.isDestroyed) return nullptr;
    if (!state.instance) {
      T* found = World::Current().FindOne<T>();
      if (!found) found = Make();
      if (!state.instance) state.instance = found;  // a new one has registered itself
    }
    Ptr<T> instance = state.instance;
    instance->InitIfNeeded();
    return instance;
  }
  static bool Exists() { return bool(_state->instance); }

  void Created() override {
    T* self = static_cast<T*>(this);
    State& state = *_state;
    if (!state.isDestroyed && !state.instance) state.instance = self;
    Ptr<T> instance = Instance();
    if (!instance || instance == self) return;
    gameObject().Destroy();
    Log::Warning(Format("{0}: a second one was destroyed", NameOfType<T>()));
  }
  void Destroyed() override {
    State& state = *_state;
    if (state.instance == static_cast<T*>(this)) state = {.isDestroyed = true};
  }

 private:
  static T* Make() {
    if constexpr (requires { T::PREFAB; })
      return Templates::Create<T>(T::PREFAB);
    else
      return World::Current().Create<T>(NameOfType<T>());
  }
  struct State {
    Ptr<T> instance;
    bool isDestroyed = false;
  };
  static inline constinit Global<State> _state;
};

}  // namespace velden
