#include "engine/objects/game_object.h"

#include "engine/objects/fields.h"
#include "engine/objects/world.h"

namespace velden {

GameObject::GameObject(World& world, String name) : name(std::move(name)), _world(world), _life(velden::New<Life>()) {}
GameObject::~GameObject() { _life->over = true; }

void GameObject::Adopt(std::unique_ptr<Component> component) {
  component->_object = this;
  if (component->elementKinds) transform.isRect = true;
  _components.push_back(std::move(component));
  if (!_awake) return;
  FillFields();
  Wake();
}

void GameObject::FillFields(const String& file) {
  for (std::size_t i = 0; i < _components.size(); ++i)
    for (FieldBase* field = _components[i]->fields; field; field = field->next) {
      try {
        field->FindOrCreateIn(*this);
      } catch (const std::exception& error) {
        Log::Error(Format("{0}: {1}: {2}: {3}", file.IsNull() ? "parts" : file, Path(), field->name, error.what()));
      }
    }
  for (std::size_t i = 0; i < _children.size(); ++i) _children[i]->FillFields(file);
}

void GameObject::Wake() {
  auto wake = [](auto& self, GameObject& object) -> void {
    object._awake = true;
    for (auto& child : object._children) self(self, *child);
  };
  wake(wake, *this);
  RefreshActive();
}

void GameObject::SetActive(bool on) {
  if (on == _activeSelf && on == _active) return;  // many callers repeat it in each frame
  _activeSelf = on;
  RefreshActive();
}

void GameObject::RefreshActive() {
  bool wasActive = _active;
  _active = _activeSelf && _awake && (!_parent || _parent->_active);
  if (!wasActive && !_active) return;
  for (std::size_t i = 0; i < _components.size(); ++i) {
    Component& component = *_components[i];
    if (!_active) {
      component.StopTasks();
      component.SetRunning(false);
      continue;
    }
    if (!component._created) {
      component._created = true;
      try {
        component.Created();
      } catch (...) {
        component.LogCaught("created");
      }
    }
    if (!_active) return RefreshActive();  // it switched its own object off
    component.SetRunning(component._enabled);
    if (!_active) return;
  }
  for (std::size_t i = 0; i < _children.size(); ++i) _children[i]->RefreshActive();
}

std::vector<std::unique_ptr<GameObject>>& GameObject::Siblings() const {
  return _parent ? _parent->_children : _world._roots;
}

int GameObject::SiblingIndex() const {
  auto& siblings = Siblings();
  for (std::size_t i = 0; i < siblings.size(); ++i)
    if (siblings[i].get() == this) return static_cast<int>(i);
  return -1;
}

void GameObject::SetSiblingIndex(int index) {
  auto& siblings = Siblings();
  int from = SiblingIndex();
  index = std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
  if (from < 0) return;
  auto first = siblings.begin();
  if (from < index) std::rotate(first + from, first + from + 1, first + index + 1);
  if (from > index) std::rotate(first + index, first + from, first + from + 1);
}

void GameObject::SetParent(GameObject* parent, bool staysInPlace) {
  if (parent == _parent) return;
  for (GameObject* at = parent; at; at = at->_parent)
    if (at == this) throw std::invalid_argument("an object can't be put below itself");
  Vector3 position = transform.WorldPosition();
  auto& from = Siblings();
  auto self = std::find_if(from.begin(), from.end(), [this](auto& child) { return child.get() == this; });
  std::unique_ptr<GameObject> moved = std::move(*self);
  from.erase(self);
  _parent = parent;
  _outlivesScene = false;
  Siblings().push_back(std::move(moved));
  if (staysInPlace) transform.SetWorldPosition(position);
  RefreshActive();
}

GameObject* GameObject::Child(int index) const {
  if (static_cast<std::size_t>(index) >= _children.size()) ThrowIndex();
  return _children[index].get();
}

GameObject* GameObject::NewChild(String childName) {
  auto made = std::make_unique<GameObject>(_world, std::move(childName));
  GameObject* child = made.get();
  child->_parent = this;
  child->transform.isRect = transform.isRect;
  _children.push_back(std::move(made));
  if (_awake) child->Wake();
  return child;
}

GameObject* GameObject::Find(std::string_view path) const {
  std::size_t slash = path.find('/');
  std::string_view head = path.substr(0, slash);
  for (auto& child : _children) {
    if (child->name.view() != head) continue;
    GameObject* found = slash == path.npos ? child.get() : child->Find(path.substr(slash + 1));
    if (found) return found;
  }
  return nullptr;
}

GameObject* GameObject::FindDeep(std::string_view wanted) {
  if (name.view() == wanted) return this;
  for (auto& child : _children)
    if (GameObject* found = child->FindDeep(wanted)) return found;
  return nullptr;
}

String GameObject::Path() const { return _parent ? _parent->Path() + "/" + name : name; }

void GameObject::Destroy() {
  if (_doomed) return;
  _doomed = true;
  _world._doomed.push_back(this);
}

void GameObject::KeepAcrossScenes() {
  if (_parent) SetParent(nullptr, /*staysInPlace=*/true);
  _outlivesScene = true;
}

}  // namespace velden
