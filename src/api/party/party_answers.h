// Parties, as an answer brings them, go into the game-wide state. ApplyParty and ApplyPartyList check them first, and
// throw BrokenData before they have changed anything.
#pragma once
#include "engine/values/containers.h"

namespace velden {

enum class EnumPartyType : std::int32_t;
struct CommonPartyInfo;

void CheckParty(const Ref<CommonPartyInfo>& party);
void CleanParty(CommonPartyInfo& party);             // sorts its tags, and takes out what the tables don't know
void ApplyParty(const Ref<CommonPartyInfo>& party);  // takes the place of the party of its type and number
void ApplyPartyList(EnumPartyType partyType, const Array<Ref<CommonPartyInfo>>& parties);

}  // namespace velden
