// The figures that a shot isn't about: its camera stands neither in nor behind them.
#pragma once
#include <vector>

#include "engine/space/geometry.h"

namespace velden {

class GameObject;

class BattleSight {
 public:
  void Avoid(const GameObject* model);  // unless it is hidden or faded
  void Avoid(const Bounds& body) { _bodies.push_back(body); }
  // How much of the way from what is seen to the eye is free, from 0 to 1: it crosses none of them, and ends with some
  // room around it. Those around what is seen don't count.
  float FreePart(Vector3 seen, Vector3 eye) const;

  static Bounds BodyOf(const GameObject& model);  // as it stands now

 private:
  std::vector<Bounds> _bodies;
};

}  // namespace velden
