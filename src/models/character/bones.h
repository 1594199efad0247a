// Finding a model's bones and meshes. Objects that are switched off below the root are left out; the root may be off.
#pragma once
#include <vector>

#include "engine/objects/game_object.h"

namespace velden {

std::vector<GameObject*> ActiveObjectsOf(GameObject* root);  // itself first, parents before children; empty for null
GameObject* FirstActiveNamed(GameObject* root, std::string_view name);  // null: none
GameObject* LastActiveNamed(GameObject* root, std::string_view name);

void PutAtOriginOf(GameObject* parent, GameObject& object);  // its scale stays as it is

}  // namespace velden
