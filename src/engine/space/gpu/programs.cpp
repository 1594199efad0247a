#include "engine/space/gpu/programs.h"

#include <epoxy/gl.h>

#include <string>

#include "engine/draw/shader_program.h"

namespace velden {

int GpuProgram::Location(const char* name) {
  for (auto [known, location] : _locations)
    if (known == name) return location;
  return _locations.emplace_back(name, glGetUniformLocation(id, name)).second;
}

void GpuProgram::Set(const char* name, int value) { glUniform1i(Location(name), value); }
void GpuProgram::Set(const char* name, float value) { glUniform1f(Location(name), value); }
void GpuProgram::Set(const char* name, Vector2 value) { glUniform2f(Location(name), value.x, value.y); }
void GpuProgram::Set(const char* name, Vector3 value) { glUniform3f(Location(name), value.x, value.y, value.z); }
void GpuProgram::Set(const char* name, Color value) { glUniform4f(Location(name), value.r, value.g, value.b, value.a); }

GpuPrograms::~GpuPrograms() {
  for (auto& [variant, program] : _programs) glDeleteProgram(program.id);
}

GpuProgram& GpuPrograms::Use(unsigned variant) {
  auto found = _programs.find(variant);
  if (found == _programs.end()) {
    std::string head = "#version 330 core\n";
    for (std::size_t bit = 0; bit < _defines.size(); ++bit)
      if (variant >> bit & 1) head += std::string("#define ") + _defines[bit] + "\n";
    found = _programs.emplace(variant, LinkProgram({head.c_str(), _vertex}, {head.c_str(), _fragment})).first;
  }
  glUseProgram(found->second.id);
  return found->second;
}

}  // namespace velden
