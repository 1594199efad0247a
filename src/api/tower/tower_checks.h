// Checks that the answers of the tower and of its raids share. Call CheckWhole first. Answers may name things that the
// tables don't know: these are left out, and the rest is shown.
#pragma once
#include "engine/values/containers.h"

namespace velden {

struct CommonRaidBossInfo;
struct CommonRaidSupportParty;

// `party` may be null. If its list of tags is nil, it becomes empty.
void KeepKnown(const Ref<CommonRaidSupportParty>& party);
void KeepKnown(Array<Ref<CommonRaidSupportParty>>& parties);  // removes parties that have lost all their tags
void KeepKnown(Array<Ref<CommonRaidBossInfo>>& bosses);

}  // namespace velden
