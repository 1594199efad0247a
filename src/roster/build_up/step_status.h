// What a step of a build-up can be, and what it can be short of.
#pragma once
#include "roster/build_up/growing_figure.h"  // BuildupType

namespace velden {

enum class StepStatus : std::int32_t {
  SELECTABLE,
  ABOVE_CAP,  // a level above the present cap
  // A level or cap that needs another true limit break first, or a true limit break that needs a higher cap first.
  ABOVE_CEILING,
  TOO_EXPENSIVE,       // all steps up to it cost more than the player has
  NEEDS_EARLIER_STEP,  // a cap of proficiency that opens only after the ones below it
  REACHED,
};

// The bits of a step's ShortageBits.
enum class ShortageBit : std::uint32_t {
  MAIN_ITEM = 0x01,  // the level-up item, scales, or the items of a trust level
  GEM = 0x02,        // own and common ones together
  COMMON_GEM = 0x04,
  BASE_ITEM = 0x08,  // the main item of a true limit break
  KUREL = 0x10,
  EXTRA_ITEM_1 = 0x20,  // the two extra items of a limit break of any kind
  EXTRA_ITEM_2 = 0x40,
  TRUST_GIFT = 0x80,
};

}  // namespace velden
