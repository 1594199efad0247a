// Finds an object of the scene by its name alone.
#pragma once
#include <string_view>

namespace velden {

class GameObject;

// The first active object of that name, at any depth. "Bar/_homeButton" finds a child of such an object. Null: none.
GameObject* FindActiveObject(std::string_view path);

}  // namespace velden
