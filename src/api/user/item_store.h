// Puts the items of an answer into the game-wide state.
#pragma once
#include "engine/values/dictionary.h"
#include "engine/values/string.h"

namespace velden {

enum class EnumItemType : std::int32_t;
struct CommonResourceItems;

using ItemHoldings = Dictionary<EnumItemType, Dictionary<String, std::uint32_t>>;  // amounts by type and master id

ItemHoldings CheckedHoldings(const CommonResourceItems& items);  // throws if something is nil, or if an id occurs twice
// If there are fewer orbs than before, these two report the difference as spent.
void ReplaceItems(const ItemHoldings& holdings);      // replaces all items
void ReplaceSomeItems(const ItemHoldings& holdings);  // replaces only the types that `holdings` has items of

// Applies a change that the answer leaves out, until a refresh brings it. The amount stays between 0 and `most`.
void NoteItemChange(EnumItemType type, const String& id, std::int64_t change, std::int64_t most = UINT32_MAX);

}  // namespace velden
