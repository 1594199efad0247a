// The figures that a shot isn't about: its camera stands neither in nor behind them.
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
  // The part of the way from what is seen to the eye, from 0 to 1, that is free: it crosses no body, and at its end a
  // camera has room. Bodies around what is seen don't count.
  float FreePart(Vector3 seen, Vector3 eye) const;

  bool HasRoomAt(Vector3 eye) const;
  float HeightAbove(Vector3 eye) const;           // at which the eye flies over them; its own where nobody is near
  static Bounds BodyOf(const GameObject& model);  // as it stands now

 private:
  std::vector<Bounds> _bodies;
};

// On the main camera, whose flights from shot to shot lead over heads in place of through them.
class BattleCameraFlight : public Component {
 public:
  ShotObstacles figures;         // as they stood when it set off
  std::optional<Vector3> start;  // near this it stays where its shot has put it
  void LateUpdate() override;
};

}  // namespace velden
