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
BuildupLadder ProficiencyLadder(const String& speciesId);

// True from when the player can pay for a first gift until it is given; the tutorial explains it.
bool IsFirstGiftDue();

// The owned riders who share their trust with this one, who is among them. A person of whom the player has several
// riders is listed once.
List<Ref<RiderInfo>> RidersSharingTrust(const RiderInfo& rider);

}  // namespace velden
