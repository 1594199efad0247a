// What the answers of the tower and of its raids share. CheckWhole comes first. Other players and the servers may name
// what the tables don't know: it is left out, and the rest is shown.
#pragma once
#include "engine/values/containers.h"

namespace velden {

struct CommonRaidBossInfo;
struct CommonRaidSupportParty;

// Null: there is none. Where its tags are nil, it has an empty list of them from here on.
void KeepKnown(const Ref<CommonRaidSupportParty>& party);
void KeepKnown(Array<Ref<CommonRaidSupportParty>>& parties);  // without those that have lost all their tags
void KeepKnown(Array<Ref<CommonRaidBossInfo>>& bosses);

}  // namespace velden
