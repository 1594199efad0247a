// A seeded player who touches, holds and drags whatever can be reached, presses back and taps twice, while requests
// fail or lose their answers, days turn, and the app is paused, killed and started again. The same seed always plays
// the same way.
//
// Faults are: a logged exception, missing content, the master error, a layout fault on a screen at rest, two minutes
// with nothing to touch, a screen that can't be left or that the back key doesn't leave, one that comes back without
// its header, footer, stage or music, sounds that outlast their scene, a loading sign that stays, two payments for one
// confirmation, a payment that brings nothing, goods for nothing, and a header or belongings in the client that differ
// from the servers'.
#pragma once
#include <cstdint>
#include <set>
#include <string>
#include <vector>

#include "engine/values/callback.h"

namespace velden {

class Stage;

struct WalkPlan {
  std::uint32_t seed = 0;  // also decides who walks (beginnings.h)
  int touches = 0;
  int longestStay = 250;            // touches without anything new, until the screen counts as one that can't be left
  Action<Stage&> beforeTouch = {};  // for tests that plant faults
  bool printsLog = false;
};

struct WalkFault {
  std::string what;
  std::size_t step;  // how many of the walk's steps came before it
};

struct Walk {
  std::uint32_t seed = 0;
  int touches = 0;
  std::vector<std::string> steps;
  std::vector<WalkFault> faults;  // each kind once
  std::set<std::string> seenScreens, unseenScreens;

  std::string FaultReport() const;  // with the seed, and the last steps before each
};

Walk Wander(const WalkPlan& plan);

}  // namespace velden
