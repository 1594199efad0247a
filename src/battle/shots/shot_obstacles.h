// The figures that could block a shot of somebody else: its camera must be neither inside nor behind them.
#pragma once
#include <optional>
#include <vector>

#include "engine/objects/component.h"
#include "engine/space/geometry.h"

namespace velden {

class GameObject;

class ShotObstacles {
 public:
  void Add(const GameObject* model);  // unless it is hidden or faded
  void Add(const Bounds& body) { _bodies.push_back(body); }
  // How much of the way from `seen` to `eye` is free, from 0 to 1: it crosses no body, and a camera has room at its
  // end. Bodies around `seen` don't count.
  float FreePart(Vector3 seen, Vector3 eye) const;

  bool HasRoomAt(Vector3 eye) const;
  float HeightAbove(Vector3 eye) const;           // at which the eye clears them; its own if nobody is near
  static Bounds BodyOf(const GameObject& model);  // where it stands now

 private:
  std::vector<Bounds> _bodies;
};

// Lies on the main camera, and makes its flights from shot to shot pass over heads instead of through them.
class BattleCameraFlight : public Component {
 public:
  ShotObstacles figures;         // where they stood when the flight began
  std::optional<Vector3> start;  // near this point it stays where its shot has put it
  void LateUpdate() override;
};

}  // namespace velden
