// The models that a talk has loaded, by their ids in its script.
#pragma once
#include "engine/objects/game_object.h"

namespace velden {

struct TalkCharacter {
  String characterID;
  Ptr<GameObject> characterModel;  // one for all three positions
};

class TalkCharacterList {
 public:
  // Hides the model under `parent` until it is needed. The model may be null.
  void AddCharacter(const String& id, Ptr<GameObject> modelObject, GameObject* parent);
  Ptr<GameObject> FindCharacterById(const String& id) const;  // the first of that id; null: none
  const std::vector<TalkCharacter>& GetList() const { return _characters; }
  void DestroyAll();

 private:
  std::vector<TalkCharacter> _characters;
};

}  // namespace velden
