#include "cloth/chain/lanes.h"

namespace cloth {

// This is rare, and the axis depends on the direction, so it goes one lane after the other.
void FourQuaternions::TurnBack(FourFlags opposite, const FourVectors& v0, const FourVectors& v1) {
  for (int lane = 0; lane < LaneCount; ++lane) {
    if (!opposite[lane]) continue;
    Quaternion turn;
    turn.SetShortestTurn({v0.x[lane], v0.y[lane], v0.z[lane]}, {v1.x[lane], v1.y[lane], v1.z[lane]});
    v.x[lane] = turn.x;
    v.y[lane] = turn.y;
    v.z[lane] = turn.z;
    w[lane] = turn.w;
  }
}

}  // namespace cloth
