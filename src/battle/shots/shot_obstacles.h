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
  // How much of the way from what is seen to the eye is free, from 0 to 1: it crosses none of them, and ends with some
  // room around it. Those around what is seen don't count.
  float FreePart(Vector3 seen, Vector3 eye) const;

  bool HasRoomAt(Vector3 eye) const;
  float HeightAbove(Vector3 eye) const;           // for an eye that flies over them; its own where nobody is near
  static Bounds BodyOf(const GameObject& model);  // as it stands now

 private:
  std::vector<Bounds> _bodies;
};

// On the main camera, whose flights from shot to shot lead over heads in place of through them.
class BattleCameraFlight : public Component {
 public:
  ShotObstacles figures;         // as they stood when it set off
  std::optional<Vector3> start;  // until it has left this, it stays as its shot has it
  void LateUpdate() override;
};

}  // namespace velden
