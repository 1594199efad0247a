#include "engine/app/hurry.h"

#include <algorithm>

#include "engine/objects/world.h"
#include "engine/web/arrivals.h"

namespace velden {

namespace {
struct HurryState {
  int holds = 0, steadyHolds = 0;
  double newsAt = 0;  // when something has come, or a hold has begun
};
constinit Global<HurryState> state;
}  // namespace

Hurry::Hurry() {
  ++state->holds;
  state->newsAt = World::Current().unscaledTime;
}
Hurry::~Hurry() { --state->holds; }

SteadyPace::SteadyPace() { ++state->steadyHolds; }
SteadyPace::~SteadyPace() { --state->steadyHolds; }

// What has come leads to some steps of a frame each. Once they are over there is nothing to do but wait.
bool Hurry::RestWithoutPicture(double secondsToPicture) {
  constexpr double StepsTake = 0.1, BetweenSteps = 0.002;
  if (!state->holds || state->steadyHolds || secondsToPicture < BetweenSteps) return false;
  double now = World::Current().unscaledTime;
  bool isStepping = now - state->newsAt < StepsTake;
  if (WaitForArrivals(isStepping ? BetweenSteps : secondsToPicture)) state->newsAt = now;
  return true;
}

}  // namespace velden
