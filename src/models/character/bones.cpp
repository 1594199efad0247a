#include "models/character/bones.h"

#include <algorithm>

namespace velden {

static void CollectActiveObjects(GameObject& object, std::vector<GameObject*>& objects) {
  objects.push_back(&object);
  for (auto& child : object.children())
    if (child->activeSelf()) CollectActiveObjects(*child, objects);
}

std::vector<GameObject*> ActiveObjectsOf(GameObject* root) {
  std::vector<GameObject*> objects;
  if (root) CollectActiveObjects(*root, objects);
  return objects;
}

GameObject* FirstActiveNamed(GameObject* root, std::string_view name) {
  for (GameObject* object : ActiveObjectsOf(root))
    if (object->name.view() == name) return object;
  return nullptr;
}

GameObject* LastActiveNamed(GameObject* root, std::string_view name) {
  GameObject* last = nullptr;
  for (GameObject* object : ActiveObjectsOf(root))
    if (object->name.view() == name) last = object;
  return last;
}

void PutAtOriginOf(GameObject* parent, GameObject& object) {
  object.SetParent(parent);
  object.transform.SetPosition({});
  object.transform.rotation = {};
}

}  // namespace velden
