// What the answers of the tower and of its raids share, held against the tables. CheckWhole comes first.
#pragma once
#include "engine/values/containers.h"

namespace velden {

struct CommonRaidBossInfo;
struct CommonRaidRentalPartyInfo;

// Null: there is none. Where its tags are nil, it has an empty list of them from here on.
void CheckSupportParty(const Ref<CommonRaidRentalPartyInfo>& party);
void CheckSupportParties(const Array<Ref<CommonRaidRentalPartyInfo>>& parties);
void CheckRaidBosses(const Array<Ref<CommonRaidBossInfo>>& bosses);

}  // namespace velden
