// Hands objects and what they carry from one scene to the next:
//
//   KeptObjects::Instance()->KeepIn(quest->gameObject(), List<String>{"QuestDetail", "Battle"});
//   Ptr<QuestManager> quest = KeptObjects::Instance()->Get<QuestManager>();
#pragma once
#include "basics/singleton.h"
#include "engine/values/containers.h"

namespace velden {

class KeptObjects : public SingletonSceneComponent<KeptObjects> {
 public:
  // The object lives until a scene other than these is loaded.
  void KeepIn(GameObject& target, const List<String>& scenes);
  void KeepHereAndIn(GameObject& target, const Array<String>& scenes);  // also in the scene that is active now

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
  void DestroyAll();

  void Init() override;

 private:
  void DestroyThoseNotKeptIn(const String& sceneName);
  struct Kept {
    Ptr<GameObject> object;
    std::vector<String> scenes;
  };
  std::vector<Kept> _kept;
};

}  // namespace velden
