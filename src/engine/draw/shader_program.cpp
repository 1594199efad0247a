#include "engine/draw/shader_program.h"

#include <epoxy/gl.h>

#include <stdexcept>
#include <string>

namespace velden {
namespace {

void AttachShader(unsigned program, unsigned type, ShaderTexts texts) {
  unsigned shader = glCreateShader(type);
  glShaderSource(shader, int(texts.size()), texts.begin(), nullptr);
  glCompileShader(shader);
  glAttachShader(program, shader);
  glDeleteShader(shader);  // goes with the program
  int isCompiled = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &isCompiled);
  if (isCompiled) return;
  char log[1024] = "";
  glGetShaderInfoLog(shader, sizeof log, nullptr, log);
  throw std::runtime_error(std::string("the graphics driver refuses a shader: ") + log);
}

}  // namespace

unsigned LinkProgram(ShaderTexts vertex, ShaderTexts fragment) {
  unsigned program = glCreateProgram();
  AttachShader(program, GL_VERTEX_SHADER, vertex);
  AttachShader(program, GL_FRAGMENT_SHADER, fragment);
  glLinkProgram(program);
  int isLinked = 0;
  glGetProgramiv(program, GL_LINK_STATUS, &isLinked);
  if (!isLinked) throw std::runtime_error("the graphics driver can't link a shader");
  return program;
}

}  // namespace velden
