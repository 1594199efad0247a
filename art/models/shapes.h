// The ways to make a mesh: melt limbs together, sweep a curve, cut a plate, cast a decal.
#pragma once

#include "mesh.h"

namespace figures {

// A cone with round ends that moves with one bone.
struct Limb {
  vec3 from, to;
  float fromRadius, toRadius;
  int bone = 0;
  vec3 stretch{1};
  bool isBoxy = false;

  // How far `p` is outside; below zero inside. So a limb can serve as a Region.
  float operator()(vec3 p) const;
};
inline Limb Ball(vec3 at, float radius, int bone = 0, vec3 stretch = vec3(1)) {
  return {at, at, radius, radius, bone, stretch};
}
inline Limb Boulder(vec3 at, float radius, int bone = 0, vec3 stretch = vec3(1)) {
  return {at, at, radius, radius, bone, stretch, true};
}

// Limbs that melt into each other. The skin's weights blend in the same way.
struct Blob {
  float melt;
  std::vector<Limb> limbs;

  float operator()(vec3 p) const;  // like that of a limb
  Mesh Meshed(vec3 color, size_t triangles) const;
  // A part of a picture, cast onto the surface from the direction `facing`.
  Mesh Decal(vec3 center, vec3 facing, vec2 half, vec2 uvFrom, vec2 uvTo) const;

 private:
  vec3 Normal(vec3 p) const;
  Vertex VertexAt(vec3 p, vec3 color) const;
};

// Rings along a bent line: locks, horns, ears, feathers, blades, skirts.
struct Sweep {
  vec3 from, bend, to;
  std::vector<float> radii;
  std::vector<int> bones{0};  // spread evenly from end to end
  vec3 facing{0, 0, 1};       // the side that is flattened
  float thickness = 1;        // along `facing`, relative to the width: near 0 for a ribbon
  int sides = 6;

  vec3 At(float part) const { return mix(mix(from, bend, part), mix(bend, to, part), part); }
  Mesh Meshed(vec3 root, vec3 tip) const;
  Mesh Meshed(vec3 color) const { return Meshed(color, color); }
};
Sweep Rod(vec3 from, vec3 to, std::vector<float> radii, int bone = 0, int sides = 6);

// A flat piece with a beveled edge: wings, fins, shields, stars. The whole outline must be visible from `origin`.
struct Plate {
  vec3 origin, right, up;
  std::vector<vec2> outline;  // counterclockwise
  float thickness;
  int bone = 0;

  Mesh Meshed(vec3 middle, vec3 edge) const;
  Mesh Meshed(vec3 color) const { return Meshed(color, color); }
};
std::vector<vec2> StarOutline(int points, float outer, float inner);

// A small ball; much cheaper to make than a blob.
Mesh Bead(vec3 at, float radius, vec3 color, int bone = 0, vec3 stretch = vec3(1), int sides = 8);
// A six-sided crystal that pales towards its point.
Mesh Crystal(vec3 from, vec3 to, float radius, vec3 color, int bone = 0);
// A box with flat sides for walls and roofs. `taper` narrows its top (x and z).
Mesh Box(vec3 foot, vec3 size, vec3 color, vec2 taper = vec2(1));

}  // namespace figures
