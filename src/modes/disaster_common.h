// What the disaster event's screens share.
#pragma once
#include "engine/objects/world.h"

namespace velden {

struct DisasterState {
  String BackupEventId = "";  // of the event that was last in force
};

struct DodevoDidivaDisasterCommon {
  static inline constinit Global<DisasterState> state;
};

}  // namespace velden
