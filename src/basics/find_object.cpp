#include "basics/find_object.h"

#include "engine/objects/world.h"

namespace velden {
namespace {

GameObject* FindActiveAmong(const std::vector<std::unique_ptr<GameObject>>& objects, std::string_view path) {
  std::size_t slash = path.find('/');
  for (auto& object : objects) {
    if (!object->activeInHierarchy()) continue;
    GameObject* found = nullptr;
    if (object->name.view() == path.substr(0, slash))
      found = slash == path.npos ? object.get() : object->Find(path.substr(slash + 1));
    if (!found || !found->activeInHierarchy()) found = FindActiveAmong(object->children(), path);
    if (found) return found;
  }
  return nullptr;
}

}  // namespace

GameObject* FindActiveObject(std::string_view path) { return FindActiveAmong(World::Current().roots(), path); }

}  // namespace velden
