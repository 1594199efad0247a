#include "shapes.h"

#include <meshoptimizer.h>

#include <algorithm>
#include <map>
#include <utility>

namespace figures {

float Limb::operator()(vec3 p) const {
  vec3 axis = (to - from) / stretch, fromStart = (p - from) / stretch;
  float part = clamp(dot(fromStart, axis) / (dot(axis, axis) + 1e-9f), 0.f, 1.f);
  vec3 fromAxis = fromStart - axis * part;
  float distance = isBoxy ? sqrt(length(fromAxis * fromAxis)) : length(fromAxis);
  return (distance - mix(fromRadius, toRadius, part)) * min(stretch.x, min(stretch.y, stretch.z));
}

float Blob::operator()(vec3 p) const {
  float nearest = 1e9;
  for (const Limb& limb : limbs) {
    float away = limb(p), overlap = max(melt - abs(nearest - away), 0.f);
    nearest = min(nearest, away) - overlap * overlap / (4 * melt);
  }
  return nearest;
}

vec3 Blob::Normal(vec3 p) const {
  vec3 slope(1e-9f);
  for (vec3 way : {vec3(1, -1, -1), vec3(-1, -1, 1), vec3(-1, 1, -1), vec3(1)}) slope += way * (*this)(p + way * .003f);
  return normalize(slope);
}

Vertex Blob::VertexAt(vec3 p, vec3 color) const {
  Vertex vertex{.at = p, .normal = Normal(p), .color = color, .weights = {}};
  float surface = (*this)(p);
  std::map<int, float> pull;
  for (const Limb& limb : limbs) pull[limb.bone] += exp(-3 * (limb(p) - surface) / melt);
  for (int i = 0; i < 4; ++i) {
    auto most = std::ranges::max_element(pull, {}, [](auto& each) { return each.second; });
    if (i > 0 && most->second < .01f) break;
    vertex.bones[i] = most->first;
    vertex.weights[i] = std::exchange(most->second, 0);
  }
  vertex.weights /= dot(vertex.weights, vec4(1));
  return vertex;
}

// Puts one vertex into each cell that the surface crosses, moves it onto the surface, and thins out the mesh to the
// requested number of triangles.
Mesh Blob::Meshed(vec3 color, size_t triangles) const {
  vec3 low(1e9), high(-1e9);
  for (const Limb& limb : limbs) {
    vec3 reach = limb.stretch * max(limb.fromRadius, limb.toRadius) * 1.2f + melt;
    low = min(low, min(limb.from, limb.to) - reach);
    high = max(high, max(limb.from, limb.to) + reach);
  }
  float cell = length(high - low) / (20 + sqrt(float(triangles)) * 1.8f);
  ivec3 count = ivec3((high - low) / cell) + 2;
  std::vector<vec3> points;
  std::map<int, unsigned> ofCell;
  auto pointOf = [&](ivec3 c) {
    auto [found, isNew] = ofCell.try_emplace((c.z * 512 + c.y) * 512 + c.x, points.size());
    if (!isNew) return found->second;
    vec3 p = low + (vec3(c) + .5f) * cell;
    for (int i = 0; i < 4; ++i) p -= Normal(p) * (*this)(p);
    points.push_back(p);
    return found->second;
  };
  Mesh mesh;
  for (int i = 0; i < count.x * count.y * count.z; ++i) {
    ivec3 c(i % count.x, i / count.x % count.y, i / count.x / count.y);
    float here = (*this)(low + vec3(c) * cell);
    for (int axis = 0; axis < 3 && abs(here) < 2 * cell; ++axis) {
      ivec3 step(0), u(0), v(0);
      step[axis] = u[(axis + 1) % 3] = v[(axis + 2) % 3] = 1;
      if ((here < 0) == ((*this)(low + vec3(c + step) * cell) < 0)) continue;
      if (here >= 0) std::swap(u, v);
      unsigned corners[] = {pointOf(c), pointOf(c - u), pointOf(c - u - v), pointOf(c - v)};
      mesh.AddQuad(corners[0], corners[1], corners[2], corners[3]);
    }
  }
  auto& indices = mesh.indices;
  indices.resize(meshopt_simplify(indices.data(), indices.data(), indices.size(), &points[0].x, points.size(),
                                  sizeof(vec3), triangles * 3, 1, 0, nullptr));
  points.resize(meshopt_optimizeVertexFetch(points.data(), indices.data(), indices.size(), points.data(), points.size(),
                                            sizeof(vec3)));
  for (vec3 p : points) mesh.vertices.push_back(VertexAt(p, color));
  return mesh;
}

Mesh Blob::Decal(vec3 center, vec3 facing, vec2 half, vec2 uvFrom, vec2 uvTo) const {
  constexpr int Columns = 8, Rows = 6;
  constexpr float Lift = .008f;
  Mesh mesh;
  vec3 out = normalize(facing), right = normalize(cross(Up, out)), up = cross(out, right);
  for (int i = 0; i < Columns * Rows; ++i) {
    vec2 part = vec2(i % Columns, i / Columns) / vec2(Columns - 1, Rows - 1), aside = (part * 2.f - 1.f) * half;
    vec3 p = center + right * aside.x + up * aside.y + out * .4f;
    // First straight towards the surface; points that miss it are then pulled onto it.
    for (int step = 0; step < 30; ++step) p -= (step < 8 ? out : Normal(p)) * min((*this)(p)-Lift, .1f);
    mesh.vertices.push_back(VertexAt(p, White));
    mesh.vertices.back().uv = mix(uvFrom, uvTo, vec2(part.x, 1 - part.y));
  }
  mesh.JoinRows(Columns, Rows);
  return mesh;
}

Mesh Sweep::Meshed(vec3 root, vec3 tip) const {
  Mesh mesh;
  int last = radii.size() - 1;
  for (int ring = 0; ring <= last; ++ring) {
    float part = float(ring) / last;
    vec3 way = normalize(mix(bend - from, to - bend, part)), u = normalize(cross(facing, way)), v = cross(way, u);
    int before = max(ring - 1, 0), after = min(ring + 1, last);
    float taper = (radii[before] - radii[after]) / distance(At(float(before) / last), At(float(after) / last));
    Vertex vertex{.color = mix(root, tip, part)};
    float along = part * (bones.size() - 1), share = fract(along);
    vertex.bones[0] = bones[int(along)];
    if (share > .01f && bones[int(along) + 1] != vertex.bones[0]) {
      vertex.bones[1] = bones[int(along) + 1];
      vertex.weights = {1 - share, share, 0, 0};
    }
    for (int side = 0; side <= sides; ++side) {
      float c = cos(2 * Pi * side / sides), s = sin(2 * Pi * side / sides);
      vertex.at = At(part) + (u * c + v * s * thickness) * max(radii[ring], 1e-3f);
      vertex.normal = normalize(normalize(u * c * thickness + v * s) + way * (radii[ring] ? taper : sign(taper) * 2));
      mesh.vertices.push_back(vertex);
    }
  }
  // A wide end is closed, otherwise the inside of the outline would show in it.
  if (radii.back() > .05f)
    for (int side = 0; side <= sides; ++side) {
      Vertex lid = mesh.vertices.back();
      lid.at = to;
      lid.normal = normalize(to - bend);
      mesh.vertices.push_back(lid);
    }
  mesh.JoinRows(sides + 1, mesh.vertices.size() / (sides + 1));
  return mesh;
}

Sweep Rod(vec3 from, vec3 to, std::vector<float> radii, int bone, int sides) {
  vec3 facing = abs(normalize(to - from).x) > .9f ? Ahead : Across;
  return {from, (from + to) / 2.f, to, std::move(radii), {bone}, facing, 1, sides};
}

Mesh Plate::Meshed(vec3 middle, vec3 edge) const {
  struct Ring {
    float reach, height;
  };
  Mesh mesh;
  vec3 out = normalize(cross(right, up));
  size_t count = outline.size();
  for (Ring ring : {Ring{0, -1}, {.8, -.8}, {1, 0}, {.8, .8}, {0, 1}})
    for (size_t i = 0; i <= count; ++i) {
      vec2 p = outline[i % count];
      vec2 along = normalize(outline[(i + 1) % count] - p) + normalize(p - outline[(i + count - 1) % count]);
      vec3 outward = normalize(right * along.y - up * along.x);
      mesh.vertices.push_back(
          {.at = origin + (right * p.x + up * p.y) * ring.reach + out * ring.height * thickness,
           .normal = normalize(outward * ring.reach * min(thickness / length(p), .3f) + out * ring.height),
           .color = mix(middle, edge, ring.reach),
           .bones = u8vec4(bone, 0, 0, 0)});
    }
  mesh.JoinRows(count + 1, 5);
  return mesh;
}

std::vector<vec2> StarOutline(int points, float outer, float inner) {
  std::vector<vec2> outline;
  for (int i = 0; i < points * 2; ++i)
    outline.push_back(vec2(-sin(i * Pi / points), cos(i * Pi / points)) * (i % 2 ? inner : outer));
  return outline;
}

Mesh Bead(vec3 at, float radius, vec3 color, int bone, vec3 stretch, int sides) {
  Mesh mesh;
  int rings = sides / 2 + 1;
  for (int ring = 0; ring <= rings; ++ring)
    for (int side = 0; side <= sides; ++side) {
      vec3 way = Around(2 * Pi * side / sides, sin(Pi * ring / rings)) - Up * cos(Pi * ring / rings);
      mesh.vertices.push_back({.at = at + way * stretch * radius,
                               .normal = normalize(way / stretch),
                               .color = color,
                               .bones = u8vec4(bone, 0, 0, 0)});
    }
  mesh.JoinRows(sides + 1, rings + 1);
  return mesh;
}

Mesh Crystal(vec3 from, vec3 to, float radius, vec3 color, int bone) {
  return Rod(from, to, {radius * .7f, radius * .88f, radius, 0}, bone).Meshed(color, mix(color, White, .85f));
}

Mesh Box(vec3 foot, vec3 size, vec3 color, vec2 taper) {
  Mesh mesh;
  for (vec3 ring : {vec3(0), vec3(1, 0, 1), vec3(taper.x, 1, taper.y), Up})
    for (vec2 corner : {vec2(-1, 1), vec2(1, 1), vec2(1, -1), vec2(-1, -1), vec2(-1, 1)})
      mesh.vertices.push_back({.at = foot + vec3(corner.x / 2, 1, corner.y / 2) * ring * size, .color = color});
  mesh.JoinRows(5, 4);
  return mesh.Faceted();
}

}  // namespace figures
