#pragma once

#include <cstdint>

namespace Quarn {

// The words of a model's motion flags. The chains use one of them, A_MODE_CONSTRAINT; the others belong to motions that
// the engine plays itself.
struct uModel_Motion {
  enum STATE : uint32_t {
    S_MOTION_NEXT_END = 1,
    S_SETUP = 2,
    S_MOTION_END = 4,
    S_INTERPOLATE = 256,
    S_PROTECT_STATE = 65282,
  };
  enum ATTRIBUTE : uint32_t {
    A_null_TRANS_OFF = 1u << 0,
    A_FIRST_TRANS_ON = 1u << 1,
    A_LOOP_OFF = 1u << 2,
    A_ADD_TRANS_OFF = 1u << 3,
    A_STOP = 1u << 4,
    A_null_TRANS_FIX = 1u << 5,
    A_ENABLE_SCALE = 1u << 6,
    A_null_ANGLE_FIX = 1u << 7,
    A_SYMMETRY = 1u << 8,
    A_null_ONLY = 1u << 9,
    A_PREV_TRANS_ON = 1u << 10,
    A_INTEGER_FRAME = 1u << 11,
    A_ADD_ROT_OFF = 1u << 12,
    A_null_TRANS_FIX_SCALE = 1u << 13,
    A_SCALE_INHERIT_OFF = 1u << 14,
    A_null_SYMMETRY = 1u << 15,
    A_CONTINUE_TRANS = 1u << 16,
    A_CONTINUE_FRAME = 1u << 17,
    A_ADD_BLEND = 1u << 18,
    A_BASE_MOT = 1u << 19,
    A_SCALE_INHERIT_WDIR = 1u << 20,
    A_DISABLE_SEQ_NEXTEND = 1u << 21,
    A_DISABLE_ROTATION = 1u << 22,
    A_CONTINUE = A_CONTINUE_TRANS | A_CONTINUE_FRAME,
    A_AUTO_CLEAR_FLAG = A_ENABLE_SCALE | A_SCALE_INHERIT_OFF | A_SCALE_INHERIT_WDIR,
    A_SCALE_FLAGS = A_AUTO_CLEAR_FLAG,
    A_MODE_FLAG_MASK = 0xFF000000,
    A_MODE_CONSTRAINT = 1u << 24,
    A_MODE_BUILTINIK = 1u << 25,
    A_MODE_NOSCALE = 1u << 26,
    A_MODE_DISABLE_CALCJWM = 1u << 27,
    A_MODE_JOINT_IDENTITY = 1u << 28,
    A_MODE_SET_MOTION = 1u << 29,
    A_MODE_EX = 1u << 31,
    A_MOTEX_FLAGS = A_ENABLE_SCALE | A_SYMMETRY | A_SCALE_INHERIT_OFF | A_MODE_BUILTINIK | A_MODE_EX,
  };
};

}  // namespace Quarn
