#include "cloth/chain/lanes.h"

namespace Quarn {

// Rare, and the axis depends on the direction: one lane after the other.
void LaneQuaternion::turnBack(LaneMask opposite, const Lane3& v0, const Lane3& v1) {
  for (int lane = 0; lane < LaneNum; ++lane) {
    if (!opposite[lane]) continue;
    QnQuaternion turn;
    turn.setRotationArc({v0.x[lane], v0.y[lane], v0.z[lane]}, {v1.x[lane], v1.y[lane], v1.z[lane]});
    v.x[lane] = turn.x;
    v.y[lane] = turn.y;
    v.z[lane] = turn.z;
    w[lane] = turn.w;
  }
}

}  // namespace Quarn
