// Empties a container whose rows or cells are made anew.
#pragma once
#include "engine/objects/game_object.h"

namespace velden {

inline void DestroyChildren(const GameObject& parent) {
  for (auto& child : parent.children()) {
    child->SetActive(false);  // it takes no room until it has gone
    child->Destroy();
  }
}

}  // namespace velden
