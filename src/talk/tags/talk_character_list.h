// The models that a talk has loaded, by their ids in its script.
#pragma once
#include "engine/objects/game_object.h"

namespace velden {

class TalkCharacterList {
 public:
  // TODO: ready the model and hide it; find it by its id.
  void AddCharacter(const String&, Ptr<GameObject> modelObject, GameObject* parent) {
    if (modelObject) modelObject->SetParent(parent, true);
  }
  void DestroyAll() {}  // TODO: destroy the models, and empty the list.
};

}  // namespace velden
