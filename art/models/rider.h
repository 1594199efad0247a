// What a rider's body and hair have in common.
#pragma once

#include "makers.h"

namespace figures::rider {

// The bones, in the order of RiderSkeleton. Each of the chains has three.
enum : int {
  HIPS,
  WAIST,
  CHEST,
  HEAD,
  FACE,
  LEFT_ARM,
  RIGHT_ARM = LEFT_ARM + 3,
  LEFT_LEG = RIGHT_ARM + 3,
  RIGHT_LEG = LEFT_LEG + 3,
  CAPE = RIGHT_LEG + 3,
  BACK_HAIR = CAPE + 3,
  LEFT_HAIR = BACK_HAIR + 3,
  RIGHT_HAIR = LEFT_HAIR + 3,
};

inline const vec3 HeadCenter{0, 1.17f, 0};

// A place on or near the head: `turn` radians from the nose, `y` above its center.
inline vec3 OnHead(float turn, float radius, float y) {
  return HeadCenter + Around(turn, radius) * vec3(1, 1, .97f) + Up * y;
}

// The hair, with what is worn on the head.
Mesh Hair(const Looks& looks);
Mesh Headwear(const Looks& looks);
// What is worn over the clothes: aprons, sashes, ruffles.
Mesh Finery(const Looks& looks);

}  // namespace figures::rider
