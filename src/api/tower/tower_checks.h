// What the answers of the tower and of its raids share, held against the tables. CheckWhole comes first.
#pragma once
#include "engine/values/containers.h"

namespace velden {

struct CommonRaidBossInfo;
struct CommonRaidRentalPartyInfo;

void CheckSupportParty(const Ref<CommonRaidRentalPartyInfo>& party);  // null, or without tags: there is none
void CheckSupportParties(const Array<Ref<CommonRaidRentalPartyInfo>>& parties);
void CheckRaidBosses(const Array<Ref<CommonRaidBossInfo>>& bosses);

}  // namespace velden
