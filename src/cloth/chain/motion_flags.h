#pragma once

#include <cstdint>

namespace cloth {

// How a skeleton's motion plays. Only RUNS_CONSTRAINTS is used: the engine itself plays the motions.
struct MotionFlags {
  enum State : uint32_t {
    ENDS_NEXT = 1,
    SET_UP = 2,
    HAS_ENDED = 4,
    INTERPOLATES = 256,
    KEPT_STATE = 65282,
  };
  enum Flag : uint32_t {
    NO_ROOT_MOVEMENT = 1u << 0,
    FIRST_MOVEMENT = 1u << 1,
    NO_LOOP = 1u << 2,
    NO_ADDED_MOVEMENT = 1u << 3,
    STOPPED = 1u << 4,
    FIXED_ROOT_MOVEMENT = 1u << 5,
    HAS_SCALE = 1u << 6,
    FIXED_ROOT_ANGLE = 1u << 7,
    MIRRORED = 1u << 8,
    ROOT_ONLY = 1u << 9,
    PREVIOUS_MOVEMENT = 1u << 10,
    WHOLE_FRAMES = 1u << 11,
    NO_ADDED_ROTATION = 1u << 12,
    SCALED_FIXED_ROOT_MOVEMENT = 1u << 13,
    NO_INHERITED_SCALE = 1u << 14,
    MIRRORED_ROOT = 1u << 15,
    CONTINUES_MOVEMENT = 1u << 16,
    CONTINUES_FRAME = 1u << 17,
    ADDS_TO_BLEND = 1u << 18,
    IS_BASE = 1u << 19,
    INHERITED_WORLD_SCALE = 1u << 20,
    NO_NEXT_SEQUENCE = 1u << 21,
    NO_ROTATION = 1u << 22,
    CONTINUES = CONTINUES_MOVEMENT | CONTINUES_FRAME,
    CLEARED_FLAGS = HAS_SCALE | NO_INHERITED_SCALE | INHERITED_WORLD_SCALE,
    SCALE_FLAGS = CLEARED_FLAGS,
    MODE_FLAGS = 0xFF000000,
    RUNS_CONSTRAINTS = 1u << 24,
    BUILT_IN_REACH = 1u << 25,
    NO_SCALE = 1u << 26,
    KEEPS_WORLD_MATRICES = 1u << 27,
    JOINTS_AT_IDENTITY = 1u << 28,
    SETS_MOTION = 1u << 29,
    EXTENDED = 1u << 31,
    EXTENDED_FLAGS = HAS_SCALE | MIRRORED | NO_INHERITED_SCALE | BUILT_IN_REACH | EXTENDED,
  };
};

}  // namespace cloth
