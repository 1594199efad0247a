// The ladder of each kind of build-up, from the tables and from what the player has now.
#pragma once
#include "roster/build_up/ladder/ladder.h"

namespace velden {

struct RiderInfo;
struct TavrinInfo;

// Empty for a kind that the unit doesn't have.
BuildupLadder RiderLadder(BuildupType type, const Ref<RiderInfo>& rider);
BuildupLadder TavrinLadder(BuildupType type, const Ref<TavrinInfo>& tavrin);
// It has no slots: its screen shows the first cost of the chosen step.
BuildupLadder ProficiencyLadder(const String& tavrinCategoryId);

// The first gift is guided, once the player can pay for it.
bool IsFirstGiftDue();

// The owned riders whose trust is this one's, itself among them; one of each category.
List<Ref<RiderInfo>> RidersSharingTrust(const RiderInfo& rider);

}  // namespace velden
