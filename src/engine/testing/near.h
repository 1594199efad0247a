// EXPECT_THAT(bone.transform.WorldPosition(), IsNear({0, 1, 2}));
#pragma once
#include <gmock/gmock.h>

#include "engine/values/vectors.h"

namespace velden {

inline testing::Matcher<Vector3> IsNear(Vector3 point, float within = 0.001f) {
  using testing::FloatNear;
  return testing::FieldsAre(FloatNear(point.x, within), FloatNear(point.y, within), FloatNear(point.z, within));
}

}  // namespace velden
