#include "engine/app/hurry.h"

#include <algorithm>

#include "engine/objects/world.h"
#include "engine/web/arrivals.h"

namespace velden {

namespace {
struct HurryState {
  int holdCount = 0, steadyPaceCount = 0;
  double lastArrivalAt = 0;  // when something arrived last, or the last Hurry began
};
constinit Global<HurryState> hurryState;
}  // namespace

Hurry::Hurry() {
  ++hurryState->holdCount;
  hurryState->lastArrivalAt = World::Current().unscaledTime;
}
Hurry::~Hurry() { --hurryState->holdCount; }

SteadyPace::SteadyPace() { ++hurryState->steadyPaceCount; }
SteadyPace::~SteadyPace() { --hurryState->steadyPaceCount; }

// An arrival often leads to more work, one step in each frame. So for a moment the frames follow each other quickly.
// After that there is nothing to do but wait for the next arrival.
bool Hurry::WaitInsteadOfDrawing(double secondsToPicture) {
  constexpr double SteppingSeconds = 0.1, SecondsBetweenSteps = 0.002;
  if (!hurryState->holdCount || hurryState->steadyPaceCount || secondsToPicture < SecondsBetweenSteps) return false;
  double now = World::Current().unscaledTime;
  bool isStepping = now - hurryState->lastArrivalAt < SteppingSeconds;
  if (WaitForArrivals(isStepping ? SecondsBetweenSteps : secondsToPicture)) hurryState->lastArrivalAt = now;
  return true;
}

}  // namespace velden
