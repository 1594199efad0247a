// An object of the world: a name, a place, components and children.
#pragma once
#include <memory>
#include <vector>

#include "engine/objects/component.h"
#include "engine/objects/transform.h"
#include "engine/values/string.h"

namespace velden {

class World;

class GameObject {
 public:
  GameObject(World& world, String name);
  GameObject(const GameObject&) = delete;
  ~GameObject();

  String name;
  std::int32_t layer = 0;          // cameras may leave out some: engine/motion/camera.h
  std::int16_t templateDepth = 0;  // levels below the root of the outermost template that names it
  bool isStandIn = false;          // made for a field, because no template lays it out
  Transform transform{*this};
  const Ref<Life>& life() const { return _life; }
  World& world() const { return _world; }

  template <class T>
  T* Add() {
    auto made = std::make_unique<T>();
    T* component = made.get();
    Adopt(std::move(made));
    return component;
  }
  template <class T>
  T* Get() const {  // null: none
    for (auto& component : _components)
      if (T* found = dynamic_cast<T*>(component.get())) return found;
    return nullptr;
  }
  template <class T>
  T* GetOrAdd() {
    T* found = Get<T>();
    return found ? found : Add<T>();
  }
  template <class T>
  T* GetInParents() const {  // on this object, or else on the nearest one above that has it
    for (const GameObject* at = this; at; at = at->_parent)
      if (T* found = at->Get<T>()) return found;
    return nullptr;
  }
  template <class T>
  std::vector<T*> GetInChildren(bool inactiveToo = false) const {  // this object's first, then downwards
    std::vector<T*> found;
    Collect(found, inactiveToo);
    return found;
  }
  void Adopt(std::unique_ptr<Component> component);

  const std::vector<std::unique_ptr<Component>>& components() const { return _components; }
  const std::vector<std::unique_ptr<GameObject>>& children() const { return _children; }

  GameObject* parent() const { return _parent; }
  void SetParent(GameObject* parent, bool staysInPlace = false);  // null: it becomes a root of the scene
  int ChildCount() const { return static_cast<int>(_children.size()); }
  GameObject* Child(int index) const;
  int SiblingIndex() const;
  void SetSiblingIndex(int index);
  void SetAsLastSibling() { SetSiblingIndex(1 << 30); }
  GameObject* NewChild(String name);
  GameObject* Find(std::string_view path) const;  // by names from its children on: "Window/Title"
  GameObject* FindDeep(std::string_view name);    // itself or the first below it, at any depth
  String Path() const;                            // from its root down: "Canvas/Window/Title"

  void SetActive(bool on);
  bool activeSelf() const { return _activeSelf; }
  bool activeInHierarchy() const { return _active; }

  void Destroy();           // at the end of the frame
  void KeepAcrossScenes();  // a root: it outlives the change of scene
  bool IsDoomed() const { return _doomed; }

  // A template builds its objects asleep: nothing is called until every field is set. If a part can't be made, the log
  // names `file`.
  void FillFields(const String& file = nullptr);
  void Wake();

 private:
  friend class World;
  friend class Templates;
  template <class T>
  void Collect(std::vector<T*>& found, bool inactiveToo) const {
    if (!inactiveToo && !_active) return;
    for (auto& component : _components)
      if (T* match = dynamic_cast<T*>(component.get())) found.push_back(match);
    for (auto& child : _children) child->Collect(found, inactiveToo);
  }
  void RefreshActive();
  std::vector<std::unique_ptr<GameObject>>& Siblings() const;

  World& _world;
  Ref<Life> _life;
  GameObject* _parent = nullptr;
  std::vector<std::unique_ptr<Component>> _components;
  std::vector<std::unique_ptr<GameObject>> _children;
  bool _activeSelf = true, _active = false, _awake = false, _doomed = false, _outlivesScene = false;
};

template <class T>
T* Component::Get() const {
  return _object->Get<T>();
}

}  // namespace velden
