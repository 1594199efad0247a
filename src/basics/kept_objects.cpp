#include "basics/kept_objects.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(KeptObjects)

// Nobody finds it here in the rest of the frame.
static void LetGo(GameObject& object) {
  object.SetParent(nullptr);
  object.Destroy();
}

void KeptObjects::Init() {
  gameObject().world().onActiveSceneChanged.Add(
      Guard(this, [this](const Scene&, const Scene& loaded) { KeepFor(loaded.name); }));
}

void KeptObjects::Set(GameObject& target, const Array<String>& validSceneNames) {
  List<String> scenes(validSceneNames);
  scenes.Add(gameObject().world().activeScene().name);
  Set(target, scenes);
}

void KeptObjects::Set(GameObject& target, const List<String>& validSceneNameList) {
  target.SetParent(&gameObject());
  std::erase_if(_objectDict, [&](const Kept& kept) { return kept.object == &target; });
  _objectDict.push_back({&target, {validSceneNameList.data(), validSceneNameList.dataEnd()}});
}

void KeptObjects::KeepFor(const String& sceneName) {
  std::erase_if(_objectDict, [&](const Kept& kept) {
    if (!kept.object) return true;
    bool stays = std::find(kept.scenes.begin(), kept.scenes.end(), sceneName) != kept.scenes.end();
    if (!stays) LetGo(*kept.object);
    return !stays;
  });
}

void KeptObjects::DestroyObject(const String& objectName) {
  if (GameObject* found = gameObject().Find(objectName.view())) LetGo(*found);
}

void KeptObjects::DestroyObjectAll() {
  for (const Kept& kept : std::exchange(_objectDict, {}))
    if (kept.object) LetGo(*kept.object);
}

}  // namespace velden
