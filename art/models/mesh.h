// Colored, skinned triangles, and what can be done to them once they are made.
#pragma once

#include <functional>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <glm/gtc/type_precision.hpp>
#include <vector>

namespace figures {

using namespace glm;

constexpr float Pi = 3.14159265f;
// A figure faces Ahead; Across points to its left.
inline const vec3 Across{1, 0, 0}, Up{0, 1, 0}, Ahead{0, 0, 1};
constexpr float Sides[] = {1, -1};  // left, right

inline vec3 Hex(unsigned rgb) { return vec3(rgb >> 16 & 255, rgb >> 8 & 255, rgb & 255) / 255.f; }
inline const vec3 White{1}, Cream = Hex(0xFFF6E4), Gold = Hex(0xF5C04E), Leather = Hex(0x8A5636), Ink = Hex(0x33202A);
inline vec3 Paler(vec3 color, float part) { return mix(color, Cream, part); }
inline vec3 Darker(vec3 color) { return color * mix(color, vec3(.72f, .68f, .85f), .7f); }

// Pitch (nose down), yaw (to the left) and roll, in degrees.
quat Turned(vec3 degrees);
// A point on the ground, `turn` radians from Ahead.
inline vec3 Around(float turn, float radius) { return vec3(sin(turn), 0, cos(turn)) * radius; }

// How far a point is outside of something; below zero inside.
using Region = std::function<float(vec3)>;

struct Vertex {
  vec3 at{}, normal{}, color{};
  vec2 uv{};
  u8vec4 bones{};
  vec4 weights{1, 0, 0, 0};
  vec2 mask{};  // how much of the two mask colors it takes
};

struct Mesh {
  std::vector<Vertex> vertices;
  std::vector<unsigned> indices;

  void operator+=(const Mesh& other);
  void AddQuad(unsigned a, unsigned b, unsigned c, unsigned d);
  // Joins the vertices, which are listed row by row, into quads.
  void JoinRows(unsigned columns, unsigned rows);

  Mesh Changed(const std::function<void(Vertex&)>& change) const;
  // Colors a region. Triangles are cut along its border, so it stays sharp on a coarse mesh.
  Mesh Painted(const Region& region, vec3 color) const;
  Mesh Placed(vec3 at, vec3 degrees = {}, float size = 1) const;
  // Gives every triangle its own normal. Not for meshes with an outline, which would tear.
  Mesh Faceted() const;
  // Splits every triangle into four that bulge along the normals: for large pictures.
  Mesh Rounded() const;
};

}  // namespace figures
