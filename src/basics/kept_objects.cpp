#include "basics/kept_objects.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(KeptObjects)

// Detaches it at once, so that nobody finds it here during the rest of the frame.
static void DetachAndDestroy(GameObject& object) {
  object.SetParent(nullptr);
  object.Destroy();
}

void KeptObjects::Init() {
  gameObject().world().onActiveSceneChanged.Add(
      Guard(this, [this](const Scene&, const Scene& loaded) { DestroyThoseNotKeptIn(loaded.name); }));
}

void KeptObjects::KeepHereAndIn(GameObject& target, const Array<String>& others) {
  List<String> scenes(others);
  scenes.Add(gameObject().world().activeScene().name);
  KeepIn(target, scenes);
}

void KeptObjects::KeepIn(GameObject& target, const List<String>& scenes) {
  target.SetParent(&gameObject());
  std::erase_if(_kept, [&](const Kept& kept) { return kept.object == &target; });
  _kept.push_back({&target, {scenes.data(), scenes.dataEnd()}});
}

void KeptObjects::DestroyThoseNotKeptIn(const String& sceneName) {
  std::erase_if(_kept, [&](const Kept& kept) {
    if (!kept.object) return true;
    bool stays = std::find(kept.scenes.begin(), kept.scenes.end(), sceneName) != kept.scenes.end();
    if (!stays) DetachAndDestroy(*kept.object);
    return !stays;
  });
}

void KeptObjects::DestroyObject(const String& objectName) {
  if (GameObject* found = gameObject().Find(objectName.view())) DetachAndDestroy(*found);
}

void KeptObjects::DestroyAll() {
  for (const Kept& kept : std::exchange(_kept, {}))
    if (kept.object) DetachAndDestroy(*kept.object);
}

}  // namespace velden
