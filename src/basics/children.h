// Empties a container before its rows or cells are made anew.
#pragma once
#include "engine/objects/game_object.h"

namespace velden {

inline void DestroyChildren(const GameObject& parent) {
  for (auto& child : parent.children()) {
    child->SetActive(false);  // so that layouts leave no room for it; it lives until the end of the frame
    child->Destroy();
  }
}

}  // namespace velden
