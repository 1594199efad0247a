#include "engine/objects/world.h"

#include <algorithm>

namespace velden {

static World* currentWorld;

World& World::Current() {
  if (!currentWorld) ThrowNull();
  return *currentWorld;
}
bool World::Exists() { return currentWorld; }

World::World()
    : _callLists{{{}, &Component::Update, "update"},
                 {{}, &Component::Animate, "animate"},
                 {{}, &Component::LateUpdate, "late update"}},
      _thread(std::this_thread::get_id()) {
  if (currentWorld) throw std::logic_error("there is a world already");
  currentWorld = this;
}

World::~World() {
  for (auto& run : std::vector(_tasks)) run->Stop();
  EndObjects(std::exchange(_roots, {}));
  EndObjects(std::exchange(_roots, {}));  // what the end calls made
  for (std::size_t i = _globals.size(); i--;)
    if (Slot slot = std::exchange(_globals[i], {}); slot.value) slot.destroy(slot.value);
  currentWorld = nullptr;
}

void World::Frame(double seconds) {
  ++frame;
  unscaledDeltaTime = static_cast<float>(seconds);
  deltaTime = unscaledDeltaTime * timeScale;
  unscaledTime += seconds;
  time += deltaTime;

  ChangeScene();
  std::vector<Action<>> posted;
  {
    std::lock_guard lock(_postMutex);
    posted.swap(_posted);
  }
  auto callAll = [](const std::vector<Action<>>& actions, const char* where) {
    for (std::size_t i = 0; i < actions.size(); ++i) {
      try {
        Action<> action = actions[i];
        action();
      } catch (...) {
        LogCaught(where);
      }
    }
  };
  callAll(atInput, "input");
  callAll(posted, "callback");
  CallFirstFrames();
  CallStage(0);
  StepTasks();
  CallStage(1);
  callAll(afterAnimate, "poses");
  CallStage(2);
  DestroyDoomed();
  callAll(atEnd, "end of frame");
}

void World::LoadScene(String name) { _nextScene = std::move(name); }

void World::ChangeScene() {
  String name = std::exchange(_nextScene, nullptr);
  if (name.IsNull()) return;
  String path = scenePath ? scenePath(name) : name;
  if (path.IsNull()) return Log::Error(Format("there is no scene \"{0}\"", name));
  Scene old = std::exchange(_scene, {name, path});

  std::vector<std::unique_ptr<GameObject>> leaving;
  for (auto& root : _roots)
    if (!root->_outlivesScene) leaving.push_back(std::move(root));
  std::erase(_roots, nullptr);
  EndObjects(std::move(leaving));
  onSceneLeft.Invoke(old, _scene);
  try {
    if (buildScene) buildScene(*this, _scene);
  } catch (...) {
    LogCaught("scene");
  }
  onActiveSceneChanged.Invoke(old, _scene);
}

void World::CallFirstFrames() {
  for (std::size_t i = 0; i < _awaitingFirstFrame.size(); ++i) {
    Component* component = std::exchange(_awaitingFirstFrame[i], nullptr);
    if (!component) continue;
    component->_hasHadFirstFrame = true;
    component->_callIndices[0] = -1;
    try {
      component->FirstFrame();
    } catch (...) {
      component->LogCaught("first frame");
    }
    if (!component->_running) continue;
    for (int stage = 0; stage < Component::StageCount; ++stage)
      if (auto& list = _callLists[stage].components; component->_callIndices[stage] < 0) {
        component->_callIndices[stage] = static_cast<int>(list.size());
        list.push_back(component);
      }
  }
  _awaitingFirstFrame.clear();
}

void World::CallStage(int stage) {
  CallList& callList = _callLists[stage];
  std::size_t gaps = 0;
  for (std::size_t i = 0; i < callList.components.size(); ++i) {
    Component* component = callList.components[i];
    if (!component) {
      ++gaps;
      continue;
    }
    try {
      (component->*callList.call)();
    } catch (...) {
      component->LogCaught(callList.name);
    }
    if (component->_isNotOverridden[stage] && component->_callIndices[stage] >= 0) {
      callList.components[component->_callIndices[stage]] = nullptr;
      component->_callIndices[stage] = -1;
      ++gaps;
    }
  }
  if (gaps * 2 <= callList.components.size()) return;
  std::erase(callList.components, nullptr);
  for (std::size_t i = 0; i < callList.components.size(); ++i)
    callList.components[i]->_callIndices[stage] = static_cast<int>(i);
}

void World::StepTasks() {
  for (std::size_t i = 0; i < _tasks.size(); ++i) {
    Ref<TaskRun> run = _tasks[i];
    run->Step();
  }
  std::erase_if(_tasks, [](auto& run) {
    if (run->state() == TaskRun::State::WAITING) return false;
    if (run->owner()) --run->owner()->_taskCount;
    return true;
  });
}

void World::DestroyDoomed() {
  while (!_doomed.empty()) {
    std::vector<std::unique_ptr<GameObject>> leaving;
    for (auto& doomed : std::exchange(_doomed, {})) {
      GameObject* object = doomed.get();
      if (!object) continue;
      auto& siblings = object->Siblings();
      auto at = std::find_if(siblings.begin(), siblings.end(), [object](auto& o) { return o.get() == object; });
      if (at == siblings.end()) continue;  // gone with an object above it
      leaving.push_back(std::move(*at));
      siblings.erase(at);
    }
    EndObjects(std::move(leaving));
  }
}

void World::CallDestroyed(GameObject& object) {
  for (std::size_t i = 0; i < object._components.size(); ++i) {
    Component& component = *object._components[i];
    component.StopTasks();
    component.SetRunning(false);
    if (!std::exchange(component._created, false)) continue;
    try {
      component.Destroyed();
    } catch (...) {
      component.LogCaught("destroyed");
    }
  }
  object._awake = false;  // another object's end call may switch it on, which must not create its components again
  for (std::size_t i = 0; i < object._children.size(); ++i) CallDestroyed(*object._children[i]);
}

void World::EndObjects(std::vector<std::unique_ptr<GameObject>> objects) {
  for (auto& object : objects) CallDestroyed(*object);
  auto over = [](auto& self, GameObject& object) -> void {
    object._life->over = true;
    for (auto& component : object._components) component->_life->over = true;
    for (auto& child : object._children) self(self, *child);
  };
  for (auto& object : objects) over(over, *object);
  for (std::size_t i = 0; i < _tasks.size(); ++i) {
    Ref<TaskRun> run = _tasks[i];
    if (!run->owner() || !run->owner()->life()->over) continue;
    run->Stop();  // it was started by an end call
    run->Disown();
  }
}

GameObject* World::New(String name) {
  _roots.push_back(std::make_unique<GameObject>(*this, std::move(name)));
  GameObject* object = _roots.back().get();
  object->Wake();
  return object;
}

GameObject* World::Find(std::string_view path) const {
  std::size_t slash = path.find('/');
  for (auto& root : _roots) {
    if (!root->_active || root->name.view() != path.substr(0, slash)) continue;
    GameObject* found = slash == path.npos ? root.get() : root->Find(path.substr(slash + 1));
    if (found && found->_active) return found;
  }
  return nullptr;
}

void World::SetPaused(bool paused) {
  if (std::exchange(_paused, paused) == paused) return;
  for (Component* component : FindAll<Component>()) {
    try {
      component->Paused(paused);
    } catch (...) {
      component->LogCaught("paused");
    }
  }
}

void World::Post(Action<> action) {
  std::lock_guard lock(_postMutex);
  _posted.push_back(std::move(action));
}

World::Slot& World::SlotAt(int slot) {
  if (static_cast<std::size_t>(slot) >= _globals.size()) _globals.resize(slot + 1);
  return _globals[slot];
}
int World::NextSlot() {
  static int next = 0;
  return next++;
}

}  // namespace velden
