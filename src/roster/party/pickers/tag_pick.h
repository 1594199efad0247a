// What a tag is picked for.
#pragma once
#include "engine/objects/task.h"
#include "state/roster/roster.h"
#include "state/roster/tag_place.h"

namespace velden {

struct TeamPlace {  // in an observation team; both count from 0
  int team = 0, slot = 0;
};

struct PickedTag {  // without a rider, the place is to be emptied
  Ref<RiderInfo> rider;
  Ref<TavrinInfo> tavrin;
};

struct TagPick {
  enum class Use { PARTY, HOME, TEAM };
  Use use = Use::PARTY;
  TagPlace place = {};
  TeamPlace inTeam = {};
  // For TEAM, whose tags the opener keeps: carries out the choice. If it returns false, the picker stays as it is.
  Func<TaskOf<bool>, PickedTag> carryOut = {};
};

}  // namespace velden
