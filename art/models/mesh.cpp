#include "mesh.h"

#include <algorithm>
#include <map>

namespace figures {

quat Turned(vec3 degrees) {
  vec3 angles = radians(degrees);
  return angleAxis(angles.y, Up) * angleAxis(angles.x, Across) * angleAxis(angles.z, Ahead);
}

void Mesh::operator+=(const Mesh& other) {
  for (unsigned index : other.indices) indices.push_back(index + vertices.size());
  vertices.insert(vertices.end(), other.vertices.begin(), other.vertices.end());
}

void Mesh::AddQuad(unsigned a, unsigned b, unsigned c, unsigned d) {
  indices.insert(indices.end(), {a, b, c, a, c, d});
}

void Mesh::JoinRows(unsigned columns, unsigned rows) {
  for (unsigned i = 0; i < columns * (rows - 1); ++i)
    if ((i + 1) % columns) AddQuad(i, i + 1, i + 1 + columns, i + columns);
}

Mesh Mesh::Changed(const std::function<void(Vertex&)>& change) const {
  Mesh out = *this;
  for (Vertex& vertex : out.vertices) change(vertex);
  return out;
}

Mesh Mesh::Painted(const Region& region, vec3 color) const {
  Mesh out{vertices, {}};
  std::vector<float> depths;
  for (Vertex& vertex : out.vertices) {
    depths.push_back(region(vertex.at));
    if (depths.back() < 0) vertex.color = color;
  }
  // A cut edge gets two vertices in one place: the unpainted one, then the painted one.
  std::map<std::pair<unsigned, unsigned>, unsigned> cuts;
  auto cut = [&](unsigned a, unsigned b) {
    auto [found, isNew] = cuts.try_emplace(std::minmax(a, b), out.vertices.size());
    if (!isNew) return found->second;
    const Vertex &from = vertices[a], &to = vertices[b];
    float part = depths[a] / (depths[a] - depths[b]);
    Vertex between = part < .5f ? from : to;
    between.at = mix(from.at, to.at, part);
    between.normal = normalize(mix(from.normal, to.normal, part) + 1e-6f);
    between.color = mix(from.color, to.color, part);
    if (from.bones == to.bones) between.weights = mix(from.weights, to.weights, part);
    out.vertices.push_back(between);
    between.color = color;
    out.vertices.push_back(between);
    return found->second;
  };
  std::vector<unsigned> corners;
  for (size_t i = 0; i < indices.size(); i += 3)
    for (bool isPainted : {false, true}) {
      corners.clear();
      for (int k = 0; k < 3; ++k) {
        unsigned a = indices[i + k], b = indices[i + (k + 1) % 3];
        if ((depths[a] < 0) == isPainted) corners.push_back(a);
        if ((depths[a] < 0) != (depths[b] < 0)) corners.push_back(cut(a, b) + isPainted);
      }
      for (size_t k = 2; k < corners.size(); ++k)
        out.indices.insert(out.indices.end(), {corners[0], corners[k - 1], corners[k]});
    }
  return out;
}

Mesh Mesh::Placed(vec3 at, vec3 degrees, float size) const {
  quat turn = Turned(degrees);
  return Changed([&](Vertex& vertex) {
    vertex.at = at + turn * vertex.at * size;
    vertex.normal = turn * vertex.normal;
  });
}

Mesh Mesh::Rounded() const {
  Mesh out{vertices, {}};
  auto between = [&](unsigned first, unsigned second) {
    const Vertex &a = vertices[first], &b = vertices[second];
    vec3 edge = b.at - a.at, bulge = (b.normal * dot(edge, b.normal) - a.normal * dot(edge, a.normal)) / 8.f;
    out.vertices.push_back({.at = (a.at + b.at) / 2.f + bulge * smoothstep(0.f, .5f, dot(a.normal, b.normal)),
                            .normal = normalize(a.normal + b.normal + 1e-6f),
                            .color = (a.color + b.color) / 2.f,
                            .uv = (a.uv + b.uv) / 2.f});
    return unsigned(out.vertices.size() - 1);
  };
  for (size_t i = 0; i < indices.size(); i += 3) {
    unsigned a = indices[i], b = indices[i + 1], c = indices[i + 2];
    unsigned ab = between(a, b), bc = between(b, c), ca = between(c, a);
    out.indices.insert(out.indices.end(), {a, ab, ca, ab, b, bc, ca, bc, c, ab, bc, ca});
  }
  return out;
}

Mesh Mesh::Faceted() const {
  Mesh out;
  for (size_t i = 0; i < indices.size(); i += 3) {
    Vertex corners[] = {vertices[indices[i]], vertices[indices[i + 1]], vertices[indices[i + 2]]};
    vec3 normal = cross(corners[1].at - corners[0].at, corners[2].at - corners[0].at);
    if (length(normal) < 1e-9f) continue;
    for (Vertex& corner : corners) {
      corner.normal = normalize(normal);
      out.indices.push_back(out.vertices.size());
      out.vertices.push_back(corner);
    }
  }
  return out;
}

}  // namespace figures
