// The statuses that last until something removes them. Other headers only declare this enumeration, so that few files
// recompile when it changes.
#pragma once

namespace velden {

enum class INDIVIDUAL_STATUS {
  NONE,
  POWER_CHARGE,    // Param1: the amount
  COVER_GRANT,     // it covers others
  COVERED,         // Param1: the covering unit
  ENABLE_COUNTER,  // Param1: the unit to counter
  ZOMBIE,          // this and all after it, except ENABLE_REFLECT, outlast the removal of all statuses
  ENABLE_MULTI_ACTION,
  ENABLE_REFLECT,  // Param1: the amount; Param2: the range; Param3: the unit to hit
  METAL_BODY,
  NOT_CRITICAL,
  IMMEDIATELY_BLAST,
  GUTS,                 // counted: it ends with the removal of its last grant
  PASSIVE_COVER_GRANT,  // counted
  PASSIVE_COVERED,      // Param1: the covering unit
  MAX
};

}  // namespace velden
