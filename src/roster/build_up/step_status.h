// What a step of a build-up can be, and what it can be short of.
#pragma once
#include "roster/build_up/growing_figure.h"  // BuildupType

namespace velden {

enum class StepStatus : std::int32_t {
  SELECTABLE,
  LOCK_LIMIT_BREAK,       // a level above the cap
  LOCK_TRUE_LIMIT_BREAK,  // a level or cap above the ceiling, or a true limit break that asks for a higher cap
  LOCK_ITEM_SHORTAGE,     // the way up to it costs more than the player has
  LOCK_PROFICIENCY_LIMIT_BREAK,
  MASTERED,  // reached already
};

// The bits of a step's ShortageBits.
enum class ShortageBit : std::uint32_t {
  BUILDUP = 0x01,  // the level-up item, scales, or the items of a trust level
  GEM = 0x02,      // own and common ones together
  COMMON_GEM = 0x04,
  BASE = 0x08,  // of a true limit break
  KUREL = 0x10,
  LIMIT_BREAK_1 = 0x20,  // the two extra items of a limit break of any kind
  LIMIT_BREAK_2 = 0x40,
  TRUST_GIFT = 0x80,
};

}  // namespace velden
