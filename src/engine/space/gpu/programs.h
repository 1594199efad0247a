// The variants of one shader, each compiled when a frame first needs it.
#pragma once
#include <span>
#include <unordered_map>
#include <vector>

#include "engine/values/vectors.h"

namespace velden {

// Sets uniforms of the program in use. Names are literals; those that the variant doesn't use are passed over.
class GpuProgram {
 public:
  explicit GpuProgram(unsigned id) : id(id) {}
  const unsigned id;

  int Location(const char* name);
  void Set(const char* name, int value);
  void Set(const char* name, float value);
  void Set(const char* name, Vector2 value);
  void Set(const char* name, Vector3 value);
  void Set(const char* name, Color value);

 private:
  std::vector<std::pair<const char*, int>> _locations;
};

class GpuPrograms {
 public:
  // In a variant's number, each bit switches on one of `defines`.
  GpuPrograms(const char* vertex, const char* fragment, std::span<const char* const> defines)
      : _vertex(vertex), _fragment(fragment), _defines(defines) {}
  GpuPrograms(const GpuPrograms&) = delete;
  ~GpuPrograms();
  GpuProgram& Use(unsigned variant);

 private:
  const char *_vertex, *_fragment;
  std::span<const char* const> _defines;
  std::unordered_map<unsigned, GpuProgram> _programs;
};

inline Vector3 RgbOf(Color color) { return {color.r, color.g, color.b}; }

}  // namespace velden
