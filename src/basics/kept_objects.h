// Hands objects and what they carry from one scene to the next:
//
//   KeptObjects::Instance()->Set(quest->gameObject(), Array<String>{"QuestDetail", "Battle"});
//   Ptr<QuestManager> quest = KeptObjects::Instance()->Get<QuestManager>();
#pragma once
#include "basics/singleton.h"
#include "engine/values/containers.h"

namespace velden {

// Formerly DontDestroyObjectManager.
class KeptObjects : public SingletonSceneComponent<KeptObjects> {
 public:
  // The object lives until a scene that is not named is loaded. With an array, the active scene counts as named.
  void Set(GameObject& target, const Array<String>& validSceneNames);
  void Set(GameObject& target, const List<String>& validSceneNameList);

  template <class T>
  Ptr<T> Get() const {  // null: none
    auto found = gameObject().GetInChildren<T>();
    return found.empty() ? nullptr : found.front();
  }
  template <class T>
  std::vector<T*> GetAll() const {
    return gameObject().GetInChildren<T>();
  }

  void DestroyObject(const String& objectName);  // by its name, or by a path of names
  template <class T>
  void DestroyObject() {
    DestroyObject(NameOfType<T>());
  }
  void DestroyObjectAll();

  void Init() override;

 private:
  void KeepFor(const String& sceneName);
  struct Kept {
    Ptr<GameObject> object;
    std::vector<String> scenes;
  };
  std::vector<Kept> _objectDict;
};

}  // namespace velden
