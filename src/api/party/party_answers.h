// Puts the parties of an answer into the game-wide state. ApplyParty and ApplyPartyList check them first, and throw
// BrokenData before they change anything.
#pragma once
#include "engine/values/containers.h"

namespace velden {

enum class EnumPartyType : std::int32_t;
struct CommonPartyInfo;

void CheckParty(const Ref<CommonPartyInfo>& party);
void CleanParty(CommonPartyInfo& party);             // sorts its tags, and removes what the tables don't know
void ApplyParty(const Ref<CommonPartyInfo>& party);  // replaces the party of the same type and number
void ApplyPartyList(EnumPartyType partyType, const Array<Ref<CommonPartyInfo>>& parties);

}  // namespace velden
