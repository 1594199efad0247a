// The world: its objects, its scenes, its time, and the order of a frame.
#pragma once
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/objects/game_object.h"
#include "engine/objects/log.h"
#include "engine/objects/random.h"
#include "engine/values/type_name.h"

namespace velden {

struct Scene {
  String name, path;
};

class World {
 public:
  World();
  ~World();                 // ends in this order: tasks, end calls, objects, game-wide state
  static World& Current();  // one at a time
  static bool Exists();

  // 1 the scene asked for before; 2 input, finished requests and worker results; 3 first-frame calls; 4 updates;
  // 5 frame tasks; 6 animators and timelines, then their poses; 7 late updates; 8 destruction; then it is drawn.
  void Frame(double seconds);

  GameObject* New(String name);  // a root of the scene
  template <class T>
  T* Create(String name) {
    return New(std::move(name))->template Add<T>();
  }
  GameObject* Find(std::string_view path) const;  // "Canvas/Title", active ones only
  template <class T>
  std::vector<T*> FindAll(bool inactiveToo = false) const {
    std::vector<T*> found;
    for (auto& root : _roots)
      for (T* component : root->GetInChildren<T>(inactiveToo)) found.push_back(component);
    return found;
  }
  template <class T>
  T* FindOne() const {
    auto found = FindAll<T>();
    return found.empty() ? nullptr : found.front();
  }
  const std::vector<std::unique_ptr<GameObject>>& roots() const { return _roots; }

  // Takes effect at the beginning of the next frame, so the caller lives on until then.
  void LoadScene(String name);
  const Scene& activeScene() const { return _scene; }
  Event<Scene, Scene> onSceneLeft;           // the old and the new one: the old one's objects have gone ...
  Event<Scene, Scene> onActiveSceneChanged;  // ... and the new one's stand
  Func<String, String> scenePath;            // finds a scene's path by its name; null if there is none
  Action<World&, const Scene&> buildScene;

  int frame = 0;
  double time = 0, unscaledTime = 0;  // seconds since the start
  float deltaTime = 0, unscaledDeltaTime = 0, timeScale = 1;
  int targetFrameRate = 60;
  Random random;
  std::int64_t startedAt = 0;  // Unix milliseconds at time 0
  std::int64_t UnixMilliseconds() const { return startedAt + static_cast<std::int64_t>(unscaledTime * 1000); }

  void SetPaused(bool paused);
  bool isPaused() const { return _paused; }

  void Post(Action<> action);  // from any thread; called at stage 2 of the next frame
  bool IsMainThread() const { return std::this_thread::get_id() == _thread; }
  void MoveToThisThread() { _thread = std::this_thread::get_id(); }  // makes the calling thread the main one
  std::vector<Action<>> atInput, afterAnimate, atEnd;     // called in each frame; for the engine's own services
  void (*onGlobalRead)(std::string_view type) = nullptr;  // a release build never calls it

 private:
  friend class Component;
  friend class GameObject;
  struct CallList {
    std::vector<Component*> components;  // null in place of a component that was removed
    void (Component::*call)();
    const char* name;
  };
  void ChangeScene();
  void CallStage(int stage);
  void CallFirstFrames();
  void StepTasks();
  void DestroyDoomed();
  void EndObjects(std::vector<std::unique_ptr<GameObject>> objects);
  static void CallDestroyed(GameObject& object);

  Scene _scene;
  String _nextScene;
  std::vector<std::unique_ptr<GameObject>> _roots;
  std::vector<Component*> _awaitingFirstFrame;
  CallList _callLists[Component::StageCount];
  std::vector<Ref<TaskRun>> _tasks;
  std::vector<Ptr<GameObject>> _doomed;
  std::mutex _postMutex;
  std::vector<Action<>> _posted;
  std::thread::id _thread;
  bool _paused = false;

  template <class>
  friend class Global;
  struct Slot {
    void* value = nullptr;
    void (*destroy)(void*) = nullptr;
  };
  Slot& SlotAt(int slot);
  static int NextSlot();
  std::vector<Slot> _globals;
};

// Game-wide state: one plain struct for each manager, made on first use, gone with the world.
template <class T>
class Global {
 public:
  constexpr Global() = default;
  Global(const Global&) = delete;
  T& get() const {
    World& world = World::Current();
#ifndef NDEBUG
    if (world.onGlobalRead) world.onGlobalRead(NameOfType<T>());
#endif
    if (_slot < 0) _slot = World::NextSlot();
    if (void* value = world.SlotAt(_slot).value) return *static_cast<T*>(value);
    T* made = new T();
    world.SlotAt(_slot) = {made, [](void* value) { delete static_cast<T*>(value); }};
    return *made;
  }
  T* operator->() const { return &get(); }
  T& operator*() const { return get(); }

 private:
  mutable int _slot = -1;
};

}  // namespace velden
