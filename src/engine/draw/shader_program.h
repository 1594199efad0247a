// Shader programs of the current OpenGL context.
#pragma once
#include <initializer_list>

namespace velden {

using ShaderTexts = std::initializer_list<const char*>;          // joined in this order
unsigned LinkProgram(ShaderTexts vertex, ShaderTexts fragment);  // throws std::runtime_error with the driver's words

}  // namespace velden
