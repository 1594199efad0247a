#include "basics/dont_destroy_object_manager.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(DontDestroyObjectManager)

// Nobody finds it here in the rest of the frame.
static void LetGo(GameObject& object) {
  object.SetParent(nullptr);
  object.Destroy();
}

void DontDestroyObjectManager::Init() {
  gameObject().world().onActiveSceneChanged.Add(
      Guard(this, [this](const Scene&, const Scene& loaded) { KeepFor(loaded.name); }));
}

void DontDestroyObjectManager::Set(GameObject& target, const Array<String>& validSceneNames) {
  List<String> scenes(validSceneNames);
  scenes.Add(gameObject().world().activeScene().name);
  Set(target, scenes);
}

void DontDestroyObjectManager::Set(GameObject& target, const List<String>& validSceneNameList) {
  target.SetParent(&gameObject());
  std::erase_if(_objectDict, [&](const Kept& kept) { return kept.object == &target; });
  _objectDict.push_back({&target, {validSceneNameList.data(), validSceneNameList.dataEnd()}});
}

void DontDestroyObjectManager::KeepFor(const String& sceneName) {
  std::erase_if(_objectDict, [&](const Kept& kept) {
    if (!kept.object) return true;
    bool stays = std::find(kept.scenes.begin(), kept.scenes.end(), sceneName) != kept.scenes.end();
    if (!stays) LetGo(*kept.object);
    return !stays;
  });
}

void DontDestroyObjectManager::DestroyObject(const String& objectName) {
  if (GameObject* found = gameObject().Find(objectName.view())) LetGo(*found);
}

void DontDestroyObjectManager::DestroyObjectAll() {
  for (const Kept& kept : std::exchange(_objectDict, {}))
    if (kept.object) LetGo(*kept.object);
}

}  // namespace velden
