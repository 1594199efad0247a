// Finds an object of the scene by its name alone.
#pragma once
#include <string_view>

namespace velden {

class GameObject;

// The first active one, at any depth; "Bar/_homeButton" is a child of such a one. Null: none.
GameObject* FindActiveObject(std::string_view path);

}  // namespace velden
