// The player's items, as an answer brings them, go into the game-wide state.
#pragma once
#include "engine/values/dictionary.h"
#include "engine/values/string.h"

namespace velden {

enum class EnumItemType : std::int32_t;
struct CommonResourceItems;

using ItemHoldings = Dictionary<EnumItemType, Dictionary<String, std::uint32_t>>;  // amounts by type and master id

ItemHoldings CheckedHoldings(const CommonResourceItems& items);  // throws for a nil, and for an id that comes twice
// These two report the orbs that are gone afterwards as spent.
void ReplaceItems(const ItemHoldings& holdings);      // all there are
void ReplaceSomeItems(const ItemHoldings& holdings);  // of the types that come with any

// By what an answer doesn't bring; the refresh that follows it will. Between 0 and `most`.
void NoteItemChange(EnumItemType type, const String& id, std::int64_t change, std::int64_t most = UINT32_MAX);

}  // namespace velden
