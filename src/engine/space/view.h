// What a camera sees at one moment, and in which order it is drawn. Needs no window.
#pragma once
#include <array>

#include "engine/space/space_renderer.h"

namespace velden {

class Camera;

struct View {
  explicit View(const Camera& camera);
  bool Sees(const Bounds& bounds) const;
  float DistanceOf(Vector3 point) const { return Dot(point - eye.position, eye.z); }

  struct Row {  // a row of the matrix from the world to clip space
    Vector3 direction;
    float offset;
  };
  std::array<Row, 4> rows;
  Matrix eye;  // the camera's place in the world, without its scale
  float nearPlane, farPlane;
  bool isOrthographic;
};

// One part of a mesh with its material, or the outline around that part.
struct DrawItem {
  const SpaceRenderer* renderer;
  const Material* material;
  Geometry geometry;
  Mesh::Part part;
  bool isOutline;
  float distance;
  std::size_t arrival;  // keeps the order among equals
};

// Replaces `items` with what the camera draws, in order. Also skins the meshes in view.
void CollectDrawItems(const Camera& camera, const View& view, std::vector<DrawItem>& items);

}  // namespace velden
